#pragma once
// A place for a gun on the ship, as the screen of guns shows it.

#include "GunLook.h"

namespace engine {
class Rig;
}
class GunItem : public Component {
  public:
    // Chosen: called when the player taps it. Dismounted: when they press the button that takes the gun away.
    void Init(int slotIndex, Action<int> chosen, Action<int> dismounted);
    void Refresh();
    void ShowSelectFlag(int slotIndex);
    // The button stands on all places that the ship has.
    void DownWarBtnState(bool isOpen);
    void PlayUpLevelAnim();
    void PlayExchangeAnim();

    void ButtonClick();
    void ButtonDownWar();

    FIELDS(mUnLockRoot, mLockRoot, mLook, mGunLevel, mGunRed, mGunChooseLight, mDownWarGunBtn, mSkeletonG)
    HANDLERS(ButtonClick, ButtonDownWar)

  private:
    Ref<Object> mUnLockRoot, mLockRoot;
    Ref<GunLook> mLook;
    Ref<Text> mGunLevel;
    Ref<Object> mGunRed, mGunChooseLight, mDownWarGunBtn;
    Ref<Rig> mSkeletonG;
    int mSlotIndex = 0;
    Action<int> mChooseCallBack, mDownWarGunCallBack;
};
