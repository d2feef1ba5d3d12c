/*
 * Decides whether ship parts, cabins, guns and the ship's stage can be raised, which deck cabin or
 * gun should come next, and how full the hold is. Levels come from UserModel; limits and costs
 * come from the tables, in the row of the present level or stage. Cabins, guns and stage all
 * settle the price through ShipWorkIsPayable, and GetMinLvShipBuildType chooses among whatever
 * passes those checks.
 */
#include "rules/Ship.h"

#include <limits>
#include <tuple>

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticGunUpLevel.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticShipPartUpLevel.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Goods.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleBubbleData.h"
#include "core/Utils/Parse.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Unlock.h"
#include "ui/DialogManager.h"

using namespace StaticDataInterface;

namespace GameFunction {

// Gun work under way is added to the price, so the player must have enough for both: 100 wood for
// a cabin and 30 for an active gun ask for 130. Only goods in propsIDs are looked at. The counts
// are a copy, so the caller's stay unchanged.
bool ShipWorkIsPayable(const std::vector<std::string>& propsIDs, std::vector<int64_t> counts, bool isShowTip) {
    for (auto* work : BattleManager::Instance().GetAll<BattleBuildingEventData>()) {
        auto* gun = UserModel::Instance().mGunSlotInfos.Find(GunPlace(work->mShipBuildType));
        auto* props = work->mIsActive && gun ? GunUpLevel->GetCostPropIds(gun->gunLevel) : nullptr;
        for (size_t i = 0; props && i < props->size(); ++i)
            for (size_t k = 0; k < std::min(propsIDs.size(), counts.size()); ++k)
                if (propsIDs[k] == props->at(i)) counts[k] += GunUpLevel->GetCostPropCounts(gun->gunLevel)->at(i);
    }
    return ApiHelper::PropsCostIsEnough(propsIDs, counts, isShowTip);
}

// The limit itself is already too many: with a limit of 2, one pending cabin leaves room and two
// don't.
bool ShipBuildIsCanStartMark() {
    auto raised = std::ranges::count_if(UserModel::Instance().mShipBuildInfos,
                                        [](auto& cabin) { return cabin.second.buildStatus == TaskStatus::Pending; });
    return raised < Configs->GetIntDataById("MaxShipBuildPeddenCount");
}

// Parts are raised with props of the same ID. One not yet owned counts as level 0, so the row of
// that level tells what the first one costs.
bool ShipPartCanUp(const std::string& partID) {
    auto& player = UserModel::Instance();
    auto* owned = player.mNewShipPartInfos.Find(partID);
    int level = owned ? owned->qualityLevel : 0;
    auto* row = ShipPartUpLevel->IsMaxLevel(level) ? nullptr : ShipPartUpLevel->GetLevelData(level);
    return row && player.PropCount(partID) >= row->Exp;
}

// A cabin has two ceilings, its highest level in the table and the one that the ship's present
// stage allows, and must be below both. One that is already being raised is turned away.
bool ShipBuildCanUpLv(ShipBuildType buildType) {
    auto& player = UserModel::Instance();
    auto* cabin = player.mShipBuildInfos.Find(buildType);
    if (!cabin || cabin->buildStatus == TaskStatus::Pending) return false;
    auto* row = ShipBuild->GetShipBuildData(buildType, cabin->buildLevel);
    return row && cabin->buildLevel < ShipBuild->GetShipBuildMaxLevel(buildType) &&
           row->UnlcokChapterID <= player.mUnlockChapterID && row->UnlcokFleetLevel <= player.mFleetLevel &&
           cabin->buildLevel < ShipData->GetShipBuildIsMaxLevel(buildType, player.mShipStage) &&
           ShipBuildIsCanStartMark() && ShipWorkIsPayable(row->UseGoodsIDs, row->UseGoodsCounts);
}

bool GunIsUp(int gunSlot, bool isShowTip) {
    auto& player = UserModel::Instance();
    auto* gun = player.mGunSlotInfos.Find(gunSlot);
    auto* row = gun ? GunUpLevel->GetGunData(gun->gunLevel) : nullptr;
    if (!row || gun->gunLevel >= GunUpLevel->GetGunMaxLevel()) return false;
    if (row->UnlcokChapterID <= player.mUnlockChapterID)
        return ShipWorkIsPayable(*GunUpLevel->GetCostPropIds(gun->gunLevel),
                                 *GunUpLevel->GetCostPropCounts(gun->gunLevel));
    // Passing a chapter unlocks the next, hence the 1 taken off: with UnlcokChapterID 5 the tip
    // names chapter 4. A missing gun or one at its highest level gives no tip.
    if (isShowTip)
        DialogManager::Instance().AddTipDialog(
            Translated("通过第{chapter}章可升级", {{"chapter", row->UnlcokChapterID - 1}}));
    return false;
}

bool ShipCanUpStage() {
    auto& player = UserModel::Instance();
    auto* stage = ShipData->GetShipData(player.mShipStage);
    if (!IsUnlockFunctionShipExpansion(false) || player.mShipStage >= ShipData->GetMaxStage() || !stage ||
        player.mUnlockChapterID < stage->UnlcokChapterID || player.mFleetLevel < stage->UnlcokFleetLevel)
        return false;
    // Only cabins on deck must have reached their level. A cabin whose level the table lacks holds the ship back,
    // unless one on deck comes after it.
    bool ready = true;
    for (size_t i = 0; i < std::min(stage->UnlockBuildIDs.size(), stage->BuildMaxLevels.size()); ++i) {
        auto type = ShipBuildType(stage->UnlockBuildIDs[i]);
        auto* cabin = player.mShipBuildInfos.Find(type);
        // A cabin that the player lacks ends the check, whether it belongs on deck or not.
        if (!cabin) return false;
        auto* row = ShipBuild->GetShipBuildData(type, cabin->buildLevel);
        if (!row) {
            ready = false;
        } else if (row->BuildPageType == int(BuildPageType::Deck)) {
            if (cabin->buildLevel < stage->BuildMaxLevels[i]) return false;
            ready = true;
        }
    }
    return ready;
}

bool IsBuildUpStage() {
    auto* stage = ShipData->GetShipData(UserModel::Instance().mShipStage);
    return stage && stage->ShipStage < ShipData->GetMaxStage() &&
           ShipWorkIsPayable(Utils::ParseStrings(stage->UseGoodsIDs, ';'),
                             Utils::ParseLongStrings(stage->UseGoodsCounts, ';')) &&
           ShipCanUpStage();
}

// In GetMinLvShipBuildType the smaller number goes first.
int GetBuildPriority(const ShipBuildInfo& cabin) {
    auto* row = ShipBuild->GetShipBuildData(cabin.buildTypeID, cabin.buildLevel);
    return row ? row->Priority : 0;
}

// Each place has its own setting: gunSlot 2 reads "GunPriority2".
int GetGunPriority(const GunInfo& gun) { return Configs->GetIntDataById(fmt::format("GunPriority{}", gun.gunSlot)); }

// Finds the best cabin and the best gun separately, then compares the two by priority alone. The
// limit on pending cabins holds for guns too: once it is reached, nothing is proposed.
ShipBuildType GetMinLvShipBuildType() {
    if (!ShipBuildIsCanStartMark()) return ShipBuildType::None;

    struct Candidate {
        // Both start at the highest number, so that any real candidate beats the empty one.
        int level = std::numeric_limits<int>::max(), priority = level;
        ShipBuildType type = ShipBuildType::None;
    };
    Candidate bestCabin, bestGun;
    auto offer = [](Candidate& best, Candidate other) {
        // Level decides first and priority only between equal levels: level 2 with priority 9
        // beats level 3 with priority 1. On a full tie the one found first stays.
        if (std::tie(other.level, other.priority) < std::tie(best.level, best.priority)) best = other;
    };
    for (auto& [type, cabin] : UserModel::Instance().mShipBuildInfos) {
        auto* row = ShipBuild->GetDefaultShipBuildData(type);
        if (row && row->BuildPageType == int(BuildPageType::Deck) && ShipBuildCanUpLv(type))
            offer(bestCabin, {cabin.buildLevel, GetBuildPriority(cabin), type});
    }
    // Guns are proposed only for their first level; from level 1 on they are left to the player.
    for (auto& [place, gun] : UserModel::Instance().mGunSlotInfos)
        if (gun.gunLevel == 0 && GunIsUp(place, false)) offer(bestGun, {0, GetGunPriority(gun), GunAt(gun.gunSlot)});
    // A gun needs the strictly smaller number: 2 against a cabin's 3 wins, 3 against 3 loses. With
    // no candidates both are equal and the result is None.
    return bestGun.priority < bestCabin.priority ? bestGun.type : bestCabin.type;
}

bool IsHelmTurned() {
    constexpr int kFromLevel = 100306;
    return UserModel::Instance().mUnlcokLevelID >= kFromLevel;
}

int64_t GetMaxCapacity() { return ToLong(RunningManager::Instance().GetShipAttribute(AttributeType::ShipCapacity)); }

int64_t GetCurCapacity() {
    int64_t sum = 0;
    // Each piece of cargo takes one unit of room. Goods of another type, or without a row in the
    // table, take none.
    for (auto& [id, count] : UserModel::Instance().mDealGoodsIDs) {
        auto* row = Props->GetProps(id);
        if (row && PropType(row->Type) == PropType::Cargo) sum += count;
    }
    return sum;
}

}  // namespace GameFunction
