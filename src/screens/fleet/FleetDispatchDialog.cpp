/*
 * Draws the sea map from the player's record and passes taps on to the window around it. Refresh
 * puts the islands in their places first and then leads each transport to an island or to her
 * berth. The chosen island is kept in the window, so taps, scouting and Refresh all work on the
 * same number. Scouting sends a request, and only its answer starts the show of the new islands.
 * In a lesson, GuideEvent picks the island that SelectGuidePos later chooses.
 */
#include "FleetDispatchDialog.h"

#include "FleetDispatchPointItem.h"
#include "FleetDispatchRouteItem.h"
#include "FleetHurry.h"
#include "Voyages.h"
#include "actions/Fleet.h"
#include "battle/BattleManager.h"
#include "core/Dialogs.h"
#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Panel.h"
#include "engine/input/Input.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

COMPONENT(FleetDispatchDialog)

void FleetDispatchDialog::Started() {
    for (auto& island : mFleetDispatchPointItemList)
        island->mSelectFunc = On(this, [this](int place) {
            // An island takes one voyage at a time, so one that is taken cannot be chosen.
            if (Voyages::IsTaken(place)) return ApiHelper::Tip("岛屿已被派遣");
            Window().SelectIsland(place);
        });
    for (auto& route : mFleetDispatchRouteItemList)
        route->mSelectFleetSlotInfoFunc = On(this, [this](int slotId) {
            Window().ChangeFleetSlotInfo(UserModel::Instance().mFleetSlotInfos.Share(slotId));
        });
}

void FleetDispatchDialog::Refresh() {
    auto& places = mFleetDispatchPointItemList;
    // A reference, so that dropping the choice here drops it for the window as well. That happens
    // when the island is gone or a voyage has taken it.
    int& chosen = Window().mCurSelectIsland;
    if (!Voyages::FindLand(chosen) || Voyages::IsTaken(chosen)) chosen = -1;
    for (int place = 0; place < int(places.size()); ++place) {
        auto* land = Voyages::FindLand(place);
        // A place without an island gets land 0, which hides it.
        places[place]->Init(land ? *land : 0, place);
        places[place]->SetSelectState(place == chosen);
    }
    auto ships = BattleManager::Instance().GetDispatchShipInfoList();
    for (size_t i = 0; i < mFleetDispatchRouteItemList.size(); ++i) {
        auto& route = mFleetDispatchRouteItemList[i];
        route->SetActive(i < ships.size());
        if (i >= ships.size()) continue;
        auto& ship = *ships[i];
        bool isShown = ship.slotId == Ship().slotId;
        // A voyage under way decides first. Otherwise only the ship shown in the window points to
        // the chosen island, as a preview, and the others get -1 and stay in their berths. With
        // island 3 chosen, the shown ship without a voyage goes to 3, while one sailing to 5 stays
        // on her way to 5.
        int goal = ship.dispatchInfo ? ship.dispatchInfo->islandPositionID : isShown ? chosen : -1;
        // The place comes from the record or the choice, so it is checked before it indexes the
        // list.
        bool hasGoal = goal >= 0 && goal < int(places.size());
        route->SetSelectState(isShown);
        route->RefreshShip(ship, hasGoal ? places[goal]->GetTargetPos() : route->Berth(), mRoads.get());
    }
}

void FleetDispatchDialog::Reconnaissance() {
    auto* scout = BattleManager::Instance().GetReconnaissanceShipInfo();
    ApiHelper::FleetStartReconnaissance(scout->slotId, On(this, [this](int error, const OrderedMap<int, int>& islands) {
                                            if (error) return;
                                            Input::Instance().Pause();  // the same button now skips the wait
                                            // The choice belonged to the islands from before this
                                            // scouting.
                                            Window().mCurSelectIsland = -1;
                                            StartReconnaissance(islands);
                                        }));
}

void FleetDispatchDialog::SkipReconnaissance() {
    auto* scout = BattleManager::Instance().GetReconnaissanceShipInfo();
    // The first function tells how long there is still to wait: nothing once the scout has
    // something produced, else her remaining time. The second sends the request; it holds a copy
    // of the slot's ID, so it does not depend on the pointer later.
    Hurry(
        scout->slotId, [](auto& ship) { return ship.produceCount > 0 ? 0 : ship.produceDownTime; },
        [id = scout->slotId](int64_t count, const Callback& answer) {
            ApiHelper::FleetSkipReconnaissance(id, count, answer);
        });
}

// Lanterns rise, and the new islands pop up one after the other.
void FleetDispatchDialog::StartReconnaissance(const OrderedMap<int, int>& islands) {
    mSkeletonGraphic->SetActive(true);
    mSkeletonGraphic->Play(0, "kongmingdeng", false, On(this, [this] { mSkeletonGraphic->SetActive(false); }));
    float delay = 1;
    for (auto& [place, land] : islands) {
        auto& island = mFleetDispatchPointItemList.at(place);
        // An earlier tween still running would go on writing the scale that is set to 0 here.
        Tween::KillAll(island);
        island->object->SetScale(0);
        // The first island begins after 1 second and each further one 0.2 later, so the third
        // starts at 1.4 and is full size at 1.9.
        Tween::Scale(island, 1, 0.5f).SetDelay(delay).SetEase(Ease::OutBack);
        delay += 0.2f;
    }
}

void FleetDispatchDialog::GuideEvent(const std::string& event) {
    if (event != "WillSelectIsland") return;
    mGuideIsland = Voyages::FreePlace();
    // With no free island there is nothing to point at, and the marker stays as it was.
    if (mGuideIsland < 0) return;
    mImageGuidePos->SetActive(true);
    mImageGuidePos->SetPosition(mFleetDispatchPointItemList[mGuideIsland]->object->Position());
}

void FleetDispatchDialog::SelectGuidePos() {
    mImageGuidePos->SetActive(false);
    // Takes the island found when the marker was placed, so the choice is the one lying under it.
    Window().SelectIsland(mGuideIsland);
}

void FleetDispatchDialog::ButtonClick() { DialogManager::Instance().CreateDialog(Constant::FleetLevelDialog); }
