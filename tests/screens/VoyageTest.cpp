/*
 * Sails complete legs of a voyage and checks that every place can be reached, played and left
 * again. SailByCompass fixes the next event, presses the compass, picks the matching point and
 * runs until the ship arrives; the test then taps through what opens there. Route() holds the
 * shared state: while an event lies ahead, eventInfos has one entry more than eventIndex, and once
 * it is left the two are equal. The next leg can only begin from that second state, so a case that
 * isn't finished would spoil those after it.
 */
#include "GameTest.h"
#include "StaticData/SailRouteEventType.h"
#include "battle/BattleManager.h"
#include "core/GameSettings.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/BattleData.h"
#include "scene/BattleScene.h"
#include "screens/voyage/ExplorePointItem.h"
#include "ui/DialogManager.h"

namespace {

using enum SailRouteEventType;

// Voyages from tap to tap: the compass, a place, what happens there, and on.
class VoyageTest : public GameTest {
  protected:
    VoyageTest() {
        EnterGame();
        Player().mShipBuildInfos[ShipBuildType::Rudder].buildLevel = 1;
        GameSettings::Instance().GM_TOOL_ENBALE = true;  // lets the test wish for an event
    }

    // Finds a point on the screen that stands for this event, or null while there is none, so it
    // also serves as the condition to wait for. Inactive points are passed over.
    static ExplorePointItem* Offer(SailRouteEventType event) {
        for (auto* item : Game::Find("MainDialog")->GetAllBelow<ExplorePointItem>())
            if (item->object->IsActiveInTree() && item->EventID() == int(event)) return item;
        return nullptr;
    }
    // A failed ASSERT leaves only this helper, not the test that called it. A caller that must
    // stop as well wraps the call in ASSERT_NO_FATAL_FAILURE.
    void SailByCompass(SailRouteEventType event) {
        RunningManager::Instance().GMNextSailEventID = int(event);
        Player().mShipCompassTimes = 1;
        Press("ExploreBtn");
        ASSERT_TRUE(RunUntil([&] { return Offer(event); }, 15));
        Run(2);  // until the others are out, too
        Object& wanted = *Offer(event)->object;
        // Press finds its target by name, and the points don't have names that tell them apart.
        // The chosen one is called "wanted" just for the press and then gets its old name back.
        std::string name = std::exchange(wanted.name, "wanted");
        Press("wanted");
        wanted.name = name;
        Run(2);
        // Choosing adds exactly one event ahead: at index 0 the list has one entry, at index 1
        // two.
        ASSERT_EQ(int(Route().eventInfos.size()), Route().eventIndex + 1);
        int uses = Player().mShipCompassExecTimes;
        // The compass is pressed again while the ship sails; it must neither use up a turn nor
        // open a dialog.
        Press("ExploreBtn");
        EXPECT_EQ(Player().mShipCompassExecTimes, uses) << "she is under way";
        EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
        ASSERT_TRUE(RunUntil([] { return Route().isArrived; }, 200));
    }
};

TEST_F(VoyageTest, EachEventIsFoundPlayedAndLeft) {
    // Each row lists the taps from arrival to departure in order. An empty string is no tap but
    // the moment when the test itself ends the fight.
    const struct {
        SailRouteEventType event;
        std::vector<const char*> taps;
    } cases[] = {
        {Battle, {"ChallengeDialog/Challenge", "", "ChapterEndDialog/OneReward"}},
        {EliteBattle, {"ChallengeDialog/Challenge", "", "ChapterEndDialog/OneReward"}},
        {Pub, {"PubDialog/buy", "SturdyCrewDialog/Close", "ShowRewardPropsDialog/ok", "PubDialog/GoOn"}},
        {Trade, {"TradeDialog/ButtonClick", "TradeDealDialog/buy", "ShowRewardPropsDialog/ok", "TradeDialog/GoOn"}},
        {Market, {"MarketDialog/buy", "ShowRewardPropsDialog/ok", "MarketDialog/GoOn"}},
        {Tribe, {"TribeDialog/goldBuy", "ShowRewardPropsDialog/ok", "TribeDialog/GoOn"}},
        {Altar, {"AltarDialog/goldBuy", "ShowRewardPropsDialog/ok", "AltarDialog/GoOn"}},
        {BoxIsland, {"ShowRewardPropsDialog/ok"}},
        {ReceiveSalvageReward,
         {"VoyageSettlementDialog/GetRewardBtn", "VoyageSettlementDialog/ButtonClick", "GoOnSail"}},
        {DriftingGroup, {"SailEventEntryDialog/startEvent", "SalvageClearDialog/GoOn"}},
        {FoodField, {"ShowRewardPropsDialog/ok"}},
        {DiamondField, {"ShowRewardPropsDialog/ok"}},
        {WoodField, {"ShowRewardPropsDialog/ok"}},
        {HuangJinKuangGong, {"HuangJinKuangGongDialog/startGame", "HuangJinKuangGongDialog/back", "PopComponent/ok"}},
        {RescueBoat,
         {"JiuYuanXiaoChuan/start", "JiuYuanXiaoChuan/back", "PopComponent/ok", "JYXCBoatGameOverDialog/sail"}},
        {SanXianGuiDong,
         {"SanYuanGuiDongDialog/StartOnce", "SanYuanGuiDongDialog/StartGame", "SanYuanGuiDongDialog/Close",
          "PopComponent/ok"}},
        {CatchAnimal, {"m_GameStart/back", "PopComponent/ok", "MiniGameClearDialog/OneReward"}},
        {CutGrass, {"mStarObj/back", "PopComponent/ok", "MiniGameClearDialog/OneReward"}},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(EnumName(one.event));
        // All cases are played in one game and many of them buy something, so the purse and the
        // finds are filled again before each.
        for (auto* props : {"Gold", "Wood", "Food", "Diamond"}) Player().mProps[props] = 10000;
        Player().mSalvageGoodsIDs = {"10001", "10002"};
        ASSERT_NO_FATAL_FAILURE(SailByCompass(one.event));
        for (std::string tap : one.taps) {
            if (tap.empty()) {  // she wins
                Run(1);
                BattleManager::Instance().GameFinish(false);
                continue;
            }
            ASSERT_TRUE(RunUntil([&] { return IsShown(tap); }, 40)) << tap;
            Run(1.5f);  // until the clouds have gone
            Press(tap);
            Run(0.5f);
        }
        // The place counts as left only when the route is no longer at a stop and the last dialog
        // has closed.
        ASSERT_TRUE(RunUntil([] { return !Route().isArrived && !DialogManager::Instance().IsDialogExist(); }, 10));
        EXPECT_EQ(Route().eventIndex, int(Route().eventInfos.size()));
        float distance = Route().distance;
        // The state alone could look right with the ship standing still, so the distance must
        // really grow.
        ASSERT_TRUE(RunUntil([&] { return Route().distance > distance; }, 5));
        Run(1);
    }
}

TEST_F(VoyageTest, APlaceIsDiscoveredOnce) {
    Player().mProps["VipResourceUp"] = 1;  // a privilege adds to what is found
    int64_t gold = Owned("Gold");
    SailByCompass(Tribe);
    ASSERT_TRUE(RunUntil([] { return IsShown("DiscoveryRewardDialog"); }, 5));
    // Gold was noted before setting sail, so the dialog has to show the full gain, with the
    // privilege's part in it.
    EXPECT_EQ(TextAt("DiscoveryRewardDialog/mGold"), std::to_string(Owned("Gold") - gold));
    ASSERT_TRUE(RunUntil([] { return IsShown("TribeDialog"); }, 5));
    Run(1);
    Press("TribeDialog/close");
    Run(1);
    BattleManager::Instance().SailStart();  // as after a fight for the chapter
    // Looks every tenth of a second for two seconds, so that a second discovery can't slip by
    // between two checks.
    for (float time = 0; time < 2; time += 0.1f) {
        Run(0.1f);
        EXPECT_FALSE(IsShown("DiscoveryRewardDialog"));
    }
    EXPECT_TRUE(IsShown("TribeDialog"));
}

TEST_F(VoyageTest, AFightOnTheWayDoesNotMakeHerSlow) {
    RunningManager::Instance().AddSailRoutEvent(int(Pub));
    Run(1);
    BattleScene::Instance().StartFight(GameFunction::GetBattleData(100101, BattleType::LevelId));
    Run(1);
    BattleScene::Instance().LeaveFight();
    // The ship has to reach the pub within six seconds after the fight was broken off.
    EXPECT_TRUE(RunUntil([] { return Route().isArrived; }, 6));
}

TEST_F(VoyageTest, WhoHasNoUsesLeftCanGetMore) {
    Player().mShipCompassTimes = 0;
    Press("ExploreBtn");
    Run(0.5f);
    Press("CompassAdDialog/AdBtn");
    Run(0.5f);
    EXPECT_GE(Player().mShipCompassTimes, 3);
    // SailByCompass sets the number of uses to 1 itself, so this checks that nothing left open
    // blocks the next voyage; the uses gained are checked above.
    SailByCompass(Pub);
}

TEST_F(VoyageTest, AnEventThatNoTableKnowsIsNotOffered) {
    RunningManager::Instance().GMNextSailEventID = 777;
    // The error has to be announced before the press that causes it.
    ExpectError("no sail event 777");
    Press("ExploreBtn");
    ASSERT_TRUE(RunUntil([] { return Offer(Pub); }, 15));
    Run(2);
    // Any point will do here, since the check below only counts that one event was added.
    Press("point");
    Run(2);
    EXPECT_EQ(Route().eventInfos.size(), 1u);
}

}  // namespace
