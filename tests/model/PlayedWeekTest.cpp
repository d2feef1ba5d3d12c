// A week of the game, played through its actions alone, with nights, days away and the game closed in between.
//
//     PLAYED_WEEK=week.json build/tests --gtest_filter=PlayedWeek*
//
// also writes down how the player fared, for tools/simulate.py.

#include <cstdlib>
#include <fstream>

#include "Captain.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticTrade.h"
#include "engine/store/Archive.h"

namespace {

// One row per day, days away included. EndDay fills it by position, so the members must keep the
// order of its braces. The minutes and goldSpent are running totals since the first day, while
// gold and diamonds are what is held that evening.
struct Evening {
    int day = 0, minutes = 0, chapter = 0, level = 0, ship = 0;
    float power = 0;
    int64_t gold = 0, goldSpent = 0, diamonds = 0, technologyPoints = 0;
    FIELDS(day, minutes, chapter, level, ship, power, gold, goldSpent, diamonds, technologyPoints)
};

// Also filled by position, in Wins. Its goldSpent is the total at that moment, so the difference
// between two rows is what was spent between those fights.
struct WonFight {
    int minute = 0;
    float power = 0;
    int64_t goldSpent = 0;
    BattleChapterData start;
    FIELDS(minute, power, goldSpent, start)
};

struct Report {
    std::vector<Evening> days;
    std::vector<WonFight> fights;
    FIELDS(days, fights)
};

class PlayedWeekTest : public Captain {
  protected:
    void Wins(const BattleChapterData& start) override {
        // Beyond the last chapter the fights begin again.
        if (User().mUnlockChapterID <= StaticDataInterface::Chapter->GetLastChapter()->Id)
            report.fights.push_back({mMinute, Power(), mLedger.Spent(Constant::Gold_ID), start});
    }
    // Must run before the night's Sleep, so that whatever the night changes shows only in the next
    // row.
    void EndDay(int day) {
        report.days.push_back({day, mMinute, User().mUnlockChapterID, User().mUnlcokLevelID, User().mShipStage, Power(),
                               Props(Constant::Gold_ID), mLedger.Spent(Constant::Gold_ID), Props(Constant::Diamond_ID),
                               Props(Constant::TechnologyPoint)});
    }
    static float Power() { return RunningManager::Instance().CurFightPower(); }

    Report report;
};

TEST_F(PlayedWeekTest, EveryCountAddsUp) {
    constexpr int64_t hour = 3600;
    int day = 0;
    // Zero is a day away: no Morning, no minutes, one sleep of 24 hours. A played day sleeps 2 +
    // 21 hours, which leaves about an hour for play.
    for (int minutes : {60, 45, 45, 0, 0, 90, 60}) {
        if (minutes > 0) Morning();
        for (int minute = 0; minute < minutes; ++minute) {
            // Integer division puts the one break of the day inside the loop: with 45 minutes it
            // comes before the 23rd.
            if (minute == minutes / 2) Sleep(2 * hour);
            SpendMinute();
        }
        EndDay(++day);
        Sleep(minutes > 0 ? 21 * hour : 24 * hour);
    }
    EXPECT_EQ(mFaults, "");
    EXPECT_EQ(mLedger.FaultsOfTotals(), "");

    // He has seen all of it.
    EXPECT_GT(User().mUnlockChapterID, 3);
    EXPECT_GT(User().mFleetLevel, 1);
    EXPECT_GT(mLostFights, 0);
    // Five of the seven days have minutes and so a Morning; the index starts at 1.
    EXPECT_EQ(User().mSignInDayIndex, 1 + 5);
    int64_t cargoSold = 0;
    for (auto* cargo : StaticDataInterface::Trade->Rows()) cargoSold += mLedger.Spent(cargo->ID);
    EXPECT_GT(cargoSold, 0);
    for (auto* once : {Constant::Pinion, Constant::SeaMap_ID, Constant::HeroBadge_ID})
        EXPECT_GT(mLedger.Spent(once), 0) << once;

    // Without the variable nothing is written. Failed expectations above don't end the test, so
    // the report is written even then.
    if (auto* path = std::getenv("PLAYED_WEEK")) std::ofstream(path) << Save(report);
}

}  // namespace
