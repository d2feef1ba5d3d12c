/*
 * Checks the roads MapMsg finds between cells, around barred ones too, and how it turns world
 * positions into cells and back.
 */
#include "battle/unit/MapMsg.h"

#include <gtest/gtest.h>

namespace {

TEST(MapMsgTest, FindsTheShortestWay) {
    MapMsg map;
    EXPECT_EQ(map.FindRoad({0, 0}, {2, 2}), (std::vector<Mapnode>{{1, 1}, {2, 2}}));
    EXPECT_EQ(map.FindRoad({0, 0}, {0, 3}), (std::vector<Mapnode>{{0, 1}, {0, 2}, {0, 3}}));
    EXPECT_TRUE(map.FindRoad({5, 5}, {5, 5}).empty());
    EXPECT_TRUE(map.FindRoad({5, 5}, {80, 5}).empty());
    EXPECT_TRUE(map.FindRoad({-1, 5}, {5, 5}).empty());
}

TEST(MapMsgTest, GoesAroundWhatIsBarred) {
    MapMsg map;
    for (int y = 0; y < 10; ++y) map.Ban({5, y});  // a wall with its only gap above
    auto road = map.FindRoad({3, 0}, {7, 0});
    ASSERT_FALSE(road.empty());
    EXPECT_EQ(road.back(), (Mapnode{7, 0}));
    EXPECT_EQ(std::count(road.begin(), road.end(), Mapnode{5, 10}), 1);
    EXPECT_EQ(map.FindRoad({3, 0}, {5, 0}).back(), (Mapnode{5, 0}));  // into the wall itself

    // Closes the gap at (5, 10) too, so the start is shut in between the wall, this row and the
    // map's edges.
    for (int x = 0; x < 6; ++x) map.Ban({x, 10});
    EXPECT_TRUE(map.FindRoad({3, 0}, {7, 0}).empty());
}

TEST(MapMsgTest, KnowsItsCells) {
    // Cells are half a unit wide and cell 40 begins at 0: 19.9 * 2 + 40 = 79.8 gives 79.
    EXPECT_EQ(MapMsg::GetMapNodePosByWorldPos({0, 0}), (Mapnode{40, 40}));
    EXPECT_EQ(MapMsg::GetWorldPosByMapNodePos({40, 40}), (engine::Vec2{0.25f, 0.25f}));
    EXPECT_EQ(MapMsg::GetMapNodePosByWorldPos({-0.1f, 19.9f}), (Mapnode{39, 79}));
}

}  // namespace
