/*
 * Puts the ship to sea and supplies tests with units of fixed numbers and skills written on the
 * spot, which Define loads and Cast makes a unit learn and use at once.
 */
#include "OpenSeaTest.h"

#include "TestPackage.h"
#include "skills/config/SkillDataObject.h"

using enum AttributeType;

OpenSeaTest::OpenSeaTest() {
    SetSail();
    Session().mCurSelectChapter = 100101;
}

UnitPtr OpenSeaTest::Put(Vec2 pos, const BattleUnitObjectData* creater) {
    auto unit = Session().CreateEnemyUnit("E101", pos, creater);
    // Without a mind it neither moves nor fights, and with 1e6 Hp it outlasts ordinary hits, so
    // Damage can add them up.
    unit->mBattleBaseAI = nullptr;
    unit->mAttributeComponent.SetAll(
        {{Attack, 100}, {MaxHp, 1e6f}, {Hp, 1e6f}, {CommonDamageReduce, 0}, {CritProbability, -1}, {MoveSpeed, 1}});
    Run(1);  // it appears
    return unit;
}

void OpenSeaTest::Cast(BattleUnitObjectData& unit, const std::string& skill, const UnitPtr& target) {
    TriggerData aim;
    aim.MoveDir = Heading(unit.mPos, target->mPos);
    aim.TargetPos = aim.MoveTargetPos = target->mPos;
    aim.TargetEnemy = unit.mCurLockOnTarget = target;
    unit.AddSkillById(skill);
    unit.StartSkillById(skill, std::move(aim));
}

std::string OpenSeaTest::Define(const std::string& settings, const std::string& kind, const std::string& name) {
    static int count = 0;
    std::string id = name.empty() ? "Test" + std::to_string(count++) : name;
    std::map<std::string, std::string> files;
    files["Common/Data/Skill/Skill_" + id + ".asset"] =
        "<SkillDataObject " + settings + "><SkillTemplateConfig>" + kind + "</SkillTemplateConfig></SkillDataObject>";
    TestPackage package(files);
    EXPECT_TRUE(SkillDataObject::Load(id));
    // Load has to come first, while the package still provides the file; this then sets the
    // content folder anew for whatever loads next.
    engine::SetContentFolder();
    return id;
}

float OpenSeaTest::Damage(const BattleUnitObjectData& unit) { return unit.Ability(MaxHp) - unit.Ability(Hp); }
