#pragma once
// The numbers that rise from units that are hit.

#include "core/CustomBehaviour.h"
#include "core/RisingTexts.h"

class BattleUnitObjectData;

class BattleShowInfoManager : public CustomBehaviour, public SingleComponent<BattleShowInfoManager> {
  public:
    static void ShowDamage(const BattleUnitObjectData& unit, int64_t damage, bool isCrit);

    std::shared_ptr<const Prefab> mDamage, mCrit, mOwnDamage;  // the last one for the player's side
    FIELDS(mDamage, mCrit, mOwnDamage)

  private:
    RisingTexts mTexts;
};
