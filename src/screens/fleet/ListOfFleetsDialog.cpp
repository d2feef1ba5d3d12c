/*
 * Lists the ships of the fleet and shows the chosen one in detail. Started collects the places in
 * their static order, then lets Wanted pick a ship from the parameters the dialog was opened with.
 * Choose marks her in mPlaces and fills both the list and the details, so it has to run before the
 * scroll, which looks for that mark.
 */
#include "ListOfFleetsDialog.h"

#include <limits>

#include "FleetInformationItem.h"
#include "StaticData/StaticFleetBuild.h"
#include "actions/Answers.h"
#include "core/Goods.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "scene/BattleScene.h"
#include "screens/guide/GuideManager.h"
#include "ui/DialogActionDoMoveY.h"

COMPONENT(ListOfFleetsDialog)

namespace {

std::vector<const Static_FleetBuild_t*> InOrder() {
    auto rows = StaticDataInterface::FleetBuild->Rows();
    // Sorts a copy, so the table keeps its own order. Rows with an equal Order stay as the table
    // has them.
    std::ranges::stable_sort(rows, {}, &Static_FleetBuild_t::Order);
    return rows;
}

}  // namespace

void ListOfFleetsDialog::Started() {
    // Several rows can share a slot, but the list needs each ship once. A slot without a row for
    // the player is logged and left out.
    for (int slotId : StaticFleetBuild::Distinct(InOrder(), &Static_FleetBuild_t::SlotId)) {
        if (GameFunction::GetFleetSlotRow(slotId))
            mPlaces.push_back({slotId});
        else
            LogError(fmt::format("the fleet has no ship {}", slotId));
    }
    mShips.gap = 0;
    Choose(Wanted());
    mShips.ScrollTo(std::ranges::find(mPlaces, true, &FleetPlace::isChosen) - mPlaces.begin());
    object->Get<DialogActionDoMoveY>()->OpenAnim();
}

// The ship at the place that was tapped, else the first of the kind that is asked for and hasn't reached that level.
int ListOfFleetsDialog::Wanted() const {
    auto order = GetParameter("Order"), child = GetParameter("BuildChildType");
    int kind = int(GetParameter("BuildType").Get<FleetShipKind>({}));
    // Without a level every ship counts as below it, so the first of the kind is taken however far
    // she has been raised.
    int level = GetParameter("Level").Get<int>(std::numeric_limits<int>::max());
    auto rows = InOrder();
    auto wanted = std::ranges::find_if(rows, [&](auto* row) {
        // A given Order decides alone: kind, child type and level are then not looked at.
        if (!order.Empty()) return row->Order == order.template Get<int>();
        auto* slot = GameFunction::GetFleetSlot(row->SlotId);
        // Without a child type any will do. With Level 5, a ship at level 5 is passed over and one
        // at 4 is taken.
        return row->BuildType == kind && (child.Empty() || row->BuildChildType == child.template Get<int>()) && slot &&
               slot->level < level;
    });
    // Falls back to the first row when nothing fits, so the table must have at least one.
    return (wanted == rows.end() ? rows.front() : *wanted)->SlotId;
}

void ListOfFleetsDialog::Choose(int slotId) {
    for (auto& place : mPlaces) place.isChosen = place.slotId == slotId;
    mShips.Show(mPlaces);
    mFleetInformationItem->Show(UserModel::Instance().mFleetSlotInfos.Share(slotId));
}

void ListOfFleetsDialog::Update() {
    mBuildCount->SetText(
        fmt::format("{}/{}", GameFunction::GetFleetBuildingCount(), GameFunction::GetFleetBuildMaxCount()));
}

void ListOfFleetsDialog::Close() {
    // A second call while the dialog is closing does nothing, so the message and the animation
    // come only once.
    if (GetDestroy()) return;
    SetDestroy(true);
    ApiHelper::Announce(Constant::MSG_NOTIFY_CLICK_NEW_GUN);
    object->Get<DialogActionDoMoveY>()->CloseAnim(this);
}

// The lesson of the first ship shows by itself how she is hurried, if the player can.
void ListOfFleetsDialog::StartGuideEvent(const std::string& guideID) {
    if (guideID != "NeedAutoOpenAccelerateDialog") return;
    After(3, [this] {
        if (UserModel::Instance().PropCount(Constant::MinTimeProp_ID) > 0) mFleetInformationItem->ClickSkipBuild();
        // Finished also when the player has nothing to hurry her with, as the lesson would
        // otherwise go on waiting for this command.
        GuideManager::Instance().FinishedCommand(GuideCommand::WaitAutoOpenAccelerateDialog);
    });
}

void ListOfFleetsDialog::EndGuideEvent(const std::string& guideID) {
    if (guideID == "GuideFinishBuildFirst") BattleScene::Instance().SetCommonCameraMsg(true);
}
