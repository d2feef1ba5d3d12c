// What is sold, on the game's own tables: each offer comes when it helps, holds what it is shown for, and is worth its
// price in every sea.

#include <fstream>
#include <regex>
#include <sstream>

#include "StaticData/StaticAdsCount.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDispatchLand.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetOverwatchLevel.h"
#include "StaticData/StaticFleetSkinUpLevel.h"
#include "StaticData/StaticFleetTrade.h"
#include "StaticData/StaticGift.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticHeroUpLevel.h"
#include "StaticData/StaticMantisEvent.h"
#include "StaticData/StaticMarket.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShop.h"
#include "StaticData/StaticThreeDayGift.h"
#include "actions/ActionTest.h"
#include "actions/Shop.h"
#include "core/Utils/Parse.h"
#include "engine/store/Archive.h"
#include "rules/Fleet.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "rules/SailRoute.h"

namespace {

using namespace StaticDataInterface;
using enum GiftPushType;

// Puts the player into a given sea and rates goods in diamonds there. SailTo has to come before
// any rating, because shop prices and the yield of time props depend on the sea and the buildings.
class OffersTest : public ActionTest {
  protected:
    static int LastSea() { return Chapter->GetLastChapter()->Id; }
    // Somebody has just come there, and has the income of that time. One more than there are: everything is won.
    static void SailTo(int sea) {
        std::ostringstream text;
        text << std::ifstream(fmt::format("{}/../screens/voyage/sea{}.json", Folder(), sea)).rdbuf();
        auto record = engine::Load<UserModel>(text.str());
        // A failed ASSERT leaves only this helper, and the test that called it goes on with the
        // player as before.
        ASSERT_EQ(record.mUnlockChapterID, sea);
        // Only the buildings, the sea and the level are taken over. Crew, props and gifts stay as
        // the test has left them.
        User().mShipBuildInfos = record.mShipBuildInfos;
        User().mUnlockChapterID = sea;
        User().mUnlcokLevelID = record.mUnlcokLevelID;
    }
    // The path starts from this source file, so the working directory doesn't matter.
    static std::string Folder() { return std::string(__FILE__).substr(0, std::string_view(__FILE__).rfind('/')); }

    // In diamonds, by what the game itself asks for the same goods.
    static float Worth(GoodsType type, const std::string& id, int64_t count) {
        // A sailor is worth the badges that would buy the same one. Without a card that is 0.
        if (type == GoodsType::Hero) return float(count) * Worth(GoodsType::Props, "HeroBadge", Badges(id));
        auto* prop = StaticDataInterface::Props->GetProps(id);
        // Nobody knows who will come, so a random sailor counts as the cheapest of that quality.
        // An offer can't look better than its worst draw.
        if (prop && PropType(prop->Type) == PropType::RandomHero) {
            int64_t least = std::numeric_limits<int64_t>::max();
            for (auto* card : HeroCard->Rows())
                if (std::to_string(card->HeroQuality) == prop->Parameter)
                    least = std::min(least, card->CostHeroBadgeCount);
            return float(count) * Worth(GoodsType::Props, "HeroBadge", least);
        }
        float worth = 0;
        // Time props are turned into resources first, at the income of the present sea, and then
        // rated like any other goods.
        for (auto& goods : GameFunction::GetGoodsInfo(type, id, count)) worth += float(goods.count) * Price(goods.ID);
        return worth;
    }
    // This is the price of a single piece. Fixed rates go first, then the shop of the present sea,
    // then the first market row that sells the goods for diamonds.
    static float Price(const std::string& id) {
        if (id == "Diamond") return 1;
        if (id == "Pinion") return 0.15f;  // by what the trade ship gives for them
        auto* supplies = Shop->GetShopData(User().mUnlockChapterID);
        // The shop sells three resources for the same sum. If 100 diamonds buy 2000 wood, one wood
        // is worth 0.05.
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
        // The ids set the length. A missing type or count throws here instead of being passed
        // over.
        for (size_t i = 0; i < ids.size(); ++i) worth += Worth(GoodsType(types.at(i)), ids[i], counts.at(i));
        return worth;
    }
    static float Worth(const Static_PayShop_t& offer) {
        float worth = WorthOf(offer.RewardTypes, offer.RewardIds, offer.RewardCounts) +
                      WorthOf(offer.ExtraRewardTypes, offer.ExtraRewardIds, offer.ExtraRewardCounts);
        // Later days are added until one has no row, so the days must be numbered from 1 without a
        // gap.
        for (int day = 1; auto* row = ThreeDayGift->GetThreeDayGift(offer.ID, day); ++day)
            worth += WorthOf(row->GoodsType, row->GoodsID, row->GoodsCount);
        return worth;
    }
};

TEST_F(OffersTest, APackHoldsMoreThanTheSameMoneyInDiamondsAndADearerOneIsTheBetterBargain) {
    // These are the gift types by which PayShop groups its offers. Type 5, plain diamonds, is the
    // measure for the others.
    constexpr int threeDays = 2, value = 3, chapter = 4, diamonds = 5, sailor = 6, gun = 7, festival = 11;
    for (int sea = 2; sea <= LastSea() + 1; ++sea) {
        SailTo(sea);
        // A bargain is diamonds' worth for each unit of money, so offers of different prices can
        // be compared.
        auto bargain = [](auto* offer) { return Worth(*offer) / float(offer->SellPrice); };
        for (int kind : {threeDays, value, chapter, diamonds, sailor, gun, festival}) {
            // The comparison starts afresh for each kind and sea, since worth changes with the
            // sea.
            const Static_PayShop_t* cheaper = nullptr;
            for (auto* offer : PayShop->GetPayShopByGiftType(kind)) {
                if (Currency(offer->CurrencyType) != Currency::Money) continue;
                SCOPED_TRACE(fmt::format("{} in sea {}", offer->ID, sea));
                for (auto* plain : PayShop->GetPayShopByGiftType(diamonds)) {
                    // Only diamond packs that cost no more than the offer are compared with it.
                    // The diamond packs aren't measured against themselves.
                    if (kind == diamonds || plain->SellPrice > offer->SellPrice) continue;
                    EXPECT_GT(bargain(offer), bargain(plain));
                }
                // Offers are compared with the one just before them in the table. Worth 100 for 1
                // and 600 for 5 passes, as 120 is more than 100. If the price doesn't rise, the
                // bargain only has to be no less than 0.
                bool isDearer = cheaper && cheaper->SellPrice < offer->SellPrice;
                EXPECT_GE(bargain(offer), isDearer ? bargain(cheaper) : 0);
                cheaper = offer;
            }
        }
    }
}

TEST_F(OffersTest, NothingForDiamondsIsADearerWayToTheSame) {
    auto refill = [](FunctionDayAdsType type, const char* count) {
        // What one unit costs when it is refilled for diamonds: the first price of the day,
        // divided by what one refill brings.
        return float(AdsCount->GetAdsData(int(type))->Price.at(0)) / float(Configs->GetLongDataById(count));
    };
    EXPECT_LE(Price("ShipCompassTicket"), refill(FunctionDayAdsType::Explore_Event, "CompassAdRecoveryCount"));
    EXPECT_LE(Price("MinTimeProp"), refill(FunctionDayAdsType::PropTimeNotEnough, "AdCabinBuildMultSpeedCount"));
    // Ten draws bring badges, and sailors who could be had for badges.
    EXPECT_LE(Price("HeroBadge") * 80, 300) << "a sailor of choice costs less than one by chance";

    // The first row is compared with itself, which passes, so the loop needs no special case.
    auto* last = Shop->Rows().at(0);
    for (auto* row : Shop->Rows()) {
        // The price is negated so that one rule fits all columns: a later row never gives less and
        // never costs more.
        auto amounts = [](auto* row) {
            return std::vector{row->SliverCount,       row->WoodCount,
                               row->FoodCount,         Utils::LongParseByString(row->Slot1RewardCounts),
                               int64_t(row->MaxTimes), -row->UseGoldCount};
        };
        // The exchange hands out the former row and keeps the present one for the next round.
        auto now = amounts(row), before = amounts(std::exchange(last, row));
        for (size_t i = 0; i < now.size(); ++i) EXPECT_GE(now[i], before[i]) << row->LevelID << " column " << i;
    }
}

// After the day's advertisements.
TEST_F(OffersTest, ASecondGiftIsWorthItsPrice) {
    using enum FunctionDayAdsType;
    int offerings = Configs->GetIntDataById("SailEventAltarAdsMultiple");
    for (int sea = 2; sea <= LastSea(); ++sea) {
        SailTo(sea);
        // A tribe gives one gift at a time, while the altar's extra offering counts as many times
        // as the configuration says.
        for (auto [extra, type, gifts] :
             {std::tuple{Event_Tribe, GiftType::Tribe, 1}, {Event_Altar, GiftType::Altar, offerings}}) {
            float worth = 0, weights = 0;
            for (auto* gift : Gift->Rows()) {
                // The first and last chapter of a gift both belong to its range.
                if (gift->Type != int(type) || sea < gift->StartChapter || sea > gift->EndChapter) continue;
                for (auto& goods : ApiHelper::GoodsOf(gift->RewardTypes, gift->RewardIDs, gift->RewardCounts))
                    worth += float(gift->Weight) * Worth(goods.type, goods.ID, goods.count);
                weights += float(gift->Weight);
            }
            // The average gift has to beat the highest step of the price. Worths of 40 and 20 with
            // weights 1 and 3 average (40 + 60) / 4 = 25. If no gift fits the sea, 0 / 0 is not a
            // number and the check fails.
            EXPECT_GT(float(gifts) * worth / weights, AdsCount->GetAdsData(int(extra))->Price.back())
                << EnumName(extra) << " in sea " << sea;
        }
    }
}

// Its better answer costs a point or, when none is left, diamonds.
TEST_F(OffersTest, AnIncidentIsWorthItsPoint) {
    float price = float(AdsCount->GetAdsData(int(FunctionDayAdsType::Event))->Price.back());
    for (int sea = 1; sea <= LastSea() + 1; ++sea) {
        // Sea 1 is judged with the player as the fixture provides them.
        if (sea > 1) SailTo(sea);
        for (auto* incident : MantisEvent->Rows()) {
            if (incident->Unlock > sea) continue;
            // Wood incidents are rated at half their reward up to sea 2. The count is divided as a
            // whole number, so an odd one loses its remainder.
            bool isHalf = RewardType(incident->RewardType) == RewardType::GetWood && sea <= 2;
            float better = Worth(GoodsType(incident->Reward1Types), incident->Reward1IDs,
                                 incident->Reward1Count / (isHalf ? 2 : 1)),
                  free = Worth(GoodsType(incident->Reward2Types), incident->Reward2IDs, incident->Reward2Count);
            if (better == 0) continue;  // a curio: can't be had for diamonds
            SCOPED_TRACE(fmt::format("{} in sea {}", incident->BubbleId, sea));
            // The better answer must bring twice what the free one does, or the point would hardly
            // matter.
            EXPECT_GE(better, 2 * free);
            // A reward in diamonds has to beat the whole price, since it could be used to pay for
            // the next point. Other goods need only half.
            EXPECT_GT(better, incident->Reward1IDs == "Diamond" ? price : price / 2);
        }
    }
}

// She comes after the last sea, and can be cheered on for nothing, only not for so long.
TEST_F(OffersTest, CheeringTheOverseerOnIsWorthItsPrice) {
    SailTo(LastSea() + 1);
    // A slot has several rows, and each overwrites the one before, so it ends at the level of its
    // last row.
    for (auto* row : FleetBuild->Rows()) User().mFleetSlotInfos[row->SlotId] = {row->SlotId, row->Level};
    float minute = 0;
    for (auto& [id, slot] : User().mFleetSlotInfos) {
        auto* row = GameFunction::GetFleetSlotRow(id);
        // Only working ships produce, and Parameter1 names what they make. The sum is the fleet's
        // output in diamonds for a minute.
        if (row->BuildType == int(FleetShipKind::Work))
            minute += Price(row->Parameter1) * float(GameFunction::GetFleetProduceCount(*row, false, false));
    }
    auto* overseer = FleetSupervisorLevel->GetFirtFleetSupervisorData();
    // Only the time beyond the free cheer is paid for. At 10 a minute, a bonus of 0.5 and 1800
    // seconds more, that is 150 diamonds.
    EXPECT_GT(minute * overseer->Bonus * float(overseer->ADTime - overseer->InspiritTime) / 60,
              AdsCount->GetAdsData(int(FunctionDayAdsType::Fleet))->Price.back());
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
        // The offers are counted because the loop would also pass if the shortage brought none.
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
        // The pack is chosen by the player's present sea, so SailTo comes first. A pack that came
        // in an earlier sea makes the insertion fail.
        std::string pack = GameFunction::GetCurChapterGiftId();
        EXPECT_TRUE(packs.insert(pack).second) << sea;
        EXPECT_TRUE(GameFunction::GiftIsDuringPush(pack, PassChapter)) << pack;
    }
}

TEST_F(OffersTest, NobodyIsSoldASailorOrGunTheyHave) {
    SailTo(3);
    // The answer starts with a code: 0 for a purchase, 10 with a message for goods already owned.
    auto buy = [this](const char* id) { return Call(ApiHelper::PurchaseShopGoods, std::string(id)); };
    EXPECT_EQ(GameFunction::GetThreeDayGifts(), (std::vector<std::string>{"ThreeDayGift1", "ThreeDayGift2"}));
    EXPECT_TRUE(GameFunction::GiftIsDuringPush("ThreeDayGift1", First_Day_Login));
    EXPECT_TRUE(GameFunction::GiftIsDuringPush("GunOffer1", BattleLose));
    EXPECT_TRUE(GameFunction::GiftIsDuringPush("HeroOffer1", BattleLose));
    // Preferential gifts are listed from the recorded pushes, so both offers are entered by hand.
    User().AddGiftPushInfo("GunOffer1");
    User().AddGiftPushInfo("HeroOffer1");
    EXPECT_EQ(GameFunction::GetPreferentialGifts().size(), 2u);

    Own("Hero1019_1");
    ApiHelper::UpdateProps("GunCrateWhale", 1);
    // The recorded push tells which sailor is on offer, and "_1" makes it the row of the first
    // star. This has to be read before the records are cleared.
    Own(User().mGiftPushInfos.at("HeroOffer1").rewardInfos.at(0).ID + "_1");
    EXPECT_TRUE(GameFunction::GetPreferentialGifts().empty());
    // With the records gone, the checks below test what the player owns and not a push that is
    // still running.
    User().mGiftPushInfos.clear();
    EXPECT_FALSE(GameFunction::GiftIsDuringPush("ThreeDayGift1", First_Day_Login));
    EXPECT_FALSE(GameFunction::GiftIsDuringPush("GunOffer1", BattleLose));
    for (auto* offer : {"ThreeDayGift1", "GunOffer1"}) EXPECT_EQ(buy(offer), "10 已拥有") << offer;
    EXPECT_EQ(GameFunction::GetThreeDayGifts(), std::vector<std::string>{"ThreeDayGift2"});
    // Whoever bought it keeps it, with what is still to come.
    EXPECT_EQ(buy("ThreeDayGift2").substr(0, 1), "0");
    EXPECT_EQ(GameFunction::GetThreeDayGifts(), std::vector<std::string>{"ThreeDayGift2"});

    // A skin gets better with each further one, up to its highest level.
    auto& level = User().mFleetSkinInfo["SkinKoi"].level = FleetSkinUpLevel->GetFleetSkinMaxLevel();
    EXPECT_EQ(buy("SkinGiftSkinKoi"), "10 已拥有");
    --level;
    EXPECT_EQ(buy("SkinGiftSkinKoi").substr(0, 1), "0");

    // Docks are for ships that are still to be built.
    for (auto* row : FleetBuild->Rows()) User().mFleetSlotInfos[row->SlotId] = {row->SlotId, row->Level};
    EXPECT_EQ(buy("AdsVip5"), "10 已拥有");
    // A single level still to build is enough to sell the docks again.
    --User().mFleetSlotInfos.begin()->second.level;
    EXPECT_EQ(buy("AdsVip5").substr(0, 1), "0");
}

TEST_F(OffersTest, PrivilegesTellWhatTheyBring) {
    // Numbers are compared as runs of digits, so 1.5 would count as 1 and 5.
    auto numbers = [](const std::string& text) {
        static const std::regex number("[0-9]+");
        return std::set<std::string>(std::sregex_token_iterator(text.begin(), text.end(), number), {});
    };
    constexpr int privilege = 1;
    for (auto* offer : PayShop->GetPayShopByGiftType(privilege)) {
        std::string brought;
        // A privilege brings its own rewards and those of its daily gift. Both count towards what
        // the description may promise.
        for (auto* pack : {offer, PayShop->GetPayShop(offer->DayRewardGiftID)})
            for (size_t i = 0; i < pack->RewardIds.size(); ++i) {
                // Goods that aren't props have no description, and only their count is added.
                auto* prop = StaticDataInterface::Props->GetProps(pack->RewardIds[i]);
                brought += fmt::format(" {} {}", pack->RewardCounts.at(i), prop ? prop->Des : "");
            }
        for (auto& told : numbers(offer->Describe))
            EXPECT_TRUE(numbers(brought).contains(told)) << offer->Name << " tells of " << told;
    }
}

// Who buys hourglasses for ever and sends a ship out again at once would else have diamonds, and all else, without end.
TEST_F(OffersTest, BoughtTimeBringsInFewerDiamondsThanItCosts) {
    auto& prices = AdsCount->GetAdsData(int(FunctionDayAdsType::PropTimeNotEnough))->Price;
    // The last price of the day is the one that holds for somebody who buys without end.
    float minute = float(prices.back()) / float(Configs->GetLongDataById("AdCabinBuildMultSpeedCount"));
    constexpr int scout = 10201, transport = 10301, trader = 10601;
    for (int ship : {scout, transport, trader}) User().mFleetSlotInfos[ship] = {ship, 3};
    // What it costs to have her back at once, whoever leads her best.
    auto price = [=](int ship, auto&& seconds) {
        int64_t least = std::numeric_limits<int64_t>::max();
        for (auto* hero : Hero->Rows()) {
            User().mFleetSlotInfos.at(ship).heroUId = Own(hero->ID, HeroUpLevel->GetMaxLv());
            least = std::min<int64_t>(least, seconds());
        }
        return minute * float(least) / 60;
    };

    float yield = 1 + GameFunction::GetFleetTransportRewardAddittion(transport);
    // The transport follows the scout, so the islands are entered on the scout's slot and not on
    // its own.
    User().mFleetSlotInfos.at(transport).dispatchInfo = FleetDispatchInfo{scout};
    for (auto* island : DispatchLand->Rows())
        for (auto& goods : ApiHelper::GoodsOf(island->RewardTypes, island->RewardIDs, island->RewardCounts)) {
            if (goods.ID != "Diamond") continue;
            // The island is set before the price is worked out, because the transport's time is
            // asked for without naming it.
            User().mFleetSlotInfos.at(scout).reconnaissanceIslands[0] = island->LevelId;
            // The cargo includes the transport's bonus: with an addition of 0.25, 40 diamonds
            // count as 50.
            EXPECT_LT(yield * float(goods.count),
                      price(transport, [] { return GameFunction::GetFleetProduceCD(transport); }))
                << island->Name;
        }
    for (auto* order : FleetTrade->Rows()) {
        if (order->OrderProp != "Diamond") continue;
        // The trade time depends on the order as well as the leader, and only orders paid in
        // diamonds matter here.
        EXPECT_LT(float(order->OrderPropNum),
                  price(trader, [&] { return GameFunction::GetFleetTradeTime(trader, order->OrderID); }))
            << order->OrderName;
    }
}

TEST_F(OffersTest, InvitationsBringAsManySailorsAsTheySay) {
    std::set<std::string> came;
    // A set holds each sailor once, so three names mean that nobody came twice.
    for (auto& goods : ApiHelper::UpdateProps("HeroCrate104", 3)) came.insert(goods.ID);
    EXPECT_EQ(came.size(), 3u);
    size_t everybody = 0;
    for (auto* card : HeroCard->Rows()) everybody += card->HeroQuality == 104;
    // One more than there are sailors of that quality must still bring the full number, so
    // somebody has to come again.
    EXPECT_EQ(GameFunction::GetGoodsInfo(GoodsType::Props, "HeroCrate104", int64_t(everybody) + 1).size(),
              everybody + 1);
}

}  // namespace
