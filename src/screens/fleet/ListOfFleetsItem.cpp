/*
 * Fills one row of the fleet list. Show takes the slot id and choice from the dialog's FleetPlace
 * and sets the icon. Update then reads the slot itself and derives text, tint and marks from its
 * level and status. A click changes nothing here: the slot id goes up to the dialog, which does
 * the choosing.
 */
#include "ListOfFleetsItem.h"

#include "ListOfFleetsDialog.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Utils/Time.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "ui/UnityHelper.h"

COMPONENT(ListOfFleetsItem)

using StaticDataInterface::FleetBuild;

void ListOfFleetsItem::Show(const FleetPlace& place) {
    mID = place.slotId;
    object->name = std::to_string(mID);
    mChooseLightObj->SetActive(place.isChosen);
    UnityHelper::UpdateSprite("Common/ImageRes/PropIcons/" + FleetBuild->GetFleetBuild(mID, 0)->Icon + ".png",
                              mShipIcon);
    Update();
}

// Without a slot for mID the row keeps what it last showed.
void ListOfFleetsItem::Update() {
    auto* slot = GameFunction::GetFleetSlot(mID);
    if (!slot) return;
    bool isBuilt = slot->level > 0, isBuilding = slot->upLevelStatus == FleetShipStatus::Pending;
    mTextMsg->SetText(isBuilding ? Utils::GetTimeHMS(slot->upLevelDownTime)
                                 : Translated(FleetBuild->GetFleetBuild(mID, 0)->Name));
    mShipIcon->colour = isBuilt ? Colour() : Colour{0x93, 0xA2, 0xB8};
    mLevelText->SetActive(isBuilt);
    mLevelText->SetText(fmt::format("Lv.{}", slot->level));

    bool isIdle = slot->upLevelStatus == FleetShipStatus::None;
    bool isReady = isIdle && GameFunction::CanRaiseFleetSlot(mID);
    mBuildingImage->SetActive(isBuilding);
    mAchieveBuildImage->SetActive(slot->upLevelStatus == FleetShipStatus::Complete);
    mCanBuildImage->SetActive(isReady && !isBuilt);
    mCanLevelUpImage->SetActive(isReady && isBuilt);
    // The clock is for a ship not built yet whose slot is still locked: at fleet level 3 with an
    // unlock level of 5 it shows, at 5 it no longer does.
    mClockImage->SetActive(isIdle && !isBuilt &&
                           UserModel::Instance().mFleetLevel < FleetBuild->GetFleetSlotUnlockLevel(mID));
}

void ListOfFleetsItem::ButtonClick() { object->GetAbove<ListOfFleetsDialog>()->Choose(mID); }
