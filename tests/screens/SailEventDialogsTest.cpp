/*
 * Checks the windows that events at sea open: what they show, give and take, and whether the ship
 * sails on afterwards. The fixture enters the game, a test writes the player's records directly,
 * brings the ship to an event with SailTo or opens a window with Open, presses controls by their
 * path and reads the records again. Run lets game time pass, so that windows come and go; a check
 * between Press and Run sees what the tap did at once. Rounds of a loop share one player and one
 * set of windows, so they reset what they count.
 */
#include "GameTest.h"
#include "StaticData/StaticConfig.h"
#include "actions/Battles.h"
#include "actions/Compass.h"
#include "battle/BattleManager.h"
#include "core/Dialogs.h"
#include "engine/controls/Slider.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/ChallengeType.h"
#include "rules/Gifts.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"

namespace {

// What can be met at sea, opened where the ship lies.
class SailEventDialogsTest : public GameTest {
  protected:
    SailEventDialogsTest() { EnterGame(); }
};

TEST_F(SailEventDialogsTest, StallsShowOnlyWhatTheyHave) {
    auto& market = *SailTo(SailRouteEventType::Market).marketInfo;
    // Two stalls, the second with goods that nobody knows. It is reported as an error and stays
    // hidden, so one item is left to count.
    market.marketGoodsInfos = {{"Market01"}, {"gone"}};
    ExpectError("gone");
    Run(2);
    int shown = 0;
    // The path finds one item; its siblings under the same parent are the other stalls, shown or
    // not.
    for (auto* item : Game::Find("MarketDialog/mGoodsItems")->Parent()->Children()) shown += item->IsActive();
    EXPECT_EQ(shown, 1);
    // Just the price: after the purchase no Gold is left, and ten SeaMap are there.
    Player().mProps["Gold"] = 300;
    ExpectError("gone");
    Press("MarketDialog/buy");
    Run(1);
    Press("ShowRewardPropsDialog/ok");
    Run(0.5f);
    EXPECT_FALSE(IsShown("MarketDialog/buy"));
    // A tap on the stall that is sold out must change nothing, so there are still ten SeaMap and
    // not twenty.
    Press("MarketDialog/buyed");
    EXPECT_EQ(Owned("Gold"), 0);
    EXPECT_EQ(Owned("SeaMap"), 10);
}

TEST_F(SailEventDialogsTest, TheSliderGoesAsFarAsTheHoldDoes) {
    SailTo(SailRouteEventType::Trade);
    RunningManager::Instance().mShipFinialAttribute[AttributeType::ShipCapacity] = 10;
    // Of ten places three are taken, so seven more can be bought (type 1), while only the three on
    // board can be sold (type 2).
    Player().mDealGoodsIDs["CargoSalt"] = 3;
    // The count is rounded down, but never below one: 0.28 of 7 is 1.96 and shows 1, 0.3 of 7 is
    // 2.1 and shows 2, and 0 still shows 1.
    const struct {
        int type;
        float slider;
        const char* count;
    } cases[] = {{1, 0, "1"}, {1, 0.28f, "1"}, {1, 0.3f, "2"}, {1, 1, "7"}, {2, 1, "3"}};
    for (auto& one : cases) {
        Open(Constant::TradeDealDialog, {{"dealType", one.type}, {"tradeGoodsInfo", TradeGoodsInfo{"CargoSalt", 5}}});
        Game::Find("TradeDealDialog")->GetBelow<Slider>()->SetValue(one.slider);
        EXPECT_EQ(TextAt("TradeDealDialog/mDealCount"), one.count) << one.type << " " << one.slider;
        // Closed after each case, so that the next one finds its own window and slider and not
        // those of the last.
        DialogManager::Instance().DestroyAllDialog();
        Run(0.5f);
    }
}

TEST_F(SailEventDialogsTest, AnEmptyChestKeepsNobody) {
    // Emptied before any time passes, so the window never gets to see a reward. Nothing is pressed
    // afterwards: the ship has to leave by itself.
    SailTo(SailRouteEventType::BoxIsland).boxIslandInfo->rewardInfos.clear();
    Run(2);
    Run(4);
    EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
    EXPECT_FALSE(Route().isArrived);
}

// A phone that lies there alone sails on. That mustn't look as if somebody had played on it.
TEST_F(SailEventDialogsTest, WhatComesByItselfIsNothingThatThePlayerDid) {
    auto& player = Player();
    // Saves first, so that what an earlier round or the setup has changed isn't laid to this one.
    // Windows are closed and the ship is sent on only after the check, since that is the test's
    // own doing and merely prepares the next round.
    auto expectUntouched = [&](auto happens) {
        player.SaveData();
        player.isUnattended = true;
        happens();
        Run(3);
        EXPECT_TRUE(player.IsOnlyOlder());
        DialogManager::Instance().DestroyAllDialog();
        ApiHelper::GoOnSail();
        Run(0.5f);
    };
    // Goes by the numbers of the enumeration, from Battle up to but without CatchAnimal, so a kind
    // put in between is tested as well.
    for (int type = int(SailRouteEventType::Battle); type < int(SailRouteEventType::CatchAnimal); ++type) {
        auto event = SailRouteEventType(type);
        SCOPED_TRACE(EnumName(event));
        expectUntouched([=] { SailTo(event); });
    }
    expectUntouched([] { GameFunction::AutoOpenGiftPush("HeroOffer1"); });
    // Kept before the save inside expectUntouched, so the result is part of the records. Nothing
    // but time passes then, and the level must be 0 afterwards: the result has been used up
    // without counting as something the player did.
    player.KeepFightResult({101, BattleType::Dungeon, true});
    expectUntouched([] {});
    EXPECT_EQ(player.mFightResult.levelID, 0);
}

TEST_F(SailEventDialogsTest, AFightBreaksSalvagingOff) {
    SailTo(SailRouteEventType::DriftingGroup);
    Run(2);
    EXPECT_TRUE(IsShown("GoOnSail"));
    Press("SailEventEntryDialog/startEvent");
    Run(1);
    EXPECT_FALSE(IsShown("GoOnSail"));
    // The fight comes to the callback, which enters it, while the salvaging begun above is still
    // going on.
    ApiHelper::StartBattle(
        100101, Always([](int, const BattleChapterData& fight) { BattleScene::Instance().EnterFight(fight); }));
    Run(22);  // salvaging would be over
    EXPECT_FALSE(IsShown("SalvageClearDialog"));
    EXPECT_FALSE(BattleManager::Instance().mIsSail);
    BattleScene::Instance().LeaveFight();
    // Back at sea, the salvaging has to end with its closing window. If the window of the event
    // came instead, the same goods could be fetched twice.
    Run(1.5f);
    EXPECT_FALSE(IsShown("SailEventEntryDialog")) << "the same goods again";
    Press("SalvageClearDialog/GoOn");
    Run(0.5f);
    EXPECT_FALSE(Route().isArrived);
}

TEST_F(SailEventDialogsTest, NobodyIsTornOutOfAnotherScreen) {
    // Lets time pass under a window that is already open: the awaited one must hold back, and come
    // within two seconds once nothing is in its way. It is used for both moments at which
    // something opens by itself, the arrival (2 seconds) and the end of salvaging (22 seconds).
    auto comeBackAfter = [](float seconds, const std::string& waiting) {
        Run(seconds);
        EXPECT_FALSE(IsShown(waiting));
        DialogManager::Instance().DestroyAllDialog();
        Run(2);
        EXPECT_TRUE(IsShown(waiting));
    };
    Open(Constant::MainTaskDialog);
    SailTo(SailRouteEventType::DriftingGroup);
    comeBackAfter(2, "SailEventEntryDialog");
    Press("SailEventEntryDialog/startEvent");
    Run(1);
    Open(Constant::MainTaskDialog);
    comeBackAfter(22, "SalvageClearDialog");
}

TEST_F(SailEventDialogsTest, TheOverlordWaitsForTheFightsBeforeHis) {
    // Everything else is the same in both rounds, so only the level reached decides. With 100102
    // the tap leaves the window open and the ship sailing; with 100105 the fight begins and the
    // window is gone.
    for (int unlocked : {100102, 100105}) {
        Player().mUnlcokLevelID = unlocked;
        Player().mSailExplore = 100;
        Open(Constant::ChallengeDialog,
             {{"chapterID", 1}, {"levelInfo", LevelInfo{100105}}, {"challengeType", ChallengeType::BossChallenge}});
        Press("ChallengeDialog/Challenge");
        Run(1);
        bool isNext = unlocked == 100105;
        EXPECT_EQ(IsShown("ChallengeDialog"), !isNext);
        EXPECT_EQ(BattleManager::Instance().mIsSail, !isNext);
        DialogManager::Instance().DestroyAllDialog();
        Run(0.5f);
    }
}

TEST_F(SailEventDialogsTest, NoWindowStaysOverAFight) {
    // This window lies underneath and has nothing to do with the fight. It has to go as well, not
    // only the one whose button is pressed.
    Open(Constant::MainTaskDialog, {});
    Open(Constant::ChallengeDialog,
         {{"levelInfo", LevelInfo{501001}}, {"challengeType", ChallengeType::NormalChallenge}});
    Press("ChallengeDialog/Challenge");
    Run(1);
    EXPECT_FALSE(BattleManager::Instance().mIsSail);
    EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
}

TEST_F(SailEventDialogsTest, AStoryIsAnsweredOnce) {
    // Agreeing takes one of the points and brings wood, refusing keeps them and brings gold. With
    // no points left, agreeing brings the same wood for one advertisement.
    const struct {
        const char* answer;
        int64_t points, pointsAfter, wood, gold, ads;
    } cases[] = {{"agree", 2, 1, 240, 0, 0},  // eight minutes of it; twice as much from the third sea on
                 {"disagree", 2, 2, 0, 48, 0},
                 {"agree", 0, 0, 240, 0, 1}};
    for (auto& one : cases) {
        SCOPED_TRACE(fmt::format("{} with {}", one.answer, one.points));
        Player().mTrainEventInfos.clear();
        Player().mTrainEventInfos.Add(7, {7, 4, 4});  // a raft of wood
        Player().mTrainEventPointCount = one.points;
        Player().mFunctionDayAds.clear();
        Open(Constant::EventDialog, {{"eventUid", 7}});
        // Set to nothing after the window has opened and before the answer, so that what is owned
        // afterwards is just what the answer brought.
        Player().mProps["Wood"] = Player().mProps["Gold"] = 0;
        EXPECT_EQ(IsShown("EventDialog/agree/mAdsTimes"), one.points == 0);
        Press(std::string("EventDialog/") + one.answer);
        EXPECT_EQ(Owned("Wood"), one.wood);
        EXPECT_EQ(Owned("Gold"), one.gold);
        Run(1);
        EXPECT_EQ(Player().mTrainEventPointCount, one.pointsAfter);
        EXPECT_EQ(Player().mFunctionDayAds.size(), size_t(one.ads));
        EXPECT_FALSE(IsShown("EventDialog"));
    }
    Player().mFunctionDayAds.clear();
    Open(Constant::EventDialog, {{"eventUid", 7}});  // it is gone by now
    // The last round left no points, so agreeing would cost an advertisement if the window still
    // took an answer.
    Press("EventDialog/agree");
    Press("EventDialog/disagree");
    Run(1);
    EXPECT_TRUE(Player().mFunctionDayAds.empty()) << "an advertisement for nothing";
}

TEST_F(SailEventDialogsTest, TheCompassTakesNoAdvertisementInVain) {
    Player().mShipCompassTimes = 0;
    int most = StaticDataInterface::Configs->GetIntDataById("CompassAdCount");
    // The tries are set to 0 only before the loop. One short of the limit, the advertisement
    // brings three and the window closes. At the limit there must still be three and not six, no
    // advertisement is counted, and the window stays.
    for (int watched : {most - 1, most}) {
        Player().mShipCompassAdCount = watched;
        Player().mFunctionDayAds.clear();
        Open(Constant::CompassAdDialog);
        Press("CompassAdDialog/AdBtn");
        Run(0.5f);
        EXPECT_EQ(Player().mShipCompassTimes, 3);
        EXPECT_EQ(Player().mFunctionDayAds.size(), watched < most ? 1u : 0u);
        EXPECT_EQ(IsShown("CompassAdDialog"), watched == most);
    }
}

TEST_F(SailEventDialogsTest, TheHoldIsUnloadedOnce) {
    SailTo(SailRouteEventType::ReceiveSalvageReward);
    Player().mSalvageGoodsIDs.assign(25, "10001");
    Run(2);
    Press("VoyageSettlementDialog/GetRewardBtn");
    // Checked before any time passes: the hold is empty as soon as the button is pressed, so a
    // second tap finds nothing to take.
    EXPECT_TRUE(Player().mSalvageGoodsIDs.empty());
    Run(1);
    Press("VoyageSettlementDialog/Skip");
    Run(1);
    EXPECT_FALSE(IsShown("VoyageSettlementDialog/Skip"));
    // Noted when the rewards have come in. The button that closes the window must add nothing to
    // them.
    int64_t gold = Owned("Gold"), wood = Owned("Wood");
    Press("VoyageSettlementDialog/ButtonClick");
    Run(1);
    EXPECT_EQ(Owned("Gold") + Owned("Wood"), gold + wood);
    EXPECT_FALSE(IsShown("VoyageSettlementDialog"));
}

}  // namespace
