#pragma once
// What a unit knows of those around it.

#include <optional>

#include "AIData.h"
#include "UnitComponent.h"

namespace TQ::Combat {

class AIComponent : public UnitComponent {
  public:
    void Setup();
    void Update(double dt) override;

    // Endless when there is nobody.
    float TargetDistance();  // from border to border
    float EnemyDistance();   // to the middle of the nearest enemy

    Ref<UnitEntity> mTargetUnit;
    const UnitAIDataConfig* mAIData = nullptr;  // null: it has no mind of its own

  private:
    std::optional<float> mTargetDistance, mEnemyDistance;  // asked for since the last step
};

}  // namespace TQ::Combat
