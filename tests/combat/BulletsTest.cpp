// What is sent through the scene: bullets, effects, places that units enter and leave; and what becomes of them when
// somebody goes in the middle.

#include <list>

#include "EngineTest.h"
#include "TestPackage.h"
#include "combat/BattleContext.h"
#include "combat/BuffAbilityEntity.h"
#include "combat/BulletEntity.h"
#include "combat/EffectEntity.h"
#include "engine/object/Record.h"

namespace TQ::Combat {

// Each text stands for a prefab file. Only its root element differs in what it can be used for:
// the first three can be fired, Sparks can be shown as an effect, Fog can hold a collider, and
// Empty can do none of it, for the tests of wrong settings.
const std::map<std::string, std::string> kTemplates = {
    {"Straight.prefab", "<BulletNormal/>"},
    {"Ball.prefab", R"(<BulletCollider components="CollisionListener2D Collider" round="true" size="0.2"/>)"},
    {"Curve.prefab", R"(<BulletInertialTracking components="CollisionListener2D Collider" round="true" size="0.2"
        mMaxDestance="8"/>)"},
    {"Sparks.prefab", R"(<EffectNormal scale="3"/>)"},
    {"Fog.prefab", R"(<ColliderNormal><Collider components="CollisionListener2D" size="4 4"/></ColliderNormal>)"},
    {"Empty.prefab", "<Object/>"},
};

// A small fight along the y axis: shooter at 0, friend at 1.5, near at 3 and far at 6, so whatever
// flies from shooter to far passes the other two. Tests fire a bullet directly with Fire or run
// actions from a buff with Act, let time pass with Run, and then compare the hits and ends written
// to heard, or the Hp.
class BulletsTest : public EngineTest {
  protected:
    // Own units stand at the origin, enemies above them.
    BulletsTest() {
        packages.emplace_back(kTemplates);
        // Stands in the line of fire. Its name must not turn up in heard, since Fire lets bullets
        // hit the enemy team alone.
        AddUnit("friend", GroupType::SelfTeam, {0, 1.5f});
        battle.StartBattle();
    }
    UnitEntity& AddUnit(const std::string& name, GroupType group, Vec2 position) {
        auto data = std::make_shared<UnitDataObject>();
        data->Name = name;
        auto& unit = battle.Master().CreateChild<UnitEntity>(data);
        unit.mGroupType = group;
        unit.mPosition = position;
        unit.mRadius = 0.5f;
        battle.AddUnitEntity(unit);
        return unit;
    }
    // With hits at 0 the bullet has no limit. The angle turns it away from its target before it
    // starts.
    BulletEntity& Fire(const std::string& path, UnitEntity& target, int hits = 0, float angle = 0) {
        BulletConfig config;
        config.mBulletRes = LoadAsset<Prefab>(path + ".prefab");
        auto& bullet = battle.Master().CreateChild<BulletEntity>();
        EXPECT_TRUE(bullet.InitBullet(config, shooter.mPosition, shooter, &target, target.mPosition,
                                      {GroupType::EnemyTeam}, hits));
        // Both listeners are added before Emit, so that nothing the bullet does can be missed. A
        // null unit is written as "nobody".
        bullet.OnCollisionUnit.Add(Always([this](UnitEntity* unit, Vec2) { heard += NameOf(unit) + " "; }));
        bullet.OnCompleted.Add(Always([this](UnitEntity* unit, Vec2) { heard += "end:" + NameOf(unit) + " "; }));
        bullet.mBulletObj->TurnAway(angle);
        bullet.Emit();
        return bullet;
    }
    // The unit does it at once, with the other as the buff's second unit.
    void Act(UnitEntity& unit, UnitEntity& other, const std::string& actions) {
        std::map<std::string, std::string> files = kTemplates;
        // The constructor has added one package, so the first call makes Buff1.asset and the next
        // Buff2.asset. Each call thus loads its own actions and not those of an earlier one.
        std::string path = "Buff" + std::to_string(packages.size()) + ".asset";
        files[path] =
            "<BuffDataObject><EventDataList><ActionList>" + actions + "</ActionList></EventDataList></BuffDataObject>";
        packages.emplace_back(files);
        unit.AddBuff(LoadAsset<BuffDataObject>(path), &other);
    }
    static std::string NameOf(const UnitEntity* unit) { return unit ? unit->mUnitDataObject->Name : "nobody"; }
    static int32_t Hp(const UnitEntity& unit) { return unit.mAttributeComponent->Get(AttributeType::Hp); }

    std::list<TestPackage> packages;
    // Must stay above the units: members are initialised in this order, and AddUnit already uses
    // the battle.
    BattleContext& battle = *Object::Make("battle")->Add<BattleContext>();
    UnitEntity& shooter = AddUnit("shooter", GroupType::SelfTeam, {});
    UnitEntity& near = AddUnit("near", GroupType::EnemyTeam, {0, 3});
    UnitEntity& far = AddUnit("far", GroupType::EnemyTeam, {0, 6});
    std::string heard;
};

TEST_F(BulletsTest, EachKindHitsItsOwnWay) {
    // Straight touches only its target, while Ball hits whoever is on its way. A bullet that has
    // used up its hits is gone without an "end". One that flies past everybody still ends, and
    // names its target. Curve turned by 90 comes round to far but no longer passes near.
    struct {
        const char* kind;
        int hits;
        float angle;
        const char* heard;
    } const rows[] = {
        {"Straight", 0, 0, "far end:far "},   {"Straight", 1, 0, "far "},       {"Ball", 0, 0, "near far end:far "},
        {"Ball", 2, 0, "near far "},          {"Ball", 1, 0, "near "},          {"Ball", 0, 90, "end:far "},
        {"Curve", 0, 0, "near far end:far "}, {"Curve", 0, 90, "far end:far "}, {"Curve", 0, 180, "end:far "},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(testing::Message() << row.kind << " with " << row.hits << " hits, turned by " << row.angle);
        heard.clear();
        // These become null when the bullet is destroyed, which shows that both the entity and its
        // object in the scene are gone.
        Ref<BulletEntity> bullet = &Fire(row.kind, far, row.hits, row.angle);
        Ref<BulletBase> object = bullet->mBulletObj;
        Run(3);
        EXPECT_EQ(heard, row.heard);
        EXPECT_FALSE(bullet);
        EXPECT_FALSE(object);
    }
}

TEST_F(BulletsTest, FliesSoFarInEachStep) {
    auto& bullet = Fire("Straight", far, 0);
    Run(0.5f);
    // 2 units in half a second, so 4 a second. The target then moves to the left of the bullet at
    // (0, 2), which turns at once and is 2 units further left after the next half second, with 180
    // degrees for facing left.
    EXPECT_NEAR(bullet.mBulletObj->object->WorldPosition().y, 2, 0.01f);
    far.mPosition = {-9, 2};
    Run(0.5f);
    EXPECT_NEAR(bullet.mBulletObj->object->WorldPosition().x, -2, 0.01f);
    EXPECT_NEAR(bullet.mBulletObj->object->Angles().z, 180, 0.01f);
}

TEST_F(BulletsTest, WallsStopWhatLooksForThem) {
    Object* wall = Object::Make("wall");
    // The tag is what the ball looks for. The wall stands between near and far, so the ball still
    // hits near first.
    wall->tag = "Fence";
    wall->SetPosition({0, 4.5f});
    wall->Add<Collider>()->size = {2, 0.2f};
    Fire("Straight", far);
    Fire("Ball", far);
    // At 4 units a second the straight bullet is at about 4.8 now: past the wall at 4.5, but not
    // yet at far.
    Run(1.2f);
    EXPECT_EQ(heard, "near end:nobody ");
    Run(1);
    EXPECT_EQ(heard, "near end:nobody far end:far ");
}

TEST_F(BulletsTest, FliesOnToWhereItsTargetWas) {
    Ref<BulletEntity> bullet = &Fire("Straight", far);
    Fire("Ball", far);
    // The ball keeps to (0, 6), where far was when it was fired, and needs 1.5 s. The straight one
    // follows to (0, 7) and needs 1.75 s. The check after 1.6 s falls between the two, and the one
    // after 1.9 s behind both.
    far.mPosition = {0, 7};
    Run(0.5f);
    far.Destroy();
    Run(1.1f);
    EXPECT_EQ(heard, "near end:nobody ");  // the ball flew to its place
    EXPECT_TRUE(bullet);
    Run(0.3f);
    EXPECT_FALSE(bullet);
    EXPECT_EQ(heard, "near end:nobody end:nobody ");
}

// --- Actions

const std::string kHurts = R"(<ActionList><Action_UnitCure><mTargetUnit mSkillReleaseSelectUnitType="AttackedUnit"/>
    <mNumber ConstantNumber="-30"/></Action_UnitCure></ActionList>)";

TEST_F(BulletsTest, BulletsRunTheirListOnWhomTheyHit) {
    auto& enemy = AddUnit("enemy", GroupType::EnemyTeam, {5, 0});
    // kHurts is a cure by -30 for whoever was hit, so each hit takes exactly 30, whatever the
    // attributes for attack and defence are.
    const std::string fire = R"(<Action_CreateBullet><mBullet mBulletRes="Ball.prefab"/>
        <mCreate mDelayTime="1" mOffset="0 1"/><mEventDataHit>)" +
                             kHurts + "</mEventDataHit></Action_CreateBullet>";
    Act(enemy, shooter, fire);  // for an enemy the other team is the own one
    // The bullet leaves after its delay of 1 s and flies for less than another, so at 1.8 s it is
    // still in the air when its shooter dies.
    Run(1.8f);
    EXPECT_EQ(Hp(shooter), 100);
    enemy.mIsDead = true;  // what it has fired flies on
    Run(0.2f);
    EXPECT_EQ(Hp(shooter), 70);

    Act(shooter, far, fire);
    Run(0.5f);
    // Here death comes within the delay of 1 s, so there is no bullet at all.
    shooter.mIsDead = true;  // before it fires
    Run(2);
    EXPECT_EQ(Hp(far), 100);
}

TEST_F(BulletsTest, WhatHasNoTemplateIsLeftOut) {
    // Three actions name no template, one names a bullet without a bullet in it and one a collider
    // without a collider, which makes five. The cure at the end shows that the rest of the list
    // still runs.
    Act(shooter, shooter, R"(<Action_PlayEffect/><Action_CreateCollider/><Action_CreateBullet/>
        <Action_CreateBullet><mBullet mBulletRes="Empty.prefab"/></Action_CreateBullet>
        <Action_CreateCollider><mCollider><mColliderEffect EffectRes="Sparks.prefab"/></mCollider></Action_CreateCollider>
        <Action_UnitCure><mNumber ConstantNumber="-30"/></Action_UnitCure>)");
    Run(1);
    EXPECT_EQ(CountInLog("is left out"), 5);
    EXPECT_EQ(Hp(shooter), 70);
}

TEST_F(BulletsTest, WhoIsInsideAColliderHasItsBuff) {
    // The fog of 4 by 4 lies around far, from -2 to 2 across. A unit with a radius of 0.5 touches
    // it at x = 2 and is clear of it at x = 3.
    auto& walks = AddUnit("walks", GroupType::EnemyTeam, {9, 6});
    Act(shooter, far,
        R"(<Action_CreateCollider><mCollider>
        <mColliderEffect EffectRes="Fog.prefab" AutoDestoryTime="3"/>
        <mBuffData><BuffDataObject Id="fog"/></mBuffData>
        <mEventDataEnter>)" +
            kHurts + "</mEventDataEnter><mEventDataExit>" + kHurts +
            "</mEventDataExit></mCollider></Action_CreateCollider>");
    Run(0.5f);
    EXPECT_TRUE(far.GetBuffAbility("fog"));
    EXPECT_FALSE(walks.GetBuffAbility("fog"));
    EXPECT_EQ(Hp(far), 70);
    walks.mPosition = {2, 6};
    Run(0.5f);
    EXPECT_TRUE(walks.GetBuffAbility("fog"));
    walks.mPosition = {3, 6};
    Run(0.5f);
    EXPECT_FALSE(walks.GetBuffAbility("fog"));
    // 30 for entering and 30 for leaving. For far, the end of the fog after 3 s counts as leaving
    // too.
    EXPECT_EQ(Hp(walks), 40);
    EXPECT_TRUE(far.GetBuffAbility("fog"));
    Run(2);  // it is over
    EXPECT_FALSE(far.GetBuffAbility("fog"));
    EXPECT_EQ(Hp(far), 40);
}

TEST_F(BulletsTest, EffectsLookAsTheirTeamDoes) {
    EffectConfig config;
    config.EffectRes = LoadAsset<Prefab>("Sparks.prefab");
    // A scale of 0 keeps the template's own 3. The sign of x is the direction: forward is positive
    // for the own team and mirrored for enemies, and backward turns both round.
    for (auto [scale, direction, creator, expected] : {std::tuple(0.f, EffectDirectionType::None, &far, 3.f),
                                                       {2.f, EffectDirectionType::Froward, &shooter, 2.f},
                                                       {2.f, EffectDirectionType::Froward, &far, -2.f},
                                                       {2.f, EffectDirectionType::Backward, &shooter, -2.f},
                                                       {2.f, EffectDirectionType::Backward, &far, 2.f}}) {
        config.Scale = scale;
        config.EffectDirection = direction;
        Ref<EffectEntity> effect = ShowEffect(config, *creator, far, {1, 2});
        Ref<Object> object = effect->mEffectObj->object;
        EXPECT_EQ(object->Scale().x, expected);
        EXPECT_EQ(Vec2(object->WorldPosition()), Vec2(1, 2));
        Run(1.9f);
        EXPECT_TRUE(object);
        Run(0.2f);
        EXPECT_FALSE(effect);
        EXPECT_FALSE(object);
    }
    config.EffectRes = LoadAsset<Prefab>("Empty.prefab");
    ExpectError("特效配置错误，检查特效配置");
    ExpectError("EffectBase");
    ShowEffect(config, far, far, {});
}

// --- In the middle of it

TEST_F(BulletsTest, WhatIsSentDoesNothingForWhoIsGone) {
    Act(shooter, near,
        R"(<Action_CreateBullet><mBullet mBulletRes="Straight.prefab"/><mEventDataHit>)" + kHurts +
            R"(</mEventDataHit></Action_CreateBullet><Action_CreateCollider><mCollider>
        <mColliderEffect EffectRes="Fog.prefab"/><mBuffData><BuffDataObject Id="fog"/></mBuffData>
        </mCollider></Action_CreateCollider>)");
    // The fog has reached near by now, but the bullet is still on its way. With its shooter gone,
    // the bullet must not run its list, and the fog must not give its buff to far, who now stands
    // in it. What near already has is still taken away when the fog ends.
    Run(0.2f);
    EXPECT_TRUE(near.GetBuffAbility("fog"));
    shooter.Destroy();
    far.mPosition = near.mPosition;
    Run(1.5f);
    EXPECT_EQ(Hp(near), 100);
    EXPECT_FALSE(far.GetBuffAbility("fog"));
    Run(1);
    EXPECT_FALSE(near.GetBuffAbility("fog"));
}

TEST_F(BulletsTest, ATiedColliderFollowsItsUnitAndEndsWithIt) {
    Act(shooter, far, R"(<Action_CreateCollider><mCollider><mColliderEffect EffectRes="Fog.prefab" IsAttachUnit="true"
        IsAutoDestory="false"/><mBuffData><BuffDataObject Id="fog"/></mBuffData></mCollider></Action_CreateCollider>)");
    Run(0.2f);
    EXPECT_FALSE(near.GetBuffAbility("fog"));
    far.mPosition = {1, 3};
    Run(0.2f);
    EXPECT_TRUE(near.GetBuffAbility("fog"));
    // No time passes before the check: the buff has to be gone when Destroy returns, not a step
    // later.
    far.Destroy();
    EXPECT_FALSE(near.GetBuffAbility("fog"));
}

TEST_F(BulletsTest, ABulletMayEndTheFight) {
    battle.OnEnemyClear.Add(Always([&] { battle.ResetBattle(); }));
    Ref<BulletBase> flies = Fire("Straight", far).mBulletObj;
    // The ball's own event removes the last two enemies, so the battle is reset, and the ball
    // destroyed with it, while that event is still being called. The listener from Fire was added
    // earlier and has already written "near"; no "end" may follow.
    Fire("Ball", far, 0).OnCollisionUnit.Add(Always([&](UnitEntity* unit, Vec2) {
        far.Destroy();
        unit->Destroy();
    }));
    Run(2);
    EXPECT_EQ(heard, "near ");
    EXPECT_FALSE(flies);
    EXPECT_TRUE(battle.mSelfTeamList.empty());
    EXPECT_EQ(battle.Status(), BattleStatus::None);
}

TEST_F(BulletsTest, ItsSceneMayGoInTheMiddle) {
    Fire("Ball", far);
    Act(shooter, far,
        R"(<Action_CreateCollider mAffectGroupType="SelfTeam"><mCollider>
        <mColliderEffect EffectRes="Fog.prefab"/><mEventDataExit>)" +
            kHurts + R"(</mEventDataExit>
        </mCollider></Action_CreateCollider>)");
    Run(0.5f);
    // After 0.5 s the ball hasn't reached near yet. From here on battle and the units are gone, so
    // only heard may be looked at.
    Destroy(battle.object);
    Run(0.5f);
    EXPECT_EQ(heard, "");
}

}  // namespace TQ::Combat
