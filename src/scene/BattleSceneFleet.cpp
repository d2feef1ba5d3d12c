// The ships of the fleet beside the player's own.

#include <algorithm>

#include "BattleScene.h"
#include "FleetShipPosComponent.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticHero.h"
#include "actions/Goods.h"
#include "battle/BattleManager.h"
#include "battle/parts/ShipComponents.h"
#include "battle/ship/BattleFleetBuildingObjectData.h"
#include "battle/ship/BattleFleetCrewObjectData.h"
#include "battle/ship/BattleFleetShipObjectData.h"
#include "core/Dialogs.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "engine/time/Clock.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "rules/Goods.h"
#include "rules/Unlock.h"
#include "ui/DialogManager.h"

namespace {

constexpr auto kCamp = BattleObjectCampType::PLAYER;
constexpr float kNextTap = 2.5f;  // seconds in which it comes, if it belongs to a row

// A skin replaces the row's own model: SkinType 3 with a skin of Type 2 gives "FleetShipSkin3_2".
// If the slot's skin is not found, Res is used.
std::string ModelOf(const FleetSlotInfo& slot, const Static_FleetBuild_t& row) {
    auto* skin = StaticDataInterface::FleetSkin->GetFleetSkin(slot.skinID);
    return skin ? fmt::format("FleetShipSkin{}_{}", row.SkinType, skin->Type) : row.Res;
}

}  // namespace

void BattleScene::RefreshFleet() {
    // Slots at level 0 have no ship. Each ship gets a Guard of its own, because RefreshFleetShip
    // throws when a row or a place is lacking.
    for (auto& [id, slot] : UserModel::Instance().mFleetSlotInfos)
        if (slot.level > 0) Guard([this, &slot = slot] { RefreshFleetShip(slot); });
    // The news may come during a fight, when ships made just now must be hidden like the rest.
    ShowFleet(BattleManager::Instance().mIsSail);
}

// A new ship gets her view, cabins and bindings; one whose model has changed keeps her cabins and
// is only bound again; otherwise just the crew is compared. This makes it fit to be called again
// and again.
void BattleScene::RefreshFleetShip(const FleetSlotInfo& slot) {
    auto& session = BattleManager::Instance();
    auto* row = GameFunction::GetFleetSlotRow(slot.slotId);
    if (!row) throw std::runtime_error(fmt::format("ship {} of the fleet has no level {}", slot.slotId, slot.level));
    std::string model = ModelOf(slot, *row);
    auto* ship = session.GetFromFleet<BattleFleetShipObjectData>(slot.slotId);
    if (!ship) {
        auto made = session.New<BattleFleetShipObjectData>(kCamp);
        ship = made.get();
        ship->mFleetSlotId = slot.slotId;
        ship->SetPosWithOutZ(FleetPlace(slot.slotId));
        // Without a template there is no object to bind to, so cabins and crew are not made
        // either.
        if (!AddView(made, model)) return;
        ship->mUnitMod = model;
        // Comes before the binding, which looks for the cabins among the session's units.
        InitFleetCabins(slot.slotId, *row);
        BindFleetShip(*ship);
    } else if (ship->mUnitMod != model && ChangeModel(*ship, model)) {
        // The new model brings its own ShipComponent, so cabins and sailor must let go of the old
        // one's places.
        BindFleetShip(*ship);
    }
    // Needs mShipComponent, which BindFleetShip has set, to place a new sailor.
    RefreshFleetCrew(slot, *ship);
}

void BattleScene::InitFleetCabins(int slotId, const Static_FleetBuild_t& row) {
    for (auto& cabin : GetFleetCabins()) {
        if (cabin.ship != FleetShipKind(row.BuildType)) continue;
        auto data = BattleManager::Instance().New<BattleFleetBuildingObjectData>(kCamp);
        data->mFleetSlotId = slotId;
        // Keeps the address of the table's entry. The loop must therefore go by reference; the
        // address of a copy would be dead after the round.
        data->mCabin = &cabin;
        data->mShipBuildType = cabin.cabin;
        data->mIsNeedCheckBoundary = false;
        // Work ships differ by what they make.
        std::string model = cabin.model;
        // The number is appended to the model's name: a BuildChildType of 3 adds "3", while one
        // outside 1 to 4, such as 0 or 7, adds "1".
        if (cabin.ship == FleetShipKind::Work)
            model += std::to_string(row.BuildChildType >= 1 && row.BuildChildType <= 4 ? row.BuildChildType : 1);
        AddView(data, model);
    }
}

// Puts cabins and crew onto her present model.
void BattleScene::BindFleetShip(BattleFleetShipObjectData& ship) {
    auto& session = BattleManager::Instance();
    auto* places = ship.mBattleBaseObjectUnit->mObj->GetBelow<ShipComponent>();
    ship.mShipComponent = places;
    places->mSlotId = ship.mFleetSlotId;
    for (auto* cabin : session.GetAll<BattleFleetBuildingObjectData>()) {
        // The session holds the cabins of all fleet ships in one list, so those of other slots are
        // passed over, as are inactive ones.
        if (cabin->mFleetSlotId != ship.mFleetSlotId || !cabin->mIsActive) continue;
        // The binding comes first, because the position is then taken from it.
        cabin->SetBindingObject(places->GetCabin(cabin->mShipBuildType).get());
        cabin->UpdateBindingPos();
        cabin->InitEvent();
    }
    // A ship bound for the first time has no sailor yet; RefreshFleetCrew gives a new one this
    // object itself. This line serves a sailor who stays while the model changes.
    if (auto* sailor = session.GetFromFleet<BattleFleetCrewObjectData>(ship.mFleetSlotId))
        sailor->SetOffsetObject(places->mShipOffsetObject.get());
}

void BattleScene::RefreshFleetCrew(const FleetSlotInfo& slot, BattleFleetShipObjectData& ship) {
    auto& session = BattleManager::Instance();
    auto* sailor = session.GetFromFleet<BattleFleetCrewObjectData>(slot.slotId);
    // The same hero is still aboard, so his view and whatever he is doing are left alone.
    if (sailor && sailor->mUid == slot.heroUId) return;
    if (sailor) {
        sailor->EndAct();  // or the bench would go on by itself
        sailor->End();
    }
    auto* info = UserModel::Instance().mMyHeroInfos.Find(slot.heroUId);
    auto* hero = info ? StaticDataInterface::Hero->GetData(info->heroID) : nullptr;
    // No hero in the slot, or one without a row. The former sailor has already been sent off
    // above, so the ship stays without one.
    if (!hero) return;
    auto data = session.New<BattleFleetCrewObjectData>(kCamp);
    data->mFleetSlotId = slot.slotId;
    data->mUid = slot.heroUId;
    data->SetOffsetObject(ship.mShipComponent->mShipOffsetObject.get());
    AddView(data, hero->Res);
}

// --- Seen while the ship sails

void BattleScene::ShowFleet(bool isShown) {
    // Ships, cabins and crew of the fleet all carry a slot number, so one walk reaches them all.
    // Slot 0 marks units that are not of the fleet, and they are left as they are.
    BattleManager::Instance().ForEachUnit([=](BattleUnitObjectData& unit) {
        if (unit.mFleetSlotId == 0 || !unit.mBattleBaseObjectUnit) return;
        if (isShown)
            unit.mBattleBaseObjectUnit->Display();
        else
            unit.mBattleBaseObjectUnit->Hide();
    });
}

void BattleScene::UpdateFleet() {
    bool isSeen = BattleManager::Instance().mIsSail && GameFunction::IsUnlockFunctionFleet(false);
    mFleetObject->SetActive(isSeen);
    if (!isSeen) return;
    // It would lie under a window's buttons, or under "Sail on".
    mFleetLevelObject->SetActive(!DialogManager::Instance().IsDialogExist() &&
                                 !RunningManager::Instance().mSailRouteInfo.isArrived);
    mTextFleetLevel->SetText(std::to_string(UserModel::Instance().mFleetLevel));
    // Runs on unscaled time, and only while the fleet is seen. It may fall below 0 without harm,
    // since AddFetched sets it anew.
    mFetchedWait -= Clock::Instance().FrameTime();
    // Goods that come due during a rebuilding or while the route is busy stay in mFetched, and a
    // later frame shows them.
    if (mFetchedWait <= 0 && !mIsChangeShipMod && RunningManager::Instance().IsIdle()) ShowFetched();
    // Signs are as large on the screen from afar as from near.
    float scale = mCamera.size / 6;
    // At a camera size of 6 a sign has scale 1, at 24 it has scale 4.
    for (auto* ship : BattleManager::Instance().GetAll<BattleFleetShipObjectData>())
        for (auto& sign : ship->Signs()) sign->object->SetScale(scale);
}

void BattleScene::AddFetched(const GoodsList& goods, bool hasMore) {
    // Adds to what earlier chests held, so that one dialog shows it all. With more chests waiting
    // each tap starts the 2.5 seconds again; the last one sets 0, and the goods are due at the
    // next update of the fleet.
    ApiHelper::Merge(mFetched, goods);
    mFetchedWait = hasMore ? kNextTap : 0;
    Input::Instance().PauseHere();  // a ship may lie behind the chest
}

bool BattleScene::ShowFetched() {
    if (mFetched.empty()) return false;
    // The list is emptied before the dialog opens, so the same goods cannot be shown twice.
    GameFunction::OpenRewardDialog(std::exchange(mFetched, {}));
    return true;
}

// The row's Order, not the slot's id, is matched with the place's mId. A slot without a row
// matches no place and so ends in the same exception.
Vec2 BattleScene::FleetPlace(int slotId) const {
    auto* row = GameFunction::GetFleetSlotRow(slotId);
    auto place =
        std::ranges::find_if(mFleetShipPosComponentlist, [=](auto& place) { return row && place->mId == row->Order; });
    if (place == mFleetShipPosComponentlist.end())
        throw std::runtime_error(fmt::format("ship {} of the fleet has no place in the sea", slotId));
    return (*place)->object->WorldPosition();
}

void BattleScene::LookAtFleetShip(int slotId) { SetFleetBuildCameraMsg(FleetPlace(slotId)); }

void BattleScene::OpenFleetShip(int slotId) {
    // Throws when the ship has no place, and then no dialog is opened.
    LookAtFleetShip(slotId);
    DialogManager::Instance().CreateDialog(Constant::FleetShipQuickDialog,
                                           {{"FleetSlotInfo", UserModel::Instance().mFleetSlotInfos.Share(slotId)}});
}
