#pragma once
// The numbers that rise from units that are hit.

#include <unordered_map>

#include "core/CustomBehaviour.h"
#include "engine/object/Prefab.h"

class BattleUnitObjectData;

class BattleShowInfoManager : public CustomBehaviour, public SingleComponent<BattleShowInfoManager> {
  public:
    static void ShowDamage(const BattleUnitObjectData& unit, int64_t damage, bool isCrit);

    std::shared_ptr<const Prefab> mDamage, mCrit, mOwnDamage;  // the last one for the player's side
    FIELDS(mDamage, mCrit, mOwnDamage)

  private:
    void Show(Vec3 place, int64_t damage, const std::shared_ptr<const Prefab>& look, float size);
    std::unordered_map<const Prefab*, std::vector<Ref<Object>>> mFree;
};
