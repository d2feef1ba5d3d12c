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
    float aside = RandomHelper::RandomRange(-0.3f, 0.3f) * std::max(1.f, unit.mBattleBodyComponent.mWidth);
    self.Show(Vec3(unit.BodyPos() + Vec2{aside, 0}, unit.mPos.z - 30), damage, look);
}

void BattleShowInfoManager::Show(Vec3 place, int64_t damage, const std::shared_ptr<const Prefab>& look) {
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
    Tween::MoveY(number, place.y + 1.2f, 0.7f).OnComplete(On(this, [&free, number = Ref<Object>(number)] {
        number->SetActive(false);
        free.push_back(number);
    }));
}
