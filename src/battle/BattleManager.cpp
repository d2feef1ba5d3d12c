#include "BattleManager.h"

#include "core/Constant.h"
#include "core/SceneHelper.h"
#include "model/UserModel.h"

void BattleManager::OpenBattleScene() { SceneHelper::Instance().LoadSceneAsync(Constant::MainScene); }

const FleetSlotInfo* BattleManager::GetFleetShipInfoByType(FleetShipKind kind) const {
    for (auto& [id, slot] : UserModel::Instance().mFleetSlotInfos) {
        auto* row = StaticDataInterface::FleetBuild->GetFleetBuild(id, slot.level);
        if (row && FleetShipKind(row->BuildType) == kind) return &slot;
    }
    return nullptr;
}
