#pragma once
// Tells players what happens to units: damage, misses, the names of skills, whom a blow reaches. A scene that has one
// of a derived kind shows it; without any nothing is shown.

#include "core/CustomBehaviour.h"
#include "engine/object/Prefab.h"

struct SkillDataObject;

namespace TQ::Combat {

struct DamageRangeConfig;
class UnitEntity;

class ShowBattleInfo : public CustomBehaviour, public SingleComponent<ShowBattleInfo> {
  public:
    static void ShowDamage(const UnitEntity& unit, int32_t damage, bool isCrit);
    static void ShowMiss(const UnitEntity& unit);
    static void ShowSkillName(const UnitEntity& unit, const SkillDataObject& skillData);
    // Up to a time of 0: for the usual one. Who hits a single unit needs none.
    static void ShowDamageRange(Vec2 position, float rotation, const DamageRangeConfig& range, float showTime = 0);

    bool mIsShowDamageRange = false, mIsShowSkillName = false;
    std::shared_ptr<const Prefab> mShowTemplate;  // marks a range; one unit of it is that range
    float mDefaultShowTime = 0.2f;
    FIELDS(mIsShowDamageRange, mIsShowSkillName, mShowTemplate, mDefaultShowTime)

  protected:
    virtual void _showDamage(const UnitEntity&, int32_t /*damage*/, bool /*isCrit*/) {}
    virtual void _showMiss(const UnitEntity&) {}
    virtual void _showSkillName(const UnitEntity&, const SkillDataObject&) {}

  private:
    void _showDamageRange(Vec2 position, float rotation, const DamageRangeConfig& range, float showTime);
};

}  // namespace TQ::Combat
