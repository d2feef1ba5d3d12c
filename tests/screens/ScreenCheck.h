#pragma once
// Looks over a screen like a careful player: texts that leave their box or lie over each other, words of another
// language, pictures that are missing, buttons that no finger reaches or many miss.

#include <string>
#include <vector>

namespace engine {
class Object;
}

// Everything wrong with what shows of it, each with the place where it is.
std::vector<std::string> FindFaults(engine::Object& screen);
