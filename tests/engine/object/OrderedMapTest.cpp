/*
 * Checks a map that is walked in the order of insertion. Text prints the pairs as they are walked,
 * so one comparison covers keys, values and order. The other tests hold on to elements while the
 * map changes, is copied, is moved or goes away.
 */
#include "engine/object/OrderedMap.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

using Map = OrderedMap<std::string, int>;

std::string Text(const Map& map) {
    std::string text;
    for (auto& [key, value] : map) text += key + std::to_string(value) + " ";
    return text;
}

TEST(OrderedMap, KeepsTheOrderOfInsertion) {
    Map map{{"z", 1}, {"a", 2}, {"m", 3}};
    EXPECT_FALSE(map.Add("a", 9));
    map["z"] = 4;
    map["new"];
    EXPECT_EQ(Text(map), "z4 a2 m3 new0 ");
    EXPECT_TRUE(map.erase("z"));
    EXPECT_FALSE(map.erase("z"));
    // A key that was erased and comes back goes to the end, not to its old place.
    map.Add("z", 5);
    EXPECT_EQ(Text(map), "a2 m3 new0 z5 ");
    try {
        map.at("lost");
        FAIL();
    } catch (const MissingKey& missing) {
        EXPECT_NE(std::string(missing.what()).find("lost"), std::string::npos);
    }
}

TEST(OrderedMap, ElementsStayWhereTheyAreWhileOthersComeAndGo) {
    OrderedMap<int, std::string> map;
    map.Add(0, "first");
    std::string* first = &map.at(0);
    for (int i = 1; i < 1000; ++i) map.Add(i, "x");
    int seen = 0;
    for (auto it = map.begin(); it != map.end(); ++seen) {
        // The odd keys go: 500 of 1000 stay, and the one added below makes 501. The address taken
        // from key 0 must survive all of it.
        if (it->first % 2 == 1)
            it = map.erase(it);
        else
            ++it;
    }
    for (auto& [key, value] : map)
        if (key == 10) map.Add(5000, "added while walking");
    EXPECT_EQ(seen, 1000);
    EXPECT_EQ(map.size(), 501u);
    EXPECT_EQ(&map.at(0), first);
    EXPECT_TRUE(map.contains(998) && !map.contains(999));
}

TEST(OrderedMap, WhatIsSharedOutlivesTheMap) {
    auto map = std::make_unique<Map>(Map{{"a", 1}, {"b", 2}});
    auto a = map->Share("a"), b = map->Share("b");
    *a = 7;
    EXPECT_EQ(map->at("a"), 7);
    map->erase("a");
    map.reset();
    // 7 from an erased element and 2 from a map that is gone.
    EXPECT_EQ(*a + *b, 9);
    EXPECT_EQ(Map().Share("a"), nullptr);
}

TEST(OrderedMap, CopiesStandAlone) {
    Map map{{"a", 1}, {"b", 2}}, copy = map;
    copy.at("a") = 5;
    copy.erase("b");
    EXPECT_EQ(Text(map), "a1 b2 ");
    EXPECT_EQ(Text(copy), "a5 ");
    Map moved = std::move(map);
    EXPECT_TRUE(moved.erase("a"));
    moved = copy;
    moved.Add("c", 3);
    EXPECT_EQ(Text(moved), "a5 c3 ");
    // Assigning a map to itself must not empty it first. The cast keeps compilers from warning
    // about it.
    moved = static_cast<Map&>(moved);
    EXPECT_EQ(Text(moved), "a5 c3 ");
}

}  // namespace
