/*
 * Keeps a fleet cabin's look and its sign in step with the fleet slot, five times a second at
 * most. InitEvent borrows one of the ship's signs, UpdateAI picks its picture or hides it, and
 * Click leads to the hero dialog or to the cabin's own Tap. mCabin has to be set before any of
 * this runs.
 */
#include "BattleFleetBuildingObjectData.h"

#include "BattleFleetShipObjectData.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/parts/SeaComponents.h"
#include "core/Dialogs.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"
#include "rules/EntryType.h"
#include "rules/Fleet.h"
#include "ui/DialogManager.h"

namespace {

constexpr float kRefreshTime = 0.2f;

}  // namespace

void BattleFleetBuildingObjectData::InitEvent() {
    // A negative index means a cabin without a sign; the component stays unset and UpdateAI stops
    // after the look.
    if (mCabin->sign < 0) return;
    auto* ship = BattleManager::Instance().GetFromFleet<BattleFleetShipObjectData>(mFleetSlotId);
    mShipFastEventComponent = ship->Signs().at(size_t(mCabin->sign));
    mShipFastEventComponent->object->SetPosition(mCabin->signPlace);
    mShipFastEventComponent->SetClickCallBack(On(this, [this] { Click(); }));
    mRefreshTimer = 0;
}

bool BattleFleetBuildingObjectData::NeedsHero(const FleetSlotInfo& slot) const {
    return mCabin->needsHero && !GameFunction::IsFleetShipAtWork(slot);
}

void BattleFleetBuildingObjectData::UpdateAI(float time) {
    auto* slot = UserModel::Instance().mFleetSlotInfos.Find(mFleetSlotId);
    // The timer comes last in the test, so it doesn't run while the cabin is hidden or the slot is
    // missing.
    if (mIsHide || !slot || (mRefreshTimer -= time) > 0) return;
    mRefreshTimer = kRefreshTime;
    if (mCabin->look) mBattleBaseObjectUnit->SetAttachment(mCabin->look, mCabin->Look(*slot));
    if (!mShipFastEventComponent) return;
    const char* sign = nullptr;
    if (UserModel::Instance().mFleetLevel >= mCabin->fleetLevel)
        sign = NeedsHero(*slot) ? "img_jdqp_5" : mCabin->Sign ? mCabin->Sign(*slot) : nullptr;
    mShipFastEventComponent->object->SetActive(sign != nullptr);
    if (sign) mShipFastEventComponent->ChangeImageIcon(fmt::format("Scene/BattleScene/Image/{}.png", sign));
}

void BattleFleetBuildingObjectData::Click() {
    auto slot = UserModel::Instance().mFleetSlotInfos.Share(mFleetSlotId);
    if (!slot) return;
    // Same order as in UpdateAI: a missing hero goes before the cabin's own business, so the tap
    // fits the picture.
    if (NeedsHero(*slot))
        DialogManager::Instance().CreateDialog(Constant::MyHerosDialog,
                                               {{"Type", EntryType::Fleet_Hero}, {"FleetSlotInfo", slot}});
    else if (mCabin->Tap)
        mCabin->Tap(*slot);
    mRefreshTimer = 0;
}
