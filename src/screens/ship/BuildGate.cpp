/*
 * Tells why a room or facility can't be raised yet, and sends the crew to work on facilities and
 * guns. BuildGate reads the player's progress and the tables and changes nothing. ShowWorkBegun
 * relies on the status that the purchase has just set, while BeginGunWork makes its own checks and
 * sends the crew once they have passed.
 */
#include "BuildGate.h"

#include "StaticData/StaticGunUpLevel.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Goods.h"
#include "actions/Tasks.h"
#include "battle/effect/BattleBubbleData.h"
#include "model/UserModel.h"
#include "rules/Ship.h"
#include "scene/BattleScene.h"

std::string BuildGate(ShipBuildType type) {
    auto& player = UserModel::Instance();
    auto* cabin = player.mShipBuildInfos.Find(type);
    int level = cabin ? cabin->buildLevel : 0;
    // Something not built yet is judged by its row for level 0.
    auto* row = StaticDataInterface::ShipBuild->GetShipBuildData(type, level);
    // Names the first ship in the table that unlocks it. If none does, the checks below decide.
    if (!cabin)
        for (auto* ship : StaticDataInterface::ShipData->GetAllShipData())
            if (std::ranges::count(ship->UnlockBuildIDs, int(type)) > 0)
                return Translated("船只类型达到{shipName}解锁", {{"shipName", Translated(ship->Name)}});
    // The fleet's level is asked for only where the row names no chapter.
    if (row && row->UnlcokChapterID == 0 && player.mFleetLevel < row->UnlcokFleetLevel)
        return Translated("舰队达到{fleetLevel}级可升级", {{"fleetLevel", row->UnlcokFleetLevel}});
    // The table names the chapter that must be open, the player reads which one to pass: with 5 in
    // the row and 4 open, the text says 4.
    if (row && player.mUnlockChapterID < row->UnlcokChapterID)
        return Translated("通过第{chapter}章可升级", {{"chapter", row->UnlcokChapterID - 1}});
    bool isTopLevel = level >= StaticDataInterface::ShipData->GetShipBuildIsMaxLevel(type, player.mShipStage);
    return isTopLevel ? Translated("船只晋升可升级") : "";
}

void ShowWorkBegun(ShipBuildType type) {
    // at() throws without an entry, so this has to come after the purchase has made one.
    bool isUnderWay = UserModel::Instance().mShipBuildInfos.at(type).buildStatus == TaskStatus::Pending;
    ApiHelper::Tip(isUnderWay ? "船只建造中" : "建筑成功");
    if (isUnderWay) BattleScene::Instance().CreateBuildingEventUnit(type);
}

static constexpr int kLowerGun = 2, kLowerGunLessons[] = {118, 126};

bool BeginGunWork(int place) {
    if (BattleBuildingEventData::IsUnderWay(GunAt(place))) {
        ApiHelper::Tip("船只建造中");
        return false;
    }
    auto& levels = *StaticDataInterface::GunUpLevel;
    auto* gun = UserModel::Instance().mGunSlotInfos.Find(place);
    auto* props = gun ? levels.GetCostPropIds(gun->gunLevel) : nullptr;
    // Checks the price without taking it. A gun that has no slot entry yet, or no price for its
    // level, skips this check.
    if (props && !GameFunction::ShipWorkIsPayable(*props, *levels.GetCostPropCounts(gun->gunLevel), true)) return false;
    if (!GameFunction::GunIsUp(place, true)) return false;
    BattleScene::Instance().CreateBuildingEventUnit(GunAt(place));
    ApiHelper::Tip("船只建造中");
    if (place == kLowerGun)
        for (int lesson : kLowerGunLessons) ApiHelper::AddFinishedGuideGroupID(lesson);  // they would ask for it
    return true;
}
