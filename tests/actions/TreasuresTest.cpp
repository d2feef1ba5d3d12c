/*
 * Checks that a sea map offers three different treasures without granting them, that
 * advertisements bring maps a limited number of times, and that treasures rise by using up their
 * shards.
 */
#include "actions/Treasures.h"

#include <set>

#include "ActionTest.h"

namespace {

using namespace ApiHelper;

struct TreasureActionTest : ActionTest {};

TEST_F(TreasureActionTest, AMapOffersThreeTreasuresAndGrantsNone) {
    Give("SeaMap", 9);
    EXPECT_EQ(Call(OpenSeaMap), "10 数量不足");
    Give("SeaMap", 10);
    // Counts the kinds of goods, so a treasure of a new kind that was granted by mistake would
    // show.
    auto before = User().mProps.size();
    std::string offers = Call(OpenSeaMap);
    // Two separators mean three offers.
    EXPECT_EQ(std::ranges::count(offers, ';'), 2) << offers;
    EXPECT_EQ(Props("SeaMap"), 0);
    EXPECT_EQ(User().mProps.size(), before);

    for (int i = 0; i < 3; ++i) EXPECT_EQ(Call(AdGetSeaMap), "0 SeaMap 5");
    EXPECT_EQ(Call(AdGetSeaMap), "10 广告次数不足");
}

TEST_F(TreasureActionTest, TheTreasuresOfAMapDiffer) {
    for (int i = 0; i < 20; ++i) {
        // Refilled each round, as opening uses up all 10.
        Give("SeaMap", 10);
        Call(OpenSeaMap);
        std::set<std::string> treasures;
        for (auto& offer : mReceived) treasures.insert(offer.ID);
        EXPECT_EQ(treasures.size(), 3u);
    }
}

TEST_F(TreasureActionTest, TreasuresRiseWithTheirShards) {
    std::string id = "TreasureLantern";
    EXPECT_EQ(Call(UpLevelTreasure, id), "10 引航灯不足");
    AddTreasure(id);
    EXPECT_EQ(Call(UpLevelTreasure, id), "0");
    Give(id, 5);
    EXPECT_EQ(Call(UpLevelTreasure, id), "0");
    // This rise took 2 of the 5 shards; the one before it needed none.
    EXPECT_EQ(Props(id), 3);
    EXPECT_EQ(User().mTreasureInfos.at(id).level, 2);
    User().mTreasureInfos.at(id).level = 1000;
    EXPECT_EQ(Call(UpLevelTreasure, id), "10 已达最大等级");
}

}  // namespace
