/*
 * Checks where "Show me" leads for each type of task. The first fixture uses tiny tables and looks
 * at the dialog opened and the code passed to the callback. The second continues a real saved
 * voyage, makes tasks the main task one by one, and follows the way by tapping what the player
 * would tap next, until the task moves on. Where no dialog serves, it checks that a guiding hand
 * lies on the right object.
 */
#include "rules/TaskJump.h"

#include <filesystem>

#include "RulesTest.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticHeroUpLevel.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticTask.h"
#include "StaticData/StaticUnlock.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/ship/BattleBuildingObjectData.h"
#include "core/Dialogs.h"
#include "engine/draw/View.h"
#include "engine/input/Input.h"
#include "engine/input/Reach.h"
#include "engine/object/Object.h"
#include "rules/Tasks.h"
#include "screens/NewPlayer.h"
#include "ui/DialogManager.h"

namespace {

// Both unlock rows ask for a level above 0, so level 1 opens the features and level 0 keeps them
// shut. The fleet has a slot of build type 3 and one of type 8, each with rows for levels 0 and 1;
// other types have no ship to lead to.
class TaskJumpTest : public RulesTest {
  protected:
    TaskJumpTest()
        : RulesTest({{"CSV/Task.csv", TableText<Static_Task_t>({"ID|TaskType|CompleteCondition", "task|0|"})},
                     {"CSV/Unlock.csv",
                      TableText<Static_Unlock_t>({"Key|Type|Parameter", "FunctionCrew|1|0", "FunctionDownWidget|1|0"})},
                     {"CSV/ShipBuild.csv",
                      TableText<Static_ShipBuild_t>({"BuildTypeId|Level|BuildPageType", "1|1|1", "2001|1|2"})},
                     {"CSV/FleetBuild.csv",
                      TableText<Static_FleetBuild_t>({"SlotId|Level|BuildType", "4|0|3", "4|1|3", "8|0|8", "8|1|8"})}},
                    StaticDataInterface::Unlock, StaticDataInterface::ShipBuild, StaticDataInterface::FleetBuild) {}
};

TEST_F(TaskJumpTest, LeadsToWhereTheTaskIsDone) {
    // The answer starts with this value, which is none of the codes expected from the callback. If
    // it is still there after TaskJump, the callback was not called during the call.
    constexpr int kLater = -1;
    struct {
        int type;
        const char* condition;
        bool open;  // what is open from level 1 on, and the fleet's ships are built
        const char* dialog;
        int answer;
    } cases[] = {
        {1, "-1", true, nullptr, 10},  // no sea map
        {3, "-1", false, Constant::ShopDialog, 0},
        {5, "Gold", false, nullptr, 0},
        {7, "-1", false, nullptr, 10},
        {12, "Ann", true, Constant::MyHerosDialog, kLater},
        {14, "1", true, Constant::BuildShipDialog, kLater},
        {14, "2001", true, Constant::CabinBuildOneDialog, kLater},
        {14, "1", false, Constant::QuickBuildDialog, 0},
        {21, "1", true, Constant::GunDialog, kLater},
        {25, "-1", true, nullptr, kLater},
        {10001, "-1", true, Constant::FleetLevelDialog, kLater},
        {10121, "2", true, Constant::ListOfFleetsDialog, 0},
        {10302, "-1", true, Constant::FleetShipQuickDialog, 0},
        {10302, "-1", false, Constant::ListOfFleetsDialog, 0},  // she has to be built first
        {10802, "-1", true, Constant::FleetAlchemyDialog, 0},
        {10502, "-1", true, nullptr, 10},  // no such ship
    };
    for (auto& c : cases) {
        // The task table is replaced for each case, and an empty entry goes in under the name of
        // the expected dialog, or under a filler name where none is expected. Init has to come
        // after this so that the table takes up the new row.
        TestPackage task({{"CSV/Task.csv", TableText<Static_Task_t>({"ID|TaskType|CompleteCondition",
                                                                     fmt::format("task|{}|{}", c.type, c.condition)})},
                          {c.dialog ? c.dialog : "no dialog", ""}});
        StaticDataInterface::Task->Init();
        User().mUnlcokLevelID = c.open ? 1 : 0;
        for (int ship : {4, 8}) {
            User().mFleetSlotInfos[ship].slotId = ship;
            // The flag becomes the level: 1 for a ship that is built, 0 for one that is not.
            User().mFleetSlotInfos[ship].level = c.open;
        }
        int answer = kLater;
        GameFunction::TaskJump("task", Always([&](int code) { answer = code; }));
        EXPECT_EQ(answer, c.answer) << c.type;
        auto& dialogs = DialogManager::Instance();
        // Asks for a dialog of whatever name, so a case without one also fails if a wrong dialog
        // opens.
        EXPECT_EQ(dialogs.IsDialogExist(), c.dialog != nullptr) << c.type;
        if (c.dialog) {
            // Success proves that the open dialog is the expected one. Closing it is needed, too,
            // as the next case counts on starting with none.
            EXPECT_TRUE(dialogs.DestroyDialog(c.dialog)) << c.type;
        }
    }
    // The error has to be announced before the call that causes it. The callback is null here, so
    // an unknown task must end before anything is called back.
    ExpectError("不存在的nonsense");
    GameFunction::TaskJump("nonsense", nullptr);
}

// Somebody who has reached the fourth sea, and has left undone something of everything.
class AskedTheWay : public NewPlayer {
  protected:
    AskedTheWay() {
        hasLessons = false;
        // Going up twice from tests/rules/TaskJumpTest.cpp gives tests, so the save is found from
        // the source file and not from the working directory.
        ContinueFrom(std::filesystem::path(__FILE__).parent_path().parent_path() / "screens/voyage/sea4.json");
        EnterGame();
        auto& player = Player();
        // Plenty of everything, so that no price stands between a tap and its effect.
        for (auto* prop : {"Gold", "Wood", "Food", "Diamond", "TechnologyPoint", "SeaMap", "Pinion", "MinTimeProp",
                           "Hero1001", "TreasureLantern"})
            player.mProps[prop] = 1'000'000;
        player.mFleetLevel = 3;
        // First every ship is set back to level 0, then four are raised again; the other way round
        // these would be lost. The produceCount of 1 leaves something to collect.
        for (auto& [id, ship] : player.mFleetSlotInfos) ship = {id, 0};
        for (int id : {10101, 10102, 10201, 10301}) {
            auto& ship = player.mFleetSlotInfos[id];
            ship.level = 2;
            ship.produceCount = 1;
        }
        player.mShipBuildInfos[ShipBuildType::AnimalHouse].buildLevel = 0;
        player.mTreasureInfos.clear();
        // One gun stays a level below the rest, so there is something left to raise at place 5.
        for (auto& [place, gun] : player.mGunSlotInfos) gun.gunLevel = place == 5 ? 19 : 20;
        for (auto& [uid, sailor] : player.mMyHeroInfos) {
            // The last character of a hero's ID is the number of stars, so everyone drops to one
            // star and can rise.
            sailor.heroID.back() = '1';  // stars
            sailor.level = StaticDataInterface::HeroUpLevel->GetCurMaxLv(player.mUnlockChapterID);
        }
        // Has to follow the loop, which has just brought everyone to the highest level the chapter
        // allows. This one sailor can then still be trained.
        player.mMyHeroInfos.begin()->second.level = 1;
    }

    // Makes it the main task and presses "Show me". False when it is done already.
    bool Ask(const Static_Task_t& task) {
        auto& player = Player();
        player.mMainTaskID = task.ID;
        player.mMainTaskStatus = TaskStatus::Pending;
        player.mMainTaskTimes = 0;
        // An event with 0 times adds nothing to tasks that count, but lets tasks that measure the
        // player's state see what is already reached. A task completed by that leaves Pending and
        // is of no use for asking the way.
        GameFunction::ExecTaskEvent(TaskType(task.TaskType), 0, task.CompleteCondition);
        if (player.mMainTaskStatus != TaskStatus::Pending) return false;
        // Dialogs left from the task before could cover the button.
        DialogManager::Instance().DestroyAllDialog();
        EXPECT_TRUE(IsAtHand("MainTask"));
        Tap("MainTask");
        Tap("MainTaskDialog/Go");
        return true;
    }
    // Being shown is not enough, since something may lie over the control. It is looked up again
    // at each try because it may appear, or be replaced, while the game runs.
    static bool IsAtHand(const char* control) {
        auto isReachable = [control] {
            auto* found = FindShown(control);
            return found && IsReachable(*found);
        };
        return RunUntil(isReachable, 20);
    }
};

// One player goes through the rows in table order, so what an earlier way bought or raised is
// still there for the later ones.
TEST_F(AskedTheWay, TheNextTapsDoIt) {
    using enum TaskType;
    // The taps are names of controls in the order they are needed. With an empty list, asking the
    // way is checked but not what follows.
    struct Way {
        std::vector<const char*> taps;
        bool isShort = true;  // otherwise there is more to do, and they are only at hand
    };
    const std::map<TaskType, Way> ways = {
        {KillEnemyID, {{"SeaMapDialog/challenge"}, false}},
        {ChapterID, {{"SeaMapDialog/challenge"}, false}},
        {PlayAdsOnce, {{"ShopDialog/GoldAds"}}},
        {BattleOnce, {{"SeaMapDialog/challenge"}, false}},
        {HeroLevelUpOnce, {{"MyHerosDialog/UpLv"}}},
        {HeroAllStarCount, {{"MyHerosDialog/UpStar", "HeroUpStarDialog/UpStar"}}},
        {HeroRecruitOnce, {{"ShopDialog/hero1"}}},
        {ShipBuildUpLv, {{"QuickBuildDialog/UpLv"}}},
        {ShipStage, {{"BuildShipDialog/promote", "BuildShipUpStageDialog/promote"}}},
        {SeaMapOpenOnce,
         {{"TreasureDialog/hunt", "TreasureChooseOnceDialog/ButtonClick", "TreasureChooseOnceDialog/choose"}}},
        {TreasureIdUpStarID, {{"TreasureDialog/raise"}}},
        {CollectFoodCount, {{}, false}},
        {CollectFishCount, {{}, false}},
        {GunUpLvToLvCount, {{"GunDialog/upgrade"}}},
        {SpecialEffectsCount, {{"SeaMapDialog/challenge"}, false}},
        {UsingXCompasses, {{"ExploreBtn"}, false}},
        {ExtractXGun, {{"BuyGunDialog/enter"}}},
        {ActiveOnLine, {{}, false}},
        {FleetShipOnHeroCount, {{"ListOfFleetsDialog/seat", "MyHerosDialog/fast"}}},
        {FleetWorkShipLevelCount,
         {{"ListOfFleetsDialog/build", "ListOfFleetsDialog/hurry", "CommonAccelerateDialog/skip"}}},
        {FleetWorkShipReceiveCount, {{"FleetShipQuickDialog/collect"}}},
        {FleetReconnaissanceCount, {{"FleetShipQuickDialog/begin"}}},
        {FleetShipDispatchOnce, {{"FleetShipQuickDialog/begin"}, false}},
        {FleetTecShipTecIdLevel, {{"ListOfFleetsDialog/build"}, false}},
        {FleetFactoryShipMakeOnce, {{"ListOfFleetsDialog/build"}, false}},
    };
    std::set<TaskType> asked;
    for (auto* task : StaticDataInterface::Task->Rows()) {
        auto type = TaskType(task->TaskType);
        // The type is tested first because Ask changes the main task. A type is noted only after
        // Ask succeeds, so when one row is already done the next row of that type gets its turn.
        if (asked.contains(type) || !Ask(*task)) continue;
        asked.insert(type);
        SCOPED_TRACE(task->ID);
        // Taken after Ask, whose event may already have measured some progress. The taps must add
        // to that.
        int64_t times = Player().mMainTaskTimes;
        // A type without an entry makes at() throw, so a new type in the task table needs a way
        // here.
        auto& [taps, isShort] = ways.at(type);
        for (auto* tap : taps) {
            ASSERT_TRUE(IsAtHand(tap)) << tap << " " << Screens();
            if (!isShort) continue;
            Run(0.5f);  // until it rests
            // Looked up anew after the pause, so that the tap goes to where the control came to
            // rest.
            TapAt(Input::PixelOf(*FindShown(tap)));
        }
        EXPECT_TRUE(!isShort || RunUntil([&] { return Player().mMainTaskTimes > times; }, 15));
    }
    // Each type asked has an entry, so equal sizes mean that no entry was left unused.
    EXPECT_EQ(asked.size(), ways.size());
}

// These tasks are done on the deck or with the explore button. Ask's result is ignored: had it
// been false, the hand would be missing and the assertion below would tell.
TEST_F(AskedTheWay, AHandPointsAtWhatHasNoScreen) {
    auto onDeck = [](ShipBuildType cabin) {
        return BattleManager::Instance().GetBuildingDataByType(cabin)->mBattleBaseObjectUnit->mObj.get();
    };
    const std::pair<const char*, Object*> cases[] = {{"MainTask48", onDeck(ShipBuildType::Food)},
                                                     {"Task_1_203", onDeck(ShipBuildType::Fishing)},
                                                     {"MainTask35", Game::Find("ExploreBtn")}};
    for (auto& [task, goal] : cases) {
        SCOPED_TRACE(task);
        Ask(*StaticDataInterface::Task->GetTask(task));
        auto* hand = FindShown("RemindGuideHandWidget/mHand");
        ASSERT_TRUE(hand);
        // The transform applied to a zero vector gives the hand's own origin in the window, which
        // may be up to 60 pixels from the goal.
        EXPECT_LT((View::ToWindow(*hand) * Vec2{} - Input::PixelOf(*goal)).Length(), 60);
    }
    Run(2);
    // Three hands were called for in a row. The time of the earlier ones must not run out on the
    // last.
    EXPECT_TRUE(FindShown("RemindGuideHandWidget/mHand")) << "the last one has its full time";
    Player().mShipBuildInfos[ShipBuildType::Food].buildLevel = 0;
    Ask(*StaticDataInterface::Task->GetTask("MainTask48"));
    // With the cabin at level 0 there is nothing to point at, so the same task leads to the dialog
    // where it can be built.
    EXPECT_TRUE(IsShown("BuildShipDialog")) << "there is no stove yet";
}

}  // namespace
