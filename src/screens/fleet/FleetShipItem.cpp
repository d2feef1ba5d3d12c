/*
 * Draws one cell from a FleetShipCell and passes a tap to the function in it. The cell is copied,
 * so the tap works long after Show.
 */
#include "FleetShipItem.h"

#include "StaticData/StaticFleetShip.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "ui/UnityHelper.h"

COMPONENT(FleetShipItem)

void FleetShipItem::Show(const FleetShipCell& cell) {
    mCell = cell;
    object->name = cell.id;
    auto* row = StaticDataInterface::FleetShip->GetFleetShip(cell.id);
    mNoShip->SetActive(!row);
    mShipIcon->SetActive(row != nullptr);
    mQualityBgImg->SetActive(row != nullptr);
    mTextMsg->SetActive(!cell.message.empty());
    mTextMsg->SetText(cell.message);
    mDesObj->SetActive(!cell.badge.empty());
    mTextDes->SetText(cell.badge);
    mChooseLightObj->SetActive(cell.isChosen);
    // An id without a row keeps its message, badge and light, but has no quality or icon to load.
    if (!row) return;
    UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/ShipQuality/img_jdsz_{}.png", row->Quality), mQualityBgImg);
    UnityHelper::UpdateSprite("Common/ImageRes/ShipIcon/" + row->SmallIcon + ".png", mShipIcon);
}

void FleetShipItem::ButtonClick() {
    // An empty place ignores the tap, so its choose may be unset.
    if (!mCell.id.empty()) mCell.choose(mCell.id);
}
