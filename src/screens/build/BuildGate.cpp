/*
 * Looks for what blocks a room's next level, first the chapter and then the ship, and returns the
 * text for the first that applies.
 */
#include "BuildGate.h"

#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Utils/Text.h"
#include "model/UserModel.h"

std::string BuildGate(ShipBuildType room) {
    auto& player = UserModel::Instance();
    auto* cabin = player.mShipBuildInfos.Find(room);
    // A room without a record counts as level 0.
    int level = cabin ? cabin->buildLevel : 0;
    auto* row = StaticDataInterface::ShipBuild->GetShipBuildData(room, level);
    // If the row asks for chapter 5 and the player has unlocked 4, the text names chapter 4 as the
    // one to pass.
    if (row && player.mUnlockChapterID < row->UnlcokChapterID)
        return Utils::Replace(StaticTranslationText::GetText("通过第{chapter}章可升级"), "{chapter}",
                              std::to_string(row->UnlcokChapterID - 1));
    bool isTopLevel = level >= StaticDataInterface::ShipData->GetShipBuildIsMaxLevel(room, player.mShipStage);
    return isTopLevel ? StaticTranslationText::GetText("船只晋升可升级") : "";
}
