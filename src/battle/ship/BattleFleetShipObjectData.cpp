/*
 * Sets up a fleet ship as an invincible unit in the bottom layer and, each frame, shows or hides
 * one object on her model. The base class's BattleUpdate isn't called, so nothing that it does
 * happens here.
 */
#include "BattleFleetShipObjectData.h"

#include "StaticData/StaticFleetBuild.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/parts/ShipComponents.h"
#include "engine/object/Object.h"
#include "rules/Fleet.h"

namespace {

bool HasOverseerAtWork() {
    // Asks about the one supervisor ship, so its pending task lights up the work ships alike.
    auto* ship = BattleManager::Instance().GetSupervisorShipInfo();
    return ship && ship->supervisorInfo && ship->supervisorInfo->execTask == TaskStatus::Pending;
}

}  // namespace

BattleFleetShipObjectData::BattleFleetShipObjectData() {
    mUnitId = "ship";
    mIsInvincible = true;
    mIsNeedCheckBoundary = false;
    mBattleObjectHierarchyType = BattleObjectHierarchyType::BOTTOM_LAYER;
}

const std::vector<Ref<ShipFastEventComponent>>& BattleFleetShipObjectData::Signs() const {
    return mBattleBaseObjectUnit->mBattleUnitConfig->mUnitCanvasComponent->mShipFastEventComponentList;
}

void BattleFleetShipObjectData::BattleUpdate(float) {
    if (mIsHide || !mShipComponent) return;
    auto* row = GameFunction::GetFleetSlotRow(mFleetSlotId);
    // An unknown slot has no row and counts as no work ship.
    bool isWorkShip = row && FleetShipKind(row->BuildType) == FleetShipKind::Work;
    mShipComponent->mJiaSuObject->SetActive(isWorkShip && HasOverseerAtWork());
}
