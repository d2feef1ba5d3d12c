/*
 * Loads a skill by its id and makes the execution that plays its template, handing it the id and
 * level of the skill in use.
 */
#include "SkillDataObject.h"

#include "BattleSkillExecution.h"
#include "core/ResourceManager.h"

std::shared_ptr<BattleExecution> SkillDataObject::CreateExecution(const BattleSkillData& skill) const {
    // A skill without a template can be loaded, but callers get null here.
    if (!SkillTemplateConfig) return nullptr;
    auto execution = SkillTemplateConfig->MakeExecution();
    execution->InitByConfig(SkillTemplateConfig, skill.mSkillId, skill.mLevel);
    return execution;
}

std::shared_ptr<const SkillDataObject> SkillDataObject::Load(const std::string& id) {
    auto skill = LoadAsset<SkillDataObject>("Common/Data/Skill/Skill_" + id + ".asset");
    if (!skill) LogError("there is no skill " + id);
    return skill;
}
