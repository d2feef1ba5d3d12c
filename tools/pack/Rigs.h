#pragma once
// Reads the rig.json of a figure, together with those that it is built on. docs/art/figures.md tells what it can say.

#include <functional>
#include <string>

#include "engine/animation/RigData.h"

struct RigSource {
    std::function<bool(const std::string& path, std::string& text)> read;
    std::function<bool(const std::string& path)> hasPicture;  // without its ending
};

// The figure as the game reads it. Throws what is wrong with it.
std::string PackRig(const RigSource& source, const std::string& folder);
