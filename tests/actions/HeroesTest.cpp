/*
 * Follows sailors from joining the deck through levels and stars to being reset, by running the
 * actions on the one hero that the player starts with and on newcomers. Levels and counts are
 * written directly into User() between the calls, so later expectations rest on the state that
 * earlier steps left.
 */
#include "actions/Heroes.h"

#include "ActionTest.h"
#include "actions/Cabins.h"

namespace {

using namespace ApiHelper;

struct HeroActionTest : ActionTest {
    // Returns the live list, not a copy, so each use sees what the last action did to it.
    static std::vector<int64_t>& Deck() { return User().mShipBuildInfos.at(ShipBuildType::Deck).heroUIDs; }
};

TEST_F(HeroActionTest, ANewcomerTakesAFreePlaceOnDeckAndASecondOneOfHisKindIsACard) {
    ASSERT_EQ(Deck().size(), 1u) << "two can stand there";
    User().mChallengeTaskDayIndex = 7;
    auto joined = AddMyHero("Hero1002");
    EXPECT_EQ(Listed(joined), "Hero:Hero1002 1");
    auto hero = joined[0].parameters.at("heroInfo").Get<std::shared_ptr<HeroBaseInfo>>();
    EXPECT_EQ(hero->heroID, "Hero1002_1");
    EXPECT_EQ(Deck().back(), hero->uid);
    EXPECT_EQ(User().mAllChallengeTaskInfos.at("Task_1_701").times, 2) << "the crew's stars";
    EXPECT_EQ(Listed(AddMyHero("Hero1002")), "Hero1002 1");
    EXPECT_EQ(User().mMyHeroInfos.size(), 2u);

    // Here auto makes a copy, without which the comparison below would hold the list against
    // itself.
    auto crew = Deck();
    AddMyHero("Hero1003");
    EXPECT_EQ(Deck(), crew) << "no place is left";
    EXPECT_TRUE(AddMyHero("none").empty());

    // With one of two places free, the check has to fill it from the heroes who are not on deck.
    ShipBuildOffWarHero(crew[0]);
    CheckAutoOnWarHero(-1);
    EXPECT_EQ(Deck().size(), 2u) << "whoever is free";
}

TEST_F(HeroActionTest, LevelsCostFoodAndWaitForTheirChapter) {
    int64_t uid = Deck()[0];
    EXPECT_EQ(Call(UpLevelHero, int64_t(5)), "10 不存在的英雄UID");
    EXPECT_EQ(Call(UpLevelHero, uid), "10 食物不足");
    Give("Food", 1000);
    EXPECT_EQ(Call(UpLevelHero, uid), "0");
    EXPECT_EQ(Props("Food"), 960);
    User().mMyHeroInfos.at(uid).level = 6;
    EXPECT_EQ(Call(UpLevelHero, uid), "10 已达最大等级上限");
    EXPECT_EQ(User().mMyHeroInfos.at(uid).level, 6);

    Give("VipResourceUp", 1);
    // The refund follows the level, not what was really paid: only 40 food were spent, but level 6
    // gives back 305. The privilege given above must not raise it.
    EXPECT_EQ(Call(ReBronMyhero, uid), "0 Food 305");
    EXPECT_EQ(Props("Food"), 960 + 305) << "what the levels cost, no more";
    EXPECT_EQ(Call(ReBronMyhero, uid), "0") << "nothing to give back";
    EXPECT_EQ(Call(ReBronMyhero, int64_t(5)), "10");
}

TEST_F(HeroActionTest, TheLastStarTurnsSpareCardsIntoBadges) {
    int64_t uid = Deck()[0];
    Give("Hero1001", 1);
    EXPECT_EQ(Call(UpStarHero, uid), "10 阿橹不足");
    Give("Hero1001", 9);
    // Nine cards are enough for two rises. The second reaches the highest star, and only its
    // answer names badges.
    EXPECT_EQ(Call(UpStarHero, uid), "0");
    EXPECT_EQ(Call(UpStarHero, uid), "0 HeroBadge 6");
    EXPECT_EQ(Props("Hero1001"), 3);
    EXPECT_EQ(Call(UpStarHero, uid), "10 已达最大星级");
}

}  // namespace
