#pragma once
// What the game asks of its own server. One of the two actions is called, once the server has answered or can't be
// reached.

#include "Prelude.h"
#include "engine/net/Json.h"

namespace NetAPI {

void LoadConfig(const Action<Json>& success, const Action<>& fail);  // null: it has none
// Sends what the player thinks of the game.
void commitIssue(const std::string& content, const Action<>& success, const Action<>& fail);
void Lottery(int lotteryCount, const Action<int>& success, const Action<>& fail);  // answers the kind of reward
void CommitAddress(const std::string& name, const std::string& phone, const std::string& qqNum,
                   const std::string& address, const Action<>& success, const Action<>& fail);
void LoadABTest(bool isTestENV, const Action<std::string>& callback);  // the player's group, or "default"

}  // namespace NetAPI
