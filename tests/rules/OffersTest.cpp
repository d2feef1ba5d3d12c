// What is sold, on the game's own tables: each offer comes when it helps, holds what it is shown for, and is worth its
// price in every sea.

#include <fstream>
#include <sstream>

#include "StaticData/StaticAdsCount.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDispatchLand.h"
#include "StaticData/StaticFleetTrade.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticMarket.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShop.h"
#include "StaticData/StaticThreeDayGift.h"
#include "actions/ActionTest.h"
#include "actions/Shop.h"
#include "core/Utils/Parse.h"
#include "engine/store/Archive.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"

namespace {

using namespace StaticDataInterface;
using enum GiftPushType;

class OffersTest : public ActionTest {
  protected:
    static int LastSea() { return Chapter->GetLastChapter()->Id; }
    // Somebody has just come there, and has the income of that time. One more than there are: everything is won.
    static void SailTo(int sea) {
        std::ostringstream text;
        text << std::ifstream(fmt::format("{}/../screens/voyage/sea{}.json", Folder(), sea)).rdbuf();
        auto record = engine::Load<UserModel>(text.str());
        ASSERT_EQ(record.mUnlockChapterID, sea);
        User().mShipBuildInfos = record.mShipBuildInfos;
        User().mUnlockChapterID = sea;
        User().mUnlcokLevelID = record.mUnlcokLevelID;
    }
    static std::string Folder() { return std::string(__FILE__).substr(0, std::string_view(__FILE__).rfind('/')); }

    // In diamonds, by what the game itself asks for the same goods.
    static float Worth(GoodsType type, const std::string& id, int64_t count) {
        if (type == GoodsType::Hero) return float(count) * Worth(GoodsType::Props, "HeroBadge", Badges(id));
        auto* prop = StaticDataInterface::Props->GetProps(id);
        if (prop && PropType(prop->Type) == PropType::RandomHero) {
            int64_t least = std::numeric_limits<int64_t>::max();
            for (auto* card : HeroCard->Rows())
                if (std::to_string(card->HeroQuality) == prop->Parameter)
                    least = std::min(least, card->CostHeroBadgeCount);
            return float(count) * Worth(GoodsType::Props, "HeroBadge", least);
        }
        float worth = 0;
        for (auto& goods : GameFunction::GetGoodsInfo(type, id, count)) worth += float(goods.count) * Price(goods.ID);
        return worth;
    }
    static float Price(const std::string& id) {
        if (id == "Diamond") return 1;
        auto* supplies = Shop->GetShopData(User().mUnlockChapterID);
        for (auto& [resource, amount] :
             {std::pair("Gold", supplies->SliverCount), {"Wood", supplies->WoodCount}, {"Food", supplies->FoodCount}})
            if (id == resource) return float(supplies->UseGoldCount) / float(amount);
        for (auto* row : Market->Rows())
            if (row->RewardID == id && row->CostID == "Diamond") return float(row->CostCount) / float(row->RewardCount);
        return 0;  // can't be had for diamonds
    }
    static int64_t Badges(const std::string& heroTypeID) {
        auto* card = HeroCard->GetHeroCardDataByHeroType(heroTypeID);
        return card ? card->CostHeroBadgeCount : 0;
    }
    static float WorthOf(const std::vector<int>& types, const std::vector<std::string>& ids,
                         const std::vector<int64_t>& counts) {
        float worth = 0;
        for (size_t i = 0; i < ids.size(); ++i) worth += Worth(GoodsType(types.at(i)), ids[i], counts.at(i));
        return worth;
    }
    static float Worth(const Static_PayShop_t& offer) {
        float worth = WorthOf(offer.RewardTypes, offer.RewardIds, offer.RewardCounts) +
                      WorthOf(offer.ExtraRewardTypes, offer.ExtraRewardIds, offer.ExtraRewardCounts);
        for (int day = 1; auto* row = ThreeDayGift->GetThreeDayGift(offer.ID, day); ++day)
            worth += WorthOf(row->GoodsType, row->GoodsID, row->GoodsCount);
        return worth;
    }
};

TEST_F(OffersTest, APackHoldsMoreThanTheSameMoneyInDiamondsAndADearerOneIsTheBetterBargain) {
    constexpr int threeDays = 2, value = 3, chapter = 4, diamonds = 5, sailor = 6, gun = 7, festival = 11;
    for (int sea = 2; sea <= LastSea() + 1; ++sea) {
        SailTo(sea);
        auto bargain = [](auto* offer) { return Worth(*offer) / float(offer->SellPrice); };
        for (int kind : {threeDays, value, chapter, diamonds, sailor, gun, festival}) {
            const Static_PayShop_t* cheaper = nullptr;
            for (auto* offer : PayShop->GetPayShopByGiftType(kind)) {
                if (Currency(offer->CurrencyType) != Currency::Money) continue;
                SCOPED_TRACE(fmt::format("{} in sea {}", offer->ID, sea));
                for (auto* plain : PayShop->GetPayShopByGiftType(diamonds)) {
                    if (kind == diamonds || plain->SellPrice > offer->SellPrice) continue;
                    EXPECT_GT(bargain(offer), bargain(plain));
                }
                bool isDearer = cheaper && cheaper->SellPrice < offer->SellPrice;
                EXPECT_GE(bargain(offer), isDearer ? bargain(cheaper) : 0);
                cheaper = offer;
            }
        }
    }
}

TEST_F(OffersTest, NothingForDiamondsIsADearerWayToTheSame) {
    auto refill = [](FunctionDayAdsType type, const char* count) {
        return float(AdsCount->GetAdsData(int(type))->Price.at(0)) / float(Configs->GetLongDataById(count));
    };
    EXPECT_LE(Price("ShipCompassTicket"), refill(FunctionDayAdsType::Explore_Event, "CompassAdRecoveryCount"));
    EXPECT_LE(Price("MinTimeProp"), refill(FunctionDayAdsType::PropTimeNotEnough, "AdCabinBuildMultSpeedCount"));
    // Ten draws bring badges, and sailors who could be had for badges.
    EXPECT_LE(Price("HeroBadge") * 80, 300) << "a sailor of choice costs less than one by chance";

    auto* last = Shop->Rows().at(0);
    for (auto* row : Shop->Rows()) {
        auto amounts = [](auto* row) {
            return std::vector{row->SliverCount,       row->WoodCount,
                               row->FoodCount,         Utils::LongParseByString(row->Slot1RewardCounts),
                               int64_t(row->MaxTimes), -row->UseGoldCount};
        };
        auto now = amounts(row), before = amounts(std::exchange(last, row));
        for (size_t i = 0; i < now.size(); ++i) EXPECT_GE(now[i], before[i]) << row->LevelID << " column " << i;
    }
}

TEST_F(OffersTest, TheFirstShortageBringsAPackThatEndsIt) {
    SailTo(3);
    const struct {
        GiftPushType shortage;
        const char* prop;
    } cases[] = {{Gold_Not_Enough, "Gold"},
                 {Wood_Not_Enough, "Wood"},
                 {Food_Not_Enough, "Food"},
                 {Technology_Not_Enough, "TechnologyPoint"},
                 {DrawHeroCard_Not_Enough, "Diamond"}};
    for (auto& c : cases) {
        int offers = 0;
        for (auto* offer : PayShop->Rows()) {
            if (!GameFunction::GiftIsDuringPush(offer->ID, c.shortage)) continue;
            auto goods = GameFunction::GetGoodsInfo(offer->RewardTypes, offer->RewardIds, offer->RewardCounts);
            EXPECT_TRUE(std::ranges::count(goods, c.prop, &GoodsInfo::ID)) << offer->ID << " has no " << c.prop;
            ++offers;
        }
        EXPECT_GT(offers, 0) << c.prop;
    }
}

TEST_F(OffersTest, EachSeaThatIsWonOpensItsPack) {
    std::set<std::string> packs;
    for (int sea = 2; sea <= LastSea() + 1; ++sea) {
        SailTo(sea);
        std::string pack = GameFunction::GetCurChapterGiftId();
        EXPECT_TRUE(packs.insert(pack).second) << sea;
        EXPECT_TRUE(GameFunction::GiftIsDuringPush(pack, PassChapter)) << pack;
    }
}

TEST_F(OffersTest, NobodyIsSoldASailorOrGunTheyHave) {
    SailTo(3);
    auto buy = [this](const char* id) { return Call(ApiHelper::PurchaseShopGoods, std::string(id)); };
    EXPECT_EQ(GameFunction::GetThreeDayGifts(), (std::vector<std::string>{"ThreeDayGift1", "ThreeDayGift2"}));
    EXPECT_TRUE(GameFunction::GiftIsDuringPush("ThreeDayGift1", First_Day_Login));
    EXPECT_TRUE(GameFunction::GiftIsDuringPush("GunOffer1", BattleLose));
    EXPECT_TRUE(GameFunction::GiftIsDuringPush("HeroOffer1", BattleLose));
    User().AddGiftPushInfo("GunOffer1");
    User().AddGiftPushInfo("HeroOffer1");
    EXPECT_EQ(GameFunction::GetPreferentialGifts().size(), 2u);

    Own("Hero1019_1");
    ApiHelper::UpdateProps("GunCrateWhale", 1);
    Own(User().mGiftPushInfos.at("HeroOffer1").rewardInfos.at(0).ID + "_1");
    EXPECT_TRUE(GameFunction::GetPreferentialGifts().empty());
    User().mGiftPushInfos.clear();
    EXPECT_FALSE(GameFunction::GiftIsDuringPush("ThreeDayGift1", First_Day_Login));
    EXPECT_FALSE(GameFunction::GiftIsDuringPush("GunOffer1", BattleLose));
    for (auto* offer : {"ThreeDayGift1", "GunOffer1"}) EXPECT_EQ(buy(offer), "10 已拥有") << offer;
    EXPECT_EQ(GameFunction::GetThreeDayGifts(), std::vector<std::string>{"ThreeDayGift2"});
    // Whoever bought it keeps it, with what is still to come.
    EXPECT_EQ(buy("ThreeDayGift2").substr(0, 1), "0");
    EXPECT_EQ(GameFunction::GetThreeDayGifts(), std::vector<std::string>{"ThreeDayGift2"});
}

// Who buys hourglasses for ever and sends a ship out again at once would else have diamonds, and all else, without end.
TEST_F(OffersTest, BoughtTimeBringsInFewerDiamondsThanItCosts) {
    constexpr float yield = 1.2f, speed = 1.8f;  // of the best transport with the best captain
    auto& prices = AdsCount->GetAdsData(int(FunctionDayAdsType::PropTimeNotEnough))->Price;
    float minute = float(prices.back()) / float(Configs->GetLongDataById("AdCabinBuildMultSpeedCount"));
    for (auto* island : DispatchLand->Rows())
        for (auto& goods : ApiHelper::GoodsOf(island->RewardTypes, island->RewardIDs, island->RewardCounts))
            if (goods.ID == "Diamond") {
                EXPECT_LT(yield * float(goods.count), minute * float(island->Time) / 60 / speed) << island->Name;
            }
    for (auto* order : FleetTrade->Rows())
        if (order->OrderProp == "Diamond") {
            EXPECT_LT(float(order->OrderPropNum), minute * float(order->OrderTime) / 60 / speed) << order->OrderName;
        }
}

TEST_F(OffersTest, InvitationsBringAsManySailorsAsTheySay) {
    std::set<std::string> came;
    for (auto& goods : ApiHelper::UpdateProps("HeroCrate104", 3)) came.insert(goods.ID);
    EXPECT_EQ(came.size(), 3u);
    size_t everybody = 0;
    for (auto* card : HeroCard->Rows()) everybody += card->HeroQuality == 104;
    EXPECT_EQ(GameFunction::GetGoodsInfo(GoodsType::Props, "HeroCrate104", int64_t(everybody) + 1).size(),
              everybody + 1);
}

}  // namespace
