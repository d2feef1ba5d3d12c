// Whole fights, as they are played.

#include "BattleTest.h"
#include "battle/bullet/BattleBulletObjectData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/ship/BattleCrewObjectData.h"
#include "battle/ship/BattleShipObjectData.h"
#include "battle/ship/BattleTurretObjectData.h"
#include "battle/unit/BattleHurtData.h"
#include "core/AudioManager.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/draw/Camera.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/BattleData.h"
#include "scene/BattleHud.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"
#include "ui/HeroUISkeletonCtr.h"
#include "ui/PopComponent.h"

namespace {

class FightTest : public BattleTest {
  protected:
    // Calls Dead() on the ship's own data, so a test picks the moment of the loss and needs no
    // enemy to shoot for it.
    static void Sink() { Session().mBattleShipObjectData->Dead(); }
};

TEST_F(FightTest, GunsWinTheFirstFight) {
    SetSail(10);
    StartFight(100101);
    ASSERT_TRUE(FightOut(240));
    EXPECT_TRUE(IsShown("ChapterEndDialog"));
    EXPECT_FALSE(Session().mIsGameOver);
    EXPECT_EQ(Session().mCurWave, Session().mMaxWave);
    EXPECT_EQ(Session().GetBattleEnemyNum(), 0);
    // A lost fight leaves the hull at 1, as FleeingLosesAndEndsOnce expects, so anything above
    // that goes with a real win.
    EXPECT_GT(Hull(), 1);
}

TEST_F(FightTest, WhoHasNobodyOnDeckLearnsWhyTheGunsFallSilent) {
    SetSail();
    // The manned round has to come first: the second one empties the deck's heroUIDs, and nothing
    // in the test puts them back. The comparison with !isManned below also makes sure that a
    // manned ship gets no tip.
    for (bool isManned : {true, false}) {
        if (!isManned) UserModel::Writable().mShipBuildInfos.at(ShipBuildType::Deck).heroUIDs.clear();
        StartFight(100101);
        Run(4.5f);
        EXPECT_EQ(IsShown("TextTip"), !isManned);
        BattleScene::Instance().LeaveFight();
    }
}

TEST_F(FightTest, AShipThatSinksSailsAgain) {
    SetSail();
    // The second round repeats the whole path, from sinking through the result back to the sea, on
    // a ship that has already sunk once. Whatever the first round fails to reset shows up there.
    for (int times = 0; times < 2; ++times) {
        StartFight(100101);
        Run(6);
        Sink();
        ASSERT_TRUE(FightOut(10));
        EXPECT_TRUE(Session().mIsGameOver);
        Run(1);
        EXPECT_EQ(BattleScene::Instance().object->GetBelow<BattleHud>()->mTextPlayerHp->GetText(), "0/500");
        Press("ChapterEndDialog/Leave");
        Run(2);
        EXPECT_FALSE(Session().mBattleShipObjectData->mIsDead);
        EXPECT_TRUE(Session().mIsSail);
        EXPECT_EQ(Session().GetBattleEnemyNum(), 0);
        EXPECT_GT(Hull(), 100);  // a lit fuse can't sink her
    }
}

TEST_F(FightTest, WhoSinksWithTheLastEnemyHasLost) {
    SetSail();
    StartFight(100101);
    auto toEnemies = [](auto&& call) {
        // The loop runs over a vector made for it, so enemies that drop out of the session's list
        // during a call, as dying ones may, don't upset the iteration.
        for (auto* enemy : std::vector(Session().GetAppointCampUnitList(BattleObjectCampType::ENEMY))) call(*enemy);
    };
    auto sink = [](auto& enemy) { enemy.Dead(); };
    // The comma operator strikes down whoever is there at each check and returns just the wave
    // comparison, so the waves rush past until the last one has begun.
    ASSERT_TRUE(RunUntil([&] { return toEnemies(sink), Session().mCurWave == Session().mMaxWave; }));
    for (int i = 0; i < 80; ++i) {  // all of the last wave are there, and nobody sinks
        // Set anew on each of the 80 steps, 8 seconds in all, because enemies that join halfway
        // come with their own Hp and could be shot before the others arrive.
        toEnemies([](auto& enemy) { enemy.SetAbility(AttributeType::Hp, 1e9f); });
        SetHull(1e6f);
        Run(0.1f);
    }
    // No Run stands between this and the enemies' deaths, so the fight finds both sides dead when
    // time moves on.
    Sink();
    toEnemies(sink);
    ASSERT_TRUE(FightOut(10));
    Run(1);
    // This is the button that AShipThatSinksSailsAgain presses after a loss.
    EXPECT_TRUE(IsShown("ChapterEndDialog/Leave"));
}

TEST_F(FightTest, WhoStaysWithTheResultHearsTheSeaAgain) {
    SetSail();
    auto& music = *AudioManager::Instance().object->GetBelow<AudioSource>();
    StartFight(100101);
    Run(6);
    Session().GameFinish(true);
    Run(2.5f);
    EXPECT_FALSE(music.IsPlaying()) << "the result has a tune";
    // Together with the 2.5 seconds before, this sets the window: the sea music must be back
    // between 2.5 and 3.5 seconds after GameFinish, while the result is still open.
    Run(1);
    EXPECT_TRUE(music.IsPlaying());
    EXPECT_EQ(music.clip, LoadAsset<Sound>("Sound/SailBgm.mp3"));
    // Taken before LeaveFight to tell going on from starting over. If it stood at 0.5 here, going
    // on gives 1.5 a second later, while a restart would give about 1, well outside the tolerance
    // of 0.1.
    float played = music.Time();
    BattleScene::Instance().LeaveFight();
    Run(1);
    EXPECT_NEAR(music.Time(), played + 1, 0.1f) << "it goes on";
}

TEST_F(FightTest, AGunForgetsWhatTheFightBeforeDidToIt) {
    SetSail();
    StartFight(100101);
    // The reference is used across LeaveFight and the second StartFight, so the gun that got the
    // buff is the one that is measured again.
    auto& gun = *Session().GetTurretDataBySlot(1);
    float attack = gun.Ability(AttributeType::Attack);
    gun.AddBuffData({AttributeType::AttackPct, 0.3f, 5});
    EXPECT_GT(gun.Ability(AttributeType::Attack), attack);
    BattleScene::Instance().LeaveFight();
    StartFight(100101);
    // The second pass looks past the buff's duration of 5, in case a forgotten expiry takes the
    // bonus off once more and leaves the attack too low.
    for (float seconds : {0.f, 12.f}) {  // at once, and when its time would be up
        Run(seconds);
        EXPECT_EQ(gun.Ability(AttributeType::Attack), attack) << seconds;
    }
}

TEST_F(FightTest, FleeingLosesAndEndsOnce) {
    SetSail();
    StartFight(100101);
    Run(8);
    Session().GameFinish(true);
    // The argument says whether the fight is lost. This second call claims a win, but the first
    // verdict must stand: the hull of 1 below is that of a loser.
    Session().GameFinish(false);
    Run(1);
    EXPECT_EQ(Session().GetBattleEnemyNum(), 0);
    EXPECT_EQ(Hull(), 1);
}

TEST_F(FightTest, NobodyComesAnyMoreOnceTheShipHasFled) {
    // Calls in one more E101 at each update, so its bearer is still adding enemies at the very
    // moment the fight ends. The count of 0 a second later therefore needs newcomers to be stopped
    // as well as the present ones cleared.
    struct Calls : BattleExecution {
        void BattleUpdate(float) override { Session().CreateEnemyUnit("E101", {}); }
    };
    SetSail();
    StartFight(100101);
    Run(6);
    Session().CreateEnemyUnit("E101", {})->AddBattleExecution(std::make_shared<Calls>());
    Session().GameFinish(true);
    Run(1);
    EXPECT_EQ(Session().GetBattleEnemyNum(), 0);
}

TEST_F(FightTest, ARebuiltShipIsReadyWhenTheFightComesAtOnce) {
    SetSail();
    auto& ship = *Session().mBattleShipObjectData;
    // A copy, not a reference, because mUnitMod itself is expected to change with the new stage.
    std::string before = ship.mUnitMod;
    UserModel::Writable().mShipStage = 6;
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_EVOLUTION_SHIP, {});
    Run(1);
    // Comes one second after the message, while the rebuilding may still be going on. The new
    // mUnitMod is checked before any more time passes, so the start of the fight can't leave it
    // for later.
    StartFight(100101);
    EXPECT_NE(ship.mUnitMod, before);
    Run(1);
    // Measured once the fight has run for a second. If what is left of the rebuilding still moved
    // the camera, the size would differ 5 seconds later.
    float size = engine::Camera::Instance().size;
    Run(5);
    EXPECT_EQ(engine::Camera::Instance().size, size);
    EXPECT_TRUE(RunningManager::Instance().IsShipUpStage) << "the main screen's buttons lie over the fight";
}

TEST_F(FightTest, AFightFromAnotherWindowClosesItForGood) {
    SetSail();
    Open(Constant::BuildShipDialog);
    // Enters while the dialog is still open, so closing it falls together with the start of the
    // fight. The 3 seconds afterwards give a late effect of the closing time to show in the flags.
    BattleScene::Instance().EnterFight(GameFunction::GetBattleData(100101, BattleType::LevelId));
    Run(3);
    EXPECT_FALSE(Session().mIsSail);
    EXPECT_TRUE(RunningManager::Instance().IsShipUpStage) << "the main screen's buttons lie over the fight";
}

TEST_F(FightTest, WhoWalkedAndTalkedStandsSilentWhileTheShipComesIn) {
    SetSail();
    auto& sailor = *Session().GetCrewData().at(0);
    // Reads the rig's current animation at each call, so the name kept in walking is a snapshot to
    // compare with later.
    auto doing = [&] { return sailor.mBattleBaseObjectUnit->mObj->GetBelow<Rig>()->Current().name; };
    sailor.WalkTo({20, 0});
    Run(0.1f);
    std::string walking = doing();
    // No time passes between this and StartFight, so the sailor is both walking and talking when
    // the fight begins.
    sailor.mBattleBaseObjectUnit->Talk("", 0);
    StartFight(100101);
    Run(0.5f);
    EXPECT_NE(doing(), walking);
    EXPECT_FALSE(sailor.mBattleBaseObjectUnit->mBattleUnitConfig->mTalkObject->IsActive());
}

TEST_F(FightTest, NobodyIsAskedAboutAFightThatIsOver) {
    SetSail();
    for (bool isWon : {true, false}) {
        StartFight(100101);
        Run(6);
        // Leaves the question about fleeing open on purpose. The fight then ends in another way,
        // and the question has to vanish within a tenth of a second.
        BattleScene::Instance().object->GetBelow<BattleHud>()->OnClick("Flee");
        EXPECT_TRUE(PopComponent::Instance().IsOpen());
        if (isWon)
            BattleScene::Instance().ShowVictory();
        else
            Sink();
        Run(0.1f);
        EXPECT_FALSE(PopComponent::Instance().IsOpen());
        // From here on the round is tidied up in the same way whether it was won or lost, so that
        // the next StartFight begins from the sea.
        Session().GameFinish(true);
        DialogManager::Instance().DestroyAllDialog();
        BattleScene::Instance().LeaveFight();
        Run(1);
    }
}

TEST_F(FightTest, APortraitGlowsWhileATapWouldDoSomething) {
    SetSail();
    StartFight(100101);
    auto& portrait = *BattleScene::Instance().object->GetBelow<BattleHud>()->mBattleSuperSkillComponentList[0];
    auto& sailor = *Session().GetCrewData().at(0);
    portrait.Init(sailor);
    // Waits up to 40 * 0.25 = 10 seconds for the first enemy and stops as soon as one is there.
    for (int i = 0; i < 40 && Session().GetBattleEnemyNum() == 0; ++i) Run(0.25f);
    Run(1);  // they appear
    // With the cooldown out of the way, the presence of enemies is what decides between the two
    // IsReady checks.
    sailor.mAceSkill->mCooldownTime = 0;
    EXPECT_TRUE(portrait.IsReady());
    Session().ClearAllEnemy();
    EXPECT_FALSE(portrait.IsReady());
    portrait.AutoSkill();
    // A skill that had been used would have a cooldown above 0, so AutoSkill did nothing without
    // an enemy.
    EXPECT_EQ(sailor.mAceSkill->mCooldownTime, 0);
}

TEST_F(FightTest, AnUmbrellaStaysInSightUntilItsHitsHaveCome) {
    SetSail();
    StartFight(100101);
    Run(6);
    // Two points last for two hits. The object is seen before the first hit, with 2 left, and
    // before the second, with 1 left, and is gone half a second after that.
    Session().mBattleShipObjectData->SetAbility(AttributeType::CurArmor, 2);
    for (int i = 0; i < 2; ++i) {
        Run(0.5f);
        EXPECT_TRUE(IsShown("mArmorObject"));
        BattleHurtData hit;
        Session().mBattleShipObjectData->Onhurt(hit);
    }
    Run(0.5f);
    EXPECT_FALSE(IsShown("mArmorObject"));
}

TEST_F(FightTest, TheResultShowsThoseWhoFought) {
    SetSail();
    for (bool isLost : {true, false}) {
        StartFight(100101);
        auto& sailors = Session().mCurBattleChapterData.heroDataInfos;
        ASSERT_EQ(sailors.size(), 1);
        // Changes the hero in the fight's own data, so the result passes if it draws its figures
        // from there and not from the crew on deck.
        sailors.begin()->second.heroID = "Hero1012_1";
        Run(6);
        Session().GameFinish(isLost);
        Run(0.1f);
        std::vector<std::shared_ptr<const RigData>> shown;
        for (auto* place : Game::Find("ChapterEndDialog")->GetAllBelow<HeroUISkeletonCtr>())
            if (place->object->IsActiveInTree()) shown.push_back(place->object->GetBelow<Rig>()->GetRig());
        ASSERT_EQ(shown.size(), 1);
        // Compares pointers, not contents, and so relies on LoadAsset giving out the same object
        // for the same path.
        EXPECT_EQ(shown[0], LoadAsset<RigData>("figures/crew1012"));
        DialogManager::Instance().DestroyAllDialog();
        BattleScene::Instance().LeaveFight();
        Run(1);
    }
}

TEST_F(FightTest, TheLastWaveOfATrialEndsWithItsBossAndWhoeverCameWithHim) {
    SetSail(15);
    StartFight(101, BattleType::Dungeon);
    // Refills the hull at each check before asking the condition, so the ship outlives the wait.
    // It answers false when the time runs out first.
    auto survive = [](float seconds, auto&& until) {
        return RunUntil([&] { return SetHull(1e6f), until(); }, seconds);
    };
    ASSERT_TRUE(survive(300, [] { return bool(Session().mBossData); }))
        << Session().mCurWave << " " << int(Session().mBattleState) << " " << Session().GetBattleEnemyNum() << " "
        << Session().mMaxWave;
    EXPECT_TRUE(IsShown("mBossDataObject"));
    Session().CreateEnemyUnit("E103", {0, 5})->SetAbility(AttributeType::Hp, 1e6f);
    Session().mBossData->Dead();
    // False is the wanted answer: for 25 seconds after the boss's death the state must stay
    // COMMON, because the E103 with its 1e6 Hp still lives.
    EXPECT_FALSE(survive(25, [] { return Session().mBattleState != BattleState::COMMON; }));

    // Nobody is left, but a last shot still flies.
    auto isTheirs = [](auto& shot) { return shot.mCampType == BattleObjectCampType::ENEMY; };
    ASSERT_TRUE(survive(10, [&] { return Session().GetLast<BattleBulletObjectData>(isTheirs); }));
    // The hull is no longer refilled from here on, so the shot in the air could sink her if it
    // still counted. The fight must end as a win all the same.
    SetHull(1);
    Session().ForEachUnit([](auto& unit) {
        if (unit.mCampType == BattleObjectCampType::ENEMY) unit.Dead();
    });
    EXPECT_TRUE(FightOut(3));
    EXPECT_FALSE(Session().mIsGameOver);
}

TEST_F(FightTest, DamageTrialsEndWithTheirClock) {
    SetSail();
    StartFight(201, BattleType::Dungeon);
    Run(20);
    EXPECT_GT(Session().mBossDamage, 0);
    // With the 20 seconds before, 90 have passed at the end of this loop. The refilled hull leaves
    // the clock to end the fight.
    for (int i = 0; i < 70; ++i) {
        SetHull(1e6f);
        Run(1);
    }
    EXPECT_TRUE(Session().mIsGameOver);
    EXPECT_TRUE(FightOut(3));
    Run(1);
    EXPECT_TRUE(IsShown("DungeonsOverDialog/mEndTxt")) << "time ran out";
}

TEST_F(FightTest, AFightLeavesNothingBehind) {
    SetSail(10);
    auto units = [] { return Session().GetAll<BattleUnitObjectData>().size(); };
    // Counted at sea before the first fight and compared after each of the three, so even a single
    // leftover unit shows.
    size_t before = units();
    for (int level : {100101, 100105, 100206}) {
        StartFight(level);
        Run(12);
        Session().GameFinish(true);
        DialogManager::Instance().DestroyAllDialog();
        BattleScene::Instance().LeaveFight();
        Run(1);
        EXPECT_EQ(units(), before);
        EXPECT_FALSE(Session().mIsWaitFightStart);
        EXPECT_EQ(Session().TimeScale(), 1);
    }
}

// Shots fly on, and crew and skills aim, while what they meant has gone.
TEST_F(FightTest, WhatIsAimedAtMayVanish) {
    SetSail(10);
    StartFight(100101);
    for (int i = 0; i < 20; ++i) {
        Run(1);
        // Enemies go in seconds 3, 6, 9 and so on, bullets in 4, 8, 12, so each vanishes alone at
        // times and both together in the twelfth.
        if (i % 3 == 2) Session().ClearAllEnemy();
        if (i % 4 == 3) Session().ClearAllBullet();
        SetHull(1e6f);
    }
    EXPECT_GT(Session().mCurWave, 0);
}

TEST_F(FightTest, AFightWithNobodyIsRefused) {
    SetSail();
    BattleChapterData fight;
    fight.levelID = 7;
    fight.battleType = BattleType::LevelId;
    EXPECT_ANY_THROW(BattleScene::Instance().StartFight(fight));
    Run(1);
    // The refusal must come before the session leaves the sea, or the ship would be stuck in a
    // fight that never began.
    EXPECT_TRUE(Session().mIsSail);
}

}  // namespace
