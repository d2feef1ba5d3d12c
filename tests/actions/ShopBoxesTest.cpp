/*
 * Checks the shop's boxes: sailors drawn for diamonds, boxes that fill with time, resources with a
 * daily limit, and the badge shop. Expected counts follow from the purchases made earlier in the
 * same test, so an added or moved call shifts the numbers after it. Where a draw is random, the
 * test compares the answer with the change in the player's goods instead of naming a result.
 */
#include "actions/ShopBoxes.h"

#include "ActionTest.h"
#include "StaticData/StaticConfig.h"
#include "engine/store/Archive.h"
#include "rules/Heroes.h"

namespace {

using namespace ApiHelper;
using GameFunction::ShopDrowBoxType;

struct ShopBoxTest : ActionTest {
    static int64_t Badges() { return Props("HeroBadge"); }
};

TEST_F(ShopBoxTest, SailorsCostDiamondsButTheFirstTen) {
    Give("Diamond", 1000);
    // The first ten cost nothing. The next ten take 900 and a single draw 100, which uses up the
    // 1000 exactly.
    Call(OpenShopHeroBoxByGold, 10, ShopDrowBoxType::None);
    EXPECT_EQ(Props("Diamond"), 1000);
    Call(OpenShopHeroBoxByGold, 10, ShopDrowBoxType::None);
    EXPECT_EQ(Props("Diamond"), 100);
    Call(OpenShopHeroBoxByGold, 1, ShopDrowBoxType::None);
    EXPECT_EQ(Props("Diamond"), 0);
    // 10 + 10 + 1 draws make 21, at 10 points each.
    EXPECT_EQ(Props("GachaPoints"), 210);
    int drawn = User().mDrawCardListHeroIndex;
    EXPECT_EQ(drawn, 21);
    EXPECT_EQ(Call(OpenShopHeroBoxByGold, 1, ShopDrowBoxType::None), "10 0 钻石不足");
    EXPECT_EQ(Call(OpenShopHeroBoxByGold, 7, ShopDrowBoxType::None), "10 0") << "seven have no price";

    // Saved as a value before the fleet's draws, so that all the counters can be compared at once
    // afterwards.
    auto misses = Save(User().mDrawCardHeroTimes);
    Call(OpenShopHeroBoxByGold, 3, ShopDrowBoxType::Fleet);
    EXPECT_EQ(Save(User().mDrawCardHeroTimes), misses) << "the fleet's draws count for themselves";
    Call(OpenShopHeroBoxByGold, 1, ShopDrowBoxType::Share);
    // The three fleet draws did not move this index either, or it would stand at 25 instead of 22.
    EXPECT_EQ(User().mDrawCardListHeroIndex, drawn + 1);
    EXPECT_EQ(User().mShopHeroShareTimes, 1);
}

// Whatever the seed: each draw brings something, and the badges that it names are there.
TEST_F(ShopBoxTest, NoDrawComesUpEmpty) {
    for (int i = 0; i < 300; ++i) {
        int64_t badges = Badges();
        // Every third draw is the fleet's, the others are shared ones, so both kinds run many
        // times.
        ApiHelper::OpenShopHeroBoxByGold(1, i % 3 ? ShopDrowBoxType::Share : ShopDrowBoxType::Fleet,
                                         Always([&](int code, GoodsList goods, int64_t more) {
                                             EXPECT_EQ(code, 0);
                                             ASSERT_EQ(goods.size(), 1u) << i;
                                             // Badges can arrive in two ways: as the drawn item
                                             // itself, or as the extra amount in the third
                                             // argument. If the item were 5 badges and the extra
                                             // 2, the player would need 7 more than before.
                                             int64_t cards = goods[0].ID == "HeroBadge" ? goods[0].count : 0;
                                             EXPECT_EQ(Badges(), badges + more + cards) << i;
                                         }));
    }
}

TEST_F(ShopBoxTest, BoxesForAdvertisementsTakeTime) {
    // Without a record the first call only starts the waiting time. Setting downTime to 0 below
    // ends it without moving the clock.
    User().mShopBoxInfos.erase(ShopBoxType::SeaMap);
    EXPECT_EQ(Call(OpenShopSeaMapBoxByAds), "0") << "it only begins to fill";
    EXPECT_EQ(Call(OpenShopSeaMapBoxByAds), "10 宝箱收集中");
    User().mShopBoxInfos.at(ShopBoxType::SeaMap).downTime = 0;
    EXPECT_EQ(Call(OpenShopSeaMapBoxByAds), "0 SeaMap 5");
    EXPECT_EQ(Call(OpenShopGoldBoxByAds), "0 Diamond 30");
    EXPECT_EQ(Call(OpenShopGoldBoxByAds), "10 宝箱收集中");
}

TEST_F(ShopBoxTest, ResourcesAreSoldSoManyTimesADay) {
    Give("Diamond", 191);
    for (int i = 0; i < 5; ++i) EXPECT_EQ(Call(OpenShopWoodBoxByGold), "0 Wood 300");
    EXPECT_EQ(Call(OpenShopWoodBoxByGold), "10 今日已达次数上限");
    EXPECT_EQ(Call(OpenShopSliverBoxByGold), "0 Gold 800");
    EXPECT_EQ(Call(OpenShopFoodBoxByGold), "10 钻石不足");
    // Six purchases took 180 of the 191 diamonds. The two refused ones took nothing.
    EXPECT_EQ(Props("Diamond"), 11);
}

TEST_F(ShopBoxTest, BadgesBuyEachOfferedSailorOnce) {
    StartEntryHeroBadgeShop();
    // Both names refer to the player's own record, so the price is the one that the purchase will
    // use.
    auto& [slot, offer] = *User().mHeroBadgeShopInfos.begin();
    EXPECT_EQ(Call(BuyHeroBadgeShop, 99), "10 不存在的槽位id:99");
    EXPECT_EQ(Call(BuyHeroBadgeShop, slot), "10 船员徽章不足");
    // One badge more than the price, so that exactly 1 must remain.
    Give("HeroBadge", offer.price + 1);
    EXPECT_EQ(Call(BuyHeroBadgeShop, slot).substr(0, 7), "0 Hero:");
    EXPECT_EQ(Badges(), 1);
    EXPECT_EQ(Call(BuyHeroBadgeShop, slot), "10 该商品已售罄");
}

TEST_F(ShopBoxTest, BadgesBuyNoCopyThatNobodyNeeds) {
    // Owned at the highest star, so another copy would be of no use; the shop must refuse before
    // it takes the badges.
    int64_t uid = Own("Hero1002_3");
    User().mHeroBadgeShopInfos[1] = {1, "Hero1002_1", false, 20};
    Give("HeroBadge", 20);
    EXPECT_EQ(Call(BuyHeroBadgeShop, 1), "10 已达最大星级");
    EXPECT_EQ(Badges(), 20);
    // One star lower a copy is useful again. As the hero is already in the crew, it arrives as a
    // card and not as a new hero.
    User().mMyHeroInfos.at(uid).heroID = "Hero1002_2";
    EXPECT_EQ(Call(BuyHeroBadgeShop, 1), "0 Hero1002 1");
}

}  // namespace
