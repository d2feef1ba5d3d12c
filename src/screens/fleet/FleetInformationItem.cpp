/*
 * Shows the chosen ship and hands the same shared record on to the parts for her values, her
 * leader and her upgrade. Show fills everything at once; FrameTick compares levels and calls Show
 * again when hers has changed.
 */
#include "FleetInformationItem.h"

#include "FleetBuildOnWarItem.h"
#include "FleetShipValues.h"
#include "FleetUpgrade.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Goods.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

COMPONENT(FleetInformationItem)

void FleetInformationItem::Show(std::shared_ptr<FleetSlotInfo> ship) {
    // The ship must not be null, as her level is read at once. It is noted before the row is
    // looked up, so a missing row does not bring Show back each frame.
    mShip = std::move(ship);
    mShownLevel = mShip->level;
    auto* row = GameFunction::GetFleetSlotRow(mShip->slotId);
    if (!row) return;
    // Raised means that level 1 is not already her highest.
    bool isRaised = !StaticDataInterface::FleetBuild->FleetSlotIsMaxLevel(mShip->slotId, 1), isBuilt = mShip->level > 0;
    mTitleText->SetText(Translated(row->Name));
    UnityHelper::UpdateSprite("Common/ImageRes/ShipIcon/" + row->BigIcon + ".png", mIcon);
    mCurLevel->object->Parent()->SetActive(isBuilt);
    mCurLevel->SetText(fmt::format("Lv.{}", mShip->level));
    mDes->SetText(Translated(row->Des));
    // The description and the values take turns: values appear only for a ship that is built and
    // can be raised.
    mDes->SetActive(!isRaised || !isBuilt);
    mValues->SetActive(isRaised && isBuilt);
    mValues->Show(mShip);
    mFleetBuildOnWarItem->SetActive(isRaised && StaticDataInterface::FleetBuild->FleetBuildIsCanOnWar(mShip->slotId));
    mFleetBuildOnWarItem->Show(mShip);
    mUpgrade->Show(mShip);
}

void FleetInformationItem::FrameTick() {
    if (mShip && mShip->level != mShownLevel) Show(mShip);
}

void FleetInformationItem::ClickSkipBuild() { mUpgrade->Accelerate(); }

void FleetInformationItem::ButtonClick(const std::string& name) {
    // These three names add goods and end here, before the ship is needed.
    if (name == "addChiLun") return void(ApiHelper::UpdateProps(Constant::Pinion_ID, 5000));
    if (name == "levelgm") return void(ApiHelper::UpdateProps(Constant::Pinion_ID, 500));
    if (name == "skipgm") return void(ApiHelper::UpdateProps(Constant::MinTimeProp_ID, 10));
    // Any other name leads to the skins, which a ship at level 0 does not have yet. Show must have
    // run before, since her record is read here.
    if (mShip->level <= 0) return ApiHelper::Tip("请先解锁船只");
    DialogManager::Instance().CreateDialog(Constant::FleetSkinDialog, {{"FleetID", mShip->slotId}});
}
