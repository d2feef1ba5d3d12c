/*
 * Shows one gun place from the player's slot data and reports taps through two callbacks that
 * receive the slot's index. Init has to come first, because it sets the index and callbacks that
 * the other methods use. It ends in Refresh, which looks the slot up anew on every call, so
 * callers repeat Refresh after the data changes.
 */
#include "GunItem.h"

#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Ship.h"

COMPONENT(GunItem)

void GunItem::Init(int slotIndex, Action<int> chosen, Action<int> dismounted) {
    mSlotIndex = slotIndex;
    mChooseCallBack = std::move(chosen);
    mDownWarGunCallBack = std::move(dismounted);
    Refresh();
}

void GunItem::Refresh() {
    auto* place = UserModel::Instance().mGunSlotInfos.Find(mSlotIndex);
    mUnLockRoot->SetActive(place);
    mLockRoot->SetActive(!place);
    // A slot without an entry counts as locked; its gun, level and red mark keep their last state
    // under the hidden root.
    if (!place) return;
    mLook->Show(place->gunID);
    mGunLevel->SetText(fmt::format("Lv.{}", place->gunLevel));
    mGunRed->SetActive(GameFunction::GunIsUp(mSlotIndex, false));
}

void GunItem::ShowSelectFlag(int slotIndex) { mGunChooseLight->SetActive(slotIndex == mSlotIndex); }

// Reads the state that Refresh left in mUnLockRoot, so it has to be called after Refresh.
void GunItem::DownWarBtnState(bool isOpen) { mDownWarGunBtn->SetActive(isOpen && mUnLockRoot->IsActive()); }

void GunItem::PlayUpLevelAnim() {
    mSkeletonG->SetActive(true);
    // The rig's object is active only while the animation plays, and the end callback hides it
    // again.
    mSkeletonG->Play(0, "animation", false, On(this, [this] { mSkeletonG->SetActive(false); }));
}

void GunItem::PlayExchangeAnim() {
    Tween::Sequence()
        .Append(Tween::Scale(this, 0.2f, 0.1f))
        .Append(Tween::Scale(this, 1.1f, 0.2f))
        .Append(Tween::Scale(this, 1, 0.1f))
        .SetTarget(this);
}

void GunItem::ButtonClick() { mChooseCallBack(mSlotIndex); }

void GunItem::ButtonDownWar() { mDownWarGunCallBack(mSlotIndex); }
