/*
 * Shows which of five states a ship's building or raising is in, and fills in the texts that go
 * with that state. Refresh works the state out anew from the ship, her static row and the player's
 * fleet level, and keeps nothing between calls. UpLv asks for the work to start and Accelerate
 * hurries it.
 */
#include "FleetUpgrade.h"

#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Fleet.h"
#include "core/Utils/Parse.h"
#include "core/Utils/Time.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"

COMPONENT(FleetUpgrade)

void FleetUpgrade::Refresh() {
    auto& ship = Ship();
    auto& row = *Row();
    auto& table = *StaticDataInterface::FleetBuild;
    bool isBuilt = ship.level > 0;
    // The fleet level that is needed comes from two places: the current row for a ship that
    // exists, the slot's unlock level for one still at level 0.
    int fleetLevel = isBuilt ? row.UnlcokFleetLevel : table.GetFleetSlotUnlockLevel(ship.slotId);
    bool isTop = table.FleetSlotIsMaxLevel(ship.slotId, ship.level);
    auto status = ship.upLevelStatus;
    // The order decides where several hold. The highest level comes before everything, and a fleet
    // level that is too low hides the work's own status, even a finished one.
    Object* shown = isTop                                            ? mObjectMaxLevel.get()
                    : UserModel::Instance().mFleetLevel < fleetLevel ? mObjectBuildLock.get()
                    : status == FleetShipStatus::Complete            ? mObjectBuildFinish.get()
                    : status == FleetShipStatus::Pending             ? mObjectBuilding.get()
                                                                     : mObjectBuildStart.get();
    for (auto* state : {&mObjectBuildStart, &mObjectBuilding, &mObjectBuildFinish, &mObjectBuildLock, &mObjectMaxLevel})
        (*state)->SetActive(*state == shown);

    for (auto& text : mTextNextLevels) text->SetText(fmt::format("Lv.{}", ship.level + 1));
    if (mTextUpLv) mTextUpLv->SetText(Translated(isBuilt ? "升级" : "建造"));
    if (shown == mObjectBuildStart) {
        mCosts->Show(Utils::ParseStrings(row.UseGoodsIDs, ';'), Utils::ParseLongStrings(row.UseGoodsCounts, ';'));
        mTextBuildNeedTime->SetText(
            Utils::GetTimeShort(GameFunction::GetFleetSlotUplevelRealTime(ship.slotId, ship.level)));
    } else if (shown == mObjectBuilding) {
        int64_t left = ship.upLevelDownTime, whole = ship.uplevelTotalTime;
        // With 15 left of 60 the bar stands at 0.75. A total of zero counts as done and avoids the
        // division.
        mImageBuildTime->SetValue(whole > 0 ? 1 - float(left) / float(whole) : 1);
        mTextBuildTime->SetText(Utils::GetTimeShort(left));
        mAccelerate->Show(left);
    } else if (shown == mObjectBuildLock) {
        mTextBuildLock->SetText(
            Translated(isBuilt ? "舰队等级达到{level}可升级" : "舰队等级达到{level}可解锁", {{"level", fleetLevel}}));
    }
}

void FleetUpgrade::UpLv() {
    // Read before the request, because the level may be another one by the time the answer comes.
    // The tip is only for raising a ship, not for building her.
    bool isBuilt = Ship().level > 0;
    ApiHelper::FleetStartUpLevelSlot(Ship().slotId, Always([isBuilt](int error) {
                                         if (!error && isBuilt) ApiHelper::Tip("船只建造中");
                                     }));
}

void FleetUpgrade::Accelerate() {
    Hurry(
        Ship().slotId, [](auto& ship) { return ship.upLevelDownTime; },
        [id = Ship().slotId](int64_t count, const Callback& answer) {
            ApiHelper::FleetQuicklyEndUpLevelSlot(id, count, answer);
        });
}
