/*
 * Plays the game's lessons as a simulated player and checks when each one speaks, when it stays
 * silent and what it leaves behind. FollowUntil drives most tests: it obeys the current step until
 * a given lesson counts as learnt. Tests of a later lesson enter the game, mark the other lessons
 * finished, call RefreshGuide and set up the player; several then save and enter again, so that
 * the lesson starts from stored progress. Player, battle, guide and dialogs are singletons that
 * the tests change directly, and references such as isSalvage or ships write straight into them.
 * Parameterized fixtures repeat a story for different steps, seas or amounts of goods.
 */
#include <filesystem>
#include <set>

#include "NewPlayer.h"
#include "StaticData/StaticGuide.h"
#include "actions/Guns.h"
#include "actions/Tasks.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleBubbleData.h"
#include "battle/effect/BattleEffectGoldData.h"
#include "core/Dialogs.h"
#include "engine/controls/Text.h"
#include "engine/draw/View.h"
#include "engine/input/Input.h"
#include "engine/input/Reach.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "rules/EntryType.h"
#include "rules/Guns.h"
#include "scene/BattleScene.h"
#include "screens/guide/GuideManager.h"
#include "ui/DialogManager.h"
#include "ui/TipComponent.h"

namespace {

// Sees what is done on the ship and at sea, unless a lesson or the sea chart hides it before one could look.
class Onlooker : public Component {
  public:
    // Three counts are compared with those of the frame before, and a count that falls is a deed
    // worth seeing. The deed is then watched for a while, and nothing dark and no sea chart may
    // cover it. The expectation fails at most once for a deed, because a hidden one is dropped in
    // the same frame.
    void FrameTick() override {
        auto& session = BattleManager::Instance();
        auto& player = UserModel::Instance();
        int built = 0, hooked = 0;
        for (auto& [type, cabin] : player.mShipBuildInfos) built += cabin.buildLevel;
        for (auto& [slot, gun] : player.mGunSlotInfos) built += gun.gunLevel;
        for (auto* floater : session.GetAll<BattleEffectGoldData>()) hooked += floater->mIsPick;
        // Building raises a sum, so it is negated to fall like the others: going from 3 levels to
        // 4 turns -3 into -4. The catch falls when a picked piece is no longer counted, the
        // enemies when one is gone.
        const std::map<std::string, int> left{
            {"what was built", -built}, {"the catch", hooked}, {"an enemy's end", session.GetBattleEnemyNum()}};
        // The exchange stores the new count even when nothing fell. A deed without an entry starts
        // at 0, so whatever is built before the first tick counts as a deed at once. If several
        // counts fall in one frame, the last in the order of the names is kept.
        for (auto& [deed, count] : left)
            if (count < std::exchange(mLeft[deed], count)) {
                mDeed = deed;
                mLook = session.mIsSail ? 1 : 0;  // a fight stands still in the dark
            }
        if (mDeed.empty()) return;
        bool isHidden = GuideManager::Instance().IsDark() || Game::Find("SeaMapDialog");
        EXPECT_FALSE(isHidden) << "nobody sees " << mDeed;
        // The time is subtracted before the comparison, so a look of 0 is still checked in this
        // one frame and then dropped, while a look of 1 goes on for about a second.
        if ((mLook -= Clock::Instance().FrameTime()) < 0 || isHidden) mDeed.clear();
    }

  private:
    std::map<std::string, int> mLeft;  // to be done
    std::string mDeed;                 // the last one
    float mLook = 0;                   // for so many more seconds
};
COMPONENT(Onlooker)

// A new player who does what the lessons say, and nothing else.
class LessonsTest : public NewPlayer {
  protected:
    float reads = 0;  // for so many seconds, whatever Alu says

    // Until the lesson is over, or for so many seconds nothing is asked.
    void FollowUntil(int group, float patience = 100) {
        // Only the time since the last obeyed step counts against the patience, and the seconds
        // spent reading don't. A long lesson may therefore take far more than 100 seconds, as long
        // as something can be done.
        float waited = 0;
        while (!HasLearnt(group) && waited < patience) {
            if (!Step().empty()) Run(reads);
            if (DoAsTold()) waited = 0;
            Run(0.5f);
            waited += 0.5f;
        }
        // A fatal assertion in a helper leaves only the helper. The test that called it goes on,
        // so its later expectations may fail as well.
        ASSERT_TRUE(HasLearnt(group)) << group << " waits at " << Step();
    }
};

TEST_F(LessonsTest, LeadThroughTheFirstFightAndLeaveThePlayerAlone) {
    EnterGame();
    auto hasIncident = [] { return !BattleManager::Instance().GetAll<BattleEffectEventData>().empty(); };
    EXPECT_FALSE(hasIncident()) << "over before the player can look";
    FollowUntil(104);
    // Six seconds pass without anybody obeying. The gun must still be at level 0 then, or the game
    // would have done the player's work.
    Run(6);
    EXPECT_EQ(Player().mGunSlotInfos.at(1).gunLevel, 0) << "done before the player could help";
    FollowUntil(106);
    for (auto type : {ShipBuildType::Deck, ShipBuildType::Rudder, ShipBuildType::OowderKeg, ShipBuildType::SalvageGun})
        EXPECT_EQ(Player().mShipBuildInfos.at(type).buildLevel, 1) << int(type);
    // Taken before the lesson with the first catch, so that the comparison afterwards shows that
    // the gold has really arrived by the time the lesson ends.
    int64_t gold = Owned("Gold");
    FollowUntil(103);
    EXPECT_GT(Owned("Gold"), gold) << "the first catch isn't aboard, and Alu goes on";
    FollowUntil(112);
    EXPECT_FALSE(BattleManager::Instance().mIsSail);
    EXPECT_EQ(Player().mGunSlotInfos.at(1).gunLevel, 1);
    FollowUntil(116);
    EXPECT_EQ(Player().mUnlcokLevelID, 100102);
    Run(15);
    EXPECT_FALSE(GuideManager::Instance().IsGuiding());
    EXPECT_TRUE(IsShown("mEightTrigramsArrayTran/point"));  // the compass waits for a choice
    EXPECT_TRUE(RunUntil(hasIncident));

    // In the next fight Alu can do more. It waits for whoever reads.
    Player().mSailExplore = 8;
    Press("SeaMap");
    Run(1);
    Press("SeaMapDialog/challenge");
    // The condition also changes the fight: each time it is asked, it raises the greatest health
    // of the enemies present, including those who have come since the last time.
    auto isReadyForTheWounded = [] {
        for (auto* enemy : BattleManager::Instance().GetAppointCampUnitList(BattleObjectCampType::ENEMY))
            enemy->SetAbility(AttributeType::MaxHp, 1000);
        return IsShown("mHud/mImageCanUse");
    };
    ASSERT_TRUE(RunUntil(isReadyForTheWounded));
    Run(0.2f);
    EXPECT_EQ(Step(), "") << "the guns are quicker";
    ASSERT_TRUE(RunUntil([] { return IsShown("GuideManager/mHandObject"); }));
    // A reference, so that it follows the running battle clock, while the next line keeps a copy.
    // During the 20 idle seconds the two must stay equal, and once the lesson has been obeyed the
    // clock must have moved on.
    float& time = BattleManager::Instance().mTotalTime;
    float before = time;
    Run(20);
    EXPECT_EQ(time, before);
    FollowUntil(120);
    EXPECT_GT(time, before);
    EXPECT_FALSE(BattleManager::Instance().mIsSail);
}

TEST_F(LessonsTest, ShowNewcomersWhatTheyDo) {
    reads = 3;
    EnterGame();
    // The onlooker sits on the guide's own object and watches from here to the end of the test,
    // beside whatever the player does.
    GuideManager::Instance().object->Add<Onlooker>();
    FollowUntil(116);
    Press("mEightTrigramsArrayTran/point");
    EXPECT_TRUE(RunUntil([] { return DialogManager::Instance().IsDialogExist(); }));  // she is there
    // Gives the game three seconds to open what it wants, then clears the dialogs away, so that
    // the next lesson isn't kept waiting by a window nobody answers.
    auto goOn = [] {
        Run(3);
        DialogManager::Instance().DestroyAllDialog();
        Run(0.5f);
    };
    // The order is that of the story and not of the numbers: 126 comes after 128.
    for (int lesson : {117, 127, 128, 126}) {  // the first task, a better sailor, another one, another gun
        goOn();
        FollowUntil(lesson);
    }
    goOn();
    EXPECT_TRUE(RunUntil([] { return Player().mGunSlotInfos.at(2).gunLevel > 0; }));
    Run(2);
    Player().mSailExplore = 8;
    Press("SeaMap");
    Run(1);
    Press("SeaMapDialog/challenge");
    FollowUntil(120);
    EXPECT_TRUE(RunUntil([] { return IsShown("ChapterEndDialog"); }, 100));
}

TEST_F(LessonsTest, GoOnAfterARestart) {
    EnterGame();
    FollowUntil(102);
    while (Step() != "guide1042") ASSERT_TRUE(DoAsTold());
    // Entering again stands for a restart. Lesson 102 was complete and must stay learnt, while 104
    // was left at one of its steps and has to be still open.
    EnterGame();  // in the middle of a lesson
    EXPECT_TRUE(HasLearnt(102));
    EXPECT_FALSE(HasLearnt(104));
    FollowUntil(115);
    EnterGame();  // while the compass asked where to go
    // The patience is 10 instead of 100 seconds, so the lesson has to come up soon after the
    // restart and after each closing of the dialogs.
    FollowUntil(117, 10);
    DialogManager::Instance().DestroyAllDialog();
    FollowUntil(127, 10);  // the first reward is enough to raise Alu
    DialogManager::Instance().DestroyAllDialog();
    FollowUntil(128, 10);
    EXPECT_GT(Player().mMyHeroInfos.size(), 1u) << "Alu stays alone until the ship has grown";
}

TEST_F(LessonsTest, TellTheStoryOfTheFarSeas) {
    EnterGame();
    // Everything before 401 is marked as finished, so that no earlier lesson can speak up in
    // between. The refresh and the second entry follow once the list is complete.
    for (auto* step : StaticDataInterface::Guide->Rows())
        if (step->ID < 401) ApiHelper::AddFinishedGuideGroupID(step->ID);
    ApiHelper::RefreshGuide(0, 0);
    EnterGame();
    auto openChart = [this] {
        DialogManager::Instance().DestroyAllDialog();  // chance events open by themselves
        Run(0.5f);
        Press("SeaMap");
    };
    for (int level : {100401, 100407, 100501, 100507}) {
        Player().mUnlcokLevelID = level;
        DialogManager::Instance().DestroyAllDialog();
        if (level % 100 > 1) openChart();  // as it opens by itself after a victory
        // The lesson follows from the level: its last two digits are added to 400, and to 500 in
        // the later sea. So 100407 gives 7 and lesson 407, and 100507 gives 7 and lesson 507.
        FollowUntil(400 + level % 100 + (level > 100500 ? 100 : 0));
    }
    EXPECT_FALSE(HasLearnt(508));
    // All seas are cleared, by somebody who never heard what is said before the last fight.
    std::erase(Player().mFinishedGuideGroupList, 507);
    Player().mUnlockChapterID = 6;
    Player().mUnlcokLevelID = 100501;
    // Nor has the last picture been seen, which comes up once.
    openChart();
    ASSERT_TRUE(RunUntil([] { return IsShown("SeaMapDialog/TheEnd"); }, 12));
    Run(2.5f);
    // The found object is dereferenced, so the picture must still exist after the wait. That is
    // why the assertion above is a fatal one.
    TapAt(Input::PixelOf(*Game::Find("SeaMapDialog/TheEnd")));
    Run(1);
    // The first opening belonged to the picture. Lesson 508 is followed on this second one.
    openChart();
    FollowUntil(508);
}

TEST_F(LessonsTest, WaitForTheEndOfSalvageAndThePlacesWaitForThem) {
    EnterGame();
    for (auto* step : StaticDataInterface::Guide->Rows())
        if (step->ID != 401) ApiHelper::AddFinishedGuideGroupID(step->ID);
    ApiHelper::RefreshGuide(0, 0);
    EnterGame();
    // Refers to the live flag, so the assignments below switch salvage on and off in the running
    // game.
    bool& isSalvage = BattleManager::Instance().mIsSalvage;
    isSalvage = true;
    Player().mUnlcokLevelID = 100401;
    Run(4);
    EXPECT_EQ(Step(), "");
    EXPECT_TRUE(IsShown("RemindGuideHandWidget/mHand"));  // the player is idle
    Open(Constant::MainTaskDialog);
    EXPECT_FALSE(IsShown("RemindGuideHandWidget/mHand"));
    DialogManager::Instance().DestroyAllDialog();
    isSalvage = false;
    // A second reason to wait: with salvage over, an event ahead on the route still holds the
    // lesson back. Taking that event off the end of the list again lets guide4011 appear within a
    // second.
    RunningManager::Instance().AddSailRoutEvent(int(SailRouteEventType::Pub));
    Run(1);
    EXPECT_EQ(Step(), "") << "she is still on her way there";
    Route().eventInfos.pop_back();
    Run(1);
    EXPECT_EQ(Step(), "guide4011");
    EXPECT_FALSE(IsShown("RemindGuideHandWidget/mHand"));
    // She arrives while the lesson is speaking, and the place must not open its dialog by itself.
    // It opens only after the player has done as told.
    SailTo(SailRouteEventType::Pub);
    Run(2);
    EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
    EXPECT_TRUE(DoAsTold());
    EXPECT_TRUE(RunUntil([] { return DialogManager::Instance().IsDialogExist(); }, 5));
}

TEST_F(LessonsTest, BeginTheFirstGameOfBowls) {
    EnterGame();
    for (auto* step : StaticDataInterface::Guide->Rows())
        if (step->ID != 186) ApiHelper::AddFinishedGuideGroupID(step->ID);
    ApiHelper::RefreshGuide(0, 0);
    Player().mUnlcokLevelID = 100201;
    // The first round is led by the lesson, the second is played without it by pressing the same
    // game's button directly. Both have to arrive at the start button.
    for (bool isFirst : {true, false}) {
        DialogManager::Instance().CreateDialog(Constant::SanYuanGuiDongDialog);
        Run(1);
        EXPECT_EQ(HasLearnt(186), !isFirst);
        if (isFirst)
            FollowUntil(186);
        else
            Press("SanYuanGuiDongDialog/StartOnce");
        Run(1);
        EXPECT_TRUE(IsShown("SanYuanGuiDongDialog/StartGame"));
        Press("SanYuanGuiDongDialog/Close");
        Run(1);
    }
}

TEST_F(LessonsTest, SpareWhoeverHasDoneItUnasked) {
    EnterGame();
    // Leaves five lessons open that could all speak up here. The player then does by hand what
    // they would ask for, and each of them has to keep quiet.
    for (auto* step : StaticDataInterface::Guide->Rows())
        if (!std::set{118, 119, 126, 127, 303}.contains(step->ID)) ApiHelper::AddFinishedGuideGroupID(step->ID);
    ApiHelper::RefreshGuide(0, 0);
    for (auto* sailor : {"Hero1002_1", "Hero1003_1"}) Player().AddMyHero(sailor);
    for (auto* prop : {"Gold", "Food"}) Player().mProps[prop] = 100000;
    Player().mGunSlotInfos.at(1).gunLevel = 1;
    // What was given to the player has to be stored before the game is entered again, since that
    // is what the next entry starts from.
    Player().SaveData();
    EnterGame();
    Open(Constant::GunDialog, {{"buildType", GunAt(2)}});
    Press("GunDialog/upgrade");
    ASSERT_TRUE(RunUntil([] { return Player().mGunSlotInfos.at(2).gunLevel > 0; }));
    Open(Constant::MyHerosDialog, {{"Type", EntryType::Normal}});
    Press("Hero1001/ButtonClick");
    Run(0.5f);
    Press("MyHerosDialog/UpLv");
    DialogManager::Instance().DestroyAllDialog();
    Player().mUnlcokLevelID = 100301;
    Player().mUnlockChapterID = 3;
    Run(3);
    EXPECT_EQ(Step(), "") << "she has a lower gun, and Alu has been trained";

    constexpr int gold = 10101, scout = 10201;
    Player().UpdateFleetSlot();
    auto& ships = Player().mFleetSlotInfos;
    for (int ship : {gold, scout}) ships[ship].level = 1;
    DialogManager::Instance().DestroyAllDialog();
    BattleScene::Instance().OpenFleetShip(gold);
    Run(1);
    Press("FleetShipQuickDialog/mSeat/tap");
    Run(1);
    Press("MyHerosDialog/fast");
    // A sailor's id of 0 means an empty seat. Without a sailor in the first ship the silence
    // expected below would prove nothing, so the test stops here.
    ASSERT_NE(ships[gold].heroUId, 0);
    DialogManager::Instance().DestroyAllDialog();
    Open(Constant::ListOfFleetsDialog, {{"Order", 2}});
    Run(3);
    // The scout's seat is free and a sailor could take it, so the lesson would have an occasion.
    // It stays silent because the other ship is manned already.
    EXPECT_TRUE(IsShown("seat/mCanTakeObj"));
    EXPECT_EQ(Step(), "") << "another ship got a sailor";
}

TEST_F(LessonsTest, LetNobodyPayForTheirFirstForgedGunTwice) {
    EnterGame();
    for (auto* step : StaticDataInterface::Guide->Rows())
        if (step->ID != 124) ApiHelper::AddFinishedGuideGroupID(step->ID);
    ApiHelper::RefreshGuide(0, 0);
    Player().mUnlcokLevelID = 100105;
    Player().mProps["TechnologyPoint"] = 1000;
    Player().SaveData();
    EnterGame();
    Open(Constant::BuyGunDialog);
    while (Step() != "guide1242")
        if (!DoAsTold()) Run(0.2f);
    // The player leaves at guide1242, in the middle of the lesson, and the offer ends before the
    // shop is opened again. Eight seconds without a step show that the lesson isn't taken up once
    // more.
    EnterGame();
    ApiHelper::EndGunOffer();
    Open(Constant::BuyGunDialog);
    Run(8);
    EXPECT_EQ(Step(), "");
}

TEST_F(LessonsTest, OfTheFleetAreNotBegunAnewNorDear) {
    EnterGame();
    for (auto* step : StaticDataInterface::Guide->Rows())
        if (!std::set{302, 303}.contains(step->ID)) ApiHelper::AddFinishedGuideGroupID(step->ID);
    ApiHelper::RefreshGuide(0, 0);
    Player().mUnlcokLevelID = 100301;
    for (auto* sailor : {"Hero1002_1", "Hero1003_1"}) Player().AddMyHero(sailor);
    Player().UpdateFleetSlot();
    Player().mFleetSlotInfos[10101].level = 1;
    Player().SaveData();
    EnterGame();
    Open(Constant::ListOfFleetsDialog);
    while (Step() != "guide3033")
        if (!DoAsTold()) Run(0.2f);

    EnterGame();
    // The second ship has an empty seat, which could start the lesson about sailors from the
    // beginning. It was left at guide3033 with the first ship, and must not begin again with this
    // one.
    Player().mFleetSlotInfos[10201].level = 1;
    Open(Constant::ListOfFleetsDialog, {{"Order", 2}});
    Run(8);
    EXPECT_TRUE(IsShown("seat/mCanTakeObj"));
    EXPECT_EQ(Step(), "") << "another ship got a sailor";
    Player().mProps["MinTimeProp"] = 10;
    // Ten of the props are owned, but this job would take up to 5. The lesson speaks of a single
    // one and therefore has to stay silent.
    Open(Constant::CommonAccelerateDialog, {{"CommonAccelerateDialogMaxCost", int64_t(5)}});
    Run(1);
    EXPECT_EQ(Step(), "") << "Alu would say that one will do";
}

// Somebody who is led to the first ship, or who has gone ahead and built her.
class FleetLessons : public LessonsTest, public testing::WithParamInterface<bool> {};

// Goes through the fleet in order: build the first ship, man her, send a transport, then look into
// the others. Each part relies on the ships and sailors left by the one before.
TEST_P(FleetLessons, BringTheFirstShips) {
    bool isAhead = GetParam();
    constexpr int gold = 10101, transport = 10301;
    EnterGame();
    for (auto* step : StaticDataInterface::Guide->Rows())
        if (step->ID < 301) ApiHelper::AddFinishedGuideGroupID(step->ID);
    ApiHelper::RefreshGuide(0, 0);
    Player().mUnlcokLevelID = 100301;
    Player().mUnlockChapterID = Player().mBattleChapterID = 3;
    if (!isAhead) Player().mProps["Pinion"] = 60;
    Player().AddGiftPushInfo("ThreeDayGift1");  // today's offer has been seen
    Player().mProps["MinTimeProp"] = 10;
    for (auto* sailor : {"Hero1002_1", "Hero1003_1"}) Player().AddMyHero(sailor);
    Player().SaveData();
    EnterGame();
    auto& ships = Player().mFleetSlotInfos;
    DialogManager::Instance().DestroyAllDialog();  // what happened on the way
    // Whoever is ahead gets the material only when the list is already open, and presses the
    // button unasked. The other player had it before the game was saved and is led there by the
    // lesson.
    if (isAhead) {
        Open(Constant::ListOfFleetsDialog);
        Player().mProps["Pinion"] = 60;
        Run(1);
        Press("ListOfFleetsDialog/build");
    }
    if (!isAhead) {  // nor in a hurry: she is built while Alu still talks about that
        while (Step() != "guide3021") {
            DoAsTold();
            Run(0.5f);
        }
        // Nobody obeys for 25 seconds, in which the ship gets finished. The dialog for hurrying
        // must be gone by then, and the guide must have moved on to the next lesson instead of
        // waiting for a tap that is no longer possible.
        Run(25);
        EXPECT_FALSE(IsShown("CommonAccelerateDialog"));
        EXPECT_EQ(Step(), "guide3031");
    }
    FollowUntil(303);
    while (GuideManager::Instance().IsGuiding()) {  // and back to the sea
        DoAsTold();
        Run(0.5f);
    }
    EXPECT_EQ(ships[gold].level, 1);
    EXPECT_TRUE(Player().mMyHeroInfos.contains(ships[gold].heroUId));
    Run(1);
    EXPECT_FALSE(DialogManager::Instance().IsDialogExist());

    ships[transport].level = 1;
    BattleScene::Instance().OpenFleetShip(transport);
    Run(3);
    EXPECT_EQ(Step(), "") << "nobody could sail her";
    // The transport borrows the id of the sailor in the first ship, which is enough for the lesson
    // to find her manned.
    ships[transport].heroUId = ships[gold].heroUId;
    FollowUntil(304);
    Run(0.5f);
    ASSERT_TRUE(ships[transport].dispatchInfo);
    EXPECT_EQ(ships[transport].dispatchInfo->dispatchTotalTime, 10);

    // Who has sent her before she had a sailor has had the first voyage, too.
    std::erase(Player().mFinishedGuideGroupList, 304);
    DialogManager::Instance().DestroyAllDialog();
    Run(0.5f);
    // Takes the sailor out and remembers the id, so that the ship is sent with an empty seat and
    // can be manned again afterwards. With the sailor back and the voyage over, lesson 304 would
    // have its occasion, but the voyage made by hand has to count.
    int64_t sailor = std::exchange(ships[transport].heroUId, 0);
    ships[transport].dispatchInfo.reset();
    BattleScene::Instance().OpenFleetShip(transport);
    Run(1);
    // The island's number is the key of the first entry in the scout's list, which must not be
    // empty here. It is part of the button's name.
    Press(fmt::format("FleetShipQuickDialog/island{}", ships[10201].reconnaissanceIslands.begin()->first));
    Run(0.5f);
    Press("FleetShipQuickDialog/begin");
    ASSERT_TRUE(ships[transport].dispatchInfo);
    ships[transport].heroUId = sailor;
    ships[transport].dispatchInfo.reset();  // she has been there
    Run(3);
    EXPECT_EQ(Step(), "");

    // One sentence at the first look into the others, each in her own window. What drifts by comes first.
    bool& isSalvage = BattleManager::Instance().mIsSalvage;
    auto lookInto = [&](int ship) {
        DialogManager::Instance().DestroyAllDialog();
        Run(0.5f);
        ships[ship].level = 1;
        BattleScene::Instance().OpenFleetShip(ship);
        Run(1);
    };
    const std::pair<int, int> looks[] = {{10201, 305}, {10501, 306}, {10401, 307}, {10601, 308}, {10701, 309}};
    // Each ship is first opened during salvage and left for the first one. When salvage ends, her
    // lesson must not play in the wrong window. Then she is opened again and has to tell it within
    // 5 seconds.
    for (auto& [ship, lesson] : looks) {
        isSalvage = true;
        lookInto(ship);
        lookInto(gold);
        isSalvage = false;
        Run(1);
        EXPECT_EQ(Step(), "");
        // True for the first ship of the list only: her window is open before salvage ends, so the
        // lesson has to start in a window that is already there. The others are opened with
        // salvage over.
        isSalvage = ship == 10201;
        lookInto(ship);
        isSalvage = false;
        FollowUntil(lesson, 5);
    }
}

INSTANTIATE_TEST_SUITE_P(LedOrAhead, FleetLessons, testing::Bool());

// Somebody who leaves the game at this step, and goes to the first fight as soon as no lesson asks for anything.
class LeftLessons : public LessonsTest, public testing::WithParamInterface<const char*> {};

// Whatever step the player leaves at, the lessons must still lead to the compass after the
// restart, with the gun and the salvage gun at level 1.
TEST_P(LeftLessons, StillShowTheCompass) {
    EnterGame();
    while (Step() != GetParam())
        if (!DoAsTold()) Run(0.2f);
    EnterGame();
    for (float time = 0; time < 100 && !HasLearnt(115); time += 0.5f) {
        // The lesson is obeyed first, in the condition itself. Only when it asks for nothing, and
        // the first level is still the current one, does the player go for the fight. The buttons
        // are pressed only if they exist and can be reached.
        if (!DoAsTold() && Player().mUnlcokLevelID == 100101)
            for (auto* way : {"SeaMap", "SeaMapDialog/challenge"})
                if (auto* button = Game::Find(way); button && IsReachable(*button)) Press(way);
        Run(0.5f);
    }
    EXPECT_TRUE(HasLearnt(115)) << "nobody has shown the compass";
    EXPECT_EQ(Player().mGunSlotInfos.at(1).gunLevel, 1);
    EXPECT_EQ(Player().mShipBuildInfos.at(ShipBuildType::SalvageGun).buildLevel, 1) << "all lessons are a step behind";
}

INSTANTIATE_TEST_SUITE_P(At, LeftLessons, testing::Values("guide1071", "guide1121", "guide1131", "guide1141"));

// Somebody who comes to the lessons late: in a later sea, with new sailors and guns aboard, and much or nothing left.
class LateLessons : public LessonsTest, public testing::WithParamInterface<std::tuple<int, int>> {
  protected:
    // A tap where the hand points has been answered. Any other note says why it can't be done.
    static void ExpectConsent(const std::string& step) {
        // A note must equal one of these texts as a whole. One that merely contains such a word
        // fails, and so does a new wording until it is added here.
        constexpr std::string_view consents[] = {"Built",   "Upgraded", "Your ship has been promoted",
                                                 "Swapped", "On duty!", "Hurried along"};
        EXPECT_FALSE(IsShown("GetFunctionDialog")) << step << " is too dear";
        for (auto* note : TipComponent::Instance().object->GetAllBelow<Text>())
            if (note->object->IsActiveInTree())
                EXPECT_EQ(std::ranges::count(consents, note->GetText()), 1) << step << ": " << note->GetText();
    }
    // The hand leaves the name below an icon free.
    static void ExpectNameInSight() {
        auto* step = GuideManager::Instance().GetCurGuideItem();
        auto* hand = Game::Find("GuideManager/mHandObject");
        // Only a round highlight belongs to an icon with a name. The search then climbs from the
        // picture to the nearest parent that takes taps, because the name hangs below that one.
        // Without such a parent there is nothing to check.
        auto* icon = step && hand && step->mGuideShape == GuideShape::Circle ? FindShown(step->mClickImage) : nullptr;
        while (icon && !icon->Get<PointerTarget>()) icon = icon->Parent();
        if (!icon) return;
        for (auto* name : icon->GetAllBelow<Text>()) {
            // The name's pixel is brought into the hand's own coordinates by the inverse of the
            // hand's transform, so that it can be compared with the hand's area even if the hand
            // is moved, turned or scaled.
            Vec2 place = View::ToWindow(*hand).Inverse() * Input::PixelOf(*name->object);
            if (name->object->IsActiveInTree())
                EXPECT_FALSE(hand->AsPanel()->Area().Contains(place)) << step->mGuideID << ": " << name->GetText();
        }
    }
};

// Loads a saved voyage, forgets the lessons 117 to 199 and makes much of what is aboard look new.
// Then it obeys until nothing is asked for 12 seconds, and checks that every tap was answered and
// that no step keeps coming back.
TEST_P(LateLessons, PointAtWhatCanBeDoneAndEnd) {
    // Static, so that the lambda below can use it without capturing anything.
    static constexpr int gold = 10101;
    auto [sea, owned] = GetParam();
    ContinueFrom(std::filesystem::path(__FILE__).parent_path() / fmt::format("voyage/sea{}.json", sea));
    EnterGame();
    auto& player = Player();
    auto hasSailor = [] { return Player().mMyHeroInfos.contains(Player().mFleetSlotInfos[gold].heroUId); };
    // Has to be asked before the lessons run, since they may man the ship. The last expectation
    // compares the two states.
    bool isManned = hasSailor();
    std::erase_if(player.mFinishedGuideGroupList, [](int lesson) { return lesson > 116 && lesson < 200; });
    for (auto* prop : {"Gold", "Wood", "Food", "TechnologyPoint", "Pinion", "MinTimeProp"}) player.mProps[prop] = owned;
    player.mProps["Diamond"] = 100;  // for one call, not for ten
    player.mMainTaskStatus = TaskStatus::Completed;
    player.mPreFunctionRewardIDs.clear();
    for (auto& [uid, sailor] : player.mMyHeroInfos) sailor.isNew = true;
    // A gun counts as new only if it has a free mount, so the lesson about new guns finds
    // something that can really be mounted.
    for (auto& [gun, isNew] : player.mNewGunRedIds) isNew = GameFunction::GetGunFreeMounts(gun) > 0;
    player.SaveData();
    EnterGame();
    std::map<std::string, int> times;
    std::string last;
    for (float waited = 0; waited < 12; waited += 0.5f) {
        std::string step = Step();
        // A step is counted when it appears, not while it stays. It may come twice, and the third
        // time fails. An empty step in between resets the last one, so coming back after a pause
        // counts again.
        if (!step.empty() && step != last) EXPECT_LT(++times[step], 3) << step << " again and again";
        last = step;
        // Checked before the tap, while the hand still points at the icon. The step's name was
        // kept above for the same reason, as obeying may move the guide on.
        ExpectNameInSight();
        if (DoAsTold()) {
            ExpectConsent(step);
            waited = 0;
        }
        // After more than 4 idle seconds the windows are closed, which gives lessons that wait for
        // the open sea the rest of the 12 seconds to begin.
        if (waited > 4) DialogManager::Instance().DestroyAllDialog();
        Run(0.5f);
    }
    EXPECT_GT(times.size(), 4u);
    // Reads as a condition: if 130 has been learnt, 129 must have been as well.
    EXPECT_TRUE(HasLearnt(129) || !HasLearnt(130)) << "whoever has mounted a new gun needn't be shown one later";
    EXPECT_TRUE(HasLearnt(132)) << "nobody has told of the gift that pays for the first new gun";
    // The first ship has a sailor exactly if she had one at the start or lesson 303 was learnt.
    // Neither may happen without the other.
    EXPECT_EQ(hasSailor(), isManned || HasLearnt(303));
}

// The upper end of the range is left out, so seas 2 to 6 are each played with nothing and with
// 100,000 of the goods, ten runs in all.
INSTANTIATE_TEST_SUITE_P(Each, LateLessons, testing::Combine(testing::Range(2, 7), testing::Values(0, 100'000)));

}  // namespace
