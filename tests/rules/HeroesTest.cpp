/*
 * Checks the rules for sailors: their abilities, their places on the ship, card draws, the badge
 * shop and drops. One fixture supplies small tables for all of it and a player in chapter 1, and
 * the tests set the crew, the buildings and the draw counters on that player. Random results are
 * drawn many times and compared as sets, fixed ones are compared directly. Changes to a table row
 * reach several tests, because the same sailors appear in most of the tables.
 */
#include "rules/Heroes.h"

#include <set>

#include "RulesTest.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDrawCard.h"
#include "StaticData/StaticDrawCardList.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticJob.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticSeaMap.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticSkill.h"

namespace {

using GameFunction::ShopDrowBoxType;
using List = std::vector<std::string>;
using Set = std::set<std::string>;

class HeroesTest : public RulesTest {
  protected:
    // Ann has two stars and grows by level, Bob has two stars and stays as he is, Cat has a single
    // star. Cat's card also waits for chapter 2 and costs no badges, which keeps her out of draws
    // and badge offers that would otherwise take her.
    HeroesTest()
        : RulesTest(
              {{"CSV/Hero.csv",
                TableText<Static_Hero_t>(
                    {"ID|HeroTypeID|Quality|Star|Gunnery|GunneryUp|Craft|CraftUp|Wisdom|WisdomUp|Skill1|Skill2",
                     "Ann1|Ann|103|1|10|2|20|3|30|4|aim|cook", "Ann2|Ann|103|2|11|2|20|3|30|4|aim|cook",
                     "Bob1|Bob|105|1|50|0|5|0|5|0||aim", "Bob2|Bob|105|2|50|0|5|0|5|0||aim",
                     "Cat1|Cat|105|1|1|0|1|0|1|0||"})},
               {"CSV/Skill.csv", TableText<Static_Skill_t>({"SkillID|SkillPoint|Career", "aim|100|99", "cook|50|3"})},
               {"CSV/Job.csv", TableText<Static_Job_t>({"JobId|NeedAttrType|Gain", "3|2;10|0.5;2", "99|1|1"})},
               {"CSV/ShipBuild.csv", TableText<Static_ShipBuild_t>({"BuildTypeId|Level|Job", "1|1|99", "8|1|3"})},
               {"CSV/HeroCard.csv",
                TableText<Static_HeroCard_t>({"DropID|HeroTypeID|HeroQuality|UnlockChapter|CostHeroBadgeCount",
                                              "a|Ann|103|1|5", "b|Bob|105|1|5", "c|Cat|105|2|0"})},
               {"CSV/DrawCard.csv",
                TableText<Static_DrawCard_t>(
                    {"Group|DrawCardId|Type|Weight|AppearStartChapterID|RewardTypes|RewardIDs|RewardCounts|"
                     "IncrementalPrefaceNum|IncrementalProbability|Floors|BadgeHeroQualityCount",
                     "1|3|99|1|1|1|Gold|7|0|0|0|0", "1|1|105|0|1||||10|5|30|1", "1|2|103|0|1||||100|5|60|1",
                     "1|5|100|1000|1||||0|0|1|0", "2|4|99|1|1|1|Gold|9|0|0|0|0", "2|6|99|1|1|1|Ticket|1|0|0|0|0"})},
               {"CSV/DrawCardList.csv",
                TableText<Static_DrawCardList_t>(
                    {"Group|DrawCount|RewardType|RewardID|RewardCount", "1|1|2|Cat|0", "1|2|1|Gold|3", "1|3|9||0"})},
               {"CSV/Prop.csv", TableText<Static_Prop_t>({"Id|Type|Parameter", "Gold|1|", "Ticket|802|Duck"})},
               {"CSV/SeaMap.csv",
                TableText<Static_SeaMap_t>({"DropID|UnlockScore|UnlockChapter|AddScore|SeaMapWeight|PropWeight",
                                            "bay|0|1|3|10|0", "reef|6|1|1|10|0", "pole|0|9|1|10|0"})},
               {"CSV/Config.csv", TableText<Static_Config_t>({"Key|Value", "HeroBadgePool|Ann;Bob;Cat"})}},
              StaticDataInterface::Hero, StaticDataInterface::Skill, StaticDataInterface::Job,
              StaticDataInterface::ShipBuild, StaticDataInterface::HeroCard, StaticDataInterface::DrawCard,
              StaticDataInterface::DrawCardList, StaticDataInterface::Props, StaticDataInterface::SeaMap,
              StaticDataInterface::Configs) {
        User().mUnlockChapterID = 1;
        // Only the first three draws are listed in DrawCardList. At 50 the draws are random until
        // a test sets the index back.
        User().mDrawCardListHeroIndex = 50;
    }
    static void Own(int64_t uid, const std::string& heroID, int level = 1) {
        // The same uid replaces the earlier record, which is how the tests give a sailor another
        // star.
        User().mMyHeroInfos[uid] = MyHeroInfo{{uid, heroID, level}};
    }
    static std::string Draw(ShopDrowBoxType type = ShopDrowBoxType::None) {
        // Drawing leaves the waiting counters alone. The tests below rely on it when they repeat a
        // draw 200 times under one setting.
        auto goods = GameFunction::GetDrawCardHeroID(type);
        return fmt::format("{} {} {}", EnumName(goods.type), goods.ID, goods.count);
    }
    template <class F>
    static Set Many(F&& draw) {
        // The set forgets how often a result came. It shows both that each expected result turns
        // up and that no other does.
        Set drawn;
        for (int i = 0; i < 200; ++i) drawn.insert(draw());
        return drawn;
    }
};

TEST_F(HeroesTest, AbilitiesGrowAndServeAJob) {
    using enum JobNeedAttrType;
    // The first level adds nothing: 10 + 2 x (3 - 1) = 14.
    EXPECT_EQ(GameFunction::GetHeroBaseAttribute("Ann1", 3, Gun), 14);
    EXPECT_EQ(GameFunction::GetHeroBaseAttribute("Ann1", 3, Craft), 26);
    EXPECT_EQ(GameFunction::GetHeroBaseAttribute("Ann1", 3, Intelligence), 38);
    EXPECT_EQ(GameFunction::GetHeroBaseAttribute("Zoe", 3, Gun), 0);
    // Power is the three abilities plus the points of both skills.
    EXPECT_EQ(GameFunction::GetHeroPower("Ann1", 3), 14 + 26 + 38 + 100 + 50);

    // A cook's row asks for craft at a gain of 0.5, so 26 becomes 13. The average counts the sum
    // of the three abilities, not their mean, times its gain of 2. An ability the row doesn't list
    // gives 0.
    EXPECT_EQ(GameFunction::GetHeroEffectAttribute("Ann1", 3, HeroJobType::Cook, Craft), 13);
    EXPECT_EQ(GameFunction::GetHeroEffectAttribute("Ann1", 3, HeroJobType::Cook, AverageValue), 2 * (14 + 26 + 38));
    EXPECT_EQ(GameFunction::GetHeroEffectAttribute("Ann1", 3, HeroJobType::Cook, Gun), 0);
    EXPECT_EQ(GameFunction::GetHeroEffectAttribute("Ann1", 3, HeroJobType::Drummer, Gun), 0);
    // The higher number is the slower one, and the colour tag is part of the text.
    EXPECT_EQ(GameFunction::GetHeroAttackSpeedDes(5), "<color=#89d16d>很慢</color>");
    EXPECT_EQ(GameFunction::GetHeroAttackSpeedDes(0), "<color=#ffde45>极快</color>");
}

TEST_F(HeroesTest, EachHasOnePlace) {
    Own(1, "Ann1"), Own(2, "Bob1"), Own(3, "Cat1");
    // A sailor's place is found by uid, either in a building's list of workers or as the leader of
    // a fleet slot. Cat is in neither, so she alone is free.
    User().mShipBuildInfos[ShipBuildType::Food] = {ShipBuildType::Food, 1, TaskStatus::None, {1}};
    User().mFleetSlotInfos[7].heroUId = 2;
    EXPECT_EQ(GameFunction::HeroOnShipBuildType(1), ShipBuildType::Food);
    EXPECT_EQ(GameFunction::HeroOnShipBuildType(2), ShipBuildType::Fleet);
    EXPECT_EQ(GameFunction::HeroOnShipBuildType(3), ShipBuildType::None);
    EXPECT_EQ(GameFunction::GetHeroNotOnShipBuild(), std::vector<int64_t>{3});

    // Ann has the skill of a cook, Bob has not; a cook needs craft.
    EXPECT_GT(GameFunction::HeroSkillIsAbountShipBuild(1, ShipBuildType::Food), 0);
    // Bob's only skill belongs to career 99, the job of the deck, and Cat has no skill. Both give
    // a negative number.
    EXPECT_LT(GameFunction::HeroSkillIsAbountShipBuild(2, ShipBuildType::Food), 0);
    EXPECT_LT(GameFunction::HeroSkillIsAbountShipBuild(3, ShipBuildType::Food), 0);
    // This is the bare craft of 5, without the cook's gain, which would make it 2.5.
    EXPECT_EQ(GameFunction::HeroAttrIsAboutShipBuild(2, ShipBuildType::Food), 5);
    // A building or sailor that isn't there gives a number near the lowest float, so it ranks
    // below any real ability, even 0.
    EXPECT_LT(GameFunction::HeroAttrIsAboutShipBuild(2, ShipBuildType::Deck), -1e38f) << "not built";
    EXPECT_LT(GameFunction::HeroAttrIsAboutShipBuild(9, ShipBuildType::Food), -1e38f);

    EXPECT_FALSE(GameFunction::HeroIsMaxStar("Ann"));
    // One star is the most Cat can have, so the answer doesn't depend on owning more.
    EXPECT_TRUE(GameFunction::HeroIsMaxStar("Cat"));
    Own(1, "Ann2");
    EXPECT_TRUE(GameFunction::HeroIsMaxStar("Ann"));
    EXPECT_TRUE(GameFunction::IsHeroComplete("Ann"));
    User().mMyHeroInfos.clear();
    EXPECT_FALSE(GameFunction::IsHeroComplete("Cat")) << "who has one star only can be hired once";
}

TEST_F(HeroesTest, TheFirstDrawsAreFixed) {
    // A wait of 1000 is far over the floor of 30 and would force quality 105, yet the list goes
    // first. Its third row names no goods and leads to the plain prize of the group, Gold 7.
    User().mDrawCardHeroTimes[105] = 1000;
    static constexpr const char* results[] = {"Hero Cat 0", "Props Gold 3", "Props Gold 7"};
    for (int i = 0; i < 3; ++i) {
        User().mDrawCardListHeroIndex = i + 1;
        EXPECT_EQ(Draw(), results[i]);
    }
}

TEST_F(HeroesTest, LongWaitsAreRewarded) {
    // Quality 100 is due at every draw, but no chapter has opened it yet.
    EXPECT_EQ(Many([] { return Draw(); }), Set{"Props Gold 7"});
    // 10 draws without one add nothing, from the 11th on each adds to the weight.
    User().mDrawCardHeroTimes[105] = 10;
    EXPECT_EQ(Many([] { return Draw(); }), Set{"Props Gold 7"});
    // The two draws beyond ten have added weight for quality 105. It now competes with the gold,
    // whose weight is 1, so both turn up.
    User().mDrawCardHeroTimes[105] = 12;
    EXPECT_EQ(Many([] { return Draw(); }), (Set{"Props Gold 7", "Hero Bob 0"})) << "Cat comes with a later chapter";
    // This is the thirtieth draw, and at the floor of 30 the quality is certain.
    User().mDrawCardHeroTimes[105] = 29;
    EXPECT_EQ(Many([] { return Draw(ShopDrowBoxType::Share); }), Set{"Hero Bob 0"});
    // Now both waits are over. The lower number wins, although its row stands later in the table.
    User().mDrawCardHeroTimes[103] = 59;
    EXPECT_EQ(Many([] { return Draw(); }), Set{"Hero Ann 0"}) << "the better one first";
    auto fleet = [] { return Draw(ShopDrowBoxType::Fleet); };
    EXPECT_EQ(Many(fleet), (Set{"Props Gold 9", "Props Ticket 1"})) << "the fleet promises nothing";
    // The subscript alone creates the entry that counts as owning the ship, and the ticket for it
    // leaves the draw.
    User().mFleetShipInfos["Duck"];
    EXPECT_EQ(Many(fleet), Set{"Props Gold 9"}) << "no ship comes twice";

    // The forced sailor serves one draw and passes over every other rule. The next draw is back at
    // the promised Ann.
    RunningManager::Instance().GMShopHeroBoxNextHeroTypeID = "Cat";
    EXPECT_EQ(Draw(), "Hero Cat 0");
    EXPECT_EQ(Draw(), "Hero Ann 0");
}

TEST_F(HeroesTest, BadgesBuyWhomThePlayerKnows) {
    EXPECT_EQ(GameFunction::GetHeroBadgeShopInfos(), (List{"Ann", "Bob", "Cat"}));
    Own(1, "Bob1"), Own(2, "Bob1"), Own(3, "Cat1");  // no badges buy Cat
    // A limit of -1 means no limit. Two Bobs are listed twice, once for each record.
    EXPECT_EQ(GameFunction::GetHeroIDOnMyHerosByQuality(105, -1), (List{"Bob", "Bob"}));
    EXPECT_EQ(GameFunction::GetHeroIDOnMyHerosByQuality(105, 1), List{"Bob"});
    EXPECT_TRUE(GameFunction::GetHeroIDOnMyHerosByQuality(103, 5).empty());
    // Nobody of quality 103: that place goes to the next quality. The rest comes from the pool.
    auto offer = GameFunction::GetHeroBadgeShopInfos();
    ASSERT_EQ(offer.size(), 3u);
    EXPECT_EQ(List(offer.begin(), offer.begin() + 2), (List{"Bob", "Bob"}));
    // The pool doesn't repeat somebody who is already on offer.
    EXPECT_NE(offer[2], "Bob");

    // Bob and Cat are at their highest star, so badges could no longer improve them.
    Own(1, "Bob2"), Own(2, "Bob2");
    EXPECT_EQ(GameFunction::GetHeroBadgeShopInfos().at(0), "Ann") << "the only one with stars to gain";
}

TEST_F(HeroesTest, DropsFollowChapterAndScore) {
    // Card c opens in chapter 2, one later than the player's.
    EXPECT_EQ(Many(GameFunction::GetHeroDropIDOnShopBox), (Set{"a", "b"}));
    EXPECT_EQ(Many(GameFunction::GetSeaMapDropIDOnShopBox), Set{"bay"});
    // Each known drop adds its own score, 3 + 3, and the unknown one adds nothing. That reaches
    // the 6 that reef asks for.
    User().mSeaMapDropIDs = {"bay", "?", "bay"};
    EXPECT_EQ(GameFunction::GetSeaMapDropIDScore(), 6);
    EXPECT_TRUE(Many(GameFunction::GetSeaMapDropIDOnShopBox).contains("reef"));
    User().mUnlockChapterID = 0;
    // With nothing open the answer is an empty id.
    EXPECT_EQ(GameFunction::GetHeroDropIDOnShopBox(), "");
    EXPECT_EQ(GameFunction::GetSeaMapDropIDOnShopBox(), "");
}

}  // namespace
