#pragma once
// One room: locked, a building site, or furnished as its level says.

#include "CabinBuildCommonMsg.h"
#include "core/CustomBehaviour.h"

namespace engine {
class Image;
class Rig;
}  // namespace engine
class CabinProductionItem;

class CabinBuildItem : public CustomBehaviour {
  public:
    enum class CabinBuildState { None, Lock, CanBuild, Common };

    void Init(const CabinBuildCommonMsg& room);
    void RefreshState();
    void ShowTime();
    // Its lamp is lit.
    void PlayAnim();
    void ButtonClick();
    const CabinBuildCommonMsg& Room() const { return mRoom; }
    Object* FrontTran() const { return mFrontTran.get(); }  // what stands before the crew

    FIELDS(mCommonBgImg, mNoLightBgImg, mFrontTran, mFrontImg, mLockStateObj, mCanBuildStateObj, mUpSignObj,
           mBuildSkeletonG)
    HANDLERS(ButtonClick)

  private:
    CabinBuildState State() const;
    void ShowLook();
    void PlayBuildAnim();

    Ref<Image> mCommonBgImg, mNoLightBgImg;
    Ref<Object> mFrontTran;
    Ref<Image> mFrontImg;  // furniture before which nobody stands
    Ref<Object> mLockStateObj, mCanBuildStateObj;
    Ref<Object> mUpSignObj;  // it can be raised
    Ref<Rig> mBuildSkeletonG;
    CabinBuildCommonMsg mRoom;
    CabinBuildState mCabinBuildState = CabinBuildState::None;
    bool mIsBuilding = false;  // dust hides how it changes
};
