// The route that the session holds, and the trades at its events.

#include "PlayerTest.h"
#include "StaticData/StaticMarket.h"
#include "StaticData/StaticTrade.h"
#include "core/TextLanguage.h"

namespace {

// The IDs that AddSailRoutEvent takes. The event's matching info, such as tradeInfo for kTrade, is
// what the trades work on.
constexpr int kBattle = 1, kPub = 3, kTrade = 4, kMarket = 5, kTribe = 6, kAltar = 8, kBox = 10;

class SailRouteTest : public PlayerTest {
  protected:
    // The toasts are compared with their Chinese texts.
    SailRouteTest() { TextLanguage::Instance().language = TQ::Settings::LANGUAGE::CN; }

    static RunningManager& Session() { return RunningManager::Instance(); }
    // A reference to the live route, so writing to it changes the session.
    static SailRouteInfo& Route() { return Session().mSailRouteInfo; }
    // The ship lies at a new event of this kind.
    static SailRouteEventInfo& Arrive(int sailEventID) {
        // Skips the sailing: the new event becomes the current one, and the ship counts as
        // arrived. Use the returned reference before the next event is added, since a growing list
        // may move its items.
        Session().AddSailRoutEvent(sailEventID);
        Route().eventIndex = int(Route().eventInfos.size()) - 1;
        Route().isArrived = true;
        return Route().eventInfos.back();
    }

    // What the last trade answered: "0 Gold*20 Wood*5".
    std::string Answer() { return std::exchange(answer, "none"); }
    // Writes down the code and then the goods in the order they came. The callback refers to this
    // fixture and must not outlive it.
    GoodsCallback Trade() {
        return Always([this](int code, const std::vector<GoodsInfo>& goods) {
            answer = std::to_string(code);
            for (auto& info : goods) answer += fmt::format(" {}*{}", info.ID, info.count);
        });
    }
    // For calls that answer with a code alone.
    Action<int> Refresh() {
        return Always([this](int code) { answer = std::to_string(code); });
    }

    // Answer puts "none" back after each reading, so a callback that never ran can't pass for an
    // earlier reply.
    std::string answer = "none";
};

TEST_F(SailRouteTest, EventsLieTwoIntervalsAhead) {
    // The distances fit marks 15 apart. The event goes to the third mark after the last one
    // passed: from 29.9 that is 15 + 45 = 60, and from 30 it is 75. At least two full intervals
    // are left to sail.
    struct {
        float sailed, event;
    } cases[] = {{0, 45}, {29.9f, 60}, {30, 75}};
    for (auto& [sailed, event] : cases) {
        // Starts from an empty route, so the new event is the one at index 0.
        Route() = {};
        Route().distance = sailed;
        Session().AddSailRoutEvent(kBattle);
        EXPECT_FLOAT_EQ(Route().eventInfos.at(0).distance, event) << sailed;
    }
    // An unknown ID adds nothing; the one event is left from the last case.
    Session().AddSailRoutEvent(12345);
    EXPECT_EQ(Route().eventInfos.size(), 1u);
}

TEST_F(SailRouteTest, TheShipWaitsAtAnEventUntilItEnds) {
    User().mSailExplore = 0;
    Session().AddSailRoutEvent(kBattle);
    // Ending an event that the ship has not reached changes nothing, and the callback may be null.
    Session().EndSailRouteEvent(nullptr);
    EXPECT_EQ(Route().eventIndex, 0);
    // The event lies at 45, so 44 falls just short and one more reaches it.
    Session().UpdteSailRouteDistance(44);
    EXPECT_FALSE(Route().isArrived);
    Session().UpdteSailRouteDistance(1);
    EXPECT_TRUE(Route().isArrived);
    float explored = User().mSailExplore;
    EXPECT_GT(explored, 0);

    // While the ship lies at the event, neither the distance nor the explored total grows.
    Session().UpdteSailRouteDistance(10);
    EXPECT_EQ(Route().distance, 45);
    EXPECT_EQ(User().mSailExplore, explored);
    Session().EndSailRouteEvent(Refresh());
    EXPECT_EQ(Answer(), "0");
    // Ending moves on to the next index, and the ship may sail again.
    EXPECT_EQ(Route().eventIndex, 1);
    Session().UpdteSailRouteDistance(10);
    EXPECT_FALSE(Route().isArrived);
}

TEST_F(SailRouteTest, CargoIsBoughtAndSold) {
    // Set directly, as no refresh of the ship's attributes runs here.
    Session().mShipFinialAttribute[AttributeType::ShipCapacity] = 10;
    // The first list holds what the port sells, the second what it buys: salt costs 3 and brings
    // 4.
    Arrive(kTrade).tradeInfo = TradeInfo{{{"CargoSalt", 3}}, {{"CargoSalt", 4}}};
    User().mProps["Gold"] = 30;
    // The rows build on each other, and gold and held are what is left after each. The first costs
    // 10.5 and takes 10, rounded down. Four more would make 11 in a hold of 10. A negative count
    // must be refused, or a purchase would pay the player. The last sale is 5 * 4, doubled to 40
    // by the advertisement.
    struct {
        const char* goods;
        int64_t count;
        bool sells, isAD;
        const char *answer, *toast;
        int64_t gold, held;
    } cases[] = {{"CargoSalt", 7, false, true, "0 CargoSalt*7", "", 20, 7},  // half of 21
                 {"CargoSalt", 4, false, false, "10", "购入数量过多", 20, 7},
                 {"CargoTea", 1, false, false, "10", "", 20, 7},  // no price here
                 {"CargoSalt", 8, true, false, "10", "没有足够数量出售", 20, 7},
                 {"CargoSalt", -5, false, false, "10", "", 20, 7},
                 {"CargoSalt", 0, true, false, "10", "", 20, 7},
                 {"CargoSalt", -5, true, false, "10", "", 20, 7},
                 {"CargoSalt", 2, true, false, "0 Gold*8", "", 28, 5},
                 {"CargoSalt", 5, true, true, "0 Gold*40", "", 68, 0}};
    for (auto& c : cases) {
        if (c.sells)
            Session().SellSailRouteTrade(c.goods, c.count, c.isAD, Trade());
        else
            Session().BuySailRouteTrade(c.goods, c.count, c.isAD, Trade());
        EXPECT_EQ(Answer(), c.answer) << c.goods << c.count;
        EXPECT_EQ(Toasts(), c.toast);
        EXPECT_EQ(Props("Gold"), c.gold);
        // An entry that is gone counts as zero, so the test doesn't care whether sold-out goods
        // stay in the map.
        auto* held = User().mDealGoodsIDs.Find("CargoSalt");
        EXPECT_EQ(held ? *held : 0, c.held);
    }
    // Only the two sales that went through are logged; the refused ones are not.
    EXPECT_EQ(CountInLog(R"("channel":"SellSailRouteTrade")"), 2);
}

// With equal prices for buying and selling, only the advertisements can bring a profit. The hold
// has room for the two purchases of each round.
TEST_F(SailRouteTest, GoodsThatGoRoundInAPortEarnNothing) {
    Session().mShipFinialAttribute[AttributeType::ShipCapacity] = 10;
    Arrive(kTrade).tradeInfo = TradeInfo{{{"CargoSalt", 20}, {"CargoTea", 30}}, {{"CargoSalt", 20}}};
    User().mProps["VipResourceUp"] = 1;  // adds a fifth to what comes in
    User().mProps["Gold"] = 1000;
    int64_t most = 0;
    for (int round = 0; round < 20; ++round) {
        for (bool isAD : {true, false}) Session().BuySailRouteTrade("CargoSalt", 5, isAD, Trade());
        for (bool isAD : {true, false}) Session().SellSailRouteTrade("CargoSalt", 5, isAD, Trade());
        if (round == 0) most = Props("Gold");
    }
    EXPECT_EQ(Props("Gold"), most) << "an advertisement halves and doubles a price once";
    // The first round pays 50 and 100, then earns 200 and 100. The bonus of a fifth must not touch
    // sales, or goods going round would earn gold without end.
    EXPECT_EQ(most, 1000 + 50 + 100);
    // Two at 30 cost 60, halved to 30, as the advertisement was used up for salt only.
    Session().BuySailRouteTrade("CargoTea", 2, true, Trade());
    EXPECT_EQ(Props("Gold"), most - 30) << "other goods have a price of their own";
}

// The limits come from the base price and the row's two factors. The 500 pieces don't enter into
// them, so the sum must not grow with the count.
TEST_F(SailRouteTest, CargoThatAPortDoesNotListBringsALumpSum) {
    Arrive(kTrade).tradeInfo = TradeInfo{};
    auto* row = StaticDataInterface::Trade->GetTrade("CargoSalt");
    for (bool isAD : {false, true}) {
        User().mProps["Gold"] = 0;
        User().mDealGoodsIDs["CargoSalt"] = 500;
        Session().SellSailRouteTrade("CargoSalt", 500, isAD, Trade());
        float unit = float(row->BasePrice) * (isAD ? 2 : 1);
        // The margin of 2 leaves room for rounding down.
        EXPECT_GE(float(Props("Gold")), unit * row->MinSellPrice - 2);
        EXPECT_LE(float(Props("Gold")), unit * row->MaxSellPrice);
    }
}

TEST_F(SailRouteTest, AnOfferIsBoughtOnceAndPaidOnce) {
    auto* row = StaticDataInterface::Market->GetMarket("Market01");
    // The same ID is offered twice, and buying it once must close both. "gone" is on offer but has
    // no row in the table, while "none" is not on offer at all.
    Arrive(kMarket).marketInfo = MarketInfo{0, {{"Market01"}, {"Market01"}, {"gone"}}};
    User().mProps[row->CostID] = row->CostCount * 3;
    struct {
        const char *id, *answer, *toast;
    } goods[] = {{"Market01", "0 SeaMap*10", ""},
                 {"Market01", "10", "不能重复购买"},
                 {"none", "10", "不存在购入物品"},
                 {"gone", "10", "不存在购入物品gone"}};
    for (auto& [id, expected, toast] : goods) {
        Session().BuySailRouteMarketGoods(id, Trade());
        EXPECT_EQ(Answer(), expected) << id;
        EXPECT_EQ(Toasts(), toast);
        // Two thirds are left after the first purchase and stay through the refusals, which must
        // cost nothing.
        EXPECT_EQ(Props(row->CostID), row->CostCount * 2) << id;
    }

    Arrive(kPub).pubInfo = PubInfo{0, {{"Hero1004", false, "Diamond", 40}, {"Hero1005", false, "Diamond", 41}}};
    User().mProps["Diamond"] = 80;
    size_t crew = User().mMyHeroInfos.size();
    struct {
        const char *id, *code, *toast;
    } heroes[] = {{"Hero1004", "0", ""}, {"Hero1004", "10", "不能重复购买"}, {"nobody", "10", "不存在的酒馆英雄"}};
    for (auto& [id, code, toast] : heroes) {
        Session().BuySailRoutePubHero(id, Trade());
        // A success reads "0 " and then the goods, which are not compared. The one-digit code gets
        // a space here so that both sides are two characters long.
        EXPECT_EQ(Answer().substr(0, 2), std::string(code).append(code[1] ? "" : " ")) << id;
        EXPECT_EQ(Toasts(), toast);
        EXPECT_EQ(Props("Diamond"), 40) << id;
    }
    EXPECT_EQ(User().mMyHeroInfos.size(), crew + 1);
    // Hero1005 costs 41 and 40 are left.
    Session().BuySailRoutePubHero("Hero1005", Trade());
    EXPECT_EQ(Answer(), "10") << "one diamond short";
    EXPECT_EQ(User().mMyHeroInfos.size(), crew + 1);
}

// Each offer can be drawn anew once, and only at an event of its own kind. The refused call for
// the pub doesn't use up the market's turn.
TEST_F(SailRouteTest, OffersAreDrawnAnewOnce) {
    Arrive(kPub);
    Session().RefreshSailRouteMarketInfo(Refresh());
    EXPECT_EQ(Answer() + Toasts(), "10当前不在黑市事件");
    for (const char* expected : {"0", "10刷新次数已达上限"}) {
        Session().RefreshSailRoutePubInfo(Refresh());
        EXPECT_EQ(Answer() + Toasts(), expected);
    }
    Arrive(kMarket);
    Session().RefreshSailRoutePubInfo(Refresh());
    EXPECT_EQ(Answer() + Toasts(), "10当前不在酒馆事件");
    for (const char* expected : {"0", "10刷新次数已达上限"}) {
        Session().RefreshSailRouteMarketInfo(Refresh());
        EXPECT_EQ(Answer() + Toasts(), expected);
    }
}

TEST_F(SailRouteTest, TribesAndBoxesGiveOnce) {
    std::vector<GoodsInfo> gifts{{GoodsType::Props, "Gold", 10, {}}, {GoodsType::Props, "SeaMap", 1, {}}};
    Arrive(kTribe).tribeInfo = TribeInfo{0, gifts};
    Session().BuySailRouteTriber(2, Trade());
    // A factor of 2 lists each gift twice in a row rather than doubling its count.
    EXPECT_EQ(Answer(), "0 Gold*10 Gold*10 SeaMap*1 SeaMap*1");
    int64_t gold = Props("Gold");
    Session().BuySailRouteTriber(2, Trade());
    // Taking the gift again is not an error: the code is 0, but no goods follow and a toast
    // explains it.
    EXPECT_EQ(Answer() + Toasts(), "0奖励已领取");
    EXPECT_EQ(Props("Gold"), gold);
    Session().ReceiveBoxIslandReward(Trade());
    EXPECT_EQ(Answer(), "10");

    Arrive(kBox).boxIslandInfo = BoxIslandInfo{gifts};
    Session().ReceiveBoxIslandReward(Trade());
    EXPECT_EQ(Answer(), "0 Gold*10 SeaMap*1");
    Session().ReceiveBoxIslandReward(Trade());
    // Like the tribe, an emptied box answers 0 without goods.
    EXPECT_EQ(Answer(), "0");
    Session().BuySailRouteTriber(1, Trade());
    EXPECT_EQ(Answer() + Toasts(), "10当前不在友善部落事件");
}

TEST_F(SailRouteTest, AltarsTakeTheirPriceOrAnAdvertisement) {
    // The reference stays good through the test, as no other event is added.
    auto& altar = *(Arrive(kAltar).altarInfo = AltarInfo{0, 0, "Wood", 60});
    User().mProps["Wood"] = 60;
    Session().BuySailRouteAltar(false, Trade());
    EXPECT_EQ(Answer().substr(0, 2), "0 ");
    EXPECT_EQ(altar.buyTimes, 1);
    User().mProps["Wood"] = 59;
    Session().BuySailRouteAltar(false, Trade());
    // One piece of wood short: the code is 0, but no goods follow, nothing is taken and the
    // purchase is not counted.
    EXPECT_EQ(Answer(), "0");
    EXPECT_EQ(altar.buyTimes, 1);
    EXPECT_EQ(Props("Wood"), 59);
    // Works with the 59 pieces that were too few before, and has a counter of its own.
    Session().BuySailRouteAltar(true, Trade());
    EXPECT_EQ(altar.adsTimes, 1);
    EXPECT_EQ(Answer().substr(0, 2), "0 ");
}

// No event was added, so looking one up by eventIndex must cope with an empty list. The answers
// read here are 10 with no goods after it.
TEST_F(SailRouteTest, WithoutAnEventEveryTradeIsRefused) {
    User().mDealGoodsIDs["CargoSalt"] = 1;
    Session().BuySailRoutePubHero("Hero1004", Trade());
    Session().BuySailRouteTrade("CargoSalt", 1, false, Trade());
    EXPECT_EQ(Answer(), "10");
    Session().BuySailRouteMarketGoods("Market01", Trade());
    EXPECT_EQ(Answer(), "10");
    Session().BuySailRouteAltar(true, Trade());
    EXPECT_EQ(Answer(), "10");
    Session().ReceiveBoxIslandReward(Trade());
    EXPECT_EQ(Answer(), "10");
}

}  // namespace
