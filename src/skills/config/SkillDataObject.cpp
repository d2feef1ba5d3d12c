/*
 * Loads a skill by its id, so that "12" comes from Skill_12.asset, and logs an id that yields
 * nothing.
 */
#include "SkillDataObject.h"

#include "combat/ActionBase.h"
#include "combat/BuffDataObject.h"
#include "engine/object/Register.h"

RECORD(SkillDataObject)

std::shared_ptr<const SkillDataObject> SkillDataObject::Load(const std::string& id) {
    auto skill = LoadAsset<SkillDataObject>("Common/Data/Skill/Skill_" + id + ".asset");
    if (!skill) LogError("there is no skill " + id);
    return skill;
}
