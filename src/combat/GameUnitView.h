#pragma once
// A unit that is seen as one of the game's living figures, with its hit points above it.

#include "UnitViewBase.h"
#include "engine/animation/Rig.h"
#include "engine/draw/Sprite.h"

namespace TQ::Combat {

class GameUnitView : public UnitViewBase {
  public:
    void Update() override;

    void UpdateMode(const std::shared_ptr<const Prefab>& model, float scale) override;
    float GetRaduis() const override;
    Object* GetPointObject(ViewPointType type) const override;
    void PlayAnimation(AnimationType type, float speed) override;
    void SetAnimationSpeed(float speed) override;
    float GetAnimTotalTime(AnimationType type) const override;
    float GetAnimKeyPointTime(AnimationType type) const override;
    void OnHited() override;
    void OnDead() override;
    void OnDelete() override;

    FIELDS(mHpBar, mHpValue, mHpLost, mHpOfSelfTeam)
    OPTIONAL(mHpBar, mHpValue, mHpLost)

  protected:
    void InitUnit() override;
    void FollowUnit() override;

  private:
    void FindFigure();
    void ShowHp();

    Ref<Rig> mAnimator;
    Ref<AnimationConfig> mAnimationConfig;
    Ref<Object> mHpBar;
    Ref<Sprite> mHpValue, mHpLost;  // the second follows the first slowly
    std::shared_ptr<const Picture> mHpOfSelfTeam;
    float mHpShown = 0;  // of all
    float mFlash = 0;
};

}  // namespace TQ::Combat
