/*
 * Draws one room and answers taps on it. What it shows follows from the ship's unlocked cabins,
 * the cabin's level and the level its slot needs; nothing of that is stored but the last state,
 * which RefreshState compares with the new one to notice that the room has just been built.
 * ShowLook does the drawing and is held back while the building animation runs. Init must come
 * first, since the other methods read the room it sets.
 */
#include "CabinBuildItem.h"

#include "CabinProductionItem.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "core/AudioManager.h"
#include "core/Dialogs.h"
#include "core/Routes.h"
#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Image.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Cabins.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

COMPONENT(CabinBuildItem)

using namespace StaticDataInterface;

namespace {

// A cabin the player has no record of counts as level 0, which makes slots that need level 1 the
// next to build.
int Level(ShipBuildType type) {
    auto* cabin = UserModel::Instance().mShipBuildInfos.Find(type);
    return cabin ? cabin->buildLevel : 0;
}

std::string PicturePath(const std::string& name) { return "Dialog/CabinBuildDialog/Res/" + name + ".png"; }

}  // namespace

// The message lets CabinBuildOneDialog bring the room closer, while the new window gets the same
// room through its parameters.
void OpenCabin(const CabinBuildCommonMsg& room) {
    ApiHelper::Announce(Constant::MSG_NOTIFY_CABINBUILD_CLICK, room);
    DialogManager::Instance().CreateDialog(Constant::CollectionBuildDialog,
                                           {{"slotIndex", room.slotIndex}, {"shipBuildType", room.shipBuildType}});
}

void CabinBuildItem::Init(const CabinBuildCommonMsg& room) {
    mRoom = room;
    object->name = fmt::format("{}_{}", int(room.shipBuildType), room.slotIndex);
    RefreshState();
}

// For a slot that needs level 3, a cabin of level 1 gives Lock, level 2 CanBuild and level 3 or
// more Common. A negative need can never equal level + 1 and ends as Lock.
CabinBuildItem::CabinBuildState CabinBuildItem::State() const {
    auto& open = ShipData->GetUnlockShipBuildIds(UserModel::Instance().mShipStage);
    auto [type, slot] = mRoom;
    if (std::ranges::count(open, int(type)) == 0) return CabinBuildState::Lock;
    int needed = ShipBuild->GetUnlockLv(type, slot, 1), level = Level(type);
    if (needed == level + 1) return CabinBuildState::CanBuild;
    return needed >= 0 && needed <= level ? CabinBuildState::Common : CabinBuildState::Lock;
}

void CabinBuildItem::RefreshState() {
    using enum CabinBuildState;
    // The first call finds None as the old state, so opening the screen never plays the building
    // animation. During that animation the state still moves on; only the drawing waits.
    auto old = std::exchange(mCabinBuildState, State());
    if (old == CanBuild && mCabinBuildState == Common) PlayBuildAnim();
    if (!mIsBuilding) ShowLook();
}

void CabinBuildItem::ShowLook() {
    auto [type, slot] = mRoom;
    int level = Level(type);
    auto* row = ShipBuild->GetShipBuildData(type, level);
    bool isOpen = mCabinBuildState == CabinBuildState::Common && row;
    bool isHouse = row && row->BuildPageType == int(BuildPageType::Cabin);
    bool canRaise = GameFunction::CabinBuildIsCanUpLv(type, false);
    // A slot that is next in line but whose cabin cannot be raised now looks locked, not like a
    // building site.
    bool isSite = mCabinBuildState == CabinBuildState::CanBuild && canRaise;
    // An open room uses its level's own picture, a closed house its locked variant, and everything
    // else the general locked one, also when the level has no row.
    UnityHelper::UpdateSprite(PicturePath(isOpen    ? row->Icon
                                          : isHouse ? row->Icon + "_lock"
                                                    : "cang_tongyong_lock"),
                              mCommonBgImg);
    mNoLightBgImg->SetActive(isOpen);
    mFrontImg->SetActive(isOpen);
    if (isOpen) UnityHelper::UpdateSprite(PicturePath(row->Icon + "_front"), mFrontImg);
    mCanBuildStateObj->SetActive(isSite);
    mLockStateObj->SetActive(!isOpen && !isSite);
    mUpSignObj->SetActive(isOpen && !isHouse && canRaise);
    // Only an open house hands on its own room; in every other case the production part gets a
    // default one.
    object->Get<CabinProductionItem>()->Init(isOpen && isHouse ? mRoom : CabinBuildCommonMsg());
}

void CabinBuildItem::ShowTime() {
    if (!mIsBuilding) object->Get<CabinProductionItem>()->ShowTime();
}

void CabinBuildItem::PlayAnim() {
    // The lamp starts invisible, flares to full in a quarter of a second and settles at 0.3 in
    // another.
    mNoLightBgImg->colour = Colour().Faded(0);
    Tween::Sequence()
        .Append(Tween::FadeColour(mNoLightBgImg, 1, 0.25f))
        .Append(Tween::FadeColour(mNoLightBgImg, 0.3f, 0.25f))
        .SetTarget(mNoLightBgImg);
}

void CabinBuildItem::PlayBuildAnim() {
    constexpr float dustIsThickest = 2.8f;
    // Set before RefreshState goes on to test it, so the old picture stays until the timer below
    // clears it and draws the newest state.
    mIsBuilding = true;
    mLockStateObj->SetActive(false);
    mCanBuildStateObj->SetActive(false);
    mBuildSkeletonG->SetActive(true);
    // The line item has put this object under a parent shared with the other rooms' fronts and the
    // pillars, so last place draws it over them; index 0 puts it behind them again when the dust
    // is gone.
    mFrontTran->SetLast();  // the dust hides the marks, too
    AudioManager::Instance().PlaySound("Sound/BuildShipStart.mp3", true, 1);
    mBuildSkeletonG->Play(0, "jianzao", false, On(this, [this] {
                              mBuildSkeletonG->Play(0, "wancheng", false, On(this, [this] {
                                                        mBuildSkeletonG->SetActive(false);
                                                        mFrontTran->SetIndex(0);
                                                    }));
                          }));
    After(dustIsThickest, [this] {
        AudioManager::Instance().PlaySound("Sound/BuildShipEnd.mp3", true, 1);
        mIsBuilding = false;
        ShowLook();
    });
}

void CabinBuildItem::ButtonClick() {
    auto [type, slot] = mRoom;
    // The first level's row tells the kind of cabin even before it is built. A type without one
    // ignores the tap.
    auto* first = ShipBuild->GetShipBuildData(type, 1);
    if (!first) return;
    if (first->BuildPageType == int(BuildPageType::Cabin)) {
        if (mCabinBuildState != CabinBuildState::Common)
            return DialogManager::Instance().CreateDialog(Constant::QuickBuildDialog, {{"buildType", type}});
        // A finished house collects everything at once instead of opening its window.
        if (object->Get<CabinProductionItem>()->IsFinished()) return CabinProductionItem::CollectAll();
    } else if (mCabinBuildState == CabinBuildState::Lock) {
        return ApiHelper::Tip(
            Translated("{name}达到{level}级解锁",
                       {{"name", Translated(first->Name)}, {"level", ShipBuild->GetUnlockLv(type, slot, 1)}}));
    }
    OpenCabin(mRoom);
}
