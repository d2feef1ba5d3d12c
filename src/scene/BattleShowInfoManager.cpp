#include "BattleShowInfoManager.h"

#include <algorithm>

#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/unit/BattleUnitObjectData.h"
#include "core/helpers/RandomHelper.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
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
    self.Show(Vec3(place, unit.mPos.z - (isCrit ? 31.f : 30.f)), damage, look, size);
}

void BattleShowInfoManager::Show(Vec3 place, int64_t damage, const std::shared_ptr<const Prefab>& look, float size) {
    auto& free = mFree[look.get()];
    Object* number = nullptr;
    while (!number && !free.empty()) {
        number = free.back().get();
        free.pop_back();
    }
    // Not below this object: its panel would lay all of them out for each new one.
    if (!number) number = Instantiate(look, object->Parent());
    number->SetActive(true);
    number->GetBelow<Text>()->SetText(std::to_string(-damage));
    number->SetPosition(place);
    // It jumps out of the hit, stands, and goes.
    Object* inside = number->Children()[0];
    inside->AsPanel()->alpha = 1;
    inside->SetScale(0.4f * size);
    Tween::KillAll(inside);
    Tween::Sequence()
        .Append(Tween::Scale(inside, 1.45f * size, 0.1f))
        .Append(Tween::Scale(inside, size, 0.12f))
        .Insert(0.45f, Tween::Fade(inside, 0, 0.2f))
        .SetTarget(inside);
    Tween::MoveY(number, place.y + 1.1f, 0.65f).OnComplete(On(this, [&free, number = Ref<Object>(number)] {
        number->SetActive(false);
        free.push_back(number);
    }));
}
