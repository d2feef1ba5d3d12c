#pragma once
// Fights begin and end here: those of the chapters, challenges on the route, and trials. How they are fought is no
// matter of these actions.

#include "Answers.h"
#include "StaticData/StaticDungeon.h"
#include "model/BattleChapterData.h"

namespace ApiHelper {

using BattleCallback = Action<int, BattleChapterData>;  // what the fight starts from

void StartBattle(int levelID, const BattleCallback& callBack);
void EndBattle(int levelID, bool isWin, int rewardMultiplier, const GoodsCallback& callBack = nullptr);
// After the last fight of a chapter the ship hurries to its end, where a chest waits. Emptying it begins the next one.
void SailToChapterEnd();
void EndBattleState(const GoodsCallback& callBack = nullptr);

void StartBattleChallage(int levelID, const BattleCallback& callBack);
void EndBattleChallage(int levelID, bool isWin, int rewardMultiplier, const GoodsCallback& callBack = nullptr);

void StartDungeon(int dungeonID, const BattleCallback& callBack);
void AddChallengeDungeonCount(DungeonsType type, const Callback& callBack = nullptr);  // one more entry today
void EndDungeon(int dungeonID, int rewardStage, const GoodsCallback& callBack = nullptr);
void ReceiveDungeonReward(int dungeonID, int multiplier, const GoodsCallback& callBack = nullptr);  // the daily one

}  // namespace ApiHelper
