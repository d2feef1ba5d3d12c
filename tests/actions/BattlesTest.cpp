/*
 * Plays fights, chapters and dungeons through their start and end actions, then reads both the
 * answer and the player's saved progress. A fight's end pays and moves the unlocked level on, the
 * last fight of a chapter leaves a chest waiting, and EndBattleState hands that chest out.
 * Dungeons keep their own record of stages reached, difficulty unlocked and tries left today. The
 * tests set progress directly where playing up to it would take many calls.
 */
#include "actions/Battles.h"

#include "ActionTest.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "core/Utils/Parse.h"

namespace {

using namespace ApiHelper;
using StaticDataInterface::Chapter;

struct BattleActionTest : ActionTest {};

TEST_F(BattleActionTest, OnlyWonFightsPayAndLeadOn) {
    EXPECT_EQ(Call(StartBattle, 1), "10 不存在的关卡1");
    EXPECT_EQ(Call(StartBattle, 100101), "0");
    EXPECT_EQ(Call(EndBattle, 100101, false, 1), "0");
    EXPECT_EQ(User().mUnlcokLevelID, 100101);
    int64_t gold = Props("Gold");
    std::string once = Call(EndBattle, 100101, true, 1);
    int64_t won = Props("Gold") - gold;
    EXPECT_GT(won, 0) << once;
    EXPECT_EQ(User().mUnlcokLevelID, 100102);
    Call(EndBattleChallage, 100101, true, 3);
    // One win through EndBattle and three through the challenge make four times the single reward.
    EXPECT_EQ(Props("Gold"), gold + 4 * won);
    EXPECT_EQ(User().mUnlcokLevelID, 100102) << "a challenge leads nowhere";
}

TEST_F(BattleActionTest, AChapterEndsWithItsLastFight) {
    User().mUnlcokLevelID = 100105;
    Call(EndBattle, 100105, true, 1);
    EXPECT_EQ(User().mUnlockChapterID, 2);
    EXPECT_EQ(User().mChapterState, ChapterState::WaitEnd);
    EXPECT_EQ(Call(EndBattleState).substr(0, 2), "0 ");
    EXPECT_EQ(User().mChapterState, ChapterState::None);
}

TEST_F(BattleActionTest, TheLastSeaPaysAgainWhenItIsExploredAnew) {
    auto fights = Utils::ParseIntStrings(Chapter->GetLastChapter()->BattleLevelID, ';');
    User().mUnlockChapterID = Chapter->GetLastChapter()->Id;
    User().mUnlcokLevelID = fights.back();
    // The voyage must be far enough along before a fight can start; with 0 only the first one of
    // the chapter is in reach.
    User().mSailExplore = 100;
    // The declarators run from left to right, so the fight is won before its chest is opened.
    std::string won = Call(EndBattle, fights.back(), true, 1), chest = Call(EndBattleState), again;
    for (int fight : fights) {
        EXPECT_EQ(Call(StartBattle, fight) == "0", fight == fights.front()) << "the others lie farther away";
        User().mSailExplore = 100;
        EXPECT_EQ(Call(StartBattle, fight), "0");
        User().mSailExplore = 0;
        // The variable is overwritten on each pass and ends up holding the reward of the last
        // fight, the same one that gave the first reward.
        again = Call(EndBattle, fight, true, 1);
    }
    EXPECT_EQ(again, won);
    EXPECT_EQ(Call(EndBattleState), chest);
}

TEST_F(BattleActionTest, WavesPayEachStageOnceAndDamageEveryTime) {
    // The rows run in order on one player. Dungeon 101 remembers the stage reached: after stage 2,
    // stage 3 pays only its own part, and a repeat or a lower stage pays nothing. Dungeon 201 pays
    // the same again.
    struct {
        int dungeon, stage;
        const char* received;
    } cases[] = {{101, 2, "0 Gold 120;Gold 120"},
                 {101, 3, "0 TechnologyPoint 8"},
                 {101, 3, "0"},
                 {101, 1, "0"},
                 {201, 2, "0 Wood 40;Wood 40"},
                 {201, 2, "0 Wood 40;Wood 40"},
                 {1, 3, "10 不存在的副本id：1"}};
    for (auto& c : cases) EXPECT_EQ(Call(EndDungeon, c.dungeon, c.stage), c.received) << c.dungeon << " " << c.stage;
    EXPECT_EQ(Call(StartDungeon, 102), "10 该副本难度未解锁");
    // Reaching stage 10 of 101 raises the unlocked difficulty to 2, which opens 102.
    Call(EndDungeon, 101, 10);
    EXPECT_EQ(User().mDungeonInfos.at(1).unlockDiff, 2);

    EXPECT_EQ(Call(StartDungeon, 102), "0");
    EXPECT_EQ(Call(StartDungeon, 102), "0");
    EXPECT_EQ(Call(StartDungeon, 102), "10 该副本今日次数已用完");
    // Two starts a day are free, and the added try allows exactly the one that follows.
    Call(AddChallengeDungeonCount, DungeonsType::WavesType);
    EXPECT_EQ(Call(StartDungeon, 102), "0");
}

TEST_F(BattleActionTest, AClearedTrialPaysOnceADay) {
    EXPECT_EQ(Call(ReceiveDungeonReward, 101, 2), "10 请先通关此副本");
    User().mDungeonRewardInfos[101] = true;
    EXPECT_EQ(Call(ReceiveDungeonReward, 101, 2), "0 Gold 1920;TechnologyPoint 60");
    EXPECT_EQ(Call(ReceiveDungeonReward, 101, 2), "10 该奖励已经领取过了");
}

}  // namespace
