#pragma once
// What the small games share.

#include "StaticData/StaticCollectibles.h"
#include "model/GoodsInfo.h"

namespace MiniGames {

// Whether a question or a dialog lies over the game, so that it has to stand still.
bool IsCovered();
// What was gathered, and a chest with a collectible of that kind if one was earned (level 1 or 2). Then back to sea.
void ShowEnd(const GoodsList& gathered, int rewardLevel, CollectType collectType);
// From a scene of its own back to the ship, which sails on.
void Leave();

}  // namespace MiniGames
