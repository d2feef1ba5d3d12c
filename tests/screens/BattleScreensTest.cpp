/*
 * Plays battles through to their end and checks what the player is left with: progress, gold,
 * diamonds, the route and the screen that follows. Most tests start a fight with Fight, change the
 * BattleManager session directly, end it with GameFinish and press a button of the closing dialog.
 * Run lets game time pass between these steps, and the checks depend on it. Tests of an
 * interruption use EnterGameAfterCrash, after which just what was on disk counts. Player() and the
 * session are shared state, so a later case in a loop inherits what an earlier one left unless it
 * is set again.
 */
#include "GameTest.h"
#include "SlowPages.h"
#include "StaticData/ShipBuildType.h"
#include "StaticData/StaticShipData.h"
#include "actions/Battles.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleBubbleData.h"
#include "battle/parts/ShipComponents.h"
#include "battle/ship/BattleCrewObjectData.h"
#include "battle/ship/BattleShipObjectData.h"
#include "core/Dialogs.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/BattleData.h"
#include "scene/BattleHud.h"
#include "scene/BattleScene.h"
#include "screens/seamap/MapItem.h"
#include "ui/DialogManager.h"
#include "ui/PopComponent.h"

namespace {

// Enters the game once per test; a test that needs a restart replaces game and folder in place.
class BattleScreensTest : public GameTest {
  protected:
    BattleScreensTest() { EnterGame(); }

    static BattleManager& Session() { return BattleManager::Instance(); }
    // The phone switches itself off, and nothing more is saved.
    void EnterGameAfterCrash() {
        // The copy is made while the game still runs. Taken after the reset, it could contain what
        // the game writes on its way out, and the tests would no longer see a sudden end.
        TempFolder left;
        left.CopyFrom(folder);
        game.reset();
        // From here on the game reads the copy. The folder it used before passes to the local
        // object, which ends with this function.
        std::swap(folder.path, left.path);
        EnterGame();
        Run(1);
    }
    // Takes the start function as a pointer, so chapter fights, challenges and trials share one
    // way in. The error code is ignored here; a refused start shows in the check that the ship no
    // longer sails. That ASSERT leaves just this helper, so the calling test goes on after a
    // failure.
    static void Fight(void (*start)(int, const ApiHelper::BattleCallback&), int id) {
        start(id, Always([](int, const BattleChapterData& fight) { BattleScene::Instance().EnterFight(fight); }));
        Run(3);
        ASSERT_FALSE(Session().mIsSail);
    }
};

TEST_F(BattleScreensTest, AFinishedChapterEndsWithAChestAndTheNextOneBegins) {
    // Chapter 1 opens a new sea and chapter 5 ends the story. The last case plays level 100507
    // again with chapter 6 unlocked: neither happens, but the unlocked chapter still rises to 7.
    const struct {
        int chapter, lastLevel;
        bool isSeaNew, isStoryOver;
    } cases[] = {{1, 100105, true, false}, {5, 100507, false, true}, {6, 100507, false, false}};
    auto& route = RunningManager::Instance().mSailRouteInfo;
    Player().mShipBuildInfos.at(ShipBuildType::Rudder).buildLevel = 1;
    for (auto& one : cases) {
        SCOPED_TRACE(one.chapter);
        Open(Constant::SeaMapDialog, {{"isPassChapter", false}});
        SailTo(SailRouteEventType::Pub);  // behind the chart
        Run(1);
        // Progress is set after sailing to the pub and before the fight, so that winning this
        // level completes the chapter.
        Player().mUnlockChapterID = one.chapter;
        Player().mUnlcokLevelID = one.lastLevel;
        Player().mSailExplore = 100;
        Fight(&ApiHelper::StartBattle, one.lastLevel);
        Session().GameFinish(false);
        Run(1);
        PressTwice("ChapterEndDialog/OneReward");
        Run(5);
        EXPECT_EQ(Player().mUnlockChapterID, one.chapter + 1);
        // Counted after the chest has been paid, so that the later comparisons see nothing but the
        // gift for the discoveries.
        int64_t diamonds = Owned("Diamond");
        EXPECT_EQ(IsShown("SeaMapDialog/Close"), !one.isSeaNew && !one.isStoryOver)
            << "the way out is the compass, or the end of the story";
        // With a new sea or the end of the story the map stays until the player closes it. In the
        // third case it has to vanish within six seconds without a press.
        if (one.isSeaNew || one.isStoryOver) {
            Run(6);
            EXPECT_EQ(IsShown("SeaMapDialog/TheEnd"), one.isStoryOver);
            PressTwice("SeaMapDialog/Close");
        } else {
            EXPECT_TRUE(RunUntil([] { return !IsShown("SeaMapDialog"); }, 6)) << "it begins again by itself";
        }
        Run(1);
        EXPECT_FALSE(IsShown("SeaMap"));
        // The discoveries must wait while another dialog is open. They may come only once
        // everything is closed, which the presses on NewDiscoveriesDialog below rely on.
        Open(Constant::ShopDialog);
        Run(10);
        EXPECT_FALSE(IsShown("NewDiscoveriesDialog")) << "the player looks at another screen";
        DialogManager::Instance().DestroyAllDialog();
        Run(2);
        {
            // Holds the pages back while the dialog opens. The card has to rehearse as long as
            // they are missing and to stop within a second of their arrival. The block ends the
            // delay before the rest of the test.
            SlowPages pages;
            pages.areThere = false;
            PressTwice("NewDiscoveriesDialog/Open");
            Run(2);
            auto* card = Game::Find("NewDiscoveriesDialog/NewDiscoveriesItem");
            ASSERT_TRUE(card);
            EXPECT_TRUE(card->AsPanel()->rehearses) << "an empty frame would be seen";
            pages.areThere = true;
            Run(1);
            EXPECT_FALSE(card->AsPanel()->rehearses);
        }
        // Opening the card pays nothing yet. The gift comes with Issue, and pressing that twice
        // must still add it once: 150 for a new sea, 500 in the other two cases.
        EXPECT_EQ(Owned("Diamond"), diamonds);
        PressTwice("NewDiscoveriesDialog/Issue");
        Run(1);
        EXPECT_EQ(Owned("Diamond"), diamonds + (one.isSeaNew ? 150 : 500));
        EXPECT_EQ(Player().mChapterState, ChapterState::None);
        // The chapter's gift is offered in between.
        if (IsShown("CommonPushGiftDialog/close")) {
            Press("CommonPushGiftDialog/close");
            Run(1);
        }
        EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
        // Two readings a second apart show that the ship is moving again, not merely that the
        // dialogs are gone.
        float distance = route.distance;
        Run(1);
        EXPECT_GT(route.distance, distance);
        EXPECT_TRUE(RunUntil([] { return IsShown("PubDialog"); }, 10)) << "it lies in the new sea";
        Run(1);
        Press("PubDialog/GoOn");
        Run(1);
        Press("SeaMap");
        Run(1);
        Press("mSeaMsgDialog/Close");
        auto islands = Game::Find("SeaMapDialog")->GetAllBelow<MapItem>();
        // The index is the chapter's number, cut to the last island: chapter 1 takes the second
        // island, and chapters 5 and 6 stay in range if there are fewer. Without any island, at()
        // throws.
        islands.at(std::min<size_t>(one.chapter, islands.size() - 1))->ButtonClick();
        EXPECT_TRUE(IsShown("mSeaMsgDialog")) << "the ship sails there";
        Run(1);
        Press("SeaMapDialog/Close");
        Run(1);
    }
}

TEST_F(BattleScreensTest, NothingIsBuiltThatCannotBe) {
    using enum ShipBuildType;
    // The order of the cases matters. Gold is set anew for each, but accepted work stays: once
    // Turret1 is ordered it can't be ordered again, and its price is held back from what Turret2
    // and Deck may use. That is why Deck is refused at 60 and accepted at 70.
    const struct {
        ShipBuildType type;
        int64_t gold;
        bool isBuilt;
    } cases[] = {{SalvageGun, 5, false},
                 {Turret1, 5, false},
                 {SalvageGun, 500, true},
                 {Turret1, 500, true},
                 {Turret1, 500, false},  // somebody is on it
                 {Turret2, 90, false},   // most of it is for the other gun
                 {Deck, 60, false},      // and of this
                 {Deck, 70, true},       // just enough for both
                 {ShipBuildType::None, 500, false}};
    // With sailors at work, an order could be finished between two cases, and its gold would no
    // longer be held back.
    for (auto* sailor : Session().GetCrewData()) sailor->End();  // nobody works
    for (auto& one : cases) {
        SCOPED_TRACE(int(one.type));
        Player().mProps["Gold"] = one.gold;
        Open(Constant::QuickBuildDialog, {{"buildType", one.type}});
        Press("QuickBuildDialog/UpLv");
        Run(0.5f);
        // The dialog closes exactly when the order is accepted, so being shown and being built
        // must differ.
        EXPECT_NE(IsShown("QuickBuildDialog"), one.isBuilt);
        DialogManager::Instance().DestroyAllDialog();
        Run(0.1f);
    }
    // The gold for the gun went elsewhere. Whatever the player does now isn't covered by where to get some.
    Player().mProps["Gold"] = 10;
    // The gun has to be under way at this point, or its absence after the work would prove
    // nothing.
    ASSERT_TRUE(BattleBuildingEventData::IsUnderWay(Turret1));
    Session().GetRandomBuildingData()->Work(100);
    Run(1);
    EXPECT_FALSE(BattleBuildingEventData::IsUnderWay(Turret1));
    // The work is over, but 10 gold don't pay for the gun: its level stays 0, and no window offers
    // ways to get gold.
    EXPECT_EQ(Player().mGunSlotInfos.at(1).gunLevel, 0);
    EXPECT_FALSE(IsShown("GetFunctionDialog"));
}

TEST_F(BattleScreensTest, AFightThatWasLostCanBeTriedAgain) {
    Fight(&ApiHelper::StartBattle, 100101);
    auto& ship = *Session().mBattleShipObjectData;
    // Looks up the fires through the ship at each call, so the same check serves before and after
    // a retry.
    auto isAblaze = [&] {
        return std::ranges::any_of(ship.mShipComponent->mShipFireComponentList,
                                   [](auto& fire) { return fire->object->IsActive(); });
    };
    // Twice, because a retried fight that is lost must offer the same way back. GameFinish(true)
    // stands for a defeat, GameFinish(false) for a victory.
    for (int i = 0; i < 2; ++i) {
        Session().GameFinish(true);
        Run(1);
        EXPECT_TRUE(isAblaze());
        Press("ChapterEndDialog/Retry");
        Run(2);
        EXPECT_TRUE(ship.IsEnterOrExit());
        EXPECT_FALSE(isAblaze()) << "a new ship comes in";
        Run(1);
        EXPECT_FALSE(IsShown("ChapterEndDialog"));
        EXPECT_EQ(Session().mBattleState, BattleState::COMMON);
        EXPECT_FALSE(Session().mIsSail);
    }
    // Who leaves for the crew in a hurry meets the list, not whoever comes out there behind the clouds.
    Session().GameFinish(true);
    Run(1);
    // The position is read once, while the button is there. Later presses land on whatever has
    // taken its place.
    PressOn(Input::PixelOf(*Game::Find("ChapterEndDialog/Hero")), 8);
    EXPECT_TRUE(IsShown("MyHerosDialog/mHeroList"));
    EXPECT_FALSE(IsShown("HeroMsgDialog"));
}

TEST_F(BattleScreensTest, AChallengeEndsItsEventAndTheShipSailsOn) {
    auto& route = RunningManager::Instance().mSailRouteInfo;
    for (bool isWon : {true, false}) {
        SCOPED_TRACE(isWon);
        // A challenge is an event on the route, so the ship has to lie at one. Won or lost, its
        // end moves eventIndex on by exactly one.
        route.isArrived = true;
        int event = route.eventIndex;
        int64_t gold = Owned("Gold");
        Fight(&ApiHelper::StartBattleChallage, 100101);
        Session().GameFinish(!isWon);
        Run(1);
        PressTwice(isWon ? "ChapterEndDialog/OneReward" : "ChapterEndDialog/Leave");
        Run(5);
        EXPECT_EQ(route.eventIndex, event + 1);
        // Compares two truths: gold has grown after a victory and hasn't after a defeat.
        EXPECT_EQ(Owned("Gold") > gold, isWon);
        EXPECT_TRUE(Session().mIsSail);
        EXPECT_FALSE(DialogManager::Instance().IsDialogExist()) << "the sea map belongs to the chapter's fights";
    }
    // Winning the challenge of level 100101 doesn't unlock 100102, as winning the chapter's fight
    // would.
    EXPECT_EQ(Player().mUnlcokLevelID, 100101);
}

// Whoever is torn out of the game after a victory finds its reward when they are back.
TEST_F(BattleScreensTest, AVictoryOutlastsTheGame) {
    // The order counts: everything from Reading on waits for the closing dialog, and Tripled and
    // Collected then press a button in it.
    enum { Cheering, Fleeing, Reading, Tripled, Collected };
    // Wins a fight, breaks the game off at the given moment, collects after the restart and
    // returns the gold gained in total. A second restart shows that the payment was saved and the
    // result is gone.
    auto gained = [&](int moment, auto start, int level) {
        int64_t gold = Owned("Gold"), diamonds = Owned("Diamond");
        Fight(start, level);
        auto& session = Session();
        // Enemies that come later have to fall too, so this repeats until the result is kept,
        // which a levelID other than 0 shows. The limit of 400 rounds of half a second ends the
        // loop if no victory comes.
        for (int i = 0; i < 400 && !Player().mFightResult.levelID; ++i) {
            for (auto* enemy : session.GetAppointCampUnitList(BattleObjectCampType::ENEMY)) enemy->Dead();
            Run(0.5f);
        }
        EXPECT_FALSE(IsShown("ChapterEndDialog")) << "they still cheer";
        BattleScene::Instance().object->GetBelow<BattleHud>()->OnClick("Flee");
        EXPECT_FALSE(PopComponent::Instance().IsOpen()) << "nobody flees from a victory";
        if (moment == Fleeing) session.GameFinish(true);  // the question was older than the victory
        if (moment >= Reading) Run(5);
        if (moment == Tripled) Press("ChapterEndDialog/MultReward");
        if (moment == Collected) Press("ChapterEndDialog/OneReward");
        EnterGameAfterCrash();
        // The offer to multiply comes back after the restart unless it had been taken already.
        EXPECT_NE(IsShown("ChapterEndDialog/MultReward"), moment == Tripled);
        Press("ChapterEndDialog/OneReward");
        Run(5);
        EXPECT_TRUE(Session().mIsSail);
        EXPECT_EQ(Player().mFightResult.levelID, 0);
        EXPECT_EQ(Owned("Diamond"), diamonds);
        int64_t gain = Owned("Gold") - gold;
        Player().SaveData();
        EnterGameAfterCrash();
        EXPECT_FALSE(IsShown("ChapterEndDialog")) << "it is paid once";
        return gain;
    };
    for (int moment : {Cheering, Fleeing, Reading, Tripled, Collected}) {
        SCOPED_TRACE(moment);
        // Set back each time, so that every victory has to unlock 100102 anew.
        Player().mUnlcokLevelID = 100101;
        int64_t gold = gained(moment, &ApiHelper::StartBattle, 100101);
        EXPECT_EQ(Player().mUnlcokLevelID, 100102);
        // A tripled reward survives the restart as 3 × 200 = 600. Having pressed OneReward before
        // the break still gives 200 in all, not 400.
        EXPECT_EQ(gold, moment == Tripled ? 600 : 200);
    }
    EXPECT_GT(gained(Reading, &ApiHelper::StartBattleChallage, 100101), 0);
    EXPECT_EQ(Player().mUnlcokLevelID, 100102);
}

// Whoever is faster than its window gets it before the next fight.
TEST_F(BattleScreensTest, AVictoryIsCollectedBeforeTheNextFight) {
    // The kept result is the same in each case; the three ways to start a fight must all give way
    // to it.
    const std::pair<void (*)(int, const ApiHelper::BattleCallback&), int> fights[] = {
        {&ApiHelper::StartBattle, 100101}, {&ApiHelper::StartBattleChallage, 100101}, {&ApiHelper::StartDungeon, 101}};
    for (auto& [start, id] : fights) {
        int64_t gold = Owned("Gold");
        Player().mUnlcokLevelID = 100101;
        // Puts a won chapter fight aside as if its window had never come. The start below then has
        // to report an error instead of a fight.
        Player().KeepFightResult({100101, BattleType::LevelId, true});
        start(id, Always([](int error, const BattleChapterData&) { EXPECT_NE(error, 0); }));
        Run(1);
        Press("ChapterEndDialog/OneReward");
        // Short on purpose: the check has to fall while the transition still covers the screen.
        Run(0.1f);
        EXPECT_TRUE(IsShown("TransitionScene/mImage")) << "nothing at sea can be tapped until it is paid";
        Run(5);
        EXPECT_EQ(Owned("Gold"), gold + 200);
        EXPECT_EQ(Player().mUnlcokLevelID, 100102);
        DialogManager::Instance().DestroyAllDialog();
        Run(1);
    }
}

// The ship may have arrived somewhere before its window shows.
TEST_F(BattleScreensTest, AVictoryOfEarlierSkipsNothingOnTheRoute) {
    SailTo(SailRouteEventType::Pub);
    int event = Route().eventIndex;
    // The result is a challenge's, but the ship has since reached the pub. Collecting it must not
    // count as the end of the pub's event, so eventIndex and isArrived stay as they are.
    Player().KeepFightResult({100101, BattleType::Challenge, true});
    EXPECT_TRUE(Session().ShowKeptResult());
    Run(1);
    Press("ChapterEndDialog/OneReward");
    Run(5);
    EXPECT_EQ(Player().mFightResult.levelID, 0);
    EXPECT_EQ(Route().eventIndex, event);
    EXPECT_TRUE(Route().isArrived);
}

TEST_F(BattleScreensTest, ADefeatLeadsToAllThatMakesStronger) {
    Player().mUnlcokLevelID = 100507;
    Player().mUnlockChapterID = 5;
    Player().mShipStage = StaticDataInterface::ShipData->GetMaxStage();
    // The late progress is saved and the game entered again, so that it starts from there with
    // every way open.
    Player().SaveData();
    EnterGame();
    const std::pair<const char*, const char*> ways[] = {
        {"GunUp", "GunDialog"},      {"ShipBuild", "BuildShipDialog/mShipBuildAllObj"},
        {"Hero", "MyHerosDialog"},   {"Treasure", "TreasureDialog"},
        {"GunFind", "BuyGunDialog"}, {"ShipPart", "BuildShipDialog/mShipPartAllObj"}};
    for (auto& [way, screen] : ways) {
        // Each way needs a defeat of its own, since taking it leaves the closing dialog.
        Fight(&ApiHelper::StartBattle, 100101);
        Session().GameFinish(true);
        Run(1);
        Press(std::string("ChapterEndDialog/") + way);
        Run(3);
        EXPECT_TRUE(IsShown(screen)) << way;
        DialogManager::Instance().DestroyAllDialog();
        Run(1);
    }
}

TEST_F(BattleScreensTest, ATrialPaysWhatWasReached) {
    int64_t gold = Owned("Gold");
    Fight(&ApiHelper::StartDungeon, 101);
    // The wave being fought doesn't count: in the third wave two of ten are done.
    Session().mCurWave = 3;
    Session().GameFinish(true);
    Run(1);
    EXPECT_EQ(Game::Find("DungeonsOverDialog/mCountTxt")->Get<Text>()->GetText(), "2/10");
    // The gold is there before getReward is pressed, and the restart below must neither lose it
    // nor the dialog.
    EXPECT_GT(Owned("Gold"), gold);
    // The game ends before that is saved, and the trial isn't in vain.
    EnterGameAfterCrash();
    ASSERT_TRUE(IsShown("DungeonsOverDialog"));
    EXPECT_EQ(Game::Find("DungeonsOverDialog/mCountTxt")->Get<Text>()->GetText(), "2/10");
    EXPECT_GT(Owned("Gold"), gold);
    Press("DungeonsOverDialog/getReward");
    Run(3);
    EXPECT_TRUE(Session().mIsSail);
    EXPECT_FALSE(IsShown("DungeonsOverDialog"));
}

TEST_F(BattleScreensTest, ATrialThatThePhoneStopsPaysWhatWasReached) {
    // Reaching nothing costs no entry: wave 1, or 259 damage where the first stage takes 260. Wave
    // 4 gives 3/10 and uses the entry up. The trial's type is its number divided by 100, so 101
    // gives 1 and 201 gives 2.
    const struct {
        int trial, wave;
        int64_t damage;
        const char* reached;
        int entriesLeft;
    } cases[] = {{101, 1, 0, "", 1}, {101, 4, 0, "3/10", 0}, {201, 1, 259, "", 1}, {201, 1, 590, "2", 0}};
    for (auto& one : cases) {
        SCOPED_TRACE(fmt::format("{} {} {}", one.trial, one.wave, one.damage));
        Fight(&ApiHelper::StartDungeon, one.trial);
        Session().mCurWave = one.wave;
        Session().mBossDamage = one.damage;
        Run(0.1f);
        // Losing the focus is the last the game hears before it is gone. What was reached has to
        // be kept at this moment, as GameFinish is never called here.
        Engine::Instance().FocusChanged(false);
        EnterGameAfterCrash();
        EXPECT_EQ(TextAt("DungeonsOverDialog/mCountTxt"), one.reached);
        EXPECT_EQ(GameFunction::GetDungeonEntriesLeft(DungeonsType(one.trial / 100)), one.entriesLeft);
        Player().SaveData();
        EnterGameAfterCrash();
        EXPECT_FALSE(IsShown("DungeonsOverDialog")) << "it is paid once";
    }
}

TEST_F(BattleScreensTest, ATrialEndsTheSameWayAfterTheGameHasEnded) {
    // The reason for the end must be kept with the result. An empty text stands for an end with
    // time left, the other for a boss timer at 0.
    for (std::string end : {"", "Time ran out"}) {
        Fight(&ApiHelper::StartDungeon, 201);
        Session().mBossDamage = 260;  // the first stage
        if (!end.empty()) Session().mBossTimer = 0;
        Session().GameFinish(true);
        Run(1);
        EXPECT_EQ(TextAt("DungeonsOverDialog/mEndTxt"), end);
        EnterGameAfterCrash();
        ASSERT_TRUE(IsShown("DungeonsOverDialog"));
        EXPECT_EQ(TextAt("DungeonsOverDialog/mEndTxt"), end);
        Press("DungeonsOverDialog/getReward");
        Run(3);
    }
}

}  // namespace
