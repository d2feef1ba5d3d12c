/*
 * Checks how units on the sea take buffs, pushes, hits and death, how one walks to a goal, and how
 * effects and bubbles keep their time. Most tests put units down, set just the abilities that
 * matter and move the clock with Run, so the expected numbers follow from the seconds passed.
 * Objects that the session may drop are held by a shared pointer, or watched by a weak one where
 * their release is the point.
 */
#include "OpenSeaTest.h"
#include "battle/effect/BattleParticleObjectData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "scene/BattleScene.h"

using enum AttributeType;

namespace {

class BattleUnitTest : public OpenSeaTest {
  protected:
    // On the enemy's armour.
    static BattleBuffData Buff(float value, float seconds, const char* id = "", int stacks = 1) {
        BattleBuffData buff(Armor, value, seconds);
        buff.mUniquenessId = id;
        buff.mCanStackableNum = stacks;
        return buff;
    }
};

}  // namespace

TEST_F(BattleUnitTest, BuffsAddUpAndEnd) {
    // In the first case, buffs of 2 for 1.2 s come at 0 and 0.5 s and make 4. A second later, at
    // 1.5 s, the first is over and the second still runs to 1.7 s, which leaves 2.
    struct Case {
        const char* name;
        BattleBuffData buff;
        int times;              // half a second apart
        float soon, oneSecond;  // armour after the last one, and a second later
    } cases[] = {
        {"each counts", Buff(2, 1.2f), 2, 4, 2},
        {"one of its name", Buff(2, 1.2f, "Shell"), 2, 2, 2},
        {"up to three", Buff(2, 10, "Shell", 3), 4, 6, 6},
        {"for ever", Buff(2, -1), 1, 2, 2},
        {"three at an end together", Buff(2, 2.2f, "Shell", 3), 3, 6, 6},
    };
    auto unit = PutEnemy({0, 6});
    unit->SetAbility(Armor, 0);
    for (auto& one : cases) {
        SCOPED_TRACE(one.name);
        for (int i = 0; i < one.times; ++i) {
            // The wait lies between two buffs and not after the last, so `soon` is read before
            // more time passes.
            if (i > 0) Run(0.5f);
            unit->AddBuffData(one.buff);
        }
        EXPECT_EQ(unit->Ability(Armor), one.soon);
        Run(1);
        EXPECT_EQ(unit->Ability(Armor), one.oneSecond);
        // The cases share one unit, and the buff that lasts for ever would otherwise count in the
        // next case.
        unit->RemoveAllBuff();
        EXPECT_EQ(unit->Ability(Armor), 0);
    }
}

TEST_F(BattleUnitTest, SomeResistBuffs) {
    auto unit = PutEnemy({0, 6});
    BattleBuffData stun(StunState, 1, 2);
    stun.mUniquenessId = "Stun";
    unit->SetAbility(DebuffResistance, 0.5f);
    unit->AddBuffData(stun);
    Run(1.9f);
    EXPECT_TRUE(unit->IsStunState());  // the first lasts as long as ever
    unit->AddBuffData(stun);
    // The second stun comes at 1.9 s and lasts 2 * 0.5 = 1 s, to 2.9 s. It must hold at 2.8 s and
    // be over at 3.0 s.
    Run(0.9f);
    EXPECT_TRUE(unit->IsStunState());
    Run(0.2f);
    EXPECT_FALSE(unit->IsStunState());  // again, for half as long

    unit->SetAbility(DebuffResistance, 1);
    unit->AddBuffData(stun);
    EXPECT_FALSE(unit->IsStunState());
    stun.mIsBeneficial = true;
    unit->AddBuffData(stun);
    Run(5);
    EXPECT_TRUE(unit->IsStunState());
}

TEST_F(BattleUnitTest, IsPushed) {
    auto unit = PutEnemy({0, 4}), boss = PutEnemy({2, 4});
    boss->mIsBoss = true;
    for (auto& pushed : {unit, boss})
        pushed->AddBattleForceData({.mForcePower = 5, .mForceDir = 90, .mForceDuration = 0.4f});
    Run(1);
    // A force of 5 for 0.4 s is a way of 2, from 4 up to 6. The boss gets the same push and stays.
    EXPECT_NEAR(unit->mPos.y, 6, 0.1f);
    EXPECT_EQ(boss->mPos.y, 4);
    unit->AddBattleForceData({.mForcePower = 5, .mForceDir = 90, .mForceDuration = 0.4f});
    Run(1);
    EXPECT_NEAR(unit->mPos.y, 6, 0.1f);  // and never out of sight
    // This would be a way of 50 * 0.4 = 20, but x is held at 4.5.
    unit->AddBattleForceData({.mForcePower = 50, .mForceDir = 0, .mForceDuration = 0.4f});
    Run(1);
    EXPECT_NEAR(unit->mPos.x, 4.5f, 0.1f);
}

TEST_F(BattleUnitTest, SlowedTwiceStandsStill) {
    auto unit = PutEnemy({0, 4});
    // Together they take off 1.4 times the speed, and the result has to stop at 0 instead of
    // turning negative.
    for (float slower : {-0.5f, -0.9f}) unit->AddBuffData({MoveSpeedPct, slower, 5});
    EXPECT_EQ(unit->GetMoveSpeed(), 0);
}

TEST_F(BattleUnitTest, HitsAreMade) {
    auto unit = PutEnemy({0, 6});
    // A crit probability of -1 rules a crit out and 1 makes it certain, so chance plays no part.
    // 10 * 0.33 = 3.3 is rounded up to 4, and a crit doubles 125 to 250.
    auto damage = [&](float attack, float rate, float crit) {
        unit->SetAbility(Attack, attack);
        unit->SetAbility(CritProbability, crit);
        return unit->GetBattleHurtData(rate)->mDamage;
    };
    EXPECT_EQ(damage(100, 1.25f, -1), 125);
    EXPECT_EQ(damage(10, 0.33f, -1), 4);
    EXPECT_EQ(damage(100, 1.25f, 1), 250);
}

TEST_F(BattleUnitTest, HitsAreTaken) {
    auto armoured = PutEnemy({0, 6}), reduced = PutEnemy({1, 6}), plain = PutEnemy({2, 6});
    armoured->SetAbility(CurArmor, 2);
    reduced->SetAbility(CommonDamageReduce, 0.5f);
    auto hit = [](UnitPtr& unit, BattleHurtData& hurt) {
        float before = Damage(*unit);
        unit->Onhurt(hurt);
        return Damage(*unit) - before;
    };
    // Onhurt changes the data it is given, so `other` is kept aside with its full 100 for the last
    // hits.
    BattleHurtData one{.mDamage = 100}, other{.mDamage = 100};
    EXPECT_EQ(hit(reduced, one), 50);
    EXPECT_EQ(hit(plain, one), 50);  // what one has taken off it is off for the next
    // Armour of 2 lets two hits through with 1 point each and is then used up, so the third costs
    // all 100.
    for (float expected : {1, 1, 100}) {
        BattleHurtData hurt{.mDamage = 100};
        EXPECT_EQ(hit(armoured, hurt), expected);
    }
    plain->AddBuffData({InvincibleState, 1, 1});
    EXPECT_EQ(hit(plain, other), 0);
    Run(1.1f);
    EXPECT_EQ(hit(plain, other), 100);
}

TEST_F(BattleUnitTest, DiesOnce) {
    auto unit = PutEnemy({0, 6});
    std::weak_ptr<BattleUnitObjectData> gone = unit;
    unit->SetAbility(Hp, 10);
    auto killer = PutFriend({0, 3});
    killer->SetAbility(MaxRage, 10), killer->SetAbility(CurRage, 0), killer->SetAbility(RageRecoveryKill, 3);
    // The second hit falls on a unit already dead. The rage for a kill must come once, 3 and not
    // 6.
    for (int i = 0; i < 2; ++i) unit->Onhurt(*killer->GetBattleHurtData(1));
    EXPECT_TRUE(unit->mIsDead);
    EXPECT_EQ(killer->Ability(CurRage), 3);
    EXPECT_EQ(Session().GetBattleEnemyNum(), 1);  // it is still seen
    // While the test holds its own pointer, the weak one cannot expire.
    unit.reset();
    Run(1);
    EXPECT_EQ(Session().GetBattleEnemyNum(), 0);
    EXPECT_TRUE(gone.expired());
}

TEST_F(BattleUnitTest, WalksByRoad) {
    auto unit = PutEnemy({-3, 5}), goal = PutEnemy({3, 6});
    unit->SetAbility(MoveSpeed, 3);
    float way = 0;
    // The straight line is about 6.1 long, while 100 steps of 0.05 s at speed 3 could cover 15. A
    // way near 6.5 therefore means few detours and a halt at the goal.
    for (int i = 0; i < 100; ++i) {
        Vec2 before = unit->mPos;
        unit->UpdateMoveToLockOnTargetByRoad(0.05f, *goal);
        way += Distance(before, unit->mPos);
    }
    EXPECT_LT(Distance(unit->mPos, goal->mPos), 0.6f);
    EXPECT_NEAR(way, 6.5f, 0.6f);  // nearly straight
}

TEST_F(BattleUnitTest, EffectsShowWhenTheyAreDue) {
    BattleScene::Instance().ShowEffect(LoadAsset<Prefab>("Common/Battle/Prefab/PengRen.prefab"), {0, 6}, 0, 2,
                                       {.time = 1, .appearDelay = 0.5f});
    auto* made = Session().GetAll<BattleEffectObjectData>().back();
    auto effect = made->Shared(made);
    auto& shown = *effect->mBattleBaseObjectUnit->mObj;
    // It is due at 0.5 s and lasts 1 s from then, to 1.5 s. The looks at 0.4, 0.6, 1.4 and 1.6 s
    // lie close on both sides of these times.
    Run(0.4f);
    EXPECT_FALSE(shown.IsActive());
    Run(0.2f);
    EXPECT_TRUE(shown.IsActive());
    EXPECT_EQ(shown.Scale().y, 2);
    Run(0.8f);
    EXPECT_TRUE(effect->mIsActive);
    Run(0.2f);
    EXPECT_FALSE(effect->mIsActive);
}

TEST_F(BattleUnitTest, BubblesRiseAndShrink) {
    auto unit = PutEnemy({0, 5});
    unit->AddSwimBubble();
    auto* made = Session().GetAll<BattleParticleObjectData>().at(0);
    auto bubble = made->Shared(made);
    float start = bubble->mCurBubbleScale;
    Run(0.2f);
    EXPECT_GT(bubble->mPos.y, 5.05f);
    EXPECT_NEAR(bubble->mBattleBaseObjectUnit->mObj->Scale().x, start - 0.2f, 0.05f);
    Run(0.5f);
    EXPECT_FALSE(bubble->mIsActive);
}
