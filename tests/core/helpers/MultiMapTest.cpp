/*
 * Checks a map that holds a list of values under each key, and the pool from which it takes these
 * lists.
 */
#include "core/helpers/MultiMap.h"

#include <gtest/gtest.h>

#include <string>

namespace {

TEST(MultiMap, KeepsValuesInOrderUnderAscendingKeys) {
    MultiMap<int, std::string> map;
    EXPECT_THROW(map.First(), std::out_of_range);
    EXPECT_THROW(map.FirstKey(), std::out_of_range);
    for (auto* value : {"b", "a", "b"}) map.Add(7, value);
    map.Add(-2, "c");
    EXPECT_EQ(map.FirstKey(), -2);
    EXPECT_EQ(map.GetAll(7), (std::vector<std::string>{"b", "a", "b"}));
    // The first "b" goes, while the second keeps its place behind "a".
    EXPECT_TRUE(map.Remove(7, "b"));
    EXPECT_EQ(map.GetAll(7), (std::vector<std::string>{"a", "b"}));
    EXPECT_FALSE(map.Remove(7, "x"));
    EXPECT_FALSE(map.Remove(8, "a"));
    // Removing the last value takes the key along.
    EXPECT_TRUE(map.Remove(-2, "c"));
    EXPECT_FALSE(map.ContainsKey(-2));
    EXPECT_EQ(map.Count(), 1);
    EXPECT_EQ(map[-2], nullptr);
    EXPECT_EQ(map.GetOne(-2), "");
    map[7]->clear();  // a list emptied by hand keeps its key
    EXPECT_TRUE(map.ContainsKey(7));
    EXPECT_EQ(map.GetOne(7), "");
}

TEST(MultiMap, UsesTheListsOfGoneKeysAgain) {
    MultiMap<int, int> map;
    for (int key = 0; key < 150; ++key) map.Add(key, key);
    int* memory = map[0]->data();
    // Even keys go by their value, odd ones as a whole, and both ways must hand the list back.
    for (int key = 0; key < 150; ++key) EXPECT_TRUE(key % 2 ? map.Remove(key) : map.Remove(key, key));
    map.Add(500, 1);
    // The list given back first is used first, so key 500 gets the memory of key 0.
    EXPECT_EQ(map[500]->data(), memory);
    EXPECT_EQ(map.GetAll(500), std::vector{1});
    map.Clear();
    // Spare lists still have capacity and new ones have none, so the loop stops when the pool is
    // empty.
    int spare = 0;
    while (map.FetchList().capacity()) ++spare;
    EXPECT_EQ(spare, 100);  // of 101, one is in use
}

}  // namespace
