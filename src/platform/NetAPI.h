#pragma once
// What the game asks of its own server.

#include "game.h"

namespace NetAPI {

// Sends what the player thinks of the game. One of the two is called, once the server has answered or can't be reached.
void commitIssue(const std::string& content, const Action<>& success, const Action<>& fail);

}  // namespace NetAPI
