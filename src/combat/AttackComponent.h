#pragma once
// How long until a unit may attack again. Attack speed makes that pass faster, by so many in 100.

#include "UnitComponent.h"

namespace TQ::Combat {

class AttackComponent : public UnitComponent {
  public:
    void Update(double dt) override;

    void SetCoolTime(float interval) { mAttackIntervalTime = interval; }
    void ResetCoolTime() { SetCoolTime(GetTotalCoolTime()); }
    void ClearCoolTime() { SetCoolTime(0); }
    float GetTotalCoolTime() const { return 2; }
    bool IsReady() const { return mAttackIntervalTime <= 0; }

  private:
    double mAttackIntervalTime = 0;
};

}  // namespace TQ::Combat
