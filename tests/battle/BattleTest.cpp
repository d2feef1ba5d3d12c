/*
 * Brings a test from login into a fight and through it. SetSail writes the guns before it presses
 * enterGame, StartFight looks up the fight's data, and FightOut moves the clock until the session
 * reports a win or a loss.
 */
#include "BattleTest.h"

#include "battle/ship/BattleShipObjectData.h"
#include "model/UserModel.h"
#include "rules/BattleData.h"
#include "scene/BattleScene.h"

void BattleTest::SetSail(int gunLevel) {
    LogIn();
    auto& player = UserModel::Writable();
    player.AddMyGunInfo("G1001", 50);
    for (int slot : {1, 2}) player.mGunSlotInfos[slot] = {slot, gunLevel, "G1001"};
    Press("enterGame");
    Run(3);
}

void BattleTest::StartFight(int level, BattleType type) {
    BattleScene::Instance().StartFight(GameFunction::GetBattleData(level, type));
}

bool BattleTest::FightOut(float seconds) {
    // The state is read before each quarter second is run, so a fight already over costs no time.
    for (float time = 0; time < seconds; time += 0.25f) {
        if (Session().mBattleState == BattleState::BATTLE_WIN || Session().mBattleState == BattleState::BATTLE_LOSE)
            return true;
        Run(0.25f);
    }
    return false;
}

float BattleTest::Hull() { return Session().mBattleShipObjectData->Ability(AttributeType::Hp); }
void BattleTest::SetHull(float points) { Session().mBattleShipObjectData->SetAbility(AttributeType::Hp, points); }
