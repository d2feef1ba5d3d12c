/*
 * Builds small tables from strings, the column names first and the rows after them, and checks
 * what the lookups of the shop, gift and advertisement tables give back. Near misses stand beside
 * the hits, so a lookup that matches too much fails as well as one that finds nothing. Each test
 * makes its own tables and shares none with the others.
 */
#include <set>

#include "EngineTest.h"
#include "StaticData/StaticAdsAssistance.h"
#include "StaticData/StaticGift.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticShop.h"
#include "StaticData/StaticThreeDayGift.h"
#include "TextTable.h"

namespace {

class ShopTables : public EngineTest {};

TEST_F(ShopTables, PricesFollowTheChapter) {
    TextTable<StaticShop> shop = {"LevelID", "5", "10", "20"};
    struct {
        int chapter, row;
    } cases[] = {{0, 5}, {5, 5}, {6, 10}, {20, 20}, {25, 20}};
    // The first row whose LevelID is not below the chapter counts, so 6 reads row 10; past the
    // end, 25 stays with row 20.
    for (auto [chapter, row] : cases) EXPECT_EQ(shop.GetShopData(chapter)->LevelID, row) << chapter;
    EXPECT_EQ(TextTable<StaticShop>{"LevelID"}.GetShopData(1), nullptr);
}

TEST_F(ShopTables, FindsOffers) {
    TextTable<StaticPayShop> offers(
        {"ID|GiftType|OptionalGift|RewardIds", "a|4||Gold", "b|4|a|", "c|1||ab;a", "d|4||b", "e|1||aa"});
    auto chapterGifts = offers.GetPayShopByGiftType(4);
    ASSERT_EQ(chapterGifts.size(), 2u) << "a variant is no offer of its own";
    EXPECT_EQ(chapterGifts[1]->ID, "d");
    // Whole ids are compared: c lists a after ab, while the aa of e is no match.
    auto packs = offers.GetPayShopByChildReward("a");
    ASSERT_EQ(packs.size(), 1u);
    EXPECT_EQ(packs[0]->ID, "c");
}

TEST_F(ShopTables, DrawsGiftsOfTheChapterByWeight) {
    TextTable<StaticGift> gifts = {"ID|Type|StartChapter|EndChapter|Weight",
                                   "a|1|1|2|50",
                                   "b|1|2|9|50",
                                   "never|1|2|9|0",
                                   "late|1|3|9|50",
                                   "other|2|1|9|50"};
    std::set<std::string> drawn;
    // The type comes first, then the chapter. With equal weights, 200 draws practically can't miss
    // a or b.
    for (int i = 0; i < 200; ++i) drawn.insert(gifts.GetRandomGift(1, 2)->ID);
    EXPECT_EQ(drawn, (std::set<std::string>{"a", "b"}));
    EXPECT_EQ(gifts.GetRandomGift(3, 2), nullptr);
}

TEST_F(ShopTables, ThreeDayGiftsHaveARowForEachDay) {
    TextTable<StaticThreeDayGift> gifts = {"GiftID|DayIndex|GoodsID", "a|1|Gold", "b|2|Wood", "a|2|Food"};
    EXPECT_EQ(gifts.GetThreeDayGift("a", 2)->GoodsID[0], "Food");
    EXPECT_EQ(gifts.GetThreeDayGift("a", 3), nullptr);
}

TEST_F(ShopTables, AdvertisementsEarnRewards) {
    TextTable<StaticAdsAssistance> ladder = {"AdsID|RewardIDs|IsShow", "5|Gold|1", "10|Speed|0", "20|Wood;Auto1|1"};
    EXPECT_EQ(ladder.GetNextTimesReward(5)->AdsID, 10);
    EXPECT_EQ(ladder.GetNextTimesReward(20), nullptr);
    ASSERT_EQ(ladder.GetNextTimesShowReward(5, 0).size(), 1u);
    EXPECT_EQ(ladder.GetNextTimesShowReward(5, 0)[0]->AdsID, 20);
    struct {
        int watched;
        const char* prop;
        int missing;
    } cases[] = {{10, "Speed", 0}, {10, "Auto1", 10}, {10, "Auto", 10}, {10, "Gold", 0}, {0, "Gold", 5}, {0, "Gem", 0}};
    // The result is the distance to the row with the goods: Auto1 at 20 less 10 watched leaves 10.
    // Goods already reached, or in no row, give 0.
    for (auto& c : cases) EXPECT_EQ(ladder.GetDisNextTimesByPropsID(c.watched, c.prop), c.missing) << c.prop;
    EXPECT_EQ(ladder.GetAdsTimesByUnlokProp("Speed"), 10);
    EXPECT_EQ(ladder.GetAdsTimesByUnlokProp("Auto1"), 0) << "only a reward of its own counts";
}

}  // namespace
