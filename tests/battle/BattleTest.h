#pragma once
// A game whose ship sails and can be sent into any fight.

#include "../GameTest.h"
#include "StaticData/AttributeType.h"
#include "battle/BattleManager.h"
#include "model/BattleChapterData.h"

class BattleTest : public GameTest {
  protected:
    // On the sea, with both guns aboard and a hull that outlasts a first fight.
    void SetSail(int gunLevel = 1);
    // By the id of the fight's row in Level, or in Dungeon.
    static void StartFight(int level, BattleType type = BattleType::LevelId);
    // Until it has ended; false when it goes on for longer.
    static bool FightOut(float seconds);

    static BattleManager& Session() { return BattleManager::Instance(); }
    static float Hull();
    static void SetHull(float points);
};
