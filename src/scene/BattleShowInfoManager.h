#pragma once
// The numbers that rise from whoever is hit.

#include "core/CustomBehaviour.h"
#include "engine/object/Prefab.h"

class BattleUnitObjectData;

class BattleShowInfoManager : public CustomBehaviour, public SingleComponent<BattleShowInfoManager> {
  public:
    static void ShowDamage(const BattleUnitObjectData& unit, int64_t damage, bool isCrit);

    std::shared_ptr<const Prefab> mDamage, mCrit;
    FIELDS(mDamage, mCrit)

  private:
    void Show(Vec3 place, int64_t damage, bool isCrit);
    std::vector<Ref<Object>> mFree[2];
};
