/*
 * Answers questions about the fleet from the player's record in UserModel and the static tables,
 * and changes neither. The kind of a ship comes from its build row, and the searches by kind rest
 * on that. Questions about technology first find the research ship and then look into its
 * technologyInfos. The pointers handed out lead into the record itself, so they last no longer
 * than its entries.
 */
#include <algorithm>

#include "BattleManager.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetLayer.h"
#include "core/Goods.h"
#include "model/UserModel.h"

using namespace StaticDataInterface;

namespace {

// The slot doesn't hold its kind: the row for its id and level tells it. Without a row the kind
// has the value zero.
FleetShipKind KindOf(const FleetSlotInfo& slot) {
    auto* row = FleetBuild->GetFleetBuild(slot.slotId, slot.level);
    return row ? FleetShipKind(row->BuildType) : FleetShipKind{};
}

}  // namespace

// Level 0 means not built, and such a place can't send anything out.
std::vector<const FleetSlotInfo*> BattleManager::GetDispatchShipInfoList() const {
    std::vector<const FleetSlotInfo*> ships;
    for (auto& [id, slot] : UserModel::Instance().mFleetSlotInfos)
        if (slot.level > 0 && KindOf(slot) == FleetShipKind::Transport) ships.push_back(&slot);
    return ships;
}

const FleetSlotInfo* BattleManager::GetFreeDispatchShipInfo() const {
    for (auto* slot : GetDispatchShipInfoList()) {
        // A ship that was never sent has no dispatchInfo and is free. One whose trip is Complete
        // is still taken, until its status changes.
        auto status = slot->dispatchInfo ? slot->dispatchInfo->dispatchStatus : FleetShipStatus::None;
        if (status != FleetShipStatus::Pending && status != FleetShipStatus::Complete) return slot;
    }
    return nullptr;
}

const FleetSlotInfo* BattleManager::GetFleetShipInfoByType(FleetShipKind kind) const {
    for (auto& [id, slot] : UserModel::Instance().mFleetSlotInfos)
        if (KindOf(slot) == kind) return &slot;
    return nullptr;
}

const FleetSlotInfo* BattleManager::GetReconnaissanceShipInfo() const {
    return GetFleetShipInfoByType(FleetShipKind::Reconnaissance);
}
const FleetSlotInfo* BattleManager::GetResearchShipInfo() const {
    return GetFleetShipInfoByType(FleetShipKind::Development);
}
const FleetSlotInfo* BattleManager::GetSupervisorShipInfo() const {
    return GetFleetShipInfoByType(FleetShipKind::Supervisor);
}

int BattleManager::GetHaveFleetShipNum() const {
    return int(
        std::ranges::count_if(UserModel::Instance().mFleetSlotInfos, [](auto& slot) { return slot.second.level > 0; }));
}

bool BattleManager::IsUnlockFleetSlot(int slot) const {
    return UserModel::Instance().mFleetLevel >= FleetBuild->GetFleetSlotUnlockLevel(slot);
}

// Goes through the places in the record, so one that the record lacks isn't counted, whatever the
// fleet's level.
int BattleManager::GetAlreadyUnlockFleetSlotNum() const {
    return int(std::ranges::count_if(UserModel::Instance().mFleetSlotInfos,
                                     [this](auto& slot) { return IsUnlockFleetSlot(slot.first); }));
}

// 0 also when there is no research ship.
int BattleManager::GetTechLevelById(std::string_view id) const {
    auto* technology = GetFleetTechnologyShipInfo(id);
    return technology ? technology->technologyLevel : 0;
}

const FleetTechnologyShipInfo* BattleManager::GetFleetTechnologyShipInfo(std::string_view id) const {
    auto* ship = GetResearchShipInfo();
    return ship ? ship->technologyInfos.Find(id) : nullptr;
}

TaskStatus BattleManager::GetTechShipStatus(int slot) const {
    auto* technology = GetTechShipFleetTechnologyShipInfo(slot);
    return technology ? technology->studyStatue : TaskStatus::None;
}

const FleetTechnologyShipInfo* BattleManager::GetTechShipFleetTechnologyShipInfo(int slot) const {
    const FleetTechnologyShipInfo* last = nullptr;
    // The walk doesn't stop at the first match: if several technologies name this place, the last
    // in the record counts.
    if (auto* ship = GetResearchShipInfo())
        for (auto& [id, technology] : ship->technologyInfos)
            if (technology.fleetSlotId == slot && technology.studyStatue != TaskStatus::None) last = &technology;
    return last;
}

int BattleManager::GetAlreadyResearchTechLevel() const {
    auto* ship = GetResearchShipInfo();
    int sum = 0;
    if (ship)
        for (auto& [id, technology] : ship->technologyInfos) sum += technology.technologyLevel;
    return sum;
}

int BattleManager::GetCurResearchLayer() const {
    int level = GetAlreadyResearchTechLevel();
    // Takes the last row that fits, not the highest, so the rows must stand in rising order of
    // UnlockLevel. With unlock levels 0, 5 and 10, a sum of 7 gives the second row. If no row
    // fits, the layer is 0.
    auto* row = FleetLayer->LastWhere([=](auto& row) { return row.UnlockLevel <= level; });
    return row ? row->TechLayer : 0;
}

int64_t BattleManager::GetFleetAccelerateItemNum() const {
    return UserModel::Instance().PropCount(Constant::MinTimeProp_ID);
}

// Whole division, rounded up by the 59: 60 seconds need 1, 61 need 2, and 0 need none.
int64_t BattleManager::GetNeedFleetAccelerateItemNum(int64_t seconds) { return (seconds + 59) / 60; }
