/*
 * Runs the window of one cabin: Started settles which room it is about, and messages then mark it
 * stale so that Update redraws head and details once in the next frame. Derived windows can choose
 * the room and extend the redraw through the virtual methods.
 */
#include "CabinBuildMsgDialog.h"

#include "CabinBuildNoProductionSpecialItem.h"
#include "CabinHead.h"
#include "StaticData/StaticShipBuild.h"
#include "actions/Answers.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "ui/DialogActionDoMoveY.h"

COMPONENT(CabinBuildMsgDialog)

void CabinBuildMsgDialog::Started() {
    object->Get<DialogActionDoMoveY>()->OpenAnim();
    // Must come before the first RefreshState, which reads the type from here.
    mRoom = ChosenRoom();
    MessageManager::Hear(
        this,
        {Constant::MSG_NOTIFY_UP_LV_CABINSHIPBUILD, Constant::MSG_NOTIFY_CHANGE_CABINSHIPBUILD,
         Constant::MSG_NOTIFY_UPHEROUID_CABINSHIPBUILD, Constant::MSG_NOTIFY_DOWNHEROUID_CABINSHIPBUILD,
         Constant::MSG_NOTIFY_CABINE_BUILD_REFRESH, Constant::MSG_UPDATE_PROPS},
        [this] { mIsStale = true; });
    RefreshState();
}

CabinBuildCommonMsg CabinBuildMsgDialog::ChosenRoom() const {
    // Without the parameter the type is None; the slot keeps its default.
    return {GetParameter("shipBuidType").Get<ShipBuildType>(ShipBuildType::None)};
}

bool CabinBuildMsgDialog::IsHouse() const {
    auto* row = StaticDataInterface::ShipBuild->GetDefaultShipBuildData(mRoom.shipBuildType);
    return row && row->BuildPageType == int(BuildPageType::Cabin);
}

void CabinBuildMsgDialog::Update() {
    if (std::exchange(mIsStale, false)) RefreshState();
}

void CabinBuildMsgDialog::RefreshState() {
    mHead->Show(mRoom.shipBuildType);
    mCabinBuildNoProducitonSpecialItem->Init(mRoom.shipBuildType);
}

void CabinBuildMsgDialog::Close() {
    // A second call while the window is closing would announce and animate again.
    if (GetDestroy()) return;
    SetDestroy(true);
    // CabinBuildOneDialog answers this by moving the ship back to full view.
    ApiHelper::Announce(Constant::MSG_NOTIFY_CABINEBUILD_RESETPOS);
    object->Get<DialogActionDoMoveY>()->CloseAnim(this);
}
