/*
 * Drives the one RunningManager, with the player's record behind it, through the passing of time,
 * limited activities, the ship's attributes and dialogs that wait for their turn. The tests set
 * fields of the record or the session directly, let a tick, a refresh message or a plain call work
 * on them, and read the outcome from either side. Fixtures built on RulesTest bring tables of a
 * few rows, so that the expected sums can be done by hand. Time comes from Clock, which Run moves
 * on and SetNow puts anywhere. Where a test starts the session itself, User().Init() comes before
 * Session().Init().
 */
#include "model/RunningManager.h"

#include "StaticData/StaticFleetShip.h"
#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticJob.h"
#include "StaticData/StaticLimitActive.h"
#include "StaticData/StaticShipAttribute.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticShipPartSampleLevel.h"
#include "StaticData/StaticSkill.h"
#include "StaticData/StaticTreasure.h"
#include "core/CommonEventType.h"
#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/object/Register.h"
#include "rules/Heroes.h"
#include "rules/RulesTest.h"
#include "ui/DialogManager.h"

// Has no behaviour of its own: the prefabs of DelayedDialogTest name it, and only its presence
// matters.
class WaitingDialog : public BaseDialog {};
COMPONENT(WaitingDialog)

namespace {

using enum AttributeType;

RunningManager& Session() { return RunningManager::Instance(); }

class SessionTest : public PlayerTest {
  protected:
    // The next tick finds that the record's timers were last moved on so many milliseconds ago.
    static void TickAfter(int64_t milliseconds) {
        // The tick itself moves the clock on by 1000 ms, which is added here beforehand. With a
        // gap of 5000 the stamp is now - 4000, and the tick finds exactly 5000.
        User().mLastReflashTime = Clock::Now() + 1000 - milliseconds;
        Run(1, 1);
    }
};

// Running totals start from zero, so the table holds sums and its rows depend on their order. A
// gap of up to 5000 ms counts as play and as idle time; at 5001 ms only the idle time grows, by 5.
// The 65'432 ms add 65 idle seconds, and a tick with no gap still adds one to both.
TEST_F(SessionTest, EachSecondOfPlayCountsOnceAndALongGapIsCaughtUp) {
    Session().InitStaticData();
    User().Init();
    Session().Init();
    User().mGameOnLineTime = 0;
    User().mOffLineRewardTime = 0;
    struct {
        int64_t gap, played, idle;
    } cases[] = {{1000, 1, 1}, {5000, 6, 6}, {5001, 6, 11}, {65'432, 6, 76}, {0, 7, 77}};
    for (auto& [gap, played, idle] : cases) {
        TickAfter(gap);
        EXPECT_EQ(Session().CurOnLineTime, played) << gap;
        EXPECT_EQ(User().mGameOnLineTime, played) << gap;
        EXPECT_EQ(User().mOffLineRewardTime, idle) << gap;
        EXPECT_EQ(User().mLastReflashTime, Clock::Now()) << gap;
    }
    // On a slow phone ten seconds of the game take 17, and come unevenly.
    for (int64_t late : {1400, 0, 1400, 0, 1400, 0, 1400, 0, 1400, 0}) {
        // The delay comes on top of the tick's own second, so the gaps alternate between 2400 and
        // 1000 ms. Together they make 17 seconds, but cutting each down to whole seconds would
        // give 15, so the fractions have to carry over.
        Clock::SetNow(Clock::Now() + late);
        Run(1, 1);
    }
    EXPECT_EQ(User().mGameOnLineTime, 7 + 17);
    EXPECT_EQ(User().mOffLineRewardTime, 77 + 17);

    GameSettings::Instance().NTP_CHECK_ENABLE = true;  // and no server has answered
    // While the time is unconfirmed, neither the reward nor the stamp moves. The gap of 65'432 ms
    // therefore stays on record instead of being lost.
    TickAfter(65'432);
    EXPECT_EQ(User().mOffLineRewardTime, 77 + 17);
    EXPECT_EQ(User().mLastReflashTime, Clock::Now() - 65'432);
}

// A phone without power for long shows 1970 until somebody tells it the time.
TEST_F(SessionTest, AWrongClockGivesNothingAndTakesNothing) {
    Session().InitStaticData();
    User().Init();
    int64_t begun = Clock::Now();
    User().mOffLineRewardTime = 0;
    User().SignIn();
    // Five seconds after the start of 1970. Both Init calls are repeated under this clock, as in a
    // game started with it.
    Clock::SetNow(5000);
    User().Init();
    Session().Init();
    Run(10, 1);
    // The date differs from the day of the sign-in, yet this must not pass for a new day.
    EXPECT_TRUE(User().mIsSignIn);
    Clock::SetNow(begun + 60'000);
    Run(1, 1);
    // Counted from the last good time: 60 seconds and the tick make about 61. Had the ten seconds
    // under the wrong clock been paid too, the sum would be near 71 and outside the tolerance.
    EXPECT_NEAR(User().mOffLineRewardTime, 60, 2);
    EXPECT_TRUE(User().mIsSignIn);

    // Taken at its word, this stamp would pay for all the time since 1970. Only the second of the
    // tick may be added.
    User().mLastReflashTime = 5000;  // written by such a clock
    Run(1, 1);
    EXPECT_NEAR(User().mOffLineRewardTime, 61, 2);
}

// The record first sees a day 30 days ahead. Once the clock is right again, the day count must
// neither grow at once nor stand still until that future day is reached.
TEST_F(SessionTest, AClockThatWasSetRightInBetweenBringsTheNextDay) {
    constexpr int64_t day = 86'400'000;
    Session().InitStaticData();
    int64_t today = Clock::Now();
    Clock::SetNow(today + 30 * day);
    User().Init();
    Session().Init();
    Run(2, 1);
    int days = User().mLoginDayCount;
    Clock::SetNow(today);
    // Sent after the clock is set back, so that whoever listens to it already reads the right
    // time.
    MessageManager::Instance().EmitMessage(CommonEventType::COMMON_EVENT_TYPE_GAME_SHOW);
    Run(2, 1);
    EXPECT_EQ(User().mLoginDayCount, days);
    Clock::SetNow(today + day);
    Run(2, 1);
    Run(2, 1);
    // Read after both runs, so a day that was counted twice would show.
    EXPECT_EQ(User().mLoginDayCount, days + 1);
}

class ActivityTest : public RulesTest {
  protected:
    // OnLine waits one day, runs for three and rests for two, so a round takes six days. GoFishing
    // has zeros throughout, which makes a round of no length.
    ActivityTest()
        : RulesTest({{"CSV/LimitActive.csv", TableText<Static_LimitActive_t>(
                                                 {"ID|StartCD|KeepTime|EndCD", "OnLine|1|3|2", "GoFishing|0|0|0"})}},
                    StaticDataInterface::LimitActive) {
        Session().FunctionActiveIsOpen = User().mActiveIsStart = true;
    }
};

TEST_F(ActivityTest, ActivitiesComeRoundAgain) {
    constexpr int64_t day = 86'400'000;
    // The answer is the number of the round, from 0, or -1 outside of one. OnLine is open from day
    // 1 up to and including day 4, and a millisecond later it is closed. Day 7 is one round of six
    // plus the waiting day, hence 1. A start in the future and an activity without a row both give
    // -1.
    struct {
        const char* activity;
        int64_t elapsed, expected;
    } cases[] = {{"OnLine", day / 2, -1},     {"OnLine", day, 0},     {"OnLine", 4 * day, 0},
                 {"OnLine", 4 * day + 1, -1}, {"OnLine", 7 * day, 1}, {"OnLine", -day, -1},
                 {"GoFishing", 0, 0},         {"GoFishing", 1, -1},   {"HeroScore", 2 * day, -1}};
    for (auto& [activity, elapsed, expected] : cases) {
        User().mActiveStartTimestampNow = Clock::Now() - elapsed;
        EXPECT_EQ(Session().IsDuringLimitActive(activity), expected) << activity << " " << elapsed;
    }
    User().mActiveStartTimestampNow = Clock::Now() - day;
    // Each flag is put back before the next is cleared, so either one alone has to close the
    // activity.
    for (bool* needed : {&Session().FunctionActiveIsOpen, &User().mActiveIsStart}) {
        *needed = false;
        EXPECT_EQ(Session().IsDuringLimitActive("OnLine"), -1);
        *needed = true;
    }
}

class SetBackClockTest : public PlayerTest {
  protected:
    // Those of the activity that runs from its first day on.
    static constexpr const char* kPoints = Constant::OnlineTimePoint;
    // Opens the activities after both Init calls; the tests then start them with InitActiveInfo.
    static void Begin() {
        User().Init();
        Session().Init();
        Session().FunctionActiveIsOpen = true;
    }
};

TEST_F(SetBackClockTest, ActivitiesBegunInTheFutureBeginNow) {
    Begin();
    User().InitActiveInfo();
    // The suffix keeps the product in 64 bits: a year is 31'536'000'000 ms, too much for an int.
    // Left alone, such a start would mean -1 for a whole year.
    User().mActiveStartTimestampNow += 365 * 86'400'000ll;
    Run(2, 1);
    EXPECT_EQ(Session().IsDuringLimitActive(Constant::Active_Online), 0);
}

// The clock drops to 1970 and comes back, and neither jump may pass for a new day. Points, a daily
// counter and the day's entry are set beforehand, so there is something to lose.
TEST_F(SetBackClockTest, SomeSecondsOfAnOldTimeClearNothing) {
    Begin();
    User().InitActiveInfo();
    Run(2, 1);
    User().mProps[kPoints] = 60;
    auto day = User().mDayDatas.size();
    User().mDailyAdResourcreBuyTimes = 1;
    User().AddDayData(Constant::KEY_DAYILY_AD_RESOURCE_TIMES);
    int64_t now = Clock::Now();
    // The zero needs its cast, since all items of the braced list must have one type.
    for (int64_t time : {now, int64_t(0), now}) {
        Clock::SetNow(time);
        Run(3, 1);
        EXPECT_EQ(Props(kPoints), 60) << time;
        EXPECT_EQ(User().mDailyAdResourcreBuyTimes, 1) << time;
    }
    // Just the entry added above: nothing was cleared and nothing came on top.
    EXPECT_EQ(User().mDayDatas.size(), day + 1);
}

class ShipAttributeTest : public RulesTest {
  protected:
    // The tables come first, then the StaticDataInterface members that they fill, in the same
    // order. Lists within a cell are split by semicolons and matched by position: the compass
    // gives 2 to 602001 and 10 to 600301, with steps of 1 and 5 per level.
    ShipAttributeTest()
        : RulesTest(
              {{"CSV/ShipAttribute.csv",
                TableText<Static_ShipAttribute_t>(
                    {"AttributeType|BaseValue|IsFinishAttribute", "20101|100|0", "20103|0.5|0", "602001|9|1"})},
               {"CSV/Treasure.csv",
                TableText<Static_Treasure_t>(
                    {"ID|AttributeTypes|AttributeBaseValues|AttributeAddValue", "compass|602001;600301|2;10|1;5"})},
               {"CSV/FleetShip.csv", TableText<Static_FleetShip_t>({"ID|Skill", "pod|light"})},
               {"CSV/FleetSkin.csv",
                TableText<Static_FleetSkin_t>(
                    {"ID|AttributeTypes|AttributeBaseValues|AttributeAddValue", "whale|600401|3|2"})},
               {"CSV/ShipBuild.csv", TableText<Static_ShipBuild_t>(
                                         {"BuildTypeId|Level|Job|AttributeTypes|AttributeValues", "8|1|3|600601|7"})},
               {"CSV/Job.csv",
                TableText<Static_Job_t>({"JobId|NeedAttrType|CrucialATT|Gain", "3|2;3|600801;600901|0.5;2"})},
               {"CSV/Hero.csv", TableText<Static_Hero_t>({"ID|HeroTypeID|Skill2|Craft|Wisdom", "Ann1|Ann|stew|10|4",
                                                          "Bob1|Bob|aim|10|4", "Cid1|Cid|steer|10|4"})},
               {"CSV/Skill.csv", TableText<Static_Skill_t>({"SkillID|Career|GunType|AttributeType|AttributeValue",
                                                            "stew|3|0|601001|1", "aim|3|-1|601001|1",
                                                            "steer|1|0|601001|1", "light|15|-1|603701;603801|4;50"})},
               {"CSV/ShipPart.csv",
                TableText<Static_ShipPart_t>({"PartID|QualityLevel|AttributeType|AttributeValue", "head|2|601101|6"})},
               {"CSV/ShipPartSampleLevel.csv",
                TableText<Static_ShipPartSampleLevel_t>(
                    {"QualityLevel|AttributeType|AttributeValue", "2|601101;601201|1;8"})}},
              StaticDataInterface::ShipAttribute, StaticDataInterface::Treasure, StaticDataInterface::FleetShip,
              StaticDataInterface::FleetSkin, StaticDataInterface::ShipBuild, StaticDataInterface::Job,
              StaticDataInterface::Hero, StaticDataInterface::Skill, StaticDataInterface::ShipPart,
              StaticDataInterface::ShipPartSampleLevel) {}

    static float Value(AttributeType type) { return Session().GetShipAttribute(type); }
    // Changes to the record are followed by this message before Value is read, as the sums are
    // made anew in answer to it.
    static void Refresh() { MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO); }
};

TEST_F(ShipAttributeTest, ANewShipIsWholeAndStaysAsDamagedAsItIs) {
    Refresh();
    // The base of 100 raised by the 0.5 of the second row.
    EXPECT_EQ(Value(MaxHp), 150);
    EXPECT_EQ(Value(MaxHpBase), 0) << "the parts have a map of their own";
    EXPECT_EQ(Session().mShipAttributes.at(MaxHpBase), 100);
    EXPECT_EQ(User().mShipAttributes.at(Hp), 150);
    EXPECT_EQ(Value(ShipSpeed), 0) << "a finished attribute has no base";

    // The first refresh filled Hp up to the maximum. From then on it belongs to the player, and a
    // refresh must not heal the ship.
    User().mShipAttributes[Hp] = 40;
    Refresh();
    EXPECT_EQ(User().mShipAttributes.at(Hp), 40);
}

// Each source feeds attributes of its own, so a wrong sum points to its table. The treasure "lost"
// has no row and must be passed over. The worn head gives 6, and the row for its quality another
// 1, which makes the 7 of AvoidInjury.
TEST_F(ShipAttributeTest, EverythingOwnedAddsToTheShip) {
    User().mTreasureInfos["compass"] = {"compass", 1};
    User().mTreasureInfos["lost"] = {"lost", 1};
    User().mFleetShipInfos["pod"] = {"pod"};
    User().mFleetSkinInfo["whale"] = {"whale", 1};
    User().mNewShipPartInfos["head"] = {"head", 2};
    User().mNewWearShipPartInfos[ShipPartType::ShipHead] = {ShipPartType::ShipHead, "head"};
    Refresh();
    EXPECT_EQ(Value(ShipSpeed), 2);
    EXPECT_EQ(Value(ShipCapacity), 10);
    EXPECT_EQ(Value(SellRatio), 5) << "skins add a step from their first level on";
    EXPECT_FLOAT_EQ(Value(SailIncome), 0.04f) << "fleet ships add per cents";
    EXPECT_FLOAT_EQ(Value(RepairShipReduction), 0.5f);
    EXPECT_EQ(Value(AvoidInjury), 7);
    EXPECT_EQ(Value(RecoveHP), 8);

    // Level 3 is two steps above the first: 10 + 2 * 5 = 20. With nothing worn the head's 6 are
    // gone, but the 1 for its quality stays.
    User().mTreasureInfos["compass"].level = 3;
    User().mNewWearShipPartInfos.clear();
    Refresh();
    EXPECT_EQ(Value(ShipCapacity), 20);
    EXPECT_EQ(Value(AvoidInjury), 1);
}

// A skill of -1 marks a hero without a row, who must add nothing. The building gives its 7 whoever
// works there. Job 3 turns craft into FishPower at 0.5 and wisdom into FishTime at 2. Only Ann's
// skill has both the career 3 and the gun type 0; Bob's differs in the gun type and Cid's in the
// career.
TEST_F(ShipAttributeTest, SailorsBringTheirAbilitiesAndOnlyTheSkillOfTheJob) {
    struct {
        const char* hero;
        float skill;
    } cases[] = {{"Ann1", 1}, {"Bob1", 0}, {"Cid1", 0}, {"nobody", -1}};
    for (auto& [hero, skill] : cases) {
        User().mMyHeroInfos[1] = MyHeroInfo{{1, hero, 1}};
        User().mShipBuildInfos[ShipBuildType::Food] = {ShipBuildType::Food, 1, TaskStatus::None, {1, 2}, {}};
        Refresh();
        bool known = skill >= 0;
        EXPECT_EQ(Value(FoodProduction), 7) << hero;
        EXPECT_EQ(Value(FishPower), known ? 0.5f * GameFunction::GetHeroCraft(hero, 1) : 0) << hero;
        EXPECT_EQ(Value(FishTime), known ? 2 * GameFunction::GetHeroIntelligence(hero, 1) : 0) << hero;
        EXPECT_EQ(Value(FishMax), std::max(skill, 0.f)) << hero;
    }
    // With a craft of zero the comparisons above would hold even if sailors brought nothing.
    EXPECT_GT(GameFunction::GetHeroCraft("Ann1", 1), 0);
}

class DelayedDialogTest : public PlayerTest {
  protected:
    // Sets the scene in which waiting dialogs may open. Resources load at once, so that Next can
    // look for a dialog right after asking for it.
    DelayedDialogTest() {
        Session().CurScene = Constant::MainScene;
        GameSettings::Instance().SYNC_LOAD_RES = true;
    }

    static std::string Path(const std::string& name) { return "Dialog/" + name + "/WaitingDialog.prefab"; }
    // Which of them the next quiet moment opens, "" for none.
    static std::string Next() {
        // All names found are joined, so two dialogs opened together would show as "ab".
        // Everything is then destroyed, and a tick runs before the next call, because an open
        // dialog would hold back the others.
        Session().OpenDelayDialog();
        std::string opened;
        for (std::string name : {"a", "b", "c"})
            if (DialogManager::Instance().IsDialogExist(Path(name))) opened += name;
        DialogManager::Instance().DestroyAllDialog();
        Run(1);
        return opened;
    }

    TestPackage package{{{"Dialog/a/WaitingDialog.prefab", "<WaitingDialog/>"},
                         {"Dialog/b/WaitingDialog.prefab", "<WaitingDialog/>"},
                         {"Dialog/c/WaitingDialog.prefab", "<WaitingDialog/>"}}};
};

TEST_F(DelayedDialogTest, TheMostUrgentOpensFirstAndEachOnce) {
    Session().AddDelayDialog(Path("a"), {}, 0);
    Session().AddDelayDialog(Path("b"), {}, 0);
    Session().AddDelayDialog(Path("c"), {}, 3);
    // Asking again for a waiting dialog must neither double it nor raise it: with a priority of 5
    // it would come before "c".
    Session().AddDelayDialog(Path("a"), {}, 5);
    EXPECT_EQ(Next(), "c");
    std::string rest = Next() + Next();
    // Either order will do: the priorities are equal, and C++ leaves open which of the two calls
    // to Next runs first.
    EXPECT_TRUE(rest == "ab" || rest == "ba") << rest;
    EXPECT_EQ(Next(), "");
}

// One obstacle at a time: each is removed before the next is set up, so every empty answer has a
// single cause.
TEST_F(DelayedDialogTest, TheyWaitForAQuietMoment) {
    Session().AddDelayDialog(Path("a"), {}, 0);
    Session().CurScene = "StartScene";
    EXPECT_EQ(Next(), "");
    Session().CurScene = Constant::MainScene;
    Session().IsShipUpStage = true;
    EXPECT_EQ(Next(), "");
    Session().IsShipUpStage = false;
    User().mChapterState = ChapterState::WaitEnd;
    EXPECT_EQ(Next(), "");
    User().mChapterState = ChapterState::None;
    DialogManager::Instance().CreateDialog(Path("b"));
    // Finds "b", which was opened directly and kept "a" waiting. Next destroys it, which clears
    // the way for "a".
    EXPECT_EQ(Next(), "b");
    EXPECT_EQ(Next(), "a");
}

}  // namespace
