// The kinds of skills, each as a designer would write it.

#include "battle/OpenSeaTest.h"
#include "engine/object/Register.h"
#include "skills/config/SkillDataObject.h"

using enum AttributeType;

namespace {

class SkillKindsTest : public OpenSeaTest {};

// A kind that can be read from a skill's XML by its name but that no fight here knows how to play;
// the last test needs it.
struct SkillConfig_OfAnotherFight : SkillConfigBase {};
RECORD(SkillConfig_OfAnotherFight)

}  // namespace

TEST_F(SkillKindsTest, HitsWhoeverComesNear) {
    auto caster = PutFriend({0, 4}), near = PutEnemy({0.9f, 4}), comes = PutEnemy({3, 4}), far = PutEnemy({6, 4});
    // The range is 0.5 but an enemy 0.9 away is to be hit, so the distance isn't taken from centre
    // to centre.
    auto skill = Define("", R"(<SkillConfig_NormalAttack mDamageRange="0.5" mNeedTime="1" mDefaultDamageRate="2"/>)");
    Cast(*caster, skill, near);
    Run(0.7f);
    // Moved in after 0.7 of the skill's 1 second: the attack must keep looking for targets while
    // it lasts.
    comes->SetPosWithOutZ({1, 4});
    Run(2);
    // An Attack of 100 times the rate of 2 gives 200. More would mean that one cast had hit the
    // same enemy twice.
    EXPECT_EQ(Damage(*near), 200);
    EXPECT_EQ(Damage(*comes), 200);
    EXPECT_EQ(Damage(*far), 0);
}

TEST_F(SkillKindsTest, ChargesAtTheShipAndBlowsUp) {
    auto caster = PutEnemy({0, 6});
    auto skill = Define(
        "",
        R"(<SkillConfig_NormalAttack mIsTrackPlayer="true" mMoveSpeed="4" mNeedTime="9" mDamageRange="0.5" mIsExploder="true"/>)");
    Cast(*caster, skill, Session().mBattleShipObjectData);
    // Three seconds at speed 4 are enough for 12 units, twice the starting height, yet far less
    // than mNeedTime. The death must therefore come from reaching the ship and not from the skill
    // running out.
    Run(3);
    EXPECT_GT(Damage(Ship()), 0);
    EXPECT_TRUE(caster->mIsDead);
    EXPECT_GT(caster->mPos.y, 1);
}

TEST_F(SkillKindsTest, ChangesAttributes) {
    auto caster = PutFriend({0, 4}), near = PutFriend({1, 4}), far = PutFriend({6, 4});
    // Round starting values, so that the sums below can be read off exactly.
    for (auto& unit : {caster, near, far}) unit->SetAbility(Armor, 0), unit->SetAbility(Hp, 1000);
    auto skill = Define("", R"(<SkillConfig_CommonBuff mNeedTime="0.1">
        <mAttributeBuffDataList mAttributeType="Armor" mAttributeValue="10" mLevelChangeFormulaType="Addition" mLevelChangeValue="5"/>
        <mAttributeBuffDataList mEffectTargetType="AllTeammateInRange" mEffectTargetRange="3" mAttributeType="Hp" mAttributeValue="0.5"
            mIsSpecialAttributeValue="true" mSpecialAttributeType="Attack"/>
        <mAttributeBuffDataList mAttributeType="Attack" mAttributeValue="20" mIsBuff="true" mDuration="1"/>
    </SkillConfig_CommonBuff>)");
    caster->AddSkillById(skill, 3);
    caster->StartSkillById(skill, {});
    Run(0.5f);
    // The skill is at level 3, which adds the change of 5 twice: 10 + 2 * 5 = 20.
    EXPECT_EQ(caster->Ability(Armor), 20);
    EXPECT_EQ(caster->Ability(Attack), 120);
    // Half of the Attack of 100 is added. The temporary 20 stands later in the list and doesn't
    // count yet; with 120 this would be 1060. The friend at distance 1 gets the same, the one at 6
    // is outside the range of 3.
    EXPECT_EQ(caster->Ability(Hp), 1050);
    EXPECT_EQ(near->Ability(Hp), 1050);
    EXPECT_EQ(far->Ability(Hp), 1000);
    Run(1);
    // The bonus on Attack lasted one second and must be taken back in full.
    EXPECT_EQ(caster->Ability(Attack), 100);
}

TEST_F(SkillKindsTest, TurnsIntoAnother) {
    auto caster = PutEnemy({0, 6});
    // Almost no health is left, so the absence of damage at the end proves that the change has
    // healed the unit.
    caster->SetAbility(Hp, 10);
    Run(0.5f);
    caster->AddBuffData({Armor, 5, -1});
    auto skill =
        Define("", R"(<SkillConfig_Change mEnemyId="E202" mCheckTime="0.5" mNeedTime="2" mIsRecoverAllHp="true"/>)");
    Cast(*caster, skill, caster);
    Run(0.5f);
    // Half a second into the cast the old form must still be there; a second later the new one is,
    // before mNeedTime is over.
    EXPECT_EQ(caster->mUnitMod, "EnemyMistPuff");
    Run(1);
    EXPECT_EQ(caster->mUnitMod, "EnemyMirrorTurtle");
    EXPECT_EQ(caster->mBaseAttackSkill->mSkillId, "enemy_snip");
    // The old form's skills go, even the one that caused the change, while the buff given before
    // it stays.
    EXPECT_EQ(caster->GetSkillDataById(skill), nullptr);
    EXPECT_TRUE(caster->HasBuffOn(Armor));
    EXPECT_EQ(Damage(*caster), 0);
}

TEST_F(SkillKindsTest, AnUnknownFormChangesNothing) {
    auto caster = PutEnemy({0, 6});
    auto skill = Define("", R"(<SkillConfig_Change mEnemyId="E999" mNeedTime="2"/>)");
    ExpectError("there is no enemy E999");
    Cast(*caster, skill, caster);
    Run(1);
    EXPECT_EQ(caster->mUnitMod, "EnemyMistPuff");
    // The cast must be given up well before its two seconds are over, or the unit would stand
    // there doing nothing.
    EXPECT_FALSE(caster->IsHaveExecuteAction());
}

TEST_F(SkillKindsTest, CallsOthers) {
    auto caster = PutEnemy({0, 6});
    auto skill = Define("", R"(<SkillConfig_CommonSummon mBehindShakeTime="0" mSummonDelayTime="0.2" mNeedTime="1.5">
        <mSummons mEnemyId="E101" mOffsetX="2"/>
        <mSummons mEnemyId="E101" mDelayTime="0.5"/>
        <mSummons mEnemyId="E101" mDelayTime="1.5"/>
    </SkillConfig_CommonSummon>)");
    Cast(*caster, skill, caster);
    auto& enemies = Session().GetAppointCampUnitList(BattleObjectCampType::ENEMY);
    // The checks fall at 0.1, 0.6, 1.1, 1.6 and 2.1 seconds, and the caster counts as the first
    // enemy. Each delay is added to mSummonDelayTime, so the others come at 0.2 and 0.7; the third
    // would need 1.7, but the skill ends at 1.5.
    for (size_t count : {1, 2, 3, 3, 3}) {  // the last one would come after the skill has ended
        Run(0.1f);
        EXPECT_EQ(enemies.size(), count);
        Run(0.4f);
    }
    EXPECT_TRUE(enemies[1]->mIsSummon);
    EXPECT_NEAR(enemies[1]->mPos.x, 2, 1);  // it swims already
}

TEST_F(SkillKindsTest, CallsAFewOfSeveralKinds) {
    auto caster = PutFriend({0, 4});
    // At most two may exist at a time, and the unknown E999 has a weight of 0, so it must never be
    // drawn.
    auto skill = Define(
        "",
        R"(<SkillConfig_ElementMastery mCreateMinRange="2" mCreateMaxRange="3" mMaxExistNum="2" mBehindShakeTime="0" mAfterShakeTime="0">
        <mCanCreateItemList mElementId="E101" mElementWeight="1"/>
        <mCanCreateItemList mElementId="E999" mElementWeight="0"/>
    </SkillConfig_ElementMastery>)");
    auto& friends = Session().GetAppointCampUnitList(BattleObjectCampType::PLAYER);
    size_t before = friends.size();  // the caster is one of these elements
    for (int i = 0; i < 3; ++i) Cast(*caster, skill, caster), Run(0.5f);
    ASSERT_EQ(friends.size(), before + 1);
    // The distance is drawn between 2 and 3 on either side, hence the absolute value; the
    // tolerance leaves 0.1 for movement.
    EXPECT_NEAR(std::abs(friends.back()->mPos.x), 2.5f, 0.6f);
}

TEST_F(SkillKindsTest, BrokenSkillsDoNothing) {
    auto caster = PutFriend({0, 4}), enemy = PutEnemy({2, 4});
    ExpectError("there is no skill Nobody");
    Cast(*caster, "Nobody", enemy);
    // Checked without letting time pass: a skill that can't be found has to be refused at once.
    // The one without a picture further down gets a second to play out first.
    EXPECT_FALSE(caster->IsHaveExecuteAction());
    ExpectError("SkillTemplateConfig can't be");
    Cast(*caster, Define("", ""), enemy);
    EXPECT_FALSE(caster->IsHaveExecuteAction());
    auto unseen = Define("", R"(<SkillConfig_Common><mBullets/></SkillConfig_Common>)");
    ExpectError("skill " + unseen + ": a shot has no picture");
    Cast(*caster, unseen, enemy);
    Run(1);
    EXPECT_FALSE(caster->IsHaveExecuteAction());
    EXPECT_EQ(Damage(*enemy), 0);
}

// Each time the skill goes off it adds 1 to Armor, so the Armor at the end is the number of times.
// A row gives the trigger's settings and the count expected after four hits, the death of a
// comrade and a call of the key "Horn".
TEST_F(SkillKindsTest, GoesOffByItself) {
    constexpr struct {
        const char *name, *settings;
        int times;
    } cases[] = {
        {"each time it is hit", R"(TriggerType="OnHurt")", 4},
        {"the third time", R"(TriggerType="OnHurt" mTriggerCountValue="3")", 1},
        {"when it has rested", R"(TriggerType="OnHurt" ColdTime="1")", 1},
        {"when it is lucky", R"(TriggerType="Crit")", 0},
        {"when one of its own dies", R"(TriggerType="SelfDead")", 1},
        {"when an enemy dies", R"(TriggerType="EnemyDead")", 0},
        {"when its key is called", R"(TriggerType="Key" mTriggerKey="Horn")", 1},
        {"not for another key", R"(TriggerType="Key" mTriggerKey="Drum")", 0},
    };
    auto unit = PutEnemy({0, 6}), attacker = PutFriend({0, 3});
    for (auto& one : cases) {
        SCOPED_TRACE(one.name);
        // The unit is the same in all cases, so the last skill and the Armor it gave have to go
        // first.
        unit->RemoveAllSkill();
        unit->SetAbility(Armor, 0);
        unit->AddSkillById(Define(one.settings, R"(<SkillConfig_CommonBuff mNeedTime="0.1">
            <mAttributeBuffDataList mAttributeType="Armor" mAttributeValue="1"/></SkillConfig_CommonBuff>)"));
        auto comrade = PutEnemy({3, 6});
        // All four hits fall in the same instant, so a skill that has to rest for a second can
        // answer only the first.
        for (int i = 0; i < 4; ++i) unit->Onhurt(*attacker->GetBattleHurtData(1));
        // The comrade is on the unit's own side: its death sets off "SelfDead" but not
        // "EnemyDead".
        comrade->Dead();
        unit->TriggerEvent(EventTriggerBaseType::Key, {.Key = "Horn"});
        Run(1);
        EXPECT_EQ(unit->Ability(Armor), one.times);
    }
}

TEST_F(SkillKindsTest, LeavesAloneWhatItCannotPlay) {
    // The enemy stands as near as the one that the first test hits, so the missing damage isn't a
    // matter of distance.
    auto caster = PutFriend({0, 4}), enemy = PutEnemy({0.9f, 4});
    ExpectError("is of a kind that the ship's fights can't play");
    Cast(*caster, Define("", "<SkillConfig_OfAnotherFight/>"), enemy);
    Run(1);
    EXPECT_FALSE(caster->IsHaveExecuteAction());
    EXPECT_EQ(Damage(*enemy), 0);
}
