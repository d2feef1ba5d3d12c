#pragma once
// A unit's link to its figure in the scene.

#include "AnimationConfig.h"
#include "UnitComponent.h"

namespace TQ::Combat {

class UnitViewBase;

class UnitViewComponent : public UnitComponent {
  public:
    void Setup(UnitViewBase& view);
    void OnGameStart() override;
    void OnLeave(bool isDead) override;
    void OnDestroy() override;  // the figure goes with its unit

    // The dead play nothing but their death, and some buffs hold a figure still.
    void PlayAnimation(AnimationType type, float speed = 1);
    void OnHited();
    float GetAnimKeyPointTime(AnimationType type) const;
    Object* GetPointObject(ViewPointType type) const;  // null when the figure is gone

    Ref<UnitViewBase> mUnitView;
};

}  // namespace TQ::Combat
