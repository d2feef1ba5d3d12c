// A week of the game, played through its actions alone, with nights, days away and the game closed in between.

#include "Captain.h"
#include "StaticData/StaticTrade.h"
#include "core/Goods.h"

namespace {

class CaptainTest : public Captain {};

TEST_F(CaptainTest, EveryCountOfAWeekAddsUp) {
    constexpr int64_t hour = 3600;
    for (int minutes : {60, 45, 45, 0, 0, 90, 60}) {
        if (minutes > 0) Morning();
        for (int minute = 0; minute < minutes; ++minute) {
            if (minute == minutes / 2) Sleep(2 * hour);
            SpendMinute();
        }
        Sleep(minutes > 0 ? 21 * hour : 24 * hour);
    }
    EXPECT_EQ(mFaults, "");
    EXPECT_EQ(mLedger.FaultsOfTotals(), "");

    // He has seen all of it.
    EXPECT_GT(User().mUnlockChapterID, 3);
    EXPECT_GT(User().mFleetLevel, 1);
    EXPECT_GT(mLostFights, 0);
    EXPECT_EQ(User().mSignInDayIndex, 1 + 5);
    int64_t cargoSold = 0;
    for (auto* cargo : StaticDataInterface::Trade->Rows()) cargoSold += mLedger.Spent(cargo->ID);
    EXPECT_GT(cargoSold, 0);
    for (auto* once : {Constant::Pinion, Constant::SeaMap_ID, Constant::HeroBadge_ID})
        EXPECT_GT(mLedger.Spent(once), 0) << once;
}

}  // namespace
