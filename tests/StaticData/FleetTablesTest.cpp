/*
 * Asks the fleet tables questions whose answers are known, on small tables written out in the
 * tests. The first string of a TextTable names the columns, parted by |, and each further string
 * is one row, so a table needs just the columns that matter to its questions. Tests share no
 * table: each builds its own and then calls the lookups on it. Rows are often put out of order or
 * doubled on purpose, because many answers depend on which row comes first. Unknown keys and empty
 * tables are asked for as well.
 */
#include <set>

#include "EngineTest.h"
#include "StaticData/StaticDispatchLand.h"
#include "StaticData/StaticDispatchSea.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetLayer.h"
#include "StaticData/StaticFleetLevel.h"
#include "StaticData/StaticFleetMaker.h"
#include "StaticData/StaticFleetOverwatchLevel.h"
#include "StaticData/StaticFleetShip.h"
#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticFleetSkinUpLevel.h"
#include "StaticData/StaticFleetSlotLevel.h"
#include "StaticData/StaticFleetTech.h"
#include "StaticData/StaticFleetTrade.h"
#include "TextTable.h"

namespace {

class FleetTables : public EngineTest {};

TEST_F(FleetTables, KnowTheLevelsOfASlot) {
    TextTable<StaticFleetBuild> builds = {
        "SlotId|Order|Level|UnlcokFleetLevel|HeroSlotCount",
        "7|1|0|4|0",
        "7|1|1|5|2",
        "7|1|3|6|0",
        "8|2|0|2|0",
        "8|2|1|1|0",
        "8|2|2|1|3",
    };
    // Slot 7 has rows for levels 0, 1 and 3. Level 2 is below the highest, while 3 and anything
    // above it count as highest. Slot 9 has no rows and its highest level counts as 0, so 0 passes
    // and -1 does not.
    for (auto [slot, level, highest] :
         {std::tuple(7, 2, false), {7, 3, true}, {7, 4, true}, {9, 0, true}, {9, -1, false}})
        EXPECT_EQ(builds.FleetSlotIsMaxLevel(slot, level), highest) << slot << " " << level;
    // The answer comes from the row of level 0: slot 8 gives 2, although its later rows hold the
    // smaller number 1. A slot without rows gives 0.
    for (auto [slot, fleetLevel] : {std::pair(7, 4), {8, 2}, {9, 0}})
        EXPECT_EQ(builds.GetFleetSlotUnlockLevel(slot), fleetLevel) << slot;
    EXPECT_TRUE(builds.FleetBuildIsCanOnWar(7));
    EXPECT_FALSE(builds.FleetBuildIsCanOnWar(8)) << "only the row of level 1 counts";
    EXPECT_FALSE(builds.FleetBuildIsCanOnWar(9));
    EXPECT_EQ(builds.GetFleetBuild(8, 2)->HeroSlotCount, 3);
    EXPECT_EQ(builds.GetFleetBuild(8, 3), nullptr);
    // The argument is matched with Order. Three rows have Order 2, and the one of level 0, the
    // first, is expected.
    EXPECT_EQ(builds.GetFleetBuildByPos(2)->Level, 0);
}

TEST_F(FleetTables, KnowTheHighestLevel) {
    TextTable<StaticFleetLevel> levels = {"Level", "1", "2"};
    EXPECT_FALSE(levels.FleetLevelIsMax(1));
    EXPECT_TRUE(levels.FleetLevelIsMax(2));
    EXPECT_TRUE(TextTable<StaticFleetLevel>({"Level"}).FleetLevelIsMax(1)) << "without levels nothing can rise";
}

TEST_F(FleetTables, TellASupervisorsLevelFromHisExperience) {
    // LevelUpExp is what one level takes, not a running total: level 1 covers 0 to 99, level 2
    // covers 100 to 299, level 3 covers 300 to 599. From the sum of 600 on the level stays 3 and
    // the experience inside it counts from 600, so 700 leaves 100.
    TextTable<StaticFleetOverwatchLevel> levels = {"ID|LevelUpExp", "1|100", "2|200", "3|300"};
    struct {
        int64_t total;
        int level;
        int64_t inside;
        bool highest;
    } cases[] = {{0, 1, 0, false},   {99, 1, 99, false},   {100, 2, 0, false}, {150, 2, 50, false},
                 {300, 3, 0, false}, {599, 3, 299, false}, {600, 3, 0, true},  {700, 3, 100, true}};
    for (auto& c : cases) {
        EXPECT_EQ(levels.GetFleetSupervisorLevelByExp(c.total), c.level) << c.total;
        EXPECT_EQ(levels.GetFleetSupervisorCurExp(c.total), c.inside) << c.total;
        EXPECT_EQ(levels.FleetSuperbisorIsMaxLevel(c.total), c.highest) << c.total;
    }
    // The two rows add up to 1.8e19, more than an int64_t can hold, so the sum has to stop at
    // INT64_MAX instead of wrapping round.
    TextTable<StaticFleetOverwatchLevel> endless = {"ID|LevelUpExp", "1|9000000000000000000", "2|9000000000000000000"};
    EXPECT_EQ(endless.GetTotalExp(), INT64_MAX);
    TextTable<StaticFleetOverwatchLevel> none = {"ID"};
    EXPECT_EQ(none.GetFleetSupervisorLevel(5), nullptr);
    EXPECT_EQ(none.GetFleetSupervisorLevelByExp(5), 0);
}

TEST_F(FleetTables, ListTechnologiesOnce) {
    TextTable<StaticFleetTech> techs = {"TechID|TechLevel|TechLayer", "b|1|1", "a|1|1", "b|2|1", "c|1|2", "a|0|1"};
    // Names come once, in the order of their first row: b has two levels in layer 1 and still
    // stands there once, before a.
    EXPECT_EQ(techs.GetFleetTechsByLayer(1), (std::vector<std::string>{"b", "a"}));
    EXPECT_EQ(techs.GetFleetTechMaxLevel("b"), 2);
    EXPECT_EQ(techs.GetFleetTechMaxLevel("d"), 0);
    EXPECT_EQ(techs.GetFleetTech("b", 2)->TechLayer, 1);
    EXPECT_EQ(techs.GetFleetTech("c", 2), nullptr);
}

TEST_F(FleetTables, ShowLayersAndFormulasFromTheLast) {
    TextTable<StaticFleetLayer> layers = {"TechLayer", "1", "2", "3"};
    // Column takes one member out of each row of a list, so that the order of rows can be compared
    // as plain values.
    EXPECT_EQ(layers.Column(layers.GetFleetLayerList(), &Static_FleetLayer_t::TechLayer), (std::vector{3, 2, 1}));
    TextTable<StaticFleetMaker> formulas = {"FormulasID", "A", "B"};
    EXPECT_EQ(formulas.Column(formulas.GetFleetMakerList(), &Static_FleetMaker_t::FormulasID),
              (std::vector<std::string>{"B", "A"}));
}

TEST_F(FleetTables, FindIslandsOfTheWantedQuality) {
    // The questions below allow island types 1 and 2, which shuts out land 2 with its type 9. Land
    // 1 is of level 1 and never turns up for level 2, which leaves 3, 4 and 5.
    TextTable<StaticDispatchLand> lands = {
        "LevelId|IslandLevel|IslandType|Quality", "1|1|1|3", "2|2|9|3", "3|2|1|2", "4|2|2|1", "5|2|1|1",
    };
    struct {
        int level, count;
        std::vector<int> kinds;
        std::vector<std::set<int>> found;  // what each place can hold
    } cases[] = {
        {2, 2, {2, 1}, {{3}, {4, 5}}},
        {2, 1, {3}, {{3}}},          // there is none: the quality that comes first in the table
        {2, 2, {2}, {{3}, {4, 5}}},  // a place without a wish
        {2, 0, {1}, {}},
        {2, -1, {}, {}},
        {5, 3, {1, 1, 1}, {}},
    };
    for (auto& c : cases) {
        std::vector<std::set<int>> found;
        // The choice is random, so the ids are gathered for each place over 50 draws. Where two
        // lands fit, both must turn up. Land 3, taken by the first place, is never found in the
        // second.
        for (int i = 0; i < 50; ++i) {
            auto ids = lands.GetReconnaissanceLand(c.level, c.count, {1, 2}, c.kinds);
            found.resize(ids.size());
            for (size_t place = 0; place < ids.size(); ++place) found[place].insert(ids[place]);
        }
        EXPECT_EQ(found, c.found) << c.level << " " << c.count;
    }
}

TEST_F(FleetTables, LogEveryQuestionForASea) {
    TextTable<StaticDispatchSea> seas = {"ID|Name", "1|near"};
    EXPECT_EQ(seas.GetDispatchSea(1)->Name, "near");
    EXPECT_EQ(seas.GetDispatchSea(12), nullptr);
    // The question for sea 1 does not match this text, so the count of one stands for the single
    // question about 12.
    EXPECT_EQ(CountInLog("GetDispatchSea seaID = 12"), 1);
}

}  // namespace
