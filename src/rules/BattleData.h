#pragma once
// What a fight starts from, what it pays, and whether there is one to go to.

#include "StaticData/StaticDungeon.h"
#include "model/BattleChapterData.h"
#include "model/GoodsInfo.h"

struct Static_Level_t;

namespace GameFunction {

// All that the fight needs to know of the player, who may change while it runs. levelId is a row of Dungeon for a
// dungeon, else one of Level.
BattleChapterData GetBattleData(int levelId, BattleType battleType);

// For a victory. After the last sea its fights go on for ever, but bring only gold and wood.
std::vector<GoodsInfo> GetVictoryReward(const Static_Level_t& level);

bool IsSkipBattle(bool isShow);  // a privilege; with isShow a toast tells where to get it
bool IsShowRedDungeons(DungeonsType type);
// How many more trials of that kind can be begun today; any number where the table sets no limit.
int GetDungeonEntriesLeft(DungeonsType type);

}  // namespace GameFunction
