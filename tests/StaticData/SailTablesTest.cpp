/*
 * Checks the lookups of four tables on small pipe-separated texts instead of shipped data, the
 * first text of each being the column names. The fight lookup also depends on the shared Chapter
 * table, so that one is loaded from a test package before any question is asked. Random picks are
 * repeated and gathered in a set, which shows both what can be drawn and what can't.
 */
#include <set>

#include "EngineTest.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticMantisEvent.h"
#include "StaticData/StaticMarket.h"
#include "StaticData/StaticSailEventLevel.h"
#include "StaticData/StaticTrade.h"
#include "TestPackage.h"
#include "TextTable.h"

namespace {

using Ids = std::vector<std::string>;
class SailTables : public EngineTest {};

TEST_F(SailTables, ChooseTheFightOfTheChapter) {
    TestPackage package({{"CSV/Chapter.csv", TableText<Static_Chapter_t>({"Id", "1", "2", "3"})}});
    StaticDataInterface::Chapter->Init();
    TextTable<StaticSailEventLevel> levels = {"Id|BattleLevelID|EliteBattleLevelID", "1|101;102|109", "2|201|",
                                              "0|901|902"};
    std::set<int> drawn;
    for (int i = 0; i < 50; ++i) drawn.insert(levels.GetBattleLevel(1, 1));
    EXPECT_EQ(drawn, (std::set<int>{101, 102}));
    struct {
        int chapter, type, level;
    } cases[] = {{1, 2, 109}, {2, 1, 201}, {2, 2, 0}, {3, 1, 0}, {0, 1, 0}};
    // Type 2 reads the elite column, and chapter 2 has that cell empty, hence 0. Chapter 3 has no
    // levels row. Chapter 0 has one, but isn't in the Chapter table loaded above, so it gives 0
    // and not 901.
    for (auto& c : cases) EXPECT_EQ(levels.GetBattleLevel(c.chapter, c.type), c.level) << c.chapter << " " << c.type;
}

TEST_F(SailTables, OpenGoodsWithTheChapters) {
    std::initializer_list<std::string> rows = {"ID|UnlockChapter", "a|3", "b|0", "c|4", "d|1"};
    TextTable<StaticMarket> market = rows;
    TextTable<StaticTrade> trade = rows;
    // A row counts as open when its UnlockChapter is at or below the chapter asked for: 3 lets in
    // 3, 0 and 1 but not 4, and the rows keep their order.
    EXPECT_EQ(market.Column(market.GetUnlcokMarketGoods(3), &Static_Market_t::ID), (Ids{"a", "b", "d"}));
    EXPECT_EQ(trade.Column(trade.GetUnlockTrade(0), &Static_Trade_t::ID), (Ids{"b"}));
}

TEST_F(SailTables, DrawTrainEventsByWeight) {
    TextTable<StaticMantisEvent> events = {"BubbleId|TriggerWeight", "1|0", "2|5", "3|5"};
    std::set<int> drawn;
    for (int i = 0; i < 100; ++i) drawn.insert(events.GetRandomEventByWeight()->BubbleId);
    EXPECT_EQ(drawn, (std::set<int>{2, 3}));
    EXPECT_EQ(TextTable<StaticMantisEvent>({"BubbleId"}).GetRandomEventByWeight(), nullptr);
}

}  // namespace
