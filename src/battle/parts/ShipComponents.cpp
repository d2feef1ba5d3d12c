/*
 * Finds the places a ship's template marks, lays out and animates the shells of her guns, and
 * turns taps on her signs into dialogs or changes of the scene. The lookups share one search that
 * takes the last entry that fits. For the shells, Init has to come first: it builds the list into
 * which UseBullet and ReloadBullet reach by number.
 */
#include "ShipComponents.h"

#include <algorithm>

#include "StaticData/StaticFleetBuild.h"
#include "battle/BattleManager.h"
#include "battle/ship/BattleShipObjectData.h"
#include "battle/ship/BattleTurretObjectData.h"
#include "core/Dialogs.h"
#include "engine/animation/Tween.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Ship.h"
#include "rules/Unlock.h"
#include "scene/BattleScene.h"
#include "screens/guide/GuideManager.h"
#include "ui/DialogManager.h"

COMPONENT(ShipCabinComponent)
COMPONENT(ShipPosComponent)
COMPONENT(ShipBuildingEventComponent)
COMPONENT(ShipFireComponent)
COMPONENT(ShipBuildComponent)
COMPONENT(ShipTurretComponent)
COMPONENT(ShipComponent)

// --- The hammer

void ShipBuildComponent::Started() { Tween::TurnBy(mObjectBuildLight, 360, 4).SetEase(Ease::Linear).SetLoops(-1); }

void ShipBuildComponent::Click() {
    auto& session = BattleManager::Instance();
    auto& dialogs = DialogManager::Instance();
    // The order decides what a tap does: under way to land it gives only a tip, then the stage
    // dialog goes before the quick one.
    if (session.mBattleShipObjectData->mIsGotoLand) return dialogs.AddTipDialog("航行探索中");
    if (GameFunction::IsBuildUpStage()) return dialogs.CreateDialog(Constant::BuildShipUpStageDialog);
    dialogs.CreateDialog(Constant::QuickBuildDialog, {{"buildType", GameFunction::GetMinLvShipBuildType()}});
    // Reached only once the quick dialog was asked for; the two earlier ways out leave the guide
    // waiting.
    if (std::exchange(session.mIsGuideNeedClickFastBuild, false))
        GuideManager::Instance().FinishedCommand(GuideCommand::WaitClickFastBuild);
}

// --- A gun's shells

void ShipTurretComponent::Init(BattleTurretObjectData& gun) {
    // Each shell hangs in a holder of its own, so the holder is what has to go, or empty ones
    // would pile up in the tray with each Init.
    for (auto& shell : mBulletObjectList) Destroy(shell->Parent());
    mBulletObjectList.clear();
    int most = gun.GetMaxBulletNum();
    // In rows that fit into the tray, however many there are.
    int rows = most > 20 ? 3 : most > 6 ? 2 : 1, inRow = std::max(1, (most + rows - 1) / rows);
    // 30 shells make 3 rows of 10, with a step of 0.096 and a size of 0.6. 7 shells make 2 rows of
    // 4 and keep the full step of 0.16. An empty gun still counts one in a row, which avoids
    // dividing by zero.
    float step = std::min(0.16f, 0.96f / float(inRow)), size = step / 0.16f;
    for (int i = 0; i < most; ++i) {
        // The holder carries place and size, so the shell's own scale is free for the animations,
        // where 1 is full whatever the row's size.
        Object* holder = Object::Make("shell", mTurretBulletObject.get());
        // Centred on the tray and filled from the top left: 4 in a row start at -1.5 steps, and 2
        // rows lie at 0.08 and -0.08.
        holder->SetPosition({step * (float(i % inRow) - 0.5f * float(inRow - 1)),
                             0.32f / float(rows) * (0.5f * float(rows - 1) - float(i / inRow))});
        holder->SetScale(size);
        Object* shell = Instantiate(mBullet, holder);
        // Spent shells are made too, at scale 0, so that ReloadBullet has something to bring back.
        shell->SetScale(i < gun.GetCurBulletNum() ? 1.f : 0.f);
        mBulletObjectList.push_back(shell);
    }
}

void ShipTurretComponent::UseBullet(int number) {
    // Numbers count from 0; one outside the tray is ignored, as is any before Init.
    if (number < 0 || number >= int(mBulletObjectList.size())) return;
    auto& shell = mBulletObjectList[number];
    // Ends a reload that is still running, or both would pull at the same scale. SetTarget below
    // is what ties the sequence to the shell for this.
    Tween::KillAll(shell);
    Tween::Sequence().Append(Tween::Scale(shell, 2, 0.2f)).Append(Tween::Scale(shell, 0, 0.1f)).SetTarget(shell);
}

void ShipTurretComponent::ReloadBullet(int number) {
    if (number < 0 || number >= int(mBulletObjectList.size())) return;
    auto& shell = mBulletObjectList[number];
    Tween::KillAll(shell);
    // Swells to 2 like a shot, but settles at 1 instead of 0.
    Tween::Sequence().Append(Tween::Scale(shell, 2, 0.2f)).Append(Tween::Scale(shell, 1, 0.1f)).SetTarget(shell);
}

// --- The ship

namespace {

// The last that fits; null when there is none.
template <class T, class F>
T* Last(const std::vector<Ref<T>>& list, F&& fits) {
    // The test comes before the decrement, so the index runs from size - 1 down to 0 and an empty
    // list is never entered.
    for (size_t i = list.size(); i-- > 0;)
        if (fits(*list[i])) return list[i].get();
    return nullptr;
}

}  // namespace

Ref<Object> ShipComponent::GetCabin(ShipBuildType cabin) const {
    auto* place =
        Last(mShipCabinComponentList, [=](auto& place) { return std::ranges::count(place.mCabins, cabin) > 0; });
    return place ? place->object : nullptr;
}

// Gives (0, 0) when she has no such place; a caller who must tell the difference asks GetCabin.
Vec2 ShipComponent::GetCabinPos(ShipBuildType cabin) const {
    auto place = GetCabin(cabin);
    return place ? Vec2(place->WorldPosition()) : Vec2();
}

Vec2 ShipComponent::GetStandPos(ShipBuildType cabin, int number) const {
    auto place = GetCabin(cabin);
    if (!place) return {};
    auto& stands = place->Get<ShipCabinComponent>()->mStandObject;
    // A number past the end takes the last stand: with 2 stands, 5 gives the second. A place
    // without stands makes at() throw.
    return stands.at(std::min(size_t(number), stands.size() - 1))->WorldPosition();
}

ShipPosComponent* ShipComponent::GetShipPosComponentById(int id) const {
    return Last(mShipPosComponentList, [=](auto& place) { return place.mId == id; });
}

ShipBuildingEventComponent* ShipComponent::GetShipBuildingEventComponentByKey(int key) const {
    return Last(mShipBuildingEventComponentList, [=](auto& place) { return place.mId == key; });
}

void ShipComponent::ShowFleetButton(bool isShown, bool isFleetMode) {
    // A template without the fleet button is left alone; one that has it needs both camera
    // pictures as well.
    if (!mFleetObject) return;
    mFleetObject->SetActive(isShown);
    mImageFleetCameraDown->SetActive(isFleetMode);
    mImageFleetCameraUp->SetActive(!isFleetMode);
}

void ShipComponent::OnClick(const std::string& key) {
    auto& dialogs = DialogManager::Instance();
    auto& session = BattleManager::Instance();
    if (key == "ShipOpen") {
        // Not while the home screen makes room for something that is to be watched.
        bool isHome = session.mIsSail && !RunningManager::Instance().IsShipUpStage;
        if (isHome && GameFunction::IsUnlockFunctionFleet(false) && GameFunction::IsUnlockBuild(true))
            dialogs.CreateDialog(Constant::BuildShipDialog);
    } else if (key == "FleetCamera") {
        BattleScene::Instance().ToggleFleetMode();
    } else if (key == "FleetOpen") {
        auto* slot = UserModel::Instance().mFleetSlotInfos.Find(mSlotId);
        auto* row = slot ? StaticDataInterface::FleetBuild->GetFleetBuild(slot->slotId, slot->level) : nullptr;
        // An empty slot or a level without a row makes the tap do nothing.
        if (!row) return;
        Parameters parameters = {{"FleetSlotInfo", UserModel::Instance().mFleetSlotInfos.Share(mSlotId)}};
        switch (FleetShipKind(row->BuildType)) {
            case FleetShipKind::Alchemy:
                return dialogs.CreateDialog(Constant::FleetAlchemyDialog, parameters);
            case FleetShipKind::Treasure:
                return dialogs.CreateDialog(Constant::TreasureDialog);
            case FleetShipKind::Dungeon:
                return dialogs.CreateDialog(Constant::DungeonsChooseDialog);
            case FleetShipKind::Supervisor:
                return dialogs.CreateDialog(Constant::SupervisorDialog, parameters);
            default:
                // Kinds without a dialog of their own are opened by the scene, by slot.
                BattleScene::Instance().OpenFleetShip(mSlotId);
        }
    }
}
