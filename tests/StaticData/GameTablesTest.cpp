/*
 * Loads the game's own table files and checks that nothing in them is lost on the way into memory.
 * Each table is filled from its file, its rows are counted against the line ends of the raw text,
 * and its row type is searched for members without a column. The tables are the shared ones of
 * StaticDataInterface, not copies made for the test. A failure names the table concerned.
 */
#include "EngineTest.h"
#include "MissingFields.h"
#include "StaticData/StaticActivityShop.h"
#include "StaticData/StaticAdsAssistance.h"
#include "StaticData/StaticAdsCount.h"
#include "StaticData/StaticBattlePass.h"
#include "StaticData/StaticFishTaskPointReward.h"
#include "StaticData/StaticFishing.h"
#include "StaticData/StaticGift.h"
#include "StaticData/StaticHuangJinKuangGong.h"
#include "StaticData/StaticHuangJinKuangGongSundries.h"
#include "StaticData/StaticLimitActive.h"
#include "StaticData/StaticLogistics.h"
#include "StaticData/StaticMantisEvent.h"
#include "StaticData/StaticMarket.h"
#include "StaticData/StaticMiniGameAnimalCatch.h"
#include "StaticData/StaticMiniGameAnimalCatchAnimalt.h"
#include "StaticData/StaticMiniGameSanXian.h"
#include "StaticData/StaticMiniGameSpiritGrass.h"
#include "StaticData/StaticMiniGameSpiritPlant.h"
#include "StaticData/StaticMiniGameSpiritPlantProp.h"
#include "StaticData/StaticOnlinePointTaskReward.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticPuzzle.h"
#include "StaticData/StaticSailEvent.h"
#include "StaticData/StaticSailEventGroup.h"
#include "StaticData/StaticSailEventLevel.h"
#include "StaticData/StaticSevenDayTaskReward.h"
#include "StaticData/StaticShareReward.h"
#include "StaticData/StaticShop.h"
#include "StaticData/StaticSignIn.h"
#include "StaticData/StaticTask.h"
#include "StaticData/StaticThreeDayGift.h"
#include "StaticData/StaticTrade.h"
#include "engine/assets/TextAsset.h"

namespace {

class GameTables : public EngineTest {};

// Every line of the game's own file is a row, and every member of a row is a column.
template <class... T>
void ExpectReadWhole(const StaticDataInterface::Holder<T>&... tables) {
    // Called once for each table by the fold expression at the end, which is why it takes its
    // argument as auto: the tables are of different types.
    auto check = [](auto& table) {
        // Has to come before the count, which is that of the rows loaded here.
        table->Init();
        std::string text = LoadAsset<TextAsset>("CSV/" + table->Name())->text;
        // Three line ends more than rows are expected: a file with 10 rows has 13. The last row
        // must therefore end its line too, and a line break inside a cell would upset the count.
        EXPECT_EQ(table->GetCount() + 3, std::ranges::count(text, '\n')) << table->Name();
        // Dereferencing the holder yields a reference, which must be stripped before the nested
        // type Row can be named. The empty text means that no member lacks a column.
        EXPECT_EQ(MissingFields<typename std::remove_cvref_t<decltype(*table)>::Row>(), "") << table->Name();
    };
    (check(tables), ...);
}

TEST_F(GameTables, AreReadWhole) {
    using namespace StaticDataInterface;
    // A table is checked here just when it stands in this list, so a new one has to be added by
    // hand.
    ExpectReadWhole(ActivityShop, AdsAssistance, AdsCount, BattlePass, FishTaskPointReward, Fishing, Gift,
                    HuangJinKuangGong, HuangJinKuangGongeSundries, LimitActive, Logistics, MantisEvent, Market,
                    StaticMiniGameAnimalCatch_t, StaticDataInterface::StaticMiniGameAnimalCatchAnimalt, MiniGameSanXian,
                    MiniGameSpiritGrass, MiniGameSpiritPlant, MiniGameSpiritPlantProp, OnlinePointTaskReward, PayShop,
                    Puzzle, SailEvent, SailEventGroup, SailEventLevel, SevenDayTaskReward, ShareReward, Shop, SignIn,
                    StaticDataInterface::Task, ThreeDayGift, Trade);
}

}  // namespace
