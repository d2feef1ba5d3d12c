// What the crew and the player's taps do aboard, and what is left of it when a fight begins.

#include "OpenSeaTest.h"
#include "battle/effect/BattleBubbleData.h"
#include "battle/effect/BattleEffectGoldData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/parts/SeaComponents.h"
#include "battle/ship/BattleBuildingSalvageGunObjectData.h"
#include "battle/ship/BattleCrewObjectData.h"
#include "battle/ship/BattleTurretObjectData.h"
#include "core/Constant.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/SceneHelper.h"
#include "engine/object/Object.h"
#include "minigames/MiniGames.h"
#include "model/UserModel.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"

using enum ShipBuildType;

namespace {

class DeckTest : public OpenSeaTest {
  protected:
    DeckTest() {
        // The levels are set first, because the cabins appear during the second that follows.
        for (auto cabin : {SalvageGun, Rudder, Food, Fishing, Decomposing})
            Player().mShipBuildInfos[cabin].buildLevel = 1;
        Run(1);  // they appear
    }
    static BattleBuildingSalvageGunObjectData& Gun() {
        // at() throws when there is no gun yet, so a test that asks too early fails clearly.
        return *Session().GetAll<BattleBuildingSalvageGunObjectData>().at(0);
    }
    static BattleCrewObjectData& Sailor() { return *Session().GetCrewData().at(0); }
    // Nobody works by themselves.
    static void SendCrewAway() {
        for (auto* sailor : Session().GetCrewData()) sailor->End();
        // The session needs a little time to drop those who have ended.
        Run(0.1f);
    }
    // Counts the signs that can be seen: the single one a unit may have, and those in its list, as
    // for the hooks of the salvage gun. A unit without a body or a config counts as 0.
    static int BubblesOver(const BattleUnitObjectData& unit) {
        auto* config = unit.mBattleBaseObjectUnit ? unit.mBattleBaseObjectUnit->mBattleUnitConfig.get() : nullptr;
        if (!config) return 0;
        int count = config->mShipEventComponent && config->mShipEventComponent->object->IsActive();
        for (auto& bubble : config->mShipEventComponentList) count += bubble->object->IsActive();
        return count;
    }
    static int BubblesOnDeck() {
        int count = 0;
        Session().ForEachUnit([&](BattleUnitObjectData& unit) { count += BubblesOver(unit); });
        return count;
    }
    // The new one is taken from the end of the session's list. The reference does not keep it
    // alive, so a test that outlasts it needs a shared pointer.
    static BattleEffectGoldData& Float(Vec2 pos, const char* id = "10002") {
        BattleScene::Instance().CreateGoldUnit(pos, id);
        return *Session().GetAll<BattleEffectGoldData>().back();
    }
};

TEST_F(DeckTest, ASailorCooksWhatWasCaught) {
    int64_t food = Player().mProps["Food"];
    // The catch is followed stage by stage: the box leaves the deck, the stove needs work, the
    // work is done. Only then may the food have grown.
    Ship().ObtainFinishingBoxItem("20001");
    EXPECT_TRUE(RunUntil([] { return Ship().mFishingBoxId.empty(); }));
    EXPECT_TRUE(RunUntil([] { return Ship().Event(Food).mIsNeed; }));
    EXPECT_TRUE(RunUntil([] { return !Ship().Event(Food).mIsNeed; }));
    EXPECT_GT(Player().mProps["Food"], food);
}

// What is carried or cooked when a fight begins, or when the sailor leaves the deck, is cooked afterwards.
TEST_F(DeckTest, NoCatchIsLost) {
    // A need alone is not enough, since the stove may still be waiting. Somebody must be at it.
    auto isCooking = [] { return Ship().Event(Food).mIsNeed && !Ship().Event(Food).mCrew.expired(); };
    auto fight = [] {
        StartFight(100101);
        Run(5);
        EXPECT_EQ(BubblesOnDeck(), 0);
        // The fight is ended as won, and its dialogs are removed before going back to sea.
        Session().GameFinish(true);
        DialogManager::Instance().DestroyAllDialog();
        BattleScene::Instance().LeaveFight();
    };
    Player().mShipBuildInfos[Fishing].buildLevel = 0;  // nothing else is caught
    // A need that had already come up would still bring a catch, even with the cabin at level 0.
    Ship().Event(Fishing).mIsNeed = false;
    Ship().ObtainFinishingBoxItem("20001");
    // An empty id here means that a sailor has the box in hand. The fight interrupts the carrying,
    // and the box has to be back on deck afterwards.
    ASSERT_TRUE(RunUntil([] { return Ship().mFishingBoxId.empty(); }));
    fight();
    EXPECT_EQ(Ship().mFishingBoxId, "20001");

    ASSERT_TRUE(RunUntil(isCooking));
    Ship().ObtainFinishingBoxItem("20002");  // the next one
    fight();
    // Both places are full when this fight begins: 20001 is on the stove and 20002 waits on deck.
    // Neither may push out the other.
    EXPECT_EQ(Ship().Event(Food).mId, "20001");
    EXPECT_EQ(Ship().mFishingBoxId, "20002");

    ASSERT_TRUE(RunUntil(isCooking));
    int64_t cook = Ship().Event(Food).mCrew.lock()->mUid;
    // With the cook's own uid on both sides he is replaced by himself. He has to let go of his
    // work at once, and the meal must still get done afterwards.
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_CHANGE_SHIP_CREW,
                                           Parameters{{"ChangeUid", cook}, {"CurUid", cook}});
    EXPECT_FALSE(isCooking());
    int64_t food = Player().mProps["Food"];
    EXPECT_TRUE(RunUntil([&] { return Player().mProps["Food"] > food; }));
}

TEST_F(DeckTest, WhatLiesOnDeckIsInTheHoldAfterAHunt) {
    SendCrewAway();
    Ship().ObtainFinishingBoxItem("20003");
    Ship().ObtainSalvageBoxItem("10010");
    Ship().StartEvent(Decomposing, "10007");
    SceneHelper::Instance().LoadSceneAsync(Constant::CatchMiniGameScene);
    // The scene loads in the background, so time has to pass before the hunt can be left, and
    // again on the way back.
    Run(3);
    MiniGames::Leave();
    Run(3);
    // What a cabin was working on comes first, then the catch, then the salvage. The box on deck
    // is emptied, or its goods would count twice.
    EXPECT_EQ(Player().mSalvageGoodsIDs, (std::vector<std::string>{"10007", "20003", "10010"}));
    EXPECT_EQ(Ship().mSalvageBoxId, "");
}

TEST_F(DeckTest, WhatLiesOnDeckOutlastsTheGame) {
    SendCrewAway();
    Ship().ObtainSalvageBoxItem("10010");
    Run(0.1f);
    for (bool isBack : {false, true}) {
        // Going away and coming back must change nothing: the box stays on deck and the hold stays
        // empty.
        Engine::Instance().FocusChanged(isBack);
        EXPECT_EQ(Ship().mSalvageBoxId, "10010");
        EXPECT_TRUE(Player().mSalvageGoodsIDs.empty());
    }
    // This time the game is entered anew instead of coming back. The goods must have been kept
    // when the focus was lost, and they turn up once, in the hold and no longer on deck.
    Engine::Instance().FocusChanged(false);
    EnterGame();
    EXPECT_EQ(Player().mSalvageGoodsIDs, std::vector<std::string>{"10010"});
    EXPECT_EQ(Ship().mSalvageBoxId, "");
}

TEST_F(DeckTest, TapsDoTheWorkOfACabin) {
    SendCrewAway();
    ASSERT_TRUE(RunUntil([] { return Ship().Event(Fishing).mIsNeed; }));
    EXPECT_EQ(BubblesOnDeck(), 1);
    int taps = 0;
    // The limit of 20 makes a cabin that ignores taps fail the test instead of hanging it.
    while (Ship().Event(Fishing).mIsNeed && taps < 20) {
        Ship().ClickEvent(Fishing);
        Run(0.05f);
        ++taps;
    }
    EXPECT_EQ(taps, 6);  // 20 each, and more than 100 are needed
    EXPECT_EQ(BubblesOnDeck(), 0);
    EXPECT_TRUE(RunUntil([] { return Ship().Event(Fishing).mIsNeed; }, 25));
}

TEST_F(DeckTest, WhatIsRebuiltHasOneSign) {
    SendCrewAway();
    Ship().StartEvent(Food, "20001");
    Run(0.1f);
    BattleScene::Instance().CreateBuildingEventUnit(Food);
    Run(0.1f);
    auto& stove = *Session().GetBuildingDataByType(Food);
    EXPECT_EQ(BubblesOver(stove), 0) << "it would lie over that of the work";
    // Once the sign of the rebuilding is gone, that of the cooking, which went on beneath it, has
    // to show again.
    Session().GetAll<BattleBuildingEventData>().at(0)->FinishSilently();
    Run(0.1f);
    EXPECT_EQ(BubblesOver(stove), 1);
}

TEST_F(DeckTest, AHookLandsWhatWasTapped) {
    SendCrewAway();
    int64_t wood = Player().mProps["Wood"];
    auto& goods = Float({3, 2});
    // Holds on to the goods, so that they can still be asked after the hook has landed them.
    auto floater = goods.Shared(&goods);
    floater->mGoldComponent->Click();
    Run(0.1f);
    ASSERT_EQ(BubblesOver(Gun()), 1);
    auto& lastHook = Gun().mBattleBaseObjectUnit->mBattleUnitConfig->mShipEventComponentList.back();  // used first
    // Five taps on the hook bring the goods in. Hook 4 is free again after that and is the first
    // to be offered.
    for (int i = 0; i < 5; ++i) lastHook->OnClick();
    Run(2);
    EXPECT_GT(Player().mProps["Wood"], wood);
    EXPECT_FALSE(floater->mIsActive);
    EXPECT_EQ(BubblesOver(Gun()), 0);
    EXPECT_EQ(Gun().GetFreeSalvageData()->mId, 4);
}

TEST_F(DeckTest, AHookLetsGoOfWhatDriftsAway) {
    SendCrewAway();
    // Five goods are tapped for four hooks, so one of them gets none and no hook is left free. As
    // nobody taps the hooks, they must all let go in time.
    for (float x : {3.f, 3.5f, 4.f, 4.5f, 5.f}) Float({x, 2}).mGoldComponent->Click();
    Run(0.1f);
    EXPECT_EQ(BubblesOver(Gun()), 4);
    EXPECT_FALSE(Gun().GetFreeSalvageData());
    EXPECT_EQ(Gun().GetNeedControllSalvageData()->mId, 4);
    EXPECT_TRUE(RunUntil([] { return BubblesOver(Gun()) == 0; }, 15));
}

// The sea is full of goods for twenty seconds, and the hooks go out by themselves.
TEST_F(DeckTest, LyingStillBringsInALot) {
    Session().StartSalvage();
    Run(0.1f);
    EXPECT_EQ(Session().mSalvageAppearNum, 21);
    // 0.1 s have passed already, so the last look inside the loop is at 18.1 s. After it the clock
    // shows 19.1 s, and one more second goes past the end at 20 s.
    for (int second = 0; second < 19; ++second) {
        EXPECT_TRUE(Session().mIsSalvage);
        for (auto& bubble : Gun().mBattleBaseObjectUnit->mBattleUnitConfig->mShipEventComponentList)
            if (bubble->object->IsActive()) bubble->OnClick();
        Run(1);
    }
    Run(1);
    EXPECT_FALSE(Session().mIsSalvage);
    // 21 are there at the start and about 60 at the end, so some 39 come in between, roughly two a
    // second.
    EXPECT_NEAR(Session().mSalvageAppearNum, 60, 1);
    EXPECT_GT(Session().mSalvageGetNum, 20) << "most of it would drift away";
    EXPECT_FALSE(Session().mSalvageGetProps.empty());
}

// Whoever leaves the deck leaves the work to others.
TEST_F(DeckTest, AnotherSailorTakesOver) {
    Player().mShipBuildInfos[Food].buildStatus = TaskStatus::Pending;
    BattleScene::Instance().CreateBuildingEventUnit(Food);
    auto* bubble = Session().GetRandomBuildingData();
    ASSERT_TRUE(bubble);
    // The work has to be taken by somebody first, or there would be no one to replace.
    ASSERT_TRUE(RunUntil([&] { return bubble->mIsHaveCrewToFinish; }));
    int64_t uid = 0;
    for (auto* sailor : Session().GetCrewData())
        if (sailor->IsHaveExecuteAction()) uid = sailor->mUid;
    // A CurUid of 0 puts nobody in his place, so the work must wait for the others.
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_CHANGE_SHIP_CREW,
                                           Parameters{{"ChangeUid", uid}, {"CurUid", int64_t(0)}});
    EXPECT_TRUE(bubble->IsWaitingForCrew());
}

TEST_F(DeckTest, OneSailorTalksAtATime) {
    SendCrewAway();
    for (auto* kind : {"Hero1001_1", "Hero1002_1", "Hero1003_1", "Hero1004_1"})
        Player().ShipBuildOnWarHero(Deck, Player().AddMyHero(kind));
    // The heroes are put on deck in the player's data, and entering the game again brings them
    // aboard.
    EnterGame();
    int spoken = 0;
    // Looks twice a second for a minute. A speech bubble counts from half its size, so one that is
    // just opening or closing does not count as a second talker.
    for (float time = 0; time < 60; time += 0.5f) {
        int talking = 0;
        for (auto* sailor : Session().GetCrewData())
            talking += sailor->mBattleBaseObjectUnit->mBattleUnitConfig->mTalkObject->Scale().x > 0.5f;
        spoken += talking;
        ASSERT_LE(talking, 1) << time;
        Run(0.5f);
    }
    // Without this the test would also pass if everybody kept silent.
    EXPECT_GT(spoken, 0);
}

TEST_F(DeckTest, NobodyTalksOnWhenTheCameraComesCloser) {
    auto talks = [] {
        return std::ranges::any_of(Session().GetCrewData(), [](auto* sailor) {
            return sailor->mBattleBaseObjectUnit->mBattleUnitConfig->mTalkObject->IsActiveInTree();
        });
    };
    ASSERT_TRUE(RunUntil(talks));
    BattleScene::Instance().SetIslandCameraMsg();
    Run(0.1f);
    EXPECT_FALSE(talks());
    EXPECT_TRUE(RunUntil(talks)) << "later somebody does";
}

TEST_F(DeckTest, IncidentsSlowTheShipUntilTheyAreOver) {
    SendCrewAway();
    BattleScene::Instance().CreateEventUnit(3);
    Run(0.5f);
    EXPECT_TRUE(Ship().mIsEventSlow);
    // Nobody taps and the crew is gone, so the incident has to end by itself.
    EXPECT_TRUE(RunUntil([] { return Session().GetAll<BattleEffectEventData>().empty(); }, 30));
    Run(0.1f);
    EXPECT_FALSE(Ship().mIsEventSlow);
}

TEST_F(DeckTest, SomeIncidentsHurt) {
    constexpr auto Hp = AttributeType::Hp;
    SendCrewAway();
    Player().UpdateShipAttribute(Hp, 400);
    BattleScene::Instance().CreateEventUnit(4);  // a leak
    BattleScene::Instance().CreateEventUnit(6);  // a fuse, for 15 s
    float before = Hull();
    // The leak lowers the Hp in the player's own data, while Hull reads the ship in the session,
    // which stays whole for now. The fuse of 15 s burns down between the looks at 14 and 16 s and
    // costs a tenth of the full hull, rounded down.
    Run(14);
    EXPECT_LT(Player().mShipAttributes[Hp], 400);
    EXPECT_EQ(Hull(), before);
    Run(2);
    EXPECT_EQ(Hull(), before - std::floor(Ship().Ability(AttributeType::MaxHp) / 10));
}

TEST_F(DeckTest, FiveTapsEndAnIncident) {
    SendCrewAway();
    int64_t gold = Player().mProps["Gold"];
    BattleScene::Instance().CreateEventUnit(3);
    auto& weed = *Session().GetAll<BattleEffectEventData>().back();
    for (int i = 0; i < 5; ++i) {
        // Asked before each tap, so four taps must not be enough.
        EXPECT_FALSE(weed.mIsFinishEvent);
        weed.EventClick();
        Run(0.1f);
    }
    EXPECT_TRUE(weed.mIsFinishEvent);
    EXPECT_FALSE(Ship().mIsEventSlow);
    EXPECT_EQ(Player().mProps["Gold"], gold + 25);
}

TEST_F(DeckTest, ASailorMendsTheHull) {
    SetHull(100);
    BattleScene::Instance().CreateEventUnit(8);
    // The crew stays aboard in this test, since a sailor has to do the mending.
    EXPECT_TRUE(RunUntil([] { return Hull() > 100; }, 10));
}

TEST_F(DeckTest, AFightFindsTheDeckCleared) {
    SendCrewAway();
    ASSERT_TRUE(RunUntil([] { return Ship().Event(Fishing).mIsNeed; }));
    Ship().StartEvent(Food, "20001");
    Float({3, 2}).mGoldComponent->Click();
    BattleScene::Instance().CreateEventUnit(3);
    // Two rebuildings are begun but not finished, on top of the catch, the meal, the hooked goods
    // and the incident.
    for (auto cabin : {Rudder, Deck}) {
        Player().mShipBuildInfos[cabin].buildStatus = TaskStatus::Pending;
        BattleScene::Instance().CreateBuildingEventUnit(cabin);
    }
    Run(0.1f);
    ASSERT_GE(BubblesOnDeck(), 3);
    // Read while the rebuilding is still pending, so that the gain at the start of the fight can
    // be seen.
    float hull = Ship().Ability(AttributeType::MaxHp);
    StartFight(100101);
    Run(0.1f);
    EXPECT_EQ(BubblesOnDeck(), 0);
    EXPECT_TRUE(Session().GetAll<BattleBubbleData>().empty());
    EXPECT_TRUE(Session().GetAll<BattleEffectGoldData>().empty());
    EXPECT_FALSE(Ship().mIsEventSlow);
    EXPECT_EQ(Player().mShipBuildInfos[Rudder].buildLevel, 2);  // what was begun is finished
    EXPECT_GT(Ship().Ability(AttributeType::MaxHp), hull) << "and helps in this fight";
}

TEST_F(DeckTest, NobodyLoadsAGunThatIsNotThere) {
    // Level 0 leaves the slot without a gun, though the session still has turret data for it. No
    // sailor may be sent there during the 15 s.
    Player().mGunSlotInfos[2].gunLevel = 0;
    StartFight(100101);
    for (float time = 0; time < 15; time += 0.5f) {
        Run(0.5f);
        EXPECT_TRUE(Session().GetTurretDataBySlot(2)->mCurControllCrewData.expired()) << time;
    }
}

}  // namespace
