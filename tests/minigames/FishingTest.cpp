// The fishing days, from the home screen to the water and back.

#include "GameTest.h"
#include "StaticData/StaticFleetSkinUpLevel.h"
#include "StaticData/StaticPayShop.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/time/Clock.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Tasks.h"
#include "ui/DialogManager.h"

namespace {

// Starts each test on the home screen with the fishing days running, then works through the hub,
// the lagoon and the reward windows. Tests change the player's data directly to reach a state
// quickly.
class FishingTest : public GameTest {
  protected:
    void SetUp() override {
        isDrawn = std::getenv("FISHING_PICTURES");
        // A fixed moment in milliseconds, so the calendar doesn't depend on the day the tests run.
        Clock::SetNow(1'760'000'000'000);
        EnterGame();
        Player().mUnlockChapterID = 2;
        Player().mUnlcokLevelID = 100203;
        RunningManager::Instance().FunctionActiveIsOpen = true;
        Player().InitActiveInfo();
        MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_PASS_LEVEL);
        // Goes forward a day at a time, seven at most, until the event reports a value that isn't
        // negative. The frames after each step let the game notice the new date.
        for (int day = 0; day < 7 && RunningManager::Instance().IsDuringLimitActive(Constant::Active_GoFishing) < 0;
             ++day) {
            Clock::SetNow(Clock::Now() + 86'400'000);
            Run(2.2f);
        }
        Player().mTrainEventInfos.clear();
        // Windows that opened on the way would cover the buttons of the home screen.
        DialogManager::Instance().DestroyAllDialog();
        Run(1.1f);
    }
    static std::map<std::string, int64_t> Props() { return {Player().mProps.begin(), Player().mProps.end()}; }
    static int64_t Rods() { return Player().PropCount(Constant::FishingRod); }
    static int64_t Points() { return Player().PropCount(Constant::GoFishingTaskPoint); }
    void OpenHub() {
        Press("More");
        Run(0.7f);
        Press("GoFish");
        Run(0.7f);
        ASSERT_TRUE(IsShown("FishDialog"));
    }
    void Look(const char* name) {
        if (isDrawn) game->SavePicture(fmt::format("{}/{}.png", std::getenv("FISHING_PICTURES"), name));
    }
    // Expects a reward window, confirms it and waits until it has closed, so that the next press
    // reaches the window beneath.
    void Answer() {
        Run(0.7f);
        ASSERT_TRUE(IsShown("ShowRewardPropsDialog"));
        PressTwice("ShowRewardPropsDialog/ok");
        Run(0.7f);
    }
};

TEST_F(FishingTest, ATaskGivesRodsRodsGivePointsAndPointsOpenAChest) {
    OpenHub();
    Look("hub");
    EXPECT_EQ(Rods(), 0);
    PressTwice("FishDialog/TaskRow/take");  // for coming aboard
    Answer();
    EXPECT_EQ(Rods(), 2);
    EXPECT_FALSE(IsShown("FishDialog/TaskRow/take"));

    PressTwice("FishDialog/GoFish");
    Run(1);
    Look("lagoon");
    for (int cast = 1; cast <= 2; ++cast) {
        auto before = Props();
        PressTwice("FishGameDialog/GoFishBtn");
        // Checked before any frame runs: the rod is spent and the point given at the press itself.
        // The first cast leaves 1 rod and 1 point, the second 0 and 2. The doubled press must not
        // cast twice.
        EXPECT_EQ(Rods(), 2 - cast);
        EXPECT_EQ(Points(), cast);
        Run(1.8f);
        Look("bite");
        Press("FishGameDialog/CloseBtn");  // not while one bites
        Run(0.8f);
        ASSERT_TRUE(IsShown("GetFishOneDialog"));
        Look("catch");
        if (cast == 2) {
            Player().mProps["VipAdsFree"] = 1;
            // Taken after the entry above was set by hand, so the difference below can only come
            // from the doubled catch.
            auto once = Props();
            PressTwice("GetFishOneDialog/MuitBtn");
            Run(0.5f);
            EXPECT_FALSE(IsShown("GetFishOneDialog/MuitBtn"));
            EXPECT_NE(Props(), once);
            Look("doubled");
        }
        EXPECT_NE(Props(), before);
        PressTwice("GetFishOneDialog/SingleBtn");
        Run(0.7f);
        EXPECT_FALSE(IsShown("GetFishOneDialog"));
    }
    Press("FishGameDialog/GoFishBtn");  // without a rod
    Run(0.5f);
    EXPECT_EQ(Points(), 2);
    EXPECT_TRUE(IsShown("FishGameDialog/GoFishBtn"));
    PressTwice("FishGameDialog/CloseBtn");
    Run(1);
    EXPECT_FALSE(IsShown("FishGameDialog"));
    ASSERT_TRUE(IsShown("FishDialog"));

    // With the 2 points from the casts this makes 10, enough for the first chest.
    Player().UpdateProps(Constant::GoFishingTaskPoint, 8);
    // Going to another tab and back brings the new points onto the page without waiting for it to
    // refresh by itself.
    Press("FishDialog/1");
    Press("FishDialog/0");
    Run(0.2f);
    Look("chest");
    PressTwice("FishDialog/mPoints/take");
    Answer();
    EXPECT_FALSE(IsShown("FishDialog/mPoints/take"));
    auto after = Props();
    // An opened chest is only a picture: pressing it neither pays again nor opens a window.
    Press("FishDialog/mPoints/taken");
    Run(0.5f);
    EXPECT_EQ(Props(), after);
    EXPECT_FALSE(IsShown("PropMsgDialog"));
}

TEST_F(FishingTest, AnOpenWindowFollowsTheCrewAndTheCalendar) {
    OpenHub();
    Press("FishDialog/TaskRow/take");
    Answer();
    EXPECT_FALSE(IsShown("FishDialog/TaskRow/take"));
    EXPECT_FALSE(IsShown("FishDialog/mRedGoals"));
    for (int meal = 0; meal < 10; ++meal) GameFunction::ExecTaskEvent(TaskType::CollectFoodCount);
    // Nothing is pressed here. The open window has to pick up the finished task and its red mark
    // by itself within about a second.
    Run(1.1f);
    EXPECT_TRUE(IsShown("FishDialog/TaskRow/take"));
    EXPECT_TRUE(IsShown("FishDialog/mRedGoals"));
    Player().UpdateProps(Constant::GoFishingTaskPoint, 10);
    Run(1.1f);
    EXPECT_TRUE(IsShown("FishDialog/mPoints/take"));

    // The fishing days end, not at midnight.
    int64_t start = Player().mActiveStartTimestampNow;
    // Moves the start six days back instead of the clock forward, so the event ends without a
    // change of date.
    auto end = [] { Player().mActiveStartTimestampNow = Clock::Now() - 6 * 86'400'000; };
    end();
    Run(2.1f);
    EXPECT_FALSE(IsShown("FishDialog/take"));
    EXPECT_EQ(TextAt("FishDialog/mFishPropTxt"), "0");
    // Brings the days back, so the same ending can be tried with the lagoon open.
    Player().mActiveStartTimestampNow = start;
    Run(1.1f);
    Player().UpdateProps(Constant::FishingRod, 1);
    Press("FishDialog/GoFish");
    Run(1);
    EXPECT_EQ(TextAt("FishGameDialog/mYuGanCountTxt"), "1/1");
    // The player still has the rod from above, yet the count must fall to 0 in the open window.
    end();
    Run(2.1f);
    EXPECT_EQ(TextAt("FishGameDialog/mYuGanCountTxt"), "0/1");
}

TEST_F(FishingTest, TheLastChestHoldsOneSkinOfChoice) {
    OpenHub();
    // Marks three chests as taken, which leaves the fourth as the one that the 45 points open.
    Player().mReceiveActiveGoFishingPointReward = {"FishChest1", "FishChest2", "FishChest3"};
    Player().UpdateProps(Constant::GoFishingTaskPoint, 45);
    Press("FishDialog/1");
    Press("FishDialog/0");
    Press("FishDialog/mPoints/take");
    Run(0.7f);
    Press("SkinSelectSelfDialog/SkinKoi");
    PressTwice("SkinSelectSelfDialog/choose");
    Run(0.7f);
    EXPECT_EQ(Player().mFleetSkinInfo.at("SkinKoi").exp, 0);
    EXPECT_EQ(Player().mReceiveActiveGoFishingPointReward.size(), 4u);
    EXPECT_FALSE(IsShown("FishDialog/mPoints/take"));
    Press("RewardSkinDialog/Close");
    Run(0.7f);

    // Those at their highest level are refused, unless all are.
    auto raise = [](const char* skin) {
        // Puts the skin at its highest level, whether or not the player had it.
        Player().mFleetSkinInfo[skin] = {skin, StaticDataInterface::FleetSkinUpLevel->GetFleetSkinMaxLevel()};
    };
    auto openAgain = [this] {
        // Forgets the chest taken last, so that it can be opened once more.
        Player().mReceiveActiveGoFishingPointReward.pop_back();
        Press("FishDialog/1");
        Press("FishDialog/0");
        Press("FishDialog/mPoints/take");
        Run(0.7f);
    };
    raise("SkinKoi");
    raise("SkinSunset");
    openAgain();
    Press("SkinSelectSelfDialog/SkinKoi");
    Press("SkinSelectSelfDialog/choose");
    Run(0.7f);
    // Still three, so the refused choice has not used up the chest. The window stays open with the
    // same skin chosen.
    EXPECT_EQ(Player().mReceiveActiveGoFishingPointReward.size(), 3u);
    // Now all three skins are at their highest level, and the same choice is accepted.
    raise("SkinSnow");
    Press("SkinSelectSelfDialog/choose");
    Run(0.7f);
    EXPECT_EQ(Player().mReceiveActiveGoFishingPointReward.size(), 4u);
    Press("RewardSkinDialog/Close");
    Run(0.7f);

    // The days end while the player chooses.
    Player().mFleetSkinInfo.clear();
    openAgain();
    // The choice is made in a window opened in time but confirmed too late, so no skin may be
    // given.
    RunningManager::Instance().FunctionActiveIsOpen = false;
    Press("SkinSelectSelfDialog/SkinSnow");
    Press("SkinSelectSelfDialog/choose");
    Run(0.7f);
    EXPECT_FALSE(Player().mFleetSkinInfo.contains("SkinSnow"));
}

TEST_F(FishingTest, OfSeveralStagesTheNextOneIsListed) {
    OpenHub();
    Press("FishDialog/1");
    Run(0.5f);
    // Collects the visible goal texts in the order of the list. It is called again after each
    // change, because rows are moved and added.
    auto rows = [] {
        std::vector<std::string> texts;
        for (auto* text : Game::Find("FishDialog/goals")->GetAllBelow<Text>())
            if (text->object->name == "mDesTxt" && text->object->IsActiveInTree()) texts.push_back(text->GetText());
        return texts;
    };
    EXPECT_EQ(rows().size(), 3u);
    auto first = rows()[0];
    // Five battles finish the first stage of the goal at the top.
    for (int i = 0; i < 5; ++i) GameFunction::ExecTaskEvent(TaskType::BattleOnce);
    Press("FishDialog/0");
    Press("FishDialog/1");
    Run(0.5f);
    Look("goals");
    PressTwice("FishDialog/goals/TaskRow/take");
    Answer();
    EXPECT_EQ(rows().size(), 4u) << "the one that was taken, and the next";
    EXPECT_NE(rows()[0], first);
    // The three rows have become four: the next stage takes the first place and the one already
    // paid moves to the end.
    EXPECT_EQ(rows()[3], first);
}

TEST_F(FishingTest, TheShopSellsRodsWhileThereAreAny) {
    OpenHub();
    Press("FishDialog/2");
    Run(0.5f);
    Look("shop");
    Player().mProps["Diamond"] = 1000;
    // Runs five times, which buys the whole stock.
    for (int left = 5; left-- > 0;) {
        Press("FishDialog/DiamondBtn");
        Answer();
    }
    EXPECT_EQ(Rods(), 5);
    int64_t diamonds = Player().PropCount("Diamond");
    EXPECT_EQ(diamonds, 1000 - 5 * StaticDataInterface::PayShop->GetPayShop("FishShop1")->SellPrice);
    // The sixth press finds nothing left and must not cost diamonds.
    Press("FishDialog/DiamondBtn");
    Run(0.7f);
    EXPECT_EQ(Player().PropCount("Diamond"), diamonds);

    // The days end while the shop is open.
    Player().mPurchaseGoodsInfos.clear();
    RunningManager::Instance().FunctionActiveIsOpen = false;
    Press("FishDialog/DiamondBtn");
    Run(0.7f);
    EXPECT_EQ(Player().PropCount("Diamond"), diamonds);

    // Unlike the rods, this skin is still handed over although the days have been switched off.
    Press("FishDialog/PayBtn");  // a skin of the player's choice
    Run(0.7f);
    Press("SkinSelectSelfDialog/SkinKoi");
    PressTwice("SkinSelectSelfDialog/choose");
    Run(0.7f);
    EXPECT_TRUE(Player().mFleetSkinInfo.contains("SkinKoi"));
}

}  // namespace
