/*
 * Runs the window shared by the ships of the fleet. Started takes the ship from the parameters and
 * listens for messages; Init then picks the panels whose kinds include hers and shows them with
 * her record. Going over to another ship swaps that record and runs Init again, so panels, head
 * and buttons follow together. The tapped island is kept in the window, where it outlives such a
 * change.
 */
#include "FleetShipQuickDialog.h"

#include "FleetPanel.h"
#include "FleetShipHead.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "battle/BattleManager.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/EntryType.h"
#include "scene/BattleScene.h"
#include "screens/guide/GuideManager.h"
#include "ui/DialogActionDoMoveY.h"
#include "ui/DialogManager.h"

COMPONENT(FleetShipQuickDialog)

namespace {

// What a lesson of that kind of ship waits for.
GuideCommand LessonOf(FleetShipKind kind) {
    switch (kind) {
        case FleetShipKind::Reconnaissance:
            return GuideCommand::EnterReconnaissanceDialog;
        case FleetShipKind::Development:
            return GuideCommand::EnterDevelopmentDialog;
        case FleetShipKind::Factory:
            return GuideCommand::EnterFactoryDialog;
        case FleetShipKind::Trade:
            return GuideCommand::EnterTradeDialog;
        case FleetShipKind::Recrui:
            return GuideCommand::EnterRecruitDialog;
        default:
            // Kinds without a lesson give None.
            return GuideCommand::None;
    }
}

}  // namespace

void FleetShipQuickDialog::Started() {
    // Only the dispatch message drops the chosen island. The other two redraw the window and leave
    // the choice alone.
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_FLEET_DISPATCH_DIALOG}, [this] { mCurSelectIsland = -1; });
    MessageManager::Hear(this,
                         {Constant::MSG_NOTIFY_REFRESH_FLEET_DISPATCH_DIALOG,
                          Constant::MSG_NOTIFY_REFRESH_FLEET_PRODUCT_DIALOG, Constant::MSG_NOTIFY_FLEET_SHIP_LVUP},
                         [this] { Init(); });
    // May come out null; Init then reports slot 0 and hides the window.
    mFleetSlotInfo = GetParameter("FleetSlotInfo").Get<std::shared_ptr<FleetSlotInfo>>({});
    Init();
    WhenOnTop(On(this, [this] {
        // The window is active only if Init found a row, so the record can be read here.
        if (mWindow->IsActive()) BattleScene::Instance().LookAtFleetShip(mFleetSlotInfo->slotId);
    }));
    object->Get<DialogActionDoMoveY>()->OpenAnim();
}

void FleetShipQuickDialog::Init() {
    auto* row = mFleetSlotInfo ? GameFunction::GetFleetSlotRow(mFleetSlotInfo->slotId) : nullptr;
    if (!row) LogError(fmt::format("不存在的槽位：{}", mFleetSlotInfo ? mFleetSlotInfo->slotId : 0));
    mWindow->SetActive(row);
    for (auto& panel : mPanels) {
        // A panel may serve several kinds, and a kind may use several panels. Panels that don't
        // match are switched off and not shown with this ship.
        bool isUsed = row && std::ranges::count(panel->kinds, FleetShipKind(row->BuildType)) > 0;
        panel->SetActive(isUsed);
        if (isUsed) panel->Show(mFleetSlotInfo);
    }
    if (!row) return;
    mTextName->SetText(Translated(row->Name));
    mHead->Show(mFleetSlotInfo);
    auto& player = UserModel::Instance();
    mShipsObj->SetActive(!player.mFleetShipInfos.empty());
    // Appears as soon as one slot has a collected ship assigned to it.
    mTotalObj->SetActive(
        std::ranges::any_of(player.mFleetSlotInfos, [](auto& slot) { return !slot.second.fleetShipID.empty(); }));
}

// Triggers the command again at each update while the window is uncovered.
void FleetShipQuickDialog::Update() {
    // Her lesson may begin later than the player looks.
    auto* row = mFleetSlotInfo ? GameFunction::GetFleetSlotRow(mFleetSlotInfo->slotId) : nullptr;
    if (row && GuideManager::Exists() && !DialogManager::Instance().IsCovered(*this))
        GuideManager::Instance().TriggerCommand(LessonOf(FleetShipKind(row->BuildType)));
}

void FleetShipQuickDialog::ChangeFleetSlotInfo(const std::shared_ptr<FleetSlotInfo>& ship) {
    // The same slot is passed over, so choosing the ship already shown doesn't redraw anything.
    if (!ship || ship->slotId == mFleetSlotInfo->slotId) return;
    mFleetSlotInfo = ship;
    Init();
}

// A scout, or a ship that already has a dispatch, can't take the island, so the window goes over
// to a free transport. Any other ship just keeps the place.
void FleetShipQuickDialog::SelectIsland(int place) {
    auto* row = GameFunction::GetFleetSlotRow(mFleetSlotInfo->slotId);
    if (row && (row->BuildType == int(FleetShipKind::Reconnaissance) || mFleetSlotInfo->dispatchInfo)) {
        auto& sea = BattleManager::Instance();
        // Asked first, so that a player without any transport is told to build one rather than
        // that all are busy.
        if (sea.GetDispatchShipInfoList().empty()) return ApiHelper::Tip("请先建造运输船");
        auto* free = sea.GetFreeDispatchShipInfo();
        if (!free) return ApiHelper::Tip("没有空闲的运输船");
        // Set before the change of ship, because that runs Init and the panels should find the
        // island already chosen. If no transport is free, the old choice stays.
        mCurSelectIsland = place;
        return ChangeFleetSlotInfo(UserModel::Instance().mFleetSlotInfos.Share(free->slotId));
    }
    mCurSelectIsland = place;
}

void FleetShipQuickDialog::ChangeShip() {
    DialogManager::Instance().CreateDialog(Constant::MyHerosDialog,
                                           {{"Type", EntryType::Fleet_Ship}, {"FleetSlotInfo", mFleetSlotInfo}});
    Close();
}

void FleetShipQuickDialog::ChangeSkin() {
    DialogManager::Instance().CreateDialog(Constant::FleetSkinDialog, {{"FleetID", mFleetSlotInfo->slotId}});
}

void FleetShipQuickDialog::TotalMsg() { DialogManager::Instance().CreateDialog(Constant::FleetAttributeInfoDialog); }

void FleetShipQuickDialog::StartGuideEvent(const std::string& guideID) {
    // Only the panels in use for this ship hear of the lesson. The end of an event comes through
    // here too.
    for (auto& panel : mPanels)
        if (panel->object->IsActive()) panel->GuideEvent(guideID);
}

void FleetShipQuickDialog::Close() {
    // A second call while the window is still sliding away does nothing.
    if (GetDestroy()) return;
    SetDestroy(true);
    // The window can outlast the battle scene, so its existence is checked before the camera is
    // given back.
    if (BattleScene::Exists()) BattleScene::Instance().SetCommonCameraMsg(true);
    object->Get<DialogActionDoMoveY>()->CloseAnim(this);
}
