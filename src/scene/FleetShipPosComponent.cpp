/*
 * Shows one place of the fleet from the user's slot data, read afresh on each update. Update first
 * asks for a finished build to be ended, then derives two flags, building and empty, that decide
 * which objects are active. ShowYard draws the hull for an empty place only, and a tap opens the
 * list of fleets with this place's mId.
 */
#include "FleetShipPosComponent.h"

#include <algorithm>

#include "StaticData/StaticFleetBuild.h"
#include "actions/Fleet.h"
#include "battle/BattleManager.h"
#include "core/Dialogs.h"
#include "core/Routes.h"
#include "core/Utils/Time.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

COMPONENT(FleetShipPosComponent)

void FleetShipPosComponent::Update() {
    auto* row = StaticDataInterface::FleetBuild->GetFleetBuildByPos(mId);
    // Without a row the slot is null, both flags below are false and the function returns before
    // it reads the slot.
    auto* slot = row ? UserModel::Instance().mFleetSlotInfos.Find(row->SlotId) : nullptr;
    if (slot && slot->upLevelStatus == FleetShipStatus::Complete)
        UserModel::Writable().Sail([slot] {
            ApiHelper::FleetEndUpLevelSlot(slot->slotId, Always([](int error) {
                                               if (error) return;
                                               DialogManager::Instance().AddTipDialog("建造完成");
                                               ApiHelper::Announce(Constant::MSG_NOTIFY_INIT_FLEET, Parameters{});
                                               ApiHelper::Announce(Constant::MSG_NOTIFY_FLEET_SHIP_LVUP, Parameters{});
                                           }));
        });
    bool isBuilding = slot && slot->upLevelStatus == FleetShipStatus::Pending;
    // Both flags can hold at once, for a slot still at level 0 whose build is pending: then yard
    // and clock show together. From level 1 on, only the clock does.
    bool isEmpty = slot && slot->level == 0 && BattleManager::Instance().IsUnlockFleetSlot(slot->slotId);
    mObjectBuilding->SetActive(isBuilding);
    mObjectEmpty->SetActive(isEmpty);
    // With 30 of 120 left, done is 1 - 30/120 = 0.75. A total of 0 gives 0 instead of a division
    // by zero.
    float done =
        isBuilding && slot->uplevelTotalTime > 0 ? 1 - float(slot->upLevelDownTime) / float(slot->uplevelTotalTime) : 0;
    if (isEmpty) ShowYard(isBuilding, done);
    if (!isBuilding) return;
    mTextBuildingTime->SetText(Utils::GetTimeMS(slot->upLevelDownTime));
    mImageBuildingTime->fillAmount = done;
}

// The otters have colours of their own, and every second one is ahead of the others.
void FleetShipPosComponent::ShowYard(bool isBuilding, float done) {
    constexpr int kHulls = 3, kOtters = 3;
    // For done = 0.75 this is 1 + int(2.25) = 3. Odd ids begin at hull 2, even ones at hull 1. The
    // upper bound catches done = 1, which would ask for hull 4.
    int hull = std::clamp(1 + int(done * kHulls), 1 + mId % 2, kHulls);
    mYard->SetPicture("hull", fmt::format("hull_{}", hull));
    for (auto* slot : {"otter", "colours"}) mYard->SetPicture(slot, fmt::format("{}_{}", slot, 1 + mId % kOtters));
    mYard->SetBool("build", isBuilding);
    mMarker->SetActive(!isBuilding && BattleManager::Instance().mIsFleetMode);
}

void FleetShipPosComponent::OnClick() {
    DialogManager::Instance().CreateDialog(Constant::ListOfFleetsDialog, {{"Order", mId}});
}
