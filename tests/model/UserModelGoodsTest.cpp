/*
 * Checks the counts and progress in the player's record: props, heroes, guns, treasures, sea
 * chapters, dungeons and card draws. The tests change User() through its methods, or set its
 * fields directly to build a starting point, and then read the fields back. Several loops carry
 * state from one round to the next, so their cases can't be reordered. Much of what is checked
 * concerns limits: sums that stop at the largest integer, levels that stop at the end of their
 * table, and progress that must not go backwards.
 */
#include "PlayerTest.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticTreasureUpLevel.h"
#include "core/Utils/Parse.h"

namespace {

class UserModelGoodsTest : public PlayerTest {};

TEST_F(UserModelGoodsTest, OnlyWhatIsGrantedInPlayCountsForTheTotal) {
    User().Init();
    User().UpdateProps("Gem", 5);
    // The balance may fall below zero, while spending leaves the total at 5.
    User().UpdateProps("Gem", -7);
    EXPECT_EQ(Props("Gem"), -2);
    EXPECT_EQ(User().mTotalProps.at("Gem"), 5);
    User().UpdateProps("Gem", INT64_MAX);
    // The first grant brings -2 up to INT64_MAX - 2, and the second would overflow if the sum were
    // not held at the maximum.
    User().UpdateProps("Gem", INT64_MAX);
    EXPECT_EQ(Props("Gem"), INT64_MAX) << "a count must not wrap round";
}

TEST_F(UserModelGoodsTest, AClockSetBackCostsNobody) {
    size_t crew = User().mMyHeroInfos.size();
    int64_t now = Clock::Now();
    for (size_t i = 1; i <= 3; ++i) {
        Restart();  // numbers its ids anew
        // With the same time and the same numbering, a new hero could get the uid of an earlier
        // one and replace it in the map; the growing crew shows that this doesn't happen.
        Clock::SetNow(now);
        User().AddMyHero("Hero1001_1");
        EXPECT_EQ(User().mMyHeroInfos.size(), crew + i);
    }
}

TEST_F(UserModelGoodsTest, GunsChangeSidesInWholePairs) {
    // Slots 1 and 2 form a pair and swap. Slots 3 and 4 stay because slot 4 has 0 in its second
    // field, and slot 5 has no partner.
    for (int slot = 1; slot <= 5; ++slot) User().mGunSlotInfos[slot] = {slot, slot == 4 ? 0 : 1, std::to_string(slot)};
    EXPECT_EQ(User().ExchangeGunRack(), (std::vector{1, 2}));
    std::string guns;
    for (auto& [slot, gun] : User().mGunSlotInfos) guns += gun.gunID;
    EXPECT_EQ(guns, "21345");
}

TEST_F(UserModelGoodsTest, AGunKeepsItsBestAptitude) {
    for (auto [drawn, kept] : {std::pair(50, 50), {40, 50}, {60, 60}}) {
        User().mDataIsChanged = false;
        User().AddMyGunInfo("G", drawn);
        EXPECT_EQ(User().mMyGunInfos.at("G").gunAptitude, kept);
        // The record counts as changed only when the draw is kept: 50 is new, 40 is worse than 50,
        // and 60 is better.
        EXPECT_EQ(User().mDataIsChanged, drawn == kept);
        User().ClearNewGunRed("G");
        EXPECT_FALSE(User().mNewGunRedIds.at("G"));
    }
}

TEST_F(UserModelGoodsTest, TreasuresRiseToTheHighestLevel) {
    int highest = StaticDataInterface::TreasureUpLevel->LastKey();
    for (int i = 0; i < highest + 5; ++i) User().UpLevelTreasure("T");
    EXPECT_EQ(User().mTreasureInfos.at("T").level, highest);
    User().AddTreasure("U");
    User().AddTreasureExp("U", INT32_MAX);
    EXPECT_EQ(User().mTreasureInfos.at("U").level, highest);
    // Experience left over at the highest level is dropped, not saved up.
    EXPECT_EQ(User().mTreasureInfos.at("U").exp, 0);
}

TEST_F(UserModelGoodsTest, EveryFightOfTheVoyageCanBeWonInTurn) {
    auto chapters = StaticDataInterface::Chapter->Rows();
    chapters.push_back(chapters.back());  // the last waters go on for ever
    int sea = 1;
    // A lost fight must not move the player on, so the loop still begins at sea 1 and its first
    // level.
    User().EndBattle(false);
    for (auto* chapter : chapters) {
        for (int level : Utils::ParseIntStrings(chapter->BattleLevelID, ';')) {
            EXPECT_EQ(User().mUnlockChapterID, sea);
            EXPECT_EQ(User().mUnlcokLevelID, level);
            EXPECT_EQ(User().mChapterState, ChapterState::None);
            User().mSailExplore = 50;
            User().EndBattle(true);
        }
        EXPECT_EQ(User().mChapterState, ChapterState::WaitEnd);
        EXPECT_EQ(User().mSailExplore, 0);
        // Winning the last fight only sets WaitEnd; this call is what opens the next sea. In the
        // extra round the sea number still rises, while the levels are those of the last row
        // again.
        User().EndBattleState();
        ++sea;
    }
}

TEST_F(UserModelGoodsTest, WhoHadClearedAllSeasGoesOnInTheFirstNewOne) {
    struct {
        int chapter, level, nextChapter, nextLevel;
    } cases[] = {{4, 100301, 4, 100401},  // when there were three
                 {6, 100304, 4, 100401},
                 {3, 100304, 3, 100304},
                 {7, 100502, 7, 100502}};
    for (auto& one : cases) {
        // Both fields are set anew before Init, so no case leans on the result of the one before.
        User().mUnlockChapterID = one.chapter;
        User().mUnlcokLevelID = one.level;
        User().Init();
        EXPECT_EQ(User().mUnlockChapterID, one.nextChapter);
        EXPECT_EQ(User().mUnlcokLevelID, one.nextLevel);
    }
}

TEST_F(UserModelGoodsTest, TrialsOpenOneByOne) {
    User().mDungeonInfos[1] = {1, 3};
    User().UpdateDuneonWaveTimes(1, 7);
    User().UpdateDuneonWaveTimes(1, 4);
    struct {
        int cleared, open, waves;
    } cases[] = {{2, 3, 7}, {3, 4, 0}, {3, 4, 0}};
    for (auto& [cleared, open, waves] : cases) {
        User().EndDungeon(1, cleared);
        EXPECT_EQ(User().mDungeonInfos.at(1).unlockDiff, open);
        EXPECT_EQ(User().mDungeonInfos.at(1).maxWaveTimes, waves);
    }
}

TEST_F(UserModelGoodsTest, ADrawnQualityBeginsToCountAnew) {
    for (int quality : {100, 101, 102}) User().DrawCardHeroMantisOnce(quality);
    User().ClearDrawCardHeroMantisTimes(101);
    EXPECT_EQ(User().mDrawCardHeroTimes.at(100), 1);
    EXPECT_EQ(User().mDrawCardHeroTimes.at(101), 0);
    // Clearing 101 leaves 102 at 0 as well, while the lower 100 keeps its one draw.
    EXPECT_EQ(User().mDrawCardHeroTimes.at(102), 0);
}

}  // namespace
