// Offers, and what their owners are given later.

#include "actions/Shop.h"

#include "ActionTest.h"
#include "StaticData/StaticPayShop.h"
#include "actions/Gifts.h"
#include "core/GameSettings.h"
#include "rules/RulesTest.h"

namespace {

using namespace ApiHelper;
using TQ::Settings::AD_SHOW_TYPE;

// Sells from a small table of its own, in which each row stands for one rule: a first-purchase
// bonus, a limited number, an offer inside another, a loop, an unknown currency. An expected
// answer can be worked out from the row and the rows it names.
struct ShopActionTest : ActionTest {
    ShopActionTest()
        : shop(
              {{"CSV/PayShop.csv",
                TableText<Static_PayShop_t>(
                    {"ID|Name|GiftType|CurrencyType|SellPrice|SellTimes|OptionalGift|DayRewardGiftID|RewardTypes|"
                     "RewardIds|RewardCounts|FirstGiveCounts|ExtraRewardTypes|ExtraRewardIds|ExtraRewardCounts",
                     "gems|||1||-1|||1;1|Diamond;Wood|100;5|50|||", "sack|||2|30|2|||1|Food|9||1|Wood|4",
                     "pack|||3|20|1|||1;4|Wood;sack|1;1||||", "red|||1|||pack||1|Wood|10||||",
                     "ad|||4||1|||1|Food|1||||", "loop|||1||-1|||4;1|pool;Wood|1;1||||",
                     "pool|||1||-1|||4;1|loop;Wood|1;1||||", "odd|||9|||||||||||", "vip|特权|1|1||1||sack|1|Wood|1||||",
                     "pair||1|1||1|||4;4|vip;gems|1;1||||", "ThreeDayGift1||2|1||1|||1|Wood|1||||"})}}) {
        // Has to follow the construction of shop, whose table it reads.
        StaticDataInterface::PayShop->Init();
        BuildCabins();
        // Starting from nothing, the counts show just what a purchase paid or took.
        for (auto* id : {"Gold", "Diamond", "Wood", "Food"}) Give(id, 0);
    }
    std::string Buy(const char* id) { return Call(PurchaseShopGoods, std::string(id)); }
    TestPackage shop;
};

TEST_F(ShopActionTest, TheFirstPurchaseGivesMore) {
    // The row gives 100 diamonds and 50 more the first time. It has no second bonus number, so the
    // wood stays at 5.
    EXPECT_EQ(Buy("gems"), "0 Diamond 150;Wood 5");
    EXPECT_EQ(Buy("gems"), "0 Diamond 100;Wood 5");
    EXPECT_EQ(Buy("none"), "10 不存在的内购商品");
    // Currency 9 is none that the shop handles, so the callback is never reached.
    EXPECT_EQ(Buy("odd"), "no answer");
}

TEST_F(ShopActionTest, PricesAreTakenUntilItIsSoldOut) {
    Give("Diamond", 70);
    // Showing the offer first is what adds its extra 4 wood, and only to the first purchase. Two
    // purchases at 30 leave 10 of the 70 diamonds.
    AddGiftPushInfo("sack");
    EXPECT_EQ(Buy("sack"), "0 Food 9;Wood 4") << "with what was promised when it was shown";
    EXPECT_EQ(Buy("sack"), "0 Food 9");
    EXPECT_EQ(Buy("sack"), "10 该商品已售罄");
    EXPECT_EQ(Props("Diamond"), 10);
    EXPECT_EQ(Buy("pack"), "10 金币不足");
}

TEST_F(ShopActionTest, AVariantComesWithItsPack) {
    Give("Gold", 100);
    // The variant is paid for at its pack's price of 20. It hands out the pack's wood, the 9 food
    // of the sack inside it, and then its own 10 wood. The sack is not charged: the player has no
    // diamonds.
    EXPECT_EQ(Buy("red"), "0 Wood 1;Food 9;Wood 10");
    EXPECT_EQ(Props("Gold"), 80);
    EXPECT_EQ(User().mPurchaseGoodsInfos.at("sack").buyTimes, 1) << "the offer within counts as bought";
    // The variant's row sets no limit of its own; the pack's single sale ends both.
    EXPECT_EQ(Buy("red"), "10 该商品已售罄") << "the limit is the pack's";
}

// loop holds pool and pool holds loop. Each is opened once, so the answer has one wood from
// either, and the second visit to loop adds nothing.
TEST_F(ShopActionTest, OffersThatHoldEachOtherEnd) { EXPECT_EQ(Buy("loop"), "0 Wood 1;Wood 1"); }

TEST_F(ShopActionTest, WhoOwnsAHalfIsNotSoldThePair) {
    // The pair contains vip, which can be bought only once, so owning it blocks the whole pair.
    Buy("vip");
    EXPECT_EQ(Buy("pair"), "10 已拥有");
}

TEST_F(ShopActionTest, AnAdvertisementPaysOnceItIsSeen) {
    // In this mode no advertisement reports back during the test, so nothing may be paid. The
    // simulated one reports at once.
    GameSettings::Instance().AdShowType = AD_SHOW_TYPE::Real;
    EXPECT_EQ(Buy("ad").substr(0, 9), "no answer");
    GameSettings::Instance().AdShowType = AD_SHOW_TYPE::Simulation;
    EXPECT_EQ(Buy("ad"), "0 Food 1 广告模式：模拟");
}

TEST_F(ShopActionTest, WithoutTheRightTimeNothingIsSold) {
    GameSettings::Instance().NTP_CHECK_ENABLE = true;
    EXPECT_EQ(Buy("gems"), "10 请检查当前网络");
}

TEST_F(ShopActionTest, OwnersAreGivenSomethingEveryDay) {
    std::string vip = "vip", gift = "ThreeDayGift1";
    EXPECT_EQ(Call(ReceiveVipDayReward, vip), "10 购买特权领取");
    Buy("vip");
    // The daily gift is the sack that the vip row names, hence its 9 food.
    EXPECT_EQ(Call(ReceiveVipDayReward, vip), "0 Food 9");
    EXPECT_EQ(Call(ReceiveVipDayReward, vip), "10 今日已领取");

    EXPECT_EQ(Call(ThreeDayGiftSignIn, gift), "10 激活三日豪礼可以领取奖励");
    Buy("ThreeDayGift1");
    for (auto* received :
         {"0 Hero:Hero1019 1;Gold 1440", "0 Diamond 60;HeroBadge 10", "0 Hero1019 1;TechnologyPoint 100"}) {
        EXPECT_EQ(Call(ThreeDayGiftSignIn, gift), received);
        EXPECT_EQ(Call(ThreeDayGiftSignIn, gift), "10 今日已领取");
        // Stands for the next day. The third gift names Hero1019 as a card, because he joined with
        // the first.
        User().mThreeDayGiftInfos.at(gift).isSigin = false;
    }
    EXPECT_EQ(Call(ThreeDayGiftSignIn, gift), "10 三日豪礼已结束");
    // Having bought the gift but having no record of it counts as finished, not as never bought.
    User().mThreeDayGiftInfos.clear();
    EXPECT_EQ(Call(ThreeDayGiftSignIn, gift), "10 三日豪礼已结束");
}

TEST_F(ShopActionTest, TheBattlePassPaysEachChapterOnce) {
    // With chapter 3 unlocked, 1 and 2 are the ones passed, so 3 cannot be claimed yet.
    User().mUnlockChapterID = 3;
    EXPECT_EQ(Call(ReciveBattlePassReward, 3, true), "10 请先通关该章节即可领取奖励");
    EXPECT_EQ(Call(ReciveBattlePassReward, 1, false), "10 请先购买战令特权");
    EXPECT_EQ(Call(ReciveBattlePassReward, 1, true), "0 Gold 1000;Diamond 30");
    // Collects whatever is still open. Chapter 1's free reward was taken a line earlier, so only
    // chapter 2's is left.
    EXPECT_EQ(Call(ReceiveBattlePassReward), "0 Gold 4000;Diamond 40");
    EXPECT_EQ(Call(ReceiveBattlePassReward), "10 奖励已全部领取");
    User().mPurchaseGoodsInfos["BattlePass"] = {"BattlePass", 1};
    // Five separators mean six goods, three for each of the two chapters passed. Buying the pass
    // opens its rewards for chapters whose free ones are already taken.
    EXPECT_EQ(std::ranges::count(Call(ReceiveBattlePassReward), ';'), 5) << "three goods for each chapter";
    EXPECT_EQ(Call(ReceiveBattlePassReward), "10 奖励已全部领取");
}

}  // namespace
