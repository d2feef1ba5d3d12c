/*
 * Opens a window for one ship, turns the camera to her when it is on top, and gives the camera
 * back on closing. Slot is the way to her record.
 */
#include "FleetShipWindow.h"

#include <stdexcept>

#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "rules/Fleet.h"
#include "scene/BattleScene.h"
#include "ui/DialogActionDoMoveY.h"

COMPONENT(FleetShipWindow)

void FleetShipWindow::Started() {
    // Must come first, as Slot throws without a record.
    mFleetSlotInfo = GetParameter("FleetSlotInfo").Get<std::shared_ptr<FleetSlotInfo>>();
    if (auto* row = GameFunction::GetFleetSlotRow(Slot().slotId)) mTextDes->SetText(Translated(row->Des));
    WhenOnTop(On(this, [this] { BattleScene::Instance().LookAtFleetShip(Slot().slotId); }));
    object->GetBelow<DialogActionDoMoveY>()->OpenAnim();
}

const FleetSlotInfo& FleetShipWindow::Slot() const {
    if (!mFleetSlotInfo) throw std::logic_error("no ship was given");
    return *mFleetSlotInfo;
}

void FleetShipWindow::Close() {
    // Keeps a second call from starting the closing again.
    if (GetDestroy()) return;
    SetDestroy(true);
    BattleScene::Instance().SetCommonCameraMsg(true);
    object->GetBelow<DialogActionDoMoveY>()->CloseAnim(this);
}
