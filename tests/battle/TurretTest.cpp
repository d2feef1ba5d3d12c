/*
 * Tests how guns turn powder into shells, whom they fire at and when they can be seen. Load gives
 * a gun 8 shells and sends the crew away, so its count changes only by what a test does or by
 * firing. The last test plays through the ship's stages, building each new gun and then waiting in
 * a fight until all of them have fired.
 */
#include "battle/ship/BattleTurretObjectData.h"

#include "OpenSeaTest.h"
#include "StaticData/StaticShipData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/ship/BattleCrewObjectData.h"
#include "core/Dialogs.h"
#include "core/Routes.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"
#include "scene/BattleScene.h"

using enum AttributeType;

namespace {

class TurretTest : public OpenSeaTest {
  protected:
    static BattleTurretObjectData& Gun(int slot) { return *Session().GetTurretDataBySlot(slot); }
    static bool IsSeen(int slot) { return Gun(slot).mBattleBaseObjectUnit->mObj->IsActive(); }
    // Loaded, and without anybody who reloads it.
    static BattleTurretObjectData& Load(int slot, const char* id) {
        for (auto* sailor : Session().GetCrewData()) sailor->End();
        auto& gun = Gun(slot);
        gun.InitByGunBattleData(
            {.gunID = id,
             .attributes = {
                 {GunStartBulletNum, 8}, {GunMaxBulletNum, 8}, {GunBulletEnergy, 5}, {GunDamage, 10}, {GunCoolCD, 1}}});
        return gun;
    }
};

TEST_F(TurretTest, PowderMakesShells) {
    struct {
        float shells, powderHeld, powder, shellsThen, powderThen;
    } cases[] = {
        {1, 0, 12, 3, 2}, {1, 2, 3, 2, 0}, {1, 0, 4, 1, 4}, {7, 1, 20, 8, 1}, {8, 0, 20, 8, 0},
    };
    auto& gun = Load(1, "G1001");
    for (auto& one : cases) {
        gun.SetAbility(CurRage, one.shells);
        gun.SetAbility(CurBulletEnergy, one.powderHeld);
        gun.ReoladAmmo(one.powder);
        EXPECT_EQ(gun.Ability(CurRage), one.shellsThen) << one.shells << " and " << one.powder;
        EXPECT_EQ(gun.Ability(CurBulletEnergy), one.powderThen) << one.shells << " and " << one.powder;
    }
}

TEST_F(TurretTest, FiresOnlyAtItsOwnSideAndWhileItHasShells) {
    auto& gun = Load(1, "G1001");
    bool isUp = gun.mTurretDir == BattleObjectDirectionType::UP;
    // Stands on the side the gun doesn't face. The full 8 shells after 4 seconds show that it
    // isn't fired at, even with nobody else to aim at.
    auto behind = PutEnemy({0, isUp ? -5.f : 5.f});
    Run(4);
    EXPECT_EQ(gun.GetCurBulletNum(), 8);
    auto enemy = PutEnemy({2, isUp ? 5.f : -5.f});
    Run(4);
    EXPECT_LT(gun.GetCurBulletNum(), 8);
    EXPECT_GT(Damage(*enemy), 0);
    Run(12);
    // Nobody reloads, so the 8 shells run out and stay out.
    EXPECT_EQ(gun.GetCurBulletNum(), 0);
    EXPECT_EQ(Damage(*behind), 0);
}

TEST_F(TurretTest, NobodyIsSafeBesideTheBow) {
    for (auto& [slot, type] : {std::pair(1, "G1001"), {2, "G1001"}, {2, "G1004"}}) {
        auto& gun = Load(slot, type);
        auto enemy = PutEnemy({4.6f, gun.mPos.y / 2});
        Run(6);
        EXPECT_GT(Damage(*enemy), 0) << type << " in " << slot;
        // Removed so that the gun of the next case has its own enemy to hit and not this one.
        enemy->Dead();
    }
}

TEST_F(TurretTest, IsSeenOnceItIsBuilt) {
    auto& slots = UserModel::Writable().mGunSlotInfos;
    slots[2].gunLevel = 0;
    Run(0.1f);
    EXPECT_TRUE(IsSeen(1));
    EXPECT_FALSE(IsSeen(2));
    // Another gun takes the place while it is still a building site.
    slots[2].gunID = "G1005";
    // Makes the ship take up the new gun. The slot is still at level 0, so the exchange must not
    // bring the gun into sight.
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_CHANGE_SHIP_TURRET);
    Run(0.1f);
    EXPECT_FALSE(IsSeen(2));
    slots[2].gunLevel = 1;
    Run(0.1f);
    EXPECT_TRUE(IsSeen(2));
    EXPECT_EQ(Gun(2).mBattleBaseObjectUnit->mObj->Scale().y, 1);
}

// Some stages look like the one before and have a gun more.
TEST_F(TurretTest, WhatAPromotionBringsShootsInTheNextFight) {
    auto& player = UserModel::Writable();
    auto& ships = *StaticDataInterface::ShipData;
    player.mUnlcokLevelID = 100301;
    player.mUnlockChapterID = 3;
    while (player.mShipStage < ships.GetMaxStage()) {
        int stage = player.mShipStage;
        SCOPED_TRACE(stage);
        for (auto* prop : {"Gold", "Wood"}) player.mProps[prop] = 100000;
        // Brings the cabins to the highest level this stage allows, so that the promotion isn't
        // held back by them.
        for (auto& [type, cabin] : player.mShipBuildInfos) cabin.buildLevel = ships.GetShipBuildIsMaxLevel(type, stage);
        Open(Constant::BuildShipUpStageDialog);
        Tap("BuildShipUpStageDialog/promote");
        ASSERT_EQ(player.mShipStage, stage + 1);
        Run(6);  // she is rebuilt before the player's eyes
        for (auto& [slot, gun] : player.mGunSlotInfos) {
            if (gun.gunLevel > 0) continue;
            Open(Constant::QuickBuildDialog, {{"buildType", GunAt(slot)}});
            Tap("QuickBuildDialog/UpLv");
            ASSERT_TRUE(RunUntil([&] { return gun.gunLevel > 0; }));
        }

        StartFight(100101);
        // One enemy on each side, since a gun fires only towards its own.
        for (float side : {5.f, -5.f}) PutEnemy({0, side});
        std::map<int, int> shells;
        std::set<int> fired;
        RunUntil([&] {
            // A gun has fired when it holds fewer shells than at the check before; exchange stores
            // the new count and hands back the old. The first check compares with the map's
            // default of 0, so it merely records.
            for (auto* gun : Session().GetTurretData())
                if (gun->GetCurBulletNum() < std::exchange(shells[gun->mSlot], gun->GetCurBulletNum()))
                    fired.insert(gun->mSlot);
            return fired.size() == player.mGunSlotInfos.size();
        });
        EXPECT_EQ(fired.size(), player.mGunSlotInfos.size());
        BattleScene::Instance().LeaveFight();
        Run(1);
    }
}

}  // namespace
