/*
 * Fills the upper half of a ship's window from her table row and her record. Show sets the picture
 * and texts once and hands the record on to the values, the seat and the upgrade, while FrameTick
 * keeps reading the level from the record it holds.
 */
#include "FleetShipHead.h"

#include "FleetBuildOnWarItem.h"
#include "FleetShipValues.h"
#include "FleetUpgrade.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "ui/UnityHelper.h"

COMPONENT(FleetShipHead)

void FleetShipHead::Show(const std::shared_ptr<FleetSlotInfo>& ship) {
    auto* row = GameFunction::GetFleetSlotRow(ship->slotId);
    // A slot without a row leaves the head as it was.
    if (!row) return;
    auto* look = GetFleetKindLook(*row);
    // A ship without a look gets the "work" picture; a look with an empty picture hides it.
    std::string picture = look ? look->picture : "work";
    mPictureObj->SetActive(!picture.empty());
    if (!picture.empty()) UnityHelper::UpdateSprite("Dialog/FleetShipQuickDialog/Res/" + picture + ".png", mImageWork);
    mTextDes->SetText(Translated(row->Des));
    UnityHelper::UpdateSprite("Common/ImageRes/ShipIcon/" + row->BigIcon + ".png", mImageShipIcon);
    // Must be set before FrameTick, which does nothing without it.
    mShip = ship;
    FrameTick();
    mValues->Show(ship);
    mSeat->SetActive(StaticDataInterface::FleetBuild->FleetBuildIsCanOnWar(ship->slotId));
    mSeat->Show(ship);
    mUpgrade->Show(ship);
}

void FleetShipHead::FrameTick() {
    if (mShip) mTextLevel->SetText(fmt::format("Lv.{}", mShip->level));
}
