/*
 * Keeps the list of all objects in the battle, with a list of units for each side beside it, and
 * answers searches in them. AddBattleObjectData enters an object, the Clear methods end it, and
 * DropInactive later takes it out and releases it. Until then ended objects can still be on the
 * lists, so a search has to test for itself whether a unit counts. The unit lists don't own what
 * they point to and must change together with the main list.
 */
#include <algorithm>

#include "BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/ship/BattleBuildingObjectData.h"
#include "battle/ship/BattleCrewObjectData.h"
#include "battle/ship/BattleTurretObjectData.h"

// Camp and base type must be set before this, as they are read once: a unit that changes its camp
// later stays in its first list.
void BattleManager::AddBattleObjectData(const BattleObjectPtr& object) {
    object->mUniqueKey = uniqueObjectKey++;
    mBattleObjectList.push_back(object);
    if (object->mBaseType == BattleBaseObjectType::UNIT)
        mUnits[object->mCampType == BattleObjectCampType::ENEMY].push_back(
            static_cast<BattleUnitObjectData*>(object.get()));
}

// Units with mIsPlayer stay on the lists even when inactive.
void BattleManager::DropInactive() {
    auto isOver = [](const BattleBaseObjectData& object) {
        return !object.mIsActive && !(object.mBaseType == BattleBaseObjectType::UNIT &&
                                      static_cast<const BattleUnitObjectData&>(object).mIsPlayer);
    };
    if (std::ranges::none_of(mBattleObjectList, [&](auto& object) { return isOver(*object); })) return;
    // These are bare pointers, so they go first, while the objects are sure to be alive.
    for (auto& units : mUnits) std::erase_if(units, [&](auto* unit) { return isOver(*unit); });
    std::vector<BattleObjectPtr> dropped;
    std::erase_if(mBattleObjectList, [&](BattleObjectPtr& object) {
        if (!isOver(*object)) return false;
        dropped.push_back(std::move(object));
        return true;
    });
    // Release comes after both lists are in order, so a call from it to the manager no longer
    // meets the dropped objects, nor disturbs a walk through the list.
    for (auto& object : dropped) object->Release();
}

// Here the player's units go too, which DropInactive keeps.
void BattleManager::ReleaseAll() {
    for (auto& object : mBattleObjectList) object->Release();
    mBattleObjectList.clear();
    for (auto& units : mUnits) units.clear();
}

// Only ends the objects and takes none off the list. The test is a plain function pointer, so a
// lambda passed here can't capture anything.
void BattleManager::ClearWhere(bool (*fits)(const BattleBaseObjectData&)) {
    for (auto& object : mBattleObjectList)
        if (fits(*object)) object->End();
}

// Takes whatever belongs to that camp, not just units.
void BattleManager::ClearAllEnemy() {
    ClearWhere([](auto& object) { return object.mCampType == BattleObjectCampType::ENEMY; });
}
void BattleManager::ClearAllBullet() {
    ClearWhere([](auto& object) { return object.mBaseType == BattleBaseObjectType::BULLET; });
}
void BattleManager::ClearAllPlayerSummon() {
    ClearWhere([](auto& object) {
        // The base type is tested first, because the cast below holds only for units.
        return object.mBaseType == BattleBaseObjectType::UNIT && object.mCampType == BattleObjectCampType::PLAYER &&
               static_cast<const BattleUnitObjectData&>(object).mIsSummon;
    });
}

// --- Questions

int BattleManager::GetBattleEnemyNum() const {
    return int(std::ranges::count_if(GetAppointCampUnitList(BattleObjectCampType::ENEMY),
                                     [](auto* unit) { return unit->mIsActive; }));
}

// The camp is the one to search, not that of the asker. NONE passes both tests of direction.
BattleUnitObjectData* BattleManager::GetOneNearestEnemyByPos(Vec2 pos, BattleObjectCampType camp) const {
    return GetOneNearestEnemyByPosAndDir(pos, camp, BattleObjectDirectionType::NONE);
}

BattleUnitObjectData* BattleManager::GetOneNearestEnemyByPosAndDir(Vec2 pos, BattleObjectCampType camp,
                                                                   BattleObjectDirectionType dir) const {
    BattleUnitObjectData* nearest = nullptr;
    float least = 0;
    for (auto* unit : GetAppointCampUnitList(camp)) {
        // A unit at exactly the same height is neither above nor below, so both directions skip
        // it.
        if (dir == BattleObjectDirectionType::UP && unit->mPos.y <= pos.y) continue;
        if (dir == BattleObjectDirectionType::DOWN && unit->mPos.y >= pos.y) continue;
        float distance = Distance(pos, unit->mPos);
        // Of distances 5, 3 and 3 the second unit wins, as an equal one doesn't replace it.
        // Testing nearest first matters, since least starts at 0 and would otherwise turn
        // everybody away.
        if ((nearest && distance >= least) || !unit->IsEnableAttacked()) continue;
        nearest = unit;
        least = distance;
    }
    return nearest;
}

std::vector<BattleUnitObjectData*> BattleManager::GetCanAttackBattleEnemyListInRange(Vec2 pos, float range,
                                                                                     BattleObjectCampType camp) const {
    std::vector<BattleUnitObjectData*> near;
    // A unit exactly at the range is outside, so a range of 0 finds nobody.
    for (auto* unit : GetAppointCampUnitList(camp))
        if (Distance(pos, unit->mPos) < range && unit->IsEnableAttacked()) near.push_back(unit);
    return near;
}

// Searches from the end, so of several turrets with this slot the newest is found, active or not.
BattleTurretObjectData* BattleManager::GetTurretDataBySlot(int slot) const {
    return GetLast<BattleTurretObjectData>([=](auto& turret) { return turret.mSlot == slot; });
}
std::vector<BattleTurretObjectData*> BattleManager::GetTurretData() const { return GetAll<BattleTurretObjectData>(); }

BattleBuildingObjectData* BattleManager::GetBuildingDataByType(ShipBuildType type) const {
    return GetLast<BattleBuildingObjectData>([=](auto& cabin) { return cabin.mShipBuildType == type; });
}

BattleCrewObjectData* BattleManager::GetCrewDataByUid(int64_t uid) const {
    // Place 0 is the player's own ship; sailors with another number belong to other ships of the
    // fleet.
    return GetLast<BattleCrewObjectData>([=](auto& sailor) { return sailor.mUid == uid && sailor.mFleetSlotId == 0; });
}
std::vector<BattleCrewObjectData*> BattleManager::GetCrewData() const {
    auto crew = GetAll<BattleCrewObjectData>();
    std::erase_if(crew, [](auto* sailor) { return sailor->mFleetSlotId != 0; });
    return crew;
}

void BattleManager::ResetAllTurretAngle() {
    for (auto* turret : GetTurretData()) turret->ResetInitialAngle();
}

// Each axis is held for itself: with bounds from -10 to 10, (12, -3) becomes (10, -3). The minimum
// must not exceed the maximum, or clamp has no defined result.
Vec2 BattleManager::KeepInBoundary(Vec2 pos) const {
    return {std::clamp(pos.x, mBoundaryMin.x, mBoundaryMax.x), std::clamp(pos.y, mBoundaryMin.y, mBoundaryMax.y)};
}
