/*
 * Checks random choices by comparing how often results come with the share their weights should
 * give. Shares makes the draws and returns a table in percent, and the tests allow two points
 * either way.
 */
#include "core/helpers/RandomHelper.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>

using namespace RandomHelper;

namespace {

// How often each result comes, in hundredths of all draws.
template <class F>
auto Shares(F draw) {
    // The fixed seed gives the same sequence in each run, so a test cannot fail by chance.
    engine::Random::Instance().Seed(1);
    std::map<decltype(draw()), double> shares;
    for (int i = 0; i < 30000; ++i) shares[draw()] += 100. / 30000;
    return shares;
}

}  // namespace

TEST(RandomHelper, DrawsPositionsByWeight) {
    // The draw runs from 0 to the sum of the weights inclusive. Weights 1 and 1 have three draws,
    // and 0 and 1 both fall to the first position. With 2, 0, 7, three draws of ten go to position
    // 0.
    struct {
        std::vector<int32_t> weights;
        std::map<int32_t, double> shares;
    } cases[] = {
        {{0, 0, 5}, {{2, 100}}},
        {{1, 1}, {{0, 66.7}, {1, 33.3}}},
        {{2, 0, 7}, {{0, 30}, {2, 70}}},
        {{0, 0}, {{0, 100}}},
        {{}, {{0, 100}}},
    };
    for (auto& c : cases) {
        auto shares = Shares([&] { return RandomWeightsIndex(c.weights); });
        // Must come before the loop, where shares[position] would insert a missing result.
        EXPECT_EQ(shares.size(), c.shares.size());
        for (auto [position, share] : c.shares) EXPECT_NEAR(shares[position], share, 2);
    }
}

TEST(RandomHelper, DrawsElementsByWeight) {
    std::vector<std::string> list = {"a", "b"};
    auto shares = Shares([&] { return RandomItemByWeights(list, {0, 5}); });
    EXPECT_NEAR(shares["a"], 16.7, 2) << "a leading 0 still has the chance of the draw 0";
    EXPECT_NEAR(shares["b"], 83.3, 2);
    // Fewer weights than elements give an empty value instead of a draw.
    EXPECT_EQ(RandomItemByWeights(list, {5}), "");
    EXPECT_EQ(RandomItemByWeights(std::vector<int>(), {}), 0);
}

TEST(RandomHelper, DrawsElementsFromARange) {
    EXPECT_EQ(RandomItem(std::vector<std::string>()), "");
    std::vector<int> list = {4, 5, 6, 7};
    EXPECT_EQ(Shares([&] { return RandomItem(list); }).size(), 4u);
    // The end is exclusive: positions 1 and 2 remain.
    auto middle = Shares([&] { return RandomItem(list, 1, 3); });
    EXPECT_NEAR(middle[5], 50, 2);
    EXPECT_NEAR(middle[6], 50, 2);
}

TEST(RandomHelper, GivesEveryOrderTheSameChance) {
    auto shares = Shares([] { return RandomSortList(std::vector<int>{1, 2, 3}); });
    EXPECT_EQ(shares.size(), 6u);
    for (auto& [order, share] : shares) EXPECT_NEAR(share, 16.7, 2);
}
