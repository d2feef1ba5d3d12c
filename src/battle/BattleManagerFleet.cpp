#include <algorithm>

#include "BattleManager.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetLayer.h"
#include "core/Goods.h"
#include "model/UserModel.h"

using namespace StaticDataInterface;

namespace {

FleetShipKind KindOf(const FleetSlotInfo& slot) {
    auto* row = FleetBuild->GetFleetBuild(slot.slotId, slot.level);
    return row ? FleetShipKind(row->BuildType) : FleetShipKind{};
}

}  // namespace

std::vector<const FleetSlotInfo*> BattleManager::GetDispatchShipInfoList() const {
    std::vector<const FleetSlotInfo*> ships;
    for (auto& [id, slot] : UserModel::Instance().mFleetSlotInfos)
        if (slot.level > 0 && KindOf(slot) == FleetShipKind::Transport) ships.push_back(&slot);
    return ships;
}

const FleetSlotInfo* BattleManager::GetFreeDispatchShipInfo() const {
    for (auto* slot : GetDispatchShipInfoList()) {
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

int BattleManager::GetHaveFleetShipNum() const {
    return int(
        std::ranges::count_if(UserModel::Instance().mFleetSlotInfos, [](auto& slot) { return slot.second.level > 0; }));
}

bool BattleManager::IsUnlockFleetSlot(int slot) const {
    return UserModel::Instance().mFleetLevel >= FleetBuild->GetFleetSlotUnlockLevel(slot);
}

int BattleManager::GetAlreadyUnlockFleetSlotNum() const {
    return int(std::ranges::count_if(UserModel::Instance().mFleetSlotInfos,
                                     [this](auto& slot) { return IsUnlockFleetSlot(slot.first); }));
}

int BattleManager::GetTechLevelById(std::string_view id) const {
    auto* ship = GetFleetShipInfoByType(FleetShipKind::Development);
    auto* technology = ship ? ship->technologyInfos.Find(id) : nullptr;
    return technology ? technology->technologyLevel : 0;
}

int BattleManager::GetAlreadyResearchTechLevel() const {
    auto* ship = GetFleetShipInfoByType(FleetShipKind::Development);
    int sum = 0;
    if (ship)
        for (auto& [id, technology] : ship->technologyInfos) sum += technology.technologyLevel;
    return sum;
}

int BattleManager::GetCurResearchLayer() const {
    int level = GetAlreadyResearchTechLevel();
    auto* row = FleetLayer->LastWhere([=](auto& row) { return row.UnlockLevel <= level; });
    return row ? row->TechLayer : 0;
}

int64_t BattleManager::GetFleetAccelerateItemNum() const {
    return UserModel::Instance().PropCount(Constant::MinTimeProp_ID);
}

int64_t BattleManager::GetNeedFleetAccelerateItemNum(int64_t seconds) { return (seconds + 59) / 60; }
