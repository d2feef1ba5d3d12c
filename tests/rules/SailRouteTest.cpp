/*
 * Checks what a voyage offers and costs: pubs, trade, gifts, altars, finds, distance, income and
 * repairs. Results depend on three things the tests set up: the small tables, the unlocked chapter
 * in the player record, and the ship attributes and route kept in the RunningManager singleton.
 * Random offers are drawn repeatedly and checked by what must hold for each draw.
 */
#include "rules/SailRoute.h"

#include <set>

#include "RulesTest.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDrift.h"
#include "StaticData/StaticGift.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticMarket.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticSailEvent.h"
#include "StaticData/StaticTrade.h"

namespace {

using enum SailRouteEventType;

class SailRouteRulesTest : public RulesTest {
  protected:
    // Some rows are there to be turned down: Tea has weight 0, Gems and m3 wait for chapter 9, and
    // faulty has two weights but a single reward.
    SailRouteRulesTest()
        : RulesTest(
              {{"CSV/HeroCard.csv",
                TableText<Static_HeroCard_t>({"DropID|HeroTypeID|UnlockChapter|CostPropsID|CostPropsCount",
                                              "a|Ann|1|Gold|5", "b|Bob|1|Gold|6", "c|Cat|2|Gold|7", "d|Dan|2|Gold|8"})},
               {"CSV/Trade.csv",
                TableText<Static_Trade_t>(
                    {"ID|UnlockChapter|Weight|BasePrice|MinBuyPrice|MaxBuyPrice|MinSellPrice|MaxSellPrice",
                     "Salt|1|10|100|0.5|0.9|1|1", "Tea|1|0|100|0.5|0.9|2|2", "Silk|1|10|100|0.5|0.9|3|3",
                     "Gems|9|10|100|0.5|0.9|4|4"})},
               {"CSV/Market.csv",
                TableText<Static_Market_t>({"ID|UnlockChapter|Weight", "m1|1|5", "m2|1|5", "m3|9|5"})},
               {"CSV/Gift.csv",
                TableText<Static_Gift_t>({"ID|Type|StartChapter|EndChapter|Weight|RewardTypes|RewardIDs|RewardCounts",
                                          "g1|1|1|1|1|1;1|Gold;Wood|3;4"})},
               {"CSV/Chapter.csv", TableText<Static_Chapter_t>(
                                       {"Id|ChapterRatio|DiscoverRewardsCount|AltarCostPropIDs|AltarCostPropsCount",
                                        "1|2|10|Gold|50", "2|3|20|Wood|60"})},
               {"CSV/SailEvent.csv", TableText<Static_SailEvent_t>({"EventID|DiscoverRewards", "1|1", "2|0"})},
               {"CSV/Drift.csv",
                TableText<Static_Drift_t>({"ID|RewardWeight|RewardTypes|RewardIDs|RewardCounts",
                                           "crate|0;1|1;1|Wood;Gold|1;10", "empty||||", "faulty|0;1|1|Gold|1"})},
               {"CSV/Prop.csv", TableText<Static_Prop_t>({"Id|Type", "Gold|1", "Wood|1"})},
               {"CSV/Config.csv", TableText<Static_Config_t>({"Key|Value", "TradePriceStage|0.6;0.8;1.2",
                                                              "SailIncomeRatio|10", "RepairShipReductionRatio|10"})}},
              StaticDataInterface::HeroCard, StaticDataInterface::Trade, StaticDataInterface::Market,
              StaticDataInterface::Gift, StaticDataInterface::Chapter, StaticDataInterface::SailEvent,
              StaticDataInterface::Drift, StaticDataInterface::Props, StaticDataInterface::Configs) {
        User().mUnlockChapterID = 1;
        // Forget() renews the player record, not this singleton, so attributes set by an earlier
        // test could otherwise leak in.
        Session().mShipFinialAttribute.clear();
    }
    static RunningManager& Session() { return RunningManager::Instance(); }
    static float& Ship(AttributeType type) { return Session().mShipFinialAttribute[type]; }
};

TEST_F(SailRouteRulesTest, PubsOfferUpToThreeDifferentSailors) {
    // Chapter 1 unlocks two sailors and both are offered; chapter 2 unlocks four, of which three
    // fit. Chapter 0 unlocks none.
    for (auto [chapter, offers] : {std::pair{1, 2}, {2, 3}, {0, 0}}) {
        User().mUnlockChapterID = chapter;
        std::set<std::string> seen;
        for (int i = 0; i < 50; ++i) {
            std::set<std::string> sailors;
            for (auto& hero : GameFunction::GeneratePubInfo()) sailors.insert(hero.heroTypeID);
            EXPECT_EQ(sailors.size(), offers);
            // merge() moves names out of sailors, so the size has to be checked first.
            seen.merge(sailors);
        }
        EXPECT_EQ(seen.size(), size_t(chapter * 2));
    }
    User().mUnlockChapterID = 1;
    // The preset name takes the first offer and is used up by it. Zoe has no row of her own, yet
    // still gets a price.
    Session().GMShopHeroBoxNextHeroTypeID = "Zoe";
    auto offer = GameFunction::GeneratePubInfo()[0];
    EXPECT_EQ(offer.heroTypeID, "Zoe");
    EXPECT_GE(offer.costPropsCount, 5);
    EXPECT_EQ(Session().GMShopHeroBoxNextHeroTypeID, "");
}

TEST_F(SailRouteRulesTest, PortsPayWhatTheyAskPlusTheShipsShare) {
    Ship(AttributeType::SellRatio) = 0.5f;
    for (int i = 0; i < 50; ++i) {
        auto trade = GameFunction::GenerateTradeInfo();
        ASSERT_EQ(trade.buyGoods.size(), 2u) << "Tea never comes up, Gems are for later";
        std::map<std::string, int64_t> pays;
        for (auto& goods : trade.sellGoods) pays[goods.propsID] = goods.price;
        // Goods not on sale here pay BasePrice * sell ratio * (1 + SellRatio): 100 * 2 * 1.5 = 300
        // for Tea. Those on sale pay their asking price * 1.5, rounded down, so 55 would pay 82.
        EXPECT_EQ(pays["Tea"], 300);
        EXPECT_EQ(pays["Gems"], 600);
        for (auto& goods : trade.buyGoods) {
            EXPECT_TRUE(goods.price >= 50 && goods.price <= 90) << goods.price;
            EXPECT_EQ(pays[goods.propsID], goods.price * 3 / 2);
        }
    }
    EXPECT_EQ(GameFunction::GenerateMarketGoodsInfo().size(), 2u);

    // With BasePrice 100 the stages end at 60, 80 and 120, each limit still belonging to the lower
    // stage.
    for (auto [price, stage] : {std::pair{10, 0}, {60, 0}, {61, 1}, {80, 1}, {120, 2}, {121, 3}})
        EXPECT_EQ(GameFunction::GetTradePriceStatus("Salt", price), stage) << price;
    EXPECT_EQ(GameFunction::GetTradePriceStatus("nonsense", 5), 0);
}

TEST_F(SailRouteRulesTest, GiftsAndOfferingsFollowTheChapter) {
    EXPECT_EQ(GameFunction::GenerateGiftGoodsInfo(1).size(), 2u);
    EXPECT_TRUE(GameFunction::GenerateGiftGoodsInfo(2).empty());
    EXPECT_EQ(GameFunction::GetAltarCostGoodsInfo().count, 50);
    Ship(AttributeType::SailIncome) = 0.25f;
    // 10 * 1.25 = 12.5 is cut to 12. Event 2 has DiscoverRewards 0 and event 3 has no row, so
    // neither pays. Chapter 7 further down falls back to the last row: 20 * 1.25 = 25.
    EXPECT_EQ(GameFunction::GetExplorReward(1)->count, 12);
    EXPECT_FALSE(GameFunction::GetExplorReward(2));
    EXPECT_FALSE(GameFunction::GetExplorReward(3));
    User().mUnlockChapterID = 7;
    EXPECT_TRUE(GameFunction::GenerateGiftGoodsInfo(1).empty());
    EXPECT_EQ(GameFunction::GetAltarCostGoodsInfo().ID, "Wood");
    EXPECT_EQ(GameFunction::GetExplorReward(1)->count, 25);
}

TEST_F(SailRouteRulesTest, TheWayCountsSinceTheLastPier) {
    // Events lie at 1, 10 and 100, so each result shows which ones went in. In the second case the
    // distance is 10 - 1 = 9, counted from the salvage reward, and the progress is the earlier
    // event's 1 plus the route's 5. An index past the end gives the last event's 10 and progress 1
    // + 10, without the 5.
    struct {
        std::vector<SailRouteEventType> events;
        int at;
        float distance, progress;
    } cases[] = {{{Battle, Tribe, ReceiveSalvageReward}, 2, 100, 11 + 5},
                 {{ReceiveSalvageReward, Pub}, 1, 9, 1 + 5},
                 {{ReceiveSalvageReward, Battle, ReceiveSalvageReward}, 2, 99, 16},
                 {{ReceiveSalvageReward, Battle}, 0, 1, 5},
                 {{Battle, Battle}, 2, 10, 11},
                 {{}, 0, 0, 0}};
    for (auto& c : cases) {
        auto& route = Session().mSailRouteInfo = {};
        route.eventIndex = c.at;
        route.distance = 5;
        float distance = 1;
        for (auto type : c.events) {
            SailRouteEventInfo event;
            event.distance = std::exchange(distance, distance * 10);
            event.avageProgress = 1;
            event.eventType = type;
            route.eventInfos.push_back(event);
        }
        EXPECT_EQ(GameFunction::GetSailDistance(), c.distance);
        EXPECT_EQ(GameFunction::GetSailProgress(), c.progress);
    }
}

TEST_F(SailRouteRulesTest, IncomeAndRepairs) {
    Ship(AttributeType::SailIncome) = 0.5f;
    // 4 * SailIncomeRatio 10 * ChapterRatio 2 * 1.5 = 120. Past the last chapter its ratio 3
    // applies, while chapter 0 earns nothing.
    EXPECT_EQ(GameFunction::GetSailIncome(4, 1), 120);
    EXPECT_EQ(GameFunction::GetSailIncome(4, 99), 180) << "as in the last chapter";
    EXPECT_EQ(GameFunction::GetSailIncome(4, 0), 0);

    EXPECT_EQ(GameFunction::GetRepairShipCost(4, 1), 0) << "no hull";
    Ship(AttributeType::MaxHp) = 100;
    // A wreck costs 4 * 10 * 2 = 80, and less in proportion to the hp left. Neither hp above the
    // maximum nor a discount above 1 may turn the cost negative.
    struct {
        float hp, discount;
        int64_t cost;
    } cases[] = {{100, 0, 0}, {50, 0, 40}, {50, 0.5f, 20}, {0, 0, 80}, {150, 0, 0}, {50, 2, 0}};
    for (auto& c : cases) {
        User().mShipAttributes[AttributeType::Hp] = c.hp;
        Ship(AttributeType::RepairShipReduction) = c.discount;
        EXPECT_EQ(GameFunction::GetRepairShipCost(4, 1), c.cost) << c.hp << " " << c.discount;
    }
}

TEST_F(SailRouteRulesTest, FindsDependOnWhoBringsThemIn) {
    Ship(AttributeType::SalvageGain) = 0.55f;
    Ship(AttributeType::FoodProduction) = 3.7f;
    // Weights 0;1 leave Gold, 10 pieces, as the sole outcome. Salvage gun and decomposing multiply
    // it: 10 * 1.55 = 15.5, cut to 15. Fishing adds a flat 3.7, cut to 13, and the deck adds
    // nothing.
    for (auto [build, count] : {std::pair{ShipBuildType::SalvageGun, 15},
                                {ShipBuildType::Decomposing, 15},
                                {ShipBuildType::Fishing, 13},
                                {ShipBuildType::Deck, 10}}) {
        auto goods = GameFunction::GetDriftGoodsInfo("crate", build);
        ASSERT_EQ(goods.size(), 1u);
        EXPECT_EQ(goods[0].ID, "Gold");
        EXPECT_EQ(goods[0].count, count);
    }
    for (auto* id : {"nonsense", "empty", "faulty"})
        EXPECT_TRUE(GameFunction::GetDriftGoodsInfo(id, ShipBuildType::Deck).empty()) << id;
}

}  // namespace
