// 100 against 100 in the general engine for fights: each chooses its target and shoots once a second or so, with all
// kinds of bullets. Nobody dies of it.

#include <benchmark/benchmark.h>

#include "../tests/TestPackage.h"
#include "Yardstick.h"
#include "combat/BattleContext.h"
#include "combat/BulletEntity.h"
#include "engine/Engine.h"
#include "engine/object/Record.h"

namespace TQ::Combat {
namespace {

// Builds the package in memory, as file names with their contents: three bullet prefabs, and three
// units that differ only in the bullet they shoot.
std::map<std::string, std::string> Files() {
    std::map<std::string, std::string> files = {
        {"Normal.prefab", "<BulletNormal/>"},
        {"Collider.prefab", R"(<BulletCollider><Collider components="CollisionListener2D" round="true" size="0.3"/>
            </BulletCollider>)"},
        {"Inertial.prefab", R"(<BulletInertialTracking><Collider components="CollisionListener2D" size="0.3 0.3"/>
            </BulletInertialTracking>)"},
    };
    // The kind goes into both the unit's name and its mBulletRes, so it must match a prefab above:
    // UnitCollider.asset shoots Collider, which is Collider.prefab.
    for (std::string kind : {"Normal", "Collider", "Inertial"})
        files["Unit" + kind + ".asset"] = fmt::format(R"(<UnitDataObject>
            <mUnitAttributeList AttributeType="MaxHPBase" Value="1000000000"/>
            <mUnitAttributeList AttributeType="AttackSpeedBase" Value="100"/>
            <AIData Enable="true" WarningRange="99"><AIBehaviorConfigList AIBehaviorType="NormalAttack"/></AIData>
            <DefaultNormalAttack><SkillDataObject><SkillTemplateConfig><SkillConfig_ActionList><mEventData><ActionList>
                <Action_CreateBullet mMaxDamageCount="3">
                    <mBullet mBulletRes="{}"/>
                    <mEventDataHit><ActionList><Action_UnitDamge/></ActionList></mEventDataHit>
                </Action_CreateBullet>
            </ActionList></mEventData></SkillConfig_ActionList></SkillTemplateConfig></SkillDataObject></DefaultNormalAttack>
            </UnitDataObject>)",
                                                      kind);
    return files;
}

// The order matters: first the package, then the units that are loaded from it, then the start of
// the battle, then a long run-up, and only then the measured steps.
void HundredAgainstHundred(benchmark::State& state) {
    SetLogLevel(false, LogLevel::Error);
    TestPackage package(Files());
    auto& battle = *Object::Make("battle")->Add<BattleContext>();
    for (int i = 0; i < 200; ++i) {
        const char* kinds[] = {"UnitNormal.asset", "UnitCollider.asset", "UnitInertial.asset"};
        // Going round by i % 3 mixes the three kinds evenly in both teams, 33 or 34 of each.
        auto& unit = battle.Master().CreateChild<UnitEntity>(LoadAsset<UnitDataObject>(kinds[i % 3]));
        bool isOwn = i < 100;
        unit.mGroupType = isOwn ? GroupType::SelfTeam : GroupType::EnemyTeam;
        // Ten columns by ten rows for each team, mirrored about y = 0. Unit 37 is in column 7 and
        // row 3, at (2.5, -5); its counterpart 137 stands at (2.5, 5). The front rows are 4 apart.
        unit.mPosition = {float(i % 10) - 4.5f, float(i % 100 / 10) * (isOwn ? -1.f : 1.f) + (isOwn ? -2.f : 2.f)};
        unit.mRadius = 0.4f;
        // Spreads the first shots over nearly two seconds: unit 0 waits 0, unit 45 waits 1.5, unit
        // 59 about 1.97, and unit 60 begins again at 0.
        unit.mAttackComponent->SetCoolTime(float(i % 60) / 30);  // they don't shoot all at once
        battle.AddUnitEntity(unit);
    }
    battle.StartBattle();
    // Lets the fight get into full swing, with bullets in the air, before anything is measured.
    // The engine advances by the battle's own step here, not by a sixtieth of a second.
    for (int i = 0; i < 600; ++i) Engine::Instance().Step(float(BattleContext::kStep));
    for (auto _ : state) Engine::Instance().Step(float(BattleContext::kStep));
    AtMost(state, 1000);
    // Read once after the last step, so it is the state at the end and not an average. It still
    // needs the battle, hence EndSingletons comes after it.
    state.counters["bullets"] = double(battle.object->Children().size());
    EndSingletons();
}
BENCHMARK(HundredAgainstHundred)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace TQ::Combat
