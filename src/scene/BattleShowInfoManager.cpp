#include "BattleShowInfoManager.h"

#include <algorithm>

#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/unit/BattleUnitObjectData.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"

COMPONENT(BattleShowInfoManager)

void BattleShowInfoManager::ShowDamage(const BattleUnitObjectData& unit, int64_t damage, bool isCrit) {
    if (!Exists()) return;
    auto& self = Instance();
    bool isOwn = unit.mCampType == BattleObjectCampType::PLAYER;
    auto& look = isOwn ? self.mOwnDamage : isCrit ? self.mCrit : self.mDamage;
    float aside = RandomHelper::RandomRange(-0.45f, 0.45f) * std::max(1.f, unit.mBattleBodyComponent.mWidth);
    // Scratches are written small, or eight guns would cover the enemy with numbers.
    float share = float(damage) / std::max(1.f, unit.Ability(AttributeType::MaxHp));
    float size = isOwn ? 0.8f : isCrit ? 0.85f + std::min(0.15f, share) : std::clamp(0.5f + 2 * share, 0.55f, 1.f);
    Vec2 place = unit.BodyPos() + Vec2{aside, RandomHelper::RandomRange(-0.3f, 0.5f)};
    // Not below this object: its panel would lay all of them out for each new one.
    self.mTexts.Show(Vec3(place, unit.mPos.z - (isCrit ? 31.f : 30.f)), std::to_string(-damage), look, size,
                     self.object->Parent());
}
