/*
 * Plays the opening of the game by pressing buttons and letting time run: the ship is built,
 * fights are started from the sea map, and after each of them she has to sail on. BuildShip comes
 * first in both tests, since the fights need what it builds. StartFight and ExpectSailing then
 * stand at the two ends of each fight, and the battle session and the player's data are read to
 * see what the screens led to.
 */
#include "GameTest.h"
#include "battle/BattleManager.h"
#include "battle/ship/BattleShipObjectData.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

namespace {

// A new player who only taps.
class FirstFightsTest : public GameTest {
  protected:
    FirstFightsTest() { EnterGame(); }

    static BattleManager& Session() { return BattleManager::Instance(); }
    static int64_t Gold() { return Player().mProps.at("Gold"); }
    static bool RunUntilShown(const std::string& path, float seconds = 60) {
        return RunUntil([&] { return IsShown(path); }, seconds);
    }
    static bool IsReady() {
        auto level = [](ShipBuildType type) { return Player().mShipBuildInfos.at(type).buildLevel; };
        return level(ShipBuildType::Rudder) > 0 && level(ShipBuildType::OowderKeg) > 0 &&
               Player().mGunSlotInfos.at(1).gunLevel > 0;
    }
    // What the hammer on deck offers, one after the other, until the ship can sail and fight.
    void BuildShip() {
        // Ten rounds are the limit, so an offer that leads nowhere ends in the failed check below
        // and not in an endless loop.
        for (int i = 0; i < 10 && !IsReady(); ++i) {
            ASSERT_TRUE(RunUntilShown("QuickBuild"));
            Press("QuickBuild");
            Run(0.5f);
            Press("QuickBuildDialog/UpLv");
            Run(1);
            EXPECT_FALSE(IsShown("QuickBuildDialog"));
            // An event that has come up is tapped through first, so that the next round finds the
            // hammer free.
            for (int taps = 0; taps < 10 && IsShown("mShipEventComponent"); ++taps) Press("mShipEventComponent");
        }
        ASSERT_TRUE(IsReady());
    }
    void StartFight() {
        if (!IsShown("SeaMapDialog")) Press("SeaMap");
        Run(0.5f);
        Press("SeaMapDialog/challenge");
        // Sailing and fighting share one session; mIsSail turning false is the sign that the fight
        // has begun.
        ASSERT_TRUE(RunUntil([] { return !Session().mIsSail; }, 5));
        Run(1);
        EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
        EXPECT_FALSE(IsShown("SeaMap"));
    }
    // The ship sails, and the way to the next fight is open.
    void ExpectSailing() {
        EXPECT_TRUE(Session().mIsSail);
        float distance = RunningManager::Instance().mSailRouteInfo.distance;
        Run(2);
        EXPECT_GT(RunningManager::Instance().mSailRouteInfo.distance, distance);
        EXPECT_TRUE(IsShown("SeaMap"));
    }
};

TEST_F(FirstFightsTest, ANewPlayerBuildsFightsWinsAndSailsOn) {
    BuildShip();
    // Winning 100101 unlocks 100102, so the second round starts where the first one ended.
    for (int level : {100101, 100102}) {
        SCOPED_TRACE(level);
        EXPECT_EQ(Player().mUnlcokLevelID, level);
        int64_t gold = Gold();
        StartFight();
        ASSERT_TRUE(RunUntilShown("ChapterEndDialog/OneReward", 200));
        Press("ChapterEndDialog/OneReward");
        ASSERT_TRUE(RunUntilShown("SeaMapDialog", 10));
        EXPECT_GT(Gold(), gold);
        EXPECT_EQ(Player().mUnlcokLevelID, level + 1);
        Run(1.5f);
        Press("SeaMapDialog/Close");
        Run(1);
        ExpectSailing();
        // The way has to be sailed before the next fight: mSailExplore must reach 18 within 400
        // seconds.
        ASSERT_TRUE(RunUntil([] { return Player().mSailExplore >= 18; }, 400));
    }
}

TEST_F(FirstFightsTest, WhoFleesOrLosesSailsOnAndFightsAgain) {
    BuildShip();
    int64_t gold = Gold();
    // With a loss between two flights, each way of ending is followed by the other, and neither
    // may leave anything behind that hinders the next fight.
    for (bool isFlight : {true, false, true}) {
        SCOPED_TRACE(isFlight);
        StartFight();
        if (isFlight) {
            ASSERT_TRUE(RunUntilShown("Flee", 10));
            Run(1);
            Press("Flee");
            Run(0.5f);
            Press("PopComponent/ok");
        } else {
            // A billion of damage, dealt directly, loses the fight without waiting for an enemy.
            BattleHurtData blow;
            blow.mDamage = 1e9f;
            Session().mBattleShipObjectData->Onhurt(blow);
        }
        ASSERT_TRUE(RunUntilShown("ChapterEndDialog/Leave", 5));
        Run(1);
        Press("ChapterEndDialog/Leave");
        ASSERT_TRUE(RunUntilShown("SeaMapDialog", 5));
        Run(1.5f);
        // The ship must be alive again before she sails, as the next round fights with her.
        EXPECT_FALSE(Session().mBattleShipObjectData->mIsDead);
        Press("SeaMapDialog/Close");
        Run(1);
        ExpectSailing();
    }
    EXPECT_EQ(Player().mUnlcokLevelID, 100101);
    EXPECT_EQ(Gold(), gold);
}

}  // namespace
