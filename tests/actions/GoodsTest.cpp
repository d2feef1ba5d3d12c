// Prices and grants, on props of every kind.

#include "actions/Goods.h"

#include "ActionTest.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticProp.h"
#include "core/Dialogs.h"
#include "rules/RulesTest.h"
#include "ui/DialogManager.h"

namespace {

using namespace ApiHelper;

// Replaces the prop, hero and hero card tables by small ones, so each amount below can be worked
// out from the rows here. The first string of a table names the columns and the others fill them
// in that order. The loaders named last read these texts instead of the real tables.
class GrantTest : public RulesTest {
  protected:
    GrantTest()
        : RulesTest(
              {{"CSV/Prop.csv", TableText<Static_Prop_t>(
                                    {"Id|Name|Type|Parameter|Parameter2|IsShowReward|GetFunctionID", "Food|食物|1||||",
                                     "Wood|木材|1||||7", "Gold|金币|1||||6", "Point|点|1|||1|", "HeroBadge|徽章|1||||",
                                     "Ann|安|300||||", "Bob|鲍|300||||", "ShipCompassTicket|票|2||||",
                                     "Lottery|票|2||||", "Plank|板|401|202;201|5;1.5||", "Part|箱|701|102|||",
                                     "Boat|船票|802|Ship107a|||", "Cid|西|300||||", "Crew|请柬|801|104|||",
                                     "Hour|时|101|60|||", "Crab|箱|601|1|||", "NoBox|箱|601|77|||"})},
               {"CSV/Hero.csv",
                TableText<Static_Hero_t>({"ID|HeroTypeID|Quality|Star", "Ann1|Ann|103|1", "Ann2|Ann|103|2",
                                          "Bob1|Bob|105|1", "Bob2|Bob|105|2", "Cid1|Cid|104|1", "Cid2|Cid|104|2"})},
               {"CSV/HeroCard.csv",
                TableText<Static_HeroCard_t>({"DropID|HeroTypeID|BreakHeroBadgeCount", "a|Ann|10", "b|Bob|5"})},
               {Constant::GetFunctionDialog, ""}},
              StaticDataInterface::Props, StaticDataInterface::Hero, StaticDataInterface::HeroCard) {
        User().mUnlockChapterID = 1;
        // Ann already has the highest star in the table while Bob can still reach Bob2, and nobody
        // owns Cid. The grants of cards and sailors below turn on this.
        User().mMyHeroInfos[1] = MyHeroInfo{{1, "Ann2", 1}};
        User().mMyHeroInfos[2] = MyHeroInfo{{2, "Bob1", 1}};
        // In this group a shortage is told by a toast; in group 0 it may open a dialog instead.
        RunningManager::Instance().UserGroup = 1;
    }
};

TEST_F(GrantTest, EveryKindOfGoodsArrivesAsWhatItStandsFor) {
    // The rows run in order on one player, so the last number is a running total: Food goes 100,
    // 70, 79, and Bob 3, 1, 10. What is shown can differ from what is held: Ann's 3 cards become
    // 30 badges at 10 each, Point is kept but not shown, and two Boats are listed as two ships.
    struct {
        GoodsType type;
        const char* id;
        int64_t count;
        const char *received, *prop;  // what the player is shown, and the prop they then have
        int64_t held;
    } cases[] = {
        {GoodsType::Props, "Food", 100, "Food 100", "Food", 100},
        {GoodsType::Props, "Food", -30, "Food -30", "Food", 70},
        {GoodsType::Props, "Point", 7, "", "Point", 7},
        {GoodsType::Props, "Ann", 3, "HeroBadge 30", "HeroBadge", 30},
        {GoodsType::Props, "Bob", 3, "Bob 3", "Bob", 3},
        {GoodsType::Props, "Bob", -2, "", "Bob", 1},
        {GoodsType::Props, "ShipCompassTicket", 2, "ShipCompassTicket 2", "ShipCompassTicket", 0},
        {GoodsType::Props, "Lottery", 2, "", "Lottery", 0},
        {GoodsType::Props, "Plank", 1, "", "Plank", 0},
        {GoodsType::Props, "Boat", 2, "FleetShip:Ship107a 1;FleetShip:Ship107a 1", "Boat", 0},
        {GoodsType::Hero, "Bob", 9, "Bob 9", "Bob", 10},
        {GoodsType::Props, "Crew", 1, "Hero:Cid 1", "Cid", 0},  // a sailor, and for who has them all a copy
        {GoodsType::Props, "Crew", 1, "Cid 1", "Cid", 1},
        {GoodsType::Treasure, "Food", 9, "Food 9", "Food", 79},
        {GoodsType::FleetShip, "Ship105a", 1, "FleetShip:Ship105a 1", "Ship105a", 0},
        {GoodsType::ShipPart, "Food", 1, "", "Food", 79},
        {GoodsType::None, "Food", 1, "", "Food", 79},
    };
    for (auto& c : cases) {
        EXPECT_EQ(Listed(UpdateGoods(c.type, c.id, c.count, PropChannelType::None)), c.received) << c.id << c.count;
        EXPECT_EQ(Props(c.prop), c.held) << c.id << c.count;
    }
    // The two tickets became uses of the compass, which is why none is held as a prop.
    EXPECT_EQ(User().mShipCompassTimes, 2);
    // The 5 comes from Plank's second parameter; the plank changes the ship and isn't kept.
    EXPECT_FLOAT_EQ(User().mShipAttributes.at(AttributeType::Hp), 5);
    EXPECT_TRUE(User().mFleetShipInfos.contains("Ship107a")) << "the ship itself, not its ticket";

    // The error has to be announced before the call that logs it.
    ExpectError("配置数据错误,道具表不能配置打捞物");
    EXPECT_TRUE(UpdateGoods(GoodsType::Salvage, "Food", 1, PropChannelType::None).empty());
    EXPECT_EQ(Toasts(), "");
}

TEST_F(GrantTest, BoxesAndSkinsAreOpenedAtOnce) {
    auto crab = UpdateGoods(GoodsType::Props, "Crab", 1, PropChannelType::None);
    ASSERT_EQ(crab.size(), 1u);
    // The crate is opened on arrival, and the goods returned name the collectible that was drawn,
    // not the crate.
    EXPECT_EQ(User().mCollectInfos.begin()->second.collectID, crab[0].ID);
    auto parts = UpdateGoods(GoodsType::Props, "Part", 5, PropChannelType::None);
    ASSERT_EQ(parts.size(), 5u) << "each crate holds one";
    EXPECT_GE(Props(parts[0].ID), 1);
    EXPECT_EQ(Toasts(), "");

    EXPECT_EQ(Listed(UpdateGoods(GoodsType::Props, "NoBox", 1, PropChannelType::None)), "");
    // A box that isn't in the tables grants nothing and says so. Reading the toasts also clears
    // them, so the next check sees only its own message.
    EXPECT_EQ(Toasts(), "找不到宝箱：类型1，奖励等级77");
    EXPECT_EQ(Listed(UpdateGoods(GoodsType::FleetSkin, "none", 1, PropChannelType::None)), "");
    EXPECT_EQ(Toasts(), "不存在的皮肤id:none");
}

TEST_F(GrantTest, ThePrivilegeAddsToWhatComesInAndNeverToWhatGoesOut) {
    User().mProps["VipResourceUp"] = 1;
    TestPackage vip({{"CSV/Prop.csv",
                      TableText<Static_Prop_t>({"Id|Type|Parameter", "VipResourceUp|1|0.2", "Food|1|", "Point|1|"})}});
    // The loader keeps the rows it has read, so the new table counts only after another Init().
    StaticDataInterface::Props->Init();
    constexpr int64_t huge = std::numeric_limits<int64_t>::max();
    struct {
        const char* id;
        int64_t count, held;
    } cases[] = {{"Food", 100, 120}, {"Food", -100, 20}, {"Point", 100, 100}, {"Food", huge, huge}};
    // Food gains a fifth, 100 becoming 120, and losing 100 leaves 20 because a cost isn't raised.
    // Point gets no bonus. The last row would pass the largest int64_t and must stop there instead
    // of wrapping round.
    for (auto& c : cases) {
        UpdateGoods(GoodsType::Props, c.id, c.count, PropChannelType::None);
        EXPECT_EQ(Props(c.id), c.held) << c.id << c.count;
    }
}

TEST_F(GrantTest, APriceIsTakenWholeOrNotAtAll) {
    EXPECT_TRUE(PropsIsEnough("Gold", 0, true));
    // Amounts here are signed changes, so -1 asks whether one can be spent. The last argument
    // decides whether a shortage is announced.
    EXPECT_FALSE(PropsIsEnough("Gold", -1, false));
    EXPECT_EQ(Toasts(), "");
    User().mProps["Gold"] = 30;
    // Gold carries over from row to row. In the first, 10 gold are there but 5 wood are not, so no
    // gold is taken either. Lists of different length are refused without a toast, an empty price
    // counts as paid, and a price of 0 wood needs no wood.
    struct {
        const char *ids, *counts;
        bool paid;
        int64_t gold;
        const char* toast;
    } cases[] = {{"Gold;Wood", "10;5", false, 30, "木材不足"},
                 {"Gold;Wood", "10", false, 30, ""},
                 {"", "", true, 30, ""},
                 {"Gold;Wood", "10;0", true, 20, ""},
                 {"Gold", "20", true, 0, ""},
                 {"Gold", "1", false, 0, "金币不足"}};
    for (auto& c : cases) {
        EXPECT_EQ(CostProps(std::string_view(c.ids), std::string_view(c.counts), PropChannelType::None), c.paid)
            << c.ids << c.counts;
        EXPECT_EQ(Props("Gold"), c.gold) << c.ids << c.counts;
        EXPECT_EQ(Toasts(), c.toast) << c.ids << c.counts;
    }
    // Taking more than there is changes nothing and returns no goods, so an amount doesn't fall
    // below 0.
    EXPECT_TRUE(UpdateProps("Gold", -1).empty());
    EXPECT_EQ(Props("Gold"), 0);
}

TEST_F(GrantTest, AShortageLeadsToWhereThereIsMore) {
    RunningManager::Instance().UserGroup = 0;
    PropsIsEnough("Gold", -1, true);
    EXPECT_TRUE(DialogManager::Instance().IsDialogExist(Constant::GetFunctionDialog));
    EXPECT_EQ(Toasts(), "") << "one or the other";
    // Gold has a GetFunctionID in the table and opened the dialog. Food has none, so the toast
    // remains the only way to tell.
    PropsIsEnough("Food", -1, true);
    EXPECT_EQ(Toasts(), "食物不足") << "nobody knows where to get it";
}

TEST_F(GrantTest, ReportsNameWhatWasAskedFor) {
    UpdateGoods(GoodsType::Props, "Hour", 1, PropChannelType::Shop);
    EXPECT_EQ(CountInLog("custom_event_change_gold"), 0) << "time is no gold yet";
    UpdateGoods(GoodsType::Props, "Gold", 1, PropChannelType::Shop);
    // The log still holds the grant of Hour, so a count of 1 shows that only the gold was
    // reported.
    EXPECT_EQ(CountInLog("custom_event_change_gold"), 1);
}

TEST_F(GrantTest, WhatIsListedTwiceIsAddedUp) {
    GoodsList list = {{GoodsType::Props, "Bob", 5}};
    // Entries are joined only when both type and ID agree: the cards make 5 + 2 and the sailors 1
    // + 1, in the order in which each first appeared.
    Merge(list, {{GoodsType::Hero, "Bob", 1}, {GoodsType::Props, "Bob", 2}, {GoodsType::Hero, "Bob", 1}});
    EXPECT_EQ(Listed(list), "Bob 7;Hero:Bob 2") << "a sailor is not a card";
}

TEST_F(GrantTest, ColumnsThatDoNotFitGrantNothing) {
    auto grant = [](const char* types, const char* ids, const char* counts, int64_t times) {
        return Listed(UpdateGoods(types, ids, counts, PropChannelType::None, times));
    };
    // The last argument multiplies each count: 5 and 1 become 15 and 3.
    EXPECT_EQ(grant("1;2", "Food;Bob", "5;1", 3), "Food 15;Bob 3");
    // Two ids with one count don't match, and even the first pair, which is complete, is not
    // granted: Food stays at 15.
    EXPECT_EQ(grant("1;1", "Food;Wood", "5", 1), "");
    EXPECT_EQ(Props("Food"), 15);
}

}  // namespace
