/*
 * Checks what the home screen shows, opens and refuses for a given state of player and voyage.
 * Tests write straight into the player's record or the route, then announce a message or let time
 * run, and look at buttons, dots, windows and texts. The order matters, as many parts look at the
 * state when a message tells them to or when they next check, about once a second. That is why
 * waits of 1.1 seconds are so frequent here.
 */
#include "AllScreens.h"
#include "GameTest.h"
#include "SlowPages.h"
#include "StaticData/SailRouteEventType.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTask.h"
#include "actions/Cabins.h"
#include "actions/Compass.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleBubbleData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/parts/SeaComponents.h"
#include "core/Constant.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/SceneHelper.h"
#include "engine/Engine.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "scene/BattleScene.h"
#include "screens/main/RedNotices.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/TransitionScene.h"

namespace {

class HomeScreenTest : public GameTest {
  protected:
    HomeScreenTest() { EnterGame(); }

    // Sends a message that carries nothing but its name. Whoever listens reads the state for
    // itself, so that has to be changed before.
    static void Announce(const char* route) { MessageManager::Instance().EmitMessage(route); }
    static bool HasDot(const std::string& button) { return IsShown(button + "/mRedTip"); }
    // As when the ship comes to it.
    static void ArriveAt(int event) {
        // The event has to be on the route and the ship marked as arrived before the message asks
        // for its window.
        RunningManager::Instance().AddSailRoutEvent(event);
        Route().isArrived = true;
        Announce(Constant::MSG_NOTIFY_OPEN_SAIL_ROUTE_EVENT_UI);
        Run(0.5f);
    }
};

// A button comes once its level is passed, not when it is reached: SignInBtn with 100101 is absent
// at 100101 and there at 100102. FleetLock is the exception that goes again, at 100301.
TEST_F(HomeScreenTest, ButtonsAppearAsTheirFeaturesOpen) {
    const struct {
        const char* button;
        int level;  // that has to be passed; 0: there from the start
    } cases[] = {{"SeaMap", 0},           {"Cabin", 0},           {"GunTechnology", 0},
                 {"Shoping", 100101},     {"SignInBtn", 100101},  {"SevenChallengeBtn", 100102},
                 {"DungeonsBtn", 100103}, {"BattlePass", 100201}, {"FleetLock", 100203},
                 {"Dispatch", 100206}};
    // One step on either side of the thresholds, so that a button that comes a level early or late
    // is noticed.
    for (int level : {100101, 100102, 100103, 100104, 100202, 100204, 100301}) {
        Player().mUnlcokLevelID = level;
        Announce(Constant::MSG_NOTIFY_PASS_LEVEL);
        for (auto& one : cases) {
            bool isOver = one.button == std::string("FleetLock") && level == 100301;
            EXPECT_EQ(IsShown(one.button), one.level < level && !isOver) << one.button << " at " << level;
        }
    }
}

// Two things that wait, each asked for at four moments after entering. They must stay away during
// the small game and come up after the return to the main scene.
TEST_F(HomeScreenTest, WhatWaitsForAQuietMomentDoesNotOpenOverAGame) {
    for (std::string waiting : {"SettingDialog", "ChapterEndDialog"})
        for (float moment : {0.f, 0.3f, 0.6f, 0.9f}) {
            SCOPED_TRACE(fmt::format("{} {}", waiting, moment));
            EnterGame();
            // The moment varies because a window might be let through at one stage of entering and
            // held back at another.
            Run(moment);
            if (waiting == "SettingDialog")
                RunningManager::Instance().AddDelayDialog(Constant::SettingDialog, {}, 0);
            else
                Player().KeepFightResult({100101, BattleType::Challenge, true});
            SceneHelper::Instance().LoadSceneAsync(Constant::CatchMiniGameScene);
            Run(3);
            EXPECT_FALSE(IsShown(waiting));
            SceneHelper::Instance().LoadSceneAsync(Constant::MainScene);
            Run(4);
            EXPECT_TRUE(IsShown(waiting));
            // The kept result would otherwise open the end of the chapter in the next round, too.
            Player().KeepFightResult({});
        }
}

// While the player is busy, both a delayed dialog and the window of an arrival have to wait.
// Afterwards both come, one after the other.
TEST_F(HomeScreenTest, WhatOpensByItselfComesOnceThePlayerIsIdle) {
    // A reference to the manager's own flag, which outlives the test. The case has to set it back.
    bool& isSalvage = BattleManager::Instance().mIsSalvage;
    const struct {
        const char* occupation;
        std::function<void()> begin, end;
    } cases[] = {
        {"a question", [] { Engine::Instance().BackKeyUp(); }, [&] { Press("PopComponent/cancel"); }},
        {"salvage", [&] { isSalvage = true; }, [&] { isSalvage = false; }},
        {"a ship that grows", [] { Announce(Constant::MSG_NOTIFY_EVOLUTION_SHIP); }, [] { Run(4); }},
        {"clouds", [] { TransitionScene::Instance().DoMaskOut(nullptr, nullptr); }, [] {}},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.occupation);
        one.begin();
        Run(0.1f);
        RunningManager::Instance().AddDelayDialog(Constant::SettingDialog, {}, 0);
        ArriveAt(int(SailRouteEventType::Pub));
        Run(0.6f);
        for (auto* window : {"DiscoveryRewardDialog", "SettingDialog"}) EXPECT_FALSE(IsShown(window));
        one.end();
        // The arrival's window is expected first. Each is closed as soon as it is seen, which
        // makes room for the next. The clouds have no end of their own to call, so the five
        // seconds cover their leaving, too.
        for (auto* window : {"PubDialog", "SettingDialog"}) {
            EXPECT_TRUE(RunUntil([&] { return IsShown(window); }, 5)) << window;
            DialogManager::Instance().DestroyAllDialog();
        }
        // Leaves the event behind, so that the next round can arrive at a new one.
        ApiHelper::GoOnSail();
        Run(1);
    }
}

TEST_F(HomeScreenTest, WhatCanBeRaisedIsOneTapAway) {
    Player().mUnlcokLevelID = 100201;
    for (int64_t gold : {0, 1'000'000}) {
        Player().mProps["Gold"] = gold;
        // The button follows the gold without a message, at the next look that the screen takes.
        Run(1.1f);
        EXPECT_EQ(IsShown("QuickBuild"), gold > 0);
    }
    DialogManager::Instance().DestroyAllDialog();
    Run(0.5f);
    Tap("QuickBuild");
    Tap("QuickBuildDialog/UpLv");
    EXPECT_FALSE(IsShown("QuickBuildDialog")) << "the work has begun";

    Run(2);
    // An event that isn't finished blocks building. The tap then gets a tip instead of the window.
    RunningManager::Instance().AddSailRoutEvent(int(SailRouteEventType::Island));
    Run(0.1f);
    Tap("QuickBuild");
    EXPECT_EQ(TextAt("mTipPrefab/TextTip"), "This voyage isn't over yet");
}

TEST_F(HomeScreenTest, SpecialOffersAreInTheDrawerAsLongAsThereAreAny) {
    Player().mUnlcokLevelID = 100301;
    Announce(Constant::MSG_NOTIFY_PASS_LEVEL);
    Tap("MainDialog/More");
    EXPECT_FALSE(IsShown("PreferentialGift"));
    Player().AddGiftPushInfo("HeroOffer1");
    Run(1.1f);
    EXPECT_TRUE(IsShown("PreferentialGift"));
    // A limit of 1 has run out long ago. The offer leaves the drawer without anybody announcing
    // it.
    Player().mGiftPushInfos.at("HeroOffer1").limitTime = 1;
    Run(2.1f);
    EXPECT_FALSE(IsShown("PreferentialGift"));
}

TEST_F(HomeScreenTest, ATickTellsThatSalvageGoesByItself) {
    Player().mUnlcokLevelID = 100301;
    Announce(Constant::MSG_NOTIFY_PASS_LEVEL);
    for (bool isOn : {true, false}) {
        Tap("Floater");
        // The first tap switches it on and the second off. The tick has to agree with the player's
        // record both times.
        EXPECT_EQ(Player().mIsAutoSalvage, isOn);
        EXPECT_EQ(IsShown("Floater/mAutoSalvageImg"), isOn);
    }
}

TEST_F(HomeScreenTest, ALockedPageSaysSoAndStaysShut) {
    // The feature opens at a later level, so the tap brings a tip and no window.
    Press("Treasure");
    EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
    EXPECT_TRUE(IsShown("TipComponent"));
}

// The captain's picture lies where the way back was, and opens the settings.
TEST_F(HomeScreenTest, TwoTapsOnTheWayBackGoOneStep) {
    Open(Constant::BuyGunDialog);
    // The second press must not reach the picture underneath. After 0.7 seconds a tap there counts
    // again.
    PressTwice("BuyGunDialog/Close");
    Run(0.7f);
    EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
    Tap("setting");
    EXPECT_TRUE(IsShown("SettingDialog"));
}

// An island has no window that could send the ship on, so a button has to do it. It comes with a
// delay, and until it is pressed the voyage counts as unfinished.
TEST_F(HomeScreenTest, TheShipLeavesAnEventThatOpensNothing) {
    EXPECT_FALSE(IsShown("GoOnSail"));
    ArriveAt(int(SailRouteEventType::Island));
    EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
    EXPECT_FALSE(IsShown("GoOnSail")) << "another event would open now";
    Run(1.1f);
    Press("ExploreBtn");
    Run(0.1f);
    EXPECT_EQ(TextAt("mTipPrefab/TextTip"), "This voyage isn't over yet");
    Press("GoOnSail");
    EXPECT_FALSE(Route().isArrived);
    // The route has moved on by one event, so the same island isn't met again.
    EXPECT_EQ(Route().eventIndex, 1);
    Run(0.1f);
    EXPECT_FALSE(IsShown("GoOnSail"));
}

TEST_F(HomeScreenTest, AGunUnderWayIsThereAfterAnIslandsGame) {
    Player().mProps["Gold"] = 1000;
    Open(Constant::QuickBuildDialog, {{"buildType", ShipBuildType::Turret2}});
    Tap("QuickBuildDialog/UpLv");
    EXPECT_EQ(TextAt("mTipPrefab/TextTip"), "Under construction");
    // The work has started but the level is still 0. It gets to 1 while the scene changes to the
    // small game, without the player's help.
    EXPECT_EQ(Player().mGunSlotInfos.at(2).gunLevel, 0);
    ArriveAt(int(SailRouteEventType::CatchAnimal));
    Run(3);
    EXPECT_EQ(Engine::Instance().sceneName, Constant::CatchMiniGameScene);
    EXPECT_EQ(Player().mGunSlotInfos.at(2).gunLevel, 1);
}

// Its bubble goes with the tap that finishes it, and the ship lies behind it.
TEST_F(HomeScreenTest, WhoeverHelpsWithAGunMayTapOnceTooOften) {
    Player().mUnlcokLevelID = 100301;
    Player().mProps["Gold"] = 1000;
    Run(1.1f);
    DialogManager::Instance().DestroyAllDialog();
    // Puts the unfinished gun on deck directly, without going through the building window.
    BattleScene::Instance().CreateBuildingEventUnit(ShipBuildType::Turret2);
    Run(0.5f);
    auto* gun = BattleManager::Instance().GetLast<BattleBuildingEventData>([](auto&) { return true; });
    ASSERT_TRUE(gun);
    // Taken while the bubble exists. It is gone after the tap that finishes the gun, and the last
    // press has to hit the same spot.
    Vec2 place = Input::PixelOf(*gun->mBattleBaseObjectUnit->mBattleUnitConfig->mShipEventComponent->object);
    // Each press speeds up the work. The loop stops at the one that completes it, so the press
    // after it is exactly one too many.
    for (int i = 0; i < 5 && Player().mGunSlotInfos.at(2).gunLevel == 0; ++i) PressOn(place, 1);
    PressOn(place, 1);
    Run(0.7f);
    EXPECT_EQ(Player().mGunSlotInfos.at(2).gunLevel, 1);
    EXPECT_FALSE(IsShown("BuildShipDialog"));
}

TEST_F(HomeScreenTest, ATapIsHeardWhileAGunIsPaidFor) {
    Player().mProps["Gold"] = 1000;
    Open(Constant::QuickBuildDialog, {{"buildType", ShipBuildType::Turret2}});
    Tap("QuickBuildDialog/UpLv");
    // Waits for the moment when the gold goes down, since the press has to fall while the payment
    // is shown.
    ASSERT_TRUE(RunUntil([] { return Owned("Gold") < 1000; }));
    PressOn(Input::PixelOf(*Game::Find("setting")), 1);
    Run(0.7f);
    EXPECT_TRUE(IsShown("SettingDialog"));
}

// Somebody left the game before opening the chest of the new sea.
TEST_F(HomeScreenTest, AnInterruptedChapterEndIsCaughtUpWith) {
    Player().mShipBuildInfos[ShipBuildType::Rudder].buildLevel = 1;
    Player().mUnlockChapterID = 2;
    Player().mUnlcokLevelID = 100201;
    // The state of a player who has passed the chapter's last level but not seen its end.
    Player().mChapterState = ChapterState::WaitEnd;
    Player().UpdateProps("Gold", 1);  // something to save
    Announce(Constant::MSG_SAVE_DATA);
    // Starts again from what was saved. The chapter's end has to go on by itself, and the chart
    // stays hidden until it is over.
    EnterGame();
    EXPECT_FALSE(IsShown("SeaMap"));
    // Waits up to two minutes of game time, in steps of two seconds, and stops early when the
    // window comes.
    for (int i = 0; i < 60 && !IsShown("NewDiscoveriesDialog"); ++i) Run(2);
    Run(1);
    PressOn({540, 1720}, 4);  // a tap anywhere opens it, and there lies the button that closes it
    Run(4);
    Press("NewDiscoveriesDialog/Issue");
    // Clears the waiting state, so the end isn't played again the next time.
    EXPECT_EQ(Player().mChapterState, ChapterState::None);
    EXPECT_FALSE(Route().isArrived);
    Run(1);
    EXPECT_TRUE(IsShown("SeaMap"));
}

TEST_F(HomeScreenTest, TheQuestIsRewardedAndTheNextOneBegins) {
    Press("MainTask");
    Run(0.5f);
    EXPECT_FALSE(IsShown("MainTaskDialog/Receive"));
    // Leads to the place where the quest can be done and closes its own window on the way.
    Press("MainTaskDialog/Go");
    Run(0.5f);
    EXPECT_TRUE(IsShown("BuildShipDialog"));
    EXPECT_FALSE(IsShown("MainTaskDialog"));
    DialogManager::Instance().DestroyAllDialog();

    Press("MainTask");
    Run(0.5f);
    auto* quest = StaticDataInterface::Task->GetTask(Player().mMainTaskID);
    // Fulfils the quest through the same counter that play would use, with the amount that its row
    // asks for. The window opened above stays open, so the reward can be taken there.
    Player().UpdateMainTaskByCount(quest->TaskType, quest->CompleteCondition, quest->CompleteNumber);
    Run(1.1f);
    EXPECT_TRUE(HasDot("MainTask"));
    int64_t gold = Player().mProps.at("Gold");
    Press("MainTaskDialog/Receive");
    EXPECT_EQ(Player().mProps.at("Gold"), gold + 60);
    EXPECT_EQ(Player().mMainTaskID, "MainTask2");
}

TEST_F(HomeScreenTest, AQuestDoesNotSayWhomItsInvitationBrings) {
    Player().mMainTaskID = "MainTask30";
    Press("MainTask");
    Run(0.5f);
    auto rewards = Game::Find("MainTaskDialog")->GetAllBelow<GoodsItem>();
    ASSERT_GE(rewards.size(), 2u);
    // The second reward is the invitation. It has to open the plain description of a good and not
    // the page of a particular hero.
    rewards[1]->ButtonClick();
    EXPECT_TRUE(IsShown("PropMsgDialog")) << "whoever is drawn on opening it may be another";
}

TEST_F(HomeScreenTest, ThePlusLeadsToMoreOnceTheShopIsOpen) {
    // The shop isn't open yet at this level, so the plus leads nowhere.
    Press("addWood");
    Run(0.5f);
    EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
    Player().mUnlcokLevelID = 100102;
    const struct {
        const char *plus, *prop;
        Vec2 missedBy;  // by three millimetres and more
    } cases[] = {{"addSliver", "Gold", {-50, 20}}, {"addWood", "Wood", {10, -50}}, {"addFood", "Food", {30, 50}}};
    for (auto& [plus, prop, missedBy] : cases) {
        SCOPED_TRACE(plus);
        // Presses beside the middle of the plus, since the sign is small and a finger seldom hits
        // it exactly.
        PressOn(Input::PixelOf(*Game::Find(plus)) + missedBy, 1);
        Run(0.7f);
        ASSERT_TRUE(IsShown("GetFunctionDialog"));
        // Several ways to get more are listed, each with a button named "go". Hidden ones are left
        // out, so that the last in the list is one the player can see.
        std::vector<Button*> ways;
        for (auto* way : Game::Find("GetFunctionDialog")->GetAllBelow<Button>())
            if (way->object->name == "go" && way->object->IsActiveInTree()) ways.push_back(way);
        ways.back()->click();  // the last one is a pack
        Run(0.7f);
        int64_t before = Owned(prop);
        Press("CommonPushGiftDialog/buy");
        Run(0.5f);
        // The pack has to bring more than 1000 of the very good whose plus was pressed.
        EXPECT_GT(Owned(prop), before + 1000);
        DialogManager::Instance().DestroyAllDialog();
        Run(0.7f);
    }
}

// The sign has to move evenly along the track: from 0 to 37.5 it goes as far as from 37.5 to 75.
// At 100 it disappears.
TEST_F(HomeScreenTest, TheRouteShowsHowFarTheChapterIs) {
    auto shown = [](const char* text) { return Game::Find(text)->Get<Text>()->GetText(); };
    auto place = [] { return Game::Find("mSignCursorTran")->Position().x; };
    float start = place();
    Player().mSailExplore = 37.5f;
    Run(0.1f);
    EXPECT_EQ(shown("mProcessTxt"), "37.5%");
    float middle = place();
    EXPECT_GT(middle, start);
    Player().mSailExplore = 75;
    Run(0.1f);
    EXPECT_NEAR(place() - middle, middle - start, 0.1f);
    Player().mSailExplore = 100;
    Run(0.1f);
    EXPECT_FALSE(IsShown("mSignCursorTran"));

    // On a phone that is unfolded the fights move with the track.
    auto share = [] {
        // The place of the fights as a share of the track, 0 at its start and 1 at its end.
        // Positions change with the window, but this share must not.
        auto x = [](const char* name) { return Game::Find(name)->Position().x; };
        float start = x("mSignStartRectTran");
        return (x("mSailPointIconWidgets") - start) / (x("mSignEndRectTran") - start);
    };
    float folded = share();
    Engine::Instance().windowSize = {1536, 2048};
    Run(0.1f);
    EXPECT_NEAR(share(), folded, 0.001f);

    // The last sea begins again.
    Player().mUnlockChapterID = 7;
    Player().mUnlcokLevelID = 100502;
    Player().mSailExplore = 4;
    Run(0.1f);
    EXPECT_EQ(shown("mChapterIndex"), "Chapter 5: ");
    EXPECT_EQ(shown("mProcessTxt"), "4.0%");
    EXPECT_TRUE(IsShown("mSailPointIconWidgets"));
}

TEST_F(HomeScreenTest, TheChartTellsWhatTheNextFightAsksFor) {
    Player().mUnlcokLevelID = 100105;  // 50 %
    const struct {
        // 33.6 is rounded to 34%, but 49.8 shows 49%. Rounded up it would read 50% of the 50%
        // needed while the fight is still closed.
        float explored;
        const char *known, *needed;
    } cases[] = {{33.6f, "34%", "/ 50%"}, {49.8f, "49%", "/ 50%"}, {50, "50%", ""}};
    // The colour of the needed figure, kept from the rounds that show one. The last case has none
    // to compare with, so it has to come after the others.
    Colour plain;
    for (auto& one : cases) {
        SCOPED_TRACE(one.explored);
        Player().mSailExplore = one.explored;
        Open(Constant::SeaMapDialog, {{"isPassChapter", false}});
        EXPECT_EQ(TextAt("SeaMapDialog/mExploreValueTxt"), one.known);
        EXPECT_EQ(TextAt("SeaMapDialog/mExploreNeededTxt"), one.needed);
        auto colour = [](const char* text) { return Game::Find(text)->Get<Text>()->colour; };
        if (*one.needed) plain = colour("SeaMapDialog/mExploreNeededTxt");
        // The explored share has a colour of its own while it is too low, and the plain one once
        // it suffices.
        EXPECT_EQ(colour("SeaMapDialog/mExploreValueTxt") == plain, !*one.needed);
        Press("SeaMapDialog/Close");
        Run(1);
    }
}

// A dot needs two things: a message that something has changed, and the next look about a second
// later. New charts alone don't light it, and the message alone doesn't either until that look.
TEST_F(HomeScreenTest, DotsFollowNewsWithinASecond) {
    Player().mUnlcokLevelID = 100104;
    Player().mProps["SeaMap"] = 0;
    Announce(Constant::MSG_UPDATE_PROPS);
    Run(1.1f);
    EXPECT_FALSE(HasDot("TreasureBtn"));
    Player().mProps["SeaMap"] = 10;
    Run(1.1f);
    EXPECT_FALSE(HasDot("TreasureBtn")) << "nobody has told it";
    Announce(Constant::MSG_UPDATE_PROPS);
    EXPECT_FALSE(HasDot("TreasureBtn"));
    Run(1.1f);
    EXPECT_TRUE(HasDot("TreasureBtn"));

    // Two works are all that the crew can do at once.
    for (auto* prop : {"Gold", "Wood"}) Player().mProps[prop] = 100000;
    // With two works pending, the dot stays dark although there is money for more. Finishing the
    // deck frees one hand and lights it.
    for (auto cabin : {ShipBuildType::Deck, ShipBuildType::Rudder})
        Player().mShipBuildInfos.at(cabin).buildStatus = TaskStatus::Pending;
    Announce(Constant::MSG_UPDATE_PROPS);
    Run(1.1f);
    EXPECT_FALSE(HasDot("Cabin"));
    ApiHelper::UpLevelShipBuild(ShipBuildType::Deck);
    Run(1.1f);
    EXPECT_TRUE(HasDot("Cabin"));
}

// Everything is done but one thing in each window. The window has to bring that one into view when
// it opens, without any scrolling by the player.
TEST_F(HomeScreenTest, WhatADotMeansIsInSightWhereItLeads) {
    auto& player = Player();
    while (player.mShipStage < StaticDataInterface::ShipData->GetMaxStage()) player.ShipUpStage();
    for (auto& [type, cabin] : player.mShipBuildInfos)
        cabin.buildLevel = StaticDataInterface::ShipData->GetShipBuildIsMaxLevel(type, player.mShipStage);
    player.mShipBuildInfos.at(ShipBuildType::WarDurm).buildLevel = 1;
    for (auto* prop : {"Gold", "Wood"}) player.mProps[prop] = 1000000;
    player.mUnlockChapterID = 6;
    player.mChapterProcessRewardIDs = {1, 2, 3, 4};
    player.mDungeonInfos.at(1).unlockDiff = 6;
    // The reward is open for trial 105 alone; those before it are marked as false.
    for (int trial : {101, 102, 103, 104, 105}) player.mDungeonRewardInfos[trial] = trial == 105;
    player.mPurchaseGoodsInfos["AdsVip5"] = {};
    for (auto& [dialog, goal] : {std::pair(Constant::BuildShipDialog, "BuildShipDialog/WarDurm"),
                                 {Constant::ChapterProcessRewardDialog, "ChapterProcessRewardDialog/take"},
                                 {Constant::DungeonsWaveDialog, "DungeonsWaveDialog/take"},
                                 {Constant::NewPrivacyDialog, "NewPrivacyDialog/Fleet/receive"}}) {
        Open(dialog);
        Press(goal);  // fails for what can't be seen
        Run(0.7f);
        DialogManager::Instance().DestroyAllDialog();
        Run(0.7f);
    }
}

// What lights each dot. Before, it is dark.
TEST_F(HomeScreenTest, DotsTellTheTruth) {
    // Sets up a player for whom none of the dots below has a reason: no money, nothing new, the
    // free gift taken and every gun at its highest aptitude.
    auto& player = Player();
    player.mProps["Diamond"] = player.mProps["Gold"] = 0;
    player.mIsSignIn = true;
    player.mNewGunRedIds.clear();
    for (auto& [uid, hero] : player.mMyHeroInfos) hero.isNew = false;
    player.mPurchaseGoodsInfos["FreeGift"].buyTimes = 1;
    player.mProps["TechnologyPoint"] = 1000;
    player.mGunTechnologyUnlockQualitys = {1, 2, 3};
    for (auto* gun : StaticDataInterface::GunType->Rows()) player.mMyGunInfos[gun->ID] = {{gun->ID, gun->MaxAptitude}};
    // The changes aren't undone, so they add up. Each dot is tested dark just before its own
    // change, which also shows that the earlier ones don't light it.
    const struct {
        RedType type;
        std::function<void()> change;
    } cases[] = {
        {RedType::SignIn, [&] { player.mIsSignIn = false; }},
        {RedType::OffRewardTime, [&] { player.mOffLineRewardTime = 1800; }},
        {RedType::Treasure, [&] { player.mProps["SeaMap"] = 10; }},
        {RedType::Hero, [&] { player.mMyHeroInfos.begin()->second.isNew = true; }},
        {RedType::Compass, [&] { player.mShipCompassTimes = 100; }},
        {RedType::Build, [&] { player.mProps["Gold"] = 100000; }},
        {RedType::GunIsNew, [&] { player.mNewGunRedIds["none"] = true; }},
        {RedType::GunTechnology, [&] { player.mMyGunInfos.at("G1005").gunAptitude = 99; }},
        {RedType::ThreeDayGift,
         [&] {
             // The dot asks for both gifts to be bought and still open to collect, so both are set
             // up.
             for (auto* gift : {"ThreeDayGift1", "ThreeDayGift2"}) {
                 player.mThreeDayGiftInfos[gift] = {gift, 3, false};
                 player.mPurchaseGoodsInfos[gift].buyTimes = 1;
             }
         }},
        {RedType::SevenTask, [&] { player.mAllChallengeTaskInfos["Task_1_101"].taskStatus = TaskStatus::Completed; }},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(EnumName(one.type));
        auto* notice = FindRedNotice(one.type);
        ASSERT_TRUE(notice);
        EXPECT_FALSE(notice->isRed());
        one.change();
        EXPECT_TRUE(notice->isRed());
    }
}

// A phone has little memory, and one picture takes that of its whole page.
TEST_F(HomeScreenTest, ItsPicturesLieOnFewPages) {
    OwnEverything();
    LogIn();
    // Has to exist before the game is entered, as it notes the pages asked for from then on.
    SlowPages pages;
    Press("enterGame");
    Run(10);
    double megabytes = 0;
    std::string names;
    for (int page : pages.told) {
        const PageFile& file = ContentPages()[page];
        // Four bytes for each pixel. A page of 2048 by 2048 takes 16.8 megabytes, so the limit of
        // 250 leaves room for 14 of that size.
        megabytes += file.width * file.height * 4 / 1e6;
        names += file.path + " ";
    }
    EXPECT_LT(megabytes, 250) << names;
}

}  // namespace
