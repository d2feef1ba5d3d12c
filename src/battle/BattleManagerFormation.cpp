/*
 * Finds places on the two grids of the battle scene, one for each side. No unit is entered in a
 * grid here: its present mPos decides which place it has.
 */
#include "BattleManager.h"
#include "scene/BattlePositionGroupComponent.h"
#include "scene/BattleScene.h"

namespace {

const Vec3 kNoPlace{-1, -1, 0};

// Null when the unit is over no place of its own side's grid.
const BattlePositionComponent* PlaceUnder(const BattleUnitObjectData& unit) {
    auto& scene = BattleScene::Instance();
    bool isPlayers = unit.mCampType == BattleObjectCampType::PLAYER;
    auto& grid = isPlayers ? scene.mPlayerBattlePositionGroupComponent : scene.mEnemyBattlePositionGroupComponent;
    return grid->GetComByWorldPos(unit.mPos);
}

}  // namespace

bool BattleManager::IsFreeFormationPos(float x, float y) const {
    LogInfo(fmt::format("IsFreeFormationPos pos = {} {}", x, y));
    auto* place = BattleScene::Instance().mPlayerBattlePositionGroupComponent->GetComByBasePos({x, y});
    // Active means open for use; whether a unit stands there isn't asked.
    return place && place->mIsActive;
}

Vec2 BattleManager::GetFreeFormationPos() const {
    // Goes through the four rows of a column before the next column, so (0, 3) comes before (1,
    // 0).
    for (float x = 0; x < 6; ++x)
        for (float y = 0; y < 4; ++y)
            if (IsFreeFormationPos(x, y)) return {x, y};
    return kNoPlace;
}

Vec3 BattleManager::GetFormationPos(const BattleUnitObjectData& unit) const {
    auto* place = PlaceUnder(unit);
    return place ? place->GetWorldPos() : kNoPlace;
}

Vec3 BattleManager::GetFormationBasePos(const BattleUnitObjectData& unit) const {
    auto* place = PlaceUnder(unit);
    return place ? Vec3(float(place->mPosX), float(place->mPosY), 0) : kNoPlace;
}
