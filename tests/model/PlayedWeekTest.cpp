// A week of the game, played through the actions alone.

#include "Captain.h"

namespace {

class PlayedWeekTest : public Captain {};

TEST_F(PlayedWeekTest, EveryCountAddsUp) {
    constexpr int64_t hour = 3600;
    int day = 0;
    // He plays in the evening, at times also in the morning, and stays away for two days.
    for (int minutes : {60, 45, 45, 0, 0, 90, 60}) {
        ++day;
        if (minutes > 0) Morning();
        for (int i = 0; i < minutes; ++i) {
            SpendMinute();
            if (i == minutes / 2) Sleep(2 * hour);
        }
        fmt::print(
            "{} gold {} dia {} wood {} food {} tp {} power {} level {} stage {} task {} heroes {} expl {} lost {}\n",
            day, Props("Gold"), Props("Diamond"), Props("Wood"), Props("Food"), Props("TechnologyPoint"),
            RunningManager::Instance().CurFightPower(), User().mUnlcokLevelID, User().mShipStage, User().mMainTaskID,
            User().mMyHeroInfos.size(), User().mSailExplore, mLostFights);
        Sleep(minutes > 0 ? 21 * hour : 24 * hour);
    }
    EXPECT_EQ(mFaults, "");
    EXPECT_EQ(mLedger.FaultsOfTotals(), "");
}

}  // namespace
