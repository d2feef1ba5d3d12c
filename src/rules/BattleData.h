#pragma once
// What a fight starts from, and whether there is one to go to.

#include "StaticData/StaticDungeon.h"
#include "model/BattleChapterData.h"

namespace GameFunction {

// All that the fight needs to know of the player, who may change while it runs. levelId is a row of Dungeon for a
// dungeon, else one of Level.
BattleChapterData GetBattleData(int levelId, BattleType battleType);

bool IsSkipBattle(bool isShow);  // a privilege; with isShow a toast tells where to get it
bool IsShowRedDungeons(DungeonsType type);
// How many more trials of that kind can be begun today; any number where the table sets no limit.
int GetDungeonEntriesLeft(DungeonsType type);

}  // namespace GameFunction
