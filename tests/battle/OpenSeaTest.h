#pragma once
// The ship on the open sea, and whoever a test puts beside her.

#include "BattleTest.h"
#include "battle/ship/BattleShipObjectData.h"

class OpenSeaTest : public BattleTest {
  protected:
    OpenSeaTest();

    // Somebody who neither moves nor fights, with an attack of 100 and no luck.
    static UnitPtr PutEnemy(Vec2 pos) { return Put(pos, nullptr); }
    static UnitPtr PutFriend(Vec2 pos) { return Put(pos, &Ship()); }
    // Uses that skill on a target, as guns, sailors and enemies do.
    static void Cast(BattleUnitObjectData& unit, const std::string& skill, const UnitPtr& target);
    // Adds a skill to those of the game; answers with its id.
    static std::string Define(const std::string& settings, const std::string& kind, const std::string& name = "");
    static float Damage(const BattleUnitObjectData& unit);
    static BattleShipObjectData& Ship() { return *Session().mBattleShipObjectData; }

  private:
    static UnitPtr Put(Vec2 pos, const BattleUnitObjectData* creater);
};
