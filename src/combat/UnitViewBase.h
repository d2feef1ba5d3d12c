#pragma once
// A unit's place in the scene: it brings the unit into the fight, follows it, and shows what it does. It decides
// nothing. This one shows an object that doesn't move in itself.

#include "AnimationConfig.h"
#include "UnitEntity.h"
#include "core/CustomBehaviour.h"

namespace TQ::Combat {

class UnitViewBase : public CustomBehaviour {
  public:
    void Started() override { Join(); }
    // Its unit comes into the fight, once: when it starts, or when the fight does.
    void Join() {
        if (!std::exchange(mHasJoined, true)) InitUnit();
    }
    void Update() override { FollowUnit(); }
    void Destroyed() override;  // its unit goes with it

    // In place of the one that it has.
    virtual void UpdateMode(const std::shared_ptr<const Prefab>& model, float scale);
    virtual float GetRaduis() const { return 1; }
    virtual Object* GetPointObject(ViewPointType) const { return object; }
    virtual void PlayAnimation(AnimationType, float /*speed*/) {}
    virtual void SetAnimationSpeed(float /*speed*/) {}  // of what it plays now; 1 is that of the fight
    virtual float GetAnimTotalTime(AnimationType) const { return 0; }
    virtual float GetAnimKeyPointTime(AnimationType) const { return 0; }
    float GetAnimKeyPointLeftTime(AnimationType type) const {
        return GetAnimTotalTime(type) - GetAnimKeyPointTime(type);
    }
    virtual void OnGameStart() {}
    virtual void OnHited() {}
    virtual void OnDead() { OnDelete(); }
    virtual void OnDelete() {}  // it leaves the fight; a moment later it is gone
    void SetVisiable(bool isVisible) { mModelRoot->SetActive(isVisible); }

    Ref<UnitEntity> mUnitEntity;
    std::shared_ptr<const UnitDataObject> mUnitData;
    GroupType mGroupType = GroupType::SelfTeam;
    int mLevel = 1;
    bool mIsSelf = false;  // the player's own
    float mLeftTime = -1;
    Ref<Object> mModelRoot;
    std::vector<AttributeValue> mAttributeModifyList;  // what it has otherwise than its file says
    Ref<UnitEntity> mParentUnit;                       // set by code before it starts
    FIELDS(mUnitData, mGroupType, mLevel, mIsSelf, mLeftTime, mModelRoot, mAttributeModifyList)

  protected:
    virtual void InitUnit();
    virtual void FollowUnit();

  private:
    bool mHasJoined = false;
};

}  // namespace TQ::Combat
