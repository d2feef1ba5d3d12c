/*
 * Tests the tables of the small games: which row is chosen, what a draw may bring and how a total
 * is shared out by weight. Draws are repeated and compared as sets. The sharing is tested first on
 * its own, with bare weights, and then through the meadow and its props, which add the choice of
 * the right kinds. Tables without rows have to give null instead of a draw.
 */
#include <set>

#include "EngineTest.h"
#include "StaticData/StaticLogistics.h"
#include "StaticData/StaticMiniGameAnimalCatch.h"
#include "StaticData/StaticMiniGameAnimalCatchAnimalt.h"
#include "StaticData/StaticMiniGameSanXian.h"
#include "StaticData/StaticMiniGameSpiritGrass.h"
#include "StaticData/StaticMiniGameSpiritPlant.h"
#include "StaticData/StaticMiniGameSpiritPlantProp.h"
#include "StaticData/StaticPuzzle.h"
#include "TextTable.h"

namespace {

class MiniGameTables : public EngineTest {
  protected:
    // Drops the names and keeps the counts in the order of the map, so that they can be compared
    // with a plain list.
    static std::vector<int> Counts(const OrderedMap<std::string, int>& shares) {
        std::vector<int> counts;
        for (auto& [kind, count] : shares) counts.push_back(count);
        return counts;
    }
};

TEST_F(MiniGameTables, TheHuntKnowsItsAnimalsAndTheBoss) {
    TextTable<StaticMiniGameAnimalCatch> hunts = {"GameID|Time", "1|60", "1|90", "2|30"};
    // Two rows have GameID 1, and the later one wins.
    EXPECT_EQ(hunts.GetCatchAnimalData(1)->Time, 90);
    EXPECT_EQ(hunts.GetCatchAnimalData(3), nullptr);

    TextTable<StaticMiniGameAnimalCatchAnimalt> animals = {"AnimalId|AnimalType|Weight", "stag|1|9", "hare|2|5",
                                                           "boar|0|3"};
    // Type 1 is the boss and is left out of both lists. Ids and weights are matched by index, so
    // the two must leave out the same rows.
    EXPECT_EQ(animals.GetAnimalAllId(), (std::vector<std::string>{"hare", "boar"}));
    EXPECT_EQ(animals.GetAnimalWeight(), (std::vector<int>{5, 3}));
    EXPECT_EQ(animals.GetBossData()->AnimalId, "stag");
}

TEST_F(MiniGameTables, ChoosesTheGameOfBowls) {
    TextTable<StaticMiniGameSanXian> games = {"Count|Weight", "1|0", "2|5", "5|5"};
    // A count that is asked for by number is found even with weight 0. With -1 the weights decide,
    // so count 1 is never drawn.
    EXPECT_EQ(games.GetRandomMiniGameDataByWeight(1)->Count, 1);
    EXPECT_EQ(games.GetRandomMiniGameDataByWeight(3), nullptr);
    std::set<int> drawn;
    for (int i = 0; i < 100; ++i) drawn.insert(games.GetRandomMiniGameDataByWeight(-1)->Count);
    EXPECT_EQ(drawn, (std::set<int>{2, 5}));

    // Below the first count the first row is used, above the last count the last row. A gap in
    // between, like 3, gives nothing.
    EXPECT_EQ(games.GetMiniGameData(0)->Count, 1);
    EXPECT_EQ(games.GetMiniGameData(2)->Count, 2);
    EXPECT_EQ(games.GetMiniGameData(3), nullptr);
    EXPECT_EQ(games.GetMiniGameData(7)->Count, 5);
}

TEST_F(MiniGameTables, DrawsNothingFromEmptyTables) {
    EXPECT_EQ(TextTable<StaticMiniGameSanXian>{"Count"}.GetRandomMiniGameDataByWeight(-1), nullptr);
    EXPECT_EQ(TextTable<StaticMiniGameSanXian>{"Count"}.GetMiniGameData(1), nullptr);
    EXPECT_EQ(TextTable<StaticPuzzle>{"ID"}.GetRandomPuzzle(), nullptr);
    EXPECT_EQ(TextTable<StaticLogistics>{"ID"}.GetRandomData(), nullptr);
    EXPECT_EQ(TextTable<StaticMiniGameSpiritPlant>{"GameID"}.GetRandomData(), nullptr);
    EXPECT_EQ(TextTable<StaticMiniGameSpiritGrass>{"GrassId"}.GetRandomGrassData(), nullptr);
}

TEST_F(MiniGameTables, SharesOutByWeight) {
    // Each share is rounded, with halves going to the even number, and the last kind takes the
    // rest. For 4 among three equal weights 1.33 becomes 1, 1, and 2 are left. For 2 among four
    // each share of 0.5 becomes 0, so the last gets both. Weights that add up to 0 and totals
    // below 0 give zeros.
    struct {
        int total;
        std::vector<int> weights, counts;
    } cases[] = {
        {4, {1, 1, 1}, {1, 1, 2}},
        {1, {1, 1}, {0, 1}},
        {5, {1, 1, 1}, {2, 2, 1}},
        {2, {2, 1}, {1, 1}},
        {2, {1, 1, 1, 1}, {0, 0, 0, 2}},
        {5, {1, 1}, {2, 3}},
        {6, {1, 1, 1, 1, 0}, {2, 2, 2, 0, 0}},  // each rounds up to 2, which are two too many
        {9, {0, 0}, {0, 0}},
        {-3, {1, 1}, {0, 0}},
        {5, {}, {}},
    };
    for (auto& c : cases) {
        OrderedMap<std::string, int> kinds;
        // The name is made from the size so far, so the kinds are distinct and keep the order of
        // the weights.
        for (int weight : c.weights) kinds.Add("kind" + std::to_string(kinds.size()), weight);
        EXPECT_EQ(Counts(StaticMiniGameSpiritGrass::CalculateRandomDistribution(c.total, kinds)), c.counts) << c.total;
    }
}

TEST_F(MiniGameTables, FillsTheMeadowWithTheRightKinds) {
    TextTable<StaticMiniGameSpiritGrass> meadow(
        {"GrassId|GrassType|Weights", "short|2|3", "glow|1|1", "tall|2|1", "rare|1|1"});
    // Type 1 alone is shared out here: glow and rare have equal weights and get 3 each of the 6.
    auto plants = meadow.GetAllSpiritCount(6);
    EXPECT_EQ(plants.at("glow"), 3);
    EXPECT_EQ(plants.at("rare"), 3);
    EXPECT_EQ(plants.size(), 2u);
    // There are 4 * 3 - 4 = 8 places left for type 2, shared 3 to 1 into 6 and 2.
    auto grass = meadow.GetAllGrassCount(4, 3, 4);
    EXPECT_EQ(grass.at("short"), 6);
    EXPECT_EQ(grass.at("tall"), 2);
    for (int i = 0; i < 50; ++i) EXPECT_EQ(meadow.GetRandomGrassData()->GrassType, 2);

    TextTable<StaticMiniGameSpiritPlantProp> props = {"PropId|GameID|Weights", "boots|1|1", "sickle|2|3"};
    EXPECT_EQ(Counts(props.GetAllPropCounts(8)), (std::vector<int>{2, 6}));
}

}  // namespace
