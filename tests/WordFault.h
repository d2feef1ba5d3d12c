#pragma once
#include <string>

// What a player who reads the language of the moment would wonder about in a text of the game, or "".
std::string WordFault(const std::string& text);
