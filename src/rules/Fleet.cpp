/*
 * Answers questions about the player's fleet by joining the slots in UserModel with the static
 * tables that say what a slot, ship, skill or job is worth. GetFleetSlotRow is the usual bridge:
 * it turns a slot id into the table row for the slot's present level, and callers turn a null from
 * it into an empty answer such as 0 or false. Scores build on each other, as the total asks for
 * each ship, and each ship asks for its slot's level and hero. Nothing here changes the model; the
 * one side effect is a tip dialog in IsCanFleetBuild and BuildingPropsEnough.
 */
#include "rules/Fleet.h"

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetShip.h"
#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticFleetSkinUpLevel.h"
#include "StaticData/StaticFleetSlotLevel.h"
#include "StaticData/StaticJob.h"
#include "StaticData/StaticSkill.h"
#include "StaticData/StaticTask.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Goods.h"
#include "core/Utils/Parse.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "rules/Heroes.h"
#include "ui/DialogManager.h"

namespace {

using namespace StaticDataInterface;

template <class F>
int CountSlots(F&& fits) {
    return int(
        std::ranges::count_if(UserModel::Instance().mFleetSlotInfos, [&](auto& slot) { return fits(slot.second); }));
}

}  // namespace

namespace GameFunction {

const FleetSlotInfo* GetFleetSlot(int fleetSlotId) { return UserModel::Instance().mFleetSlotInfos.Find(fleetSlotId); }

// The row depends on the level as well as the id, so a pointer kept from before a raise still
// describes the old level.
const Static_FleetBuild_t* GetFleetSlotRow(int fleetSlotId) {
    auto* slot = GetFleetSlot(fleetSlotId);
    return slot ? FleetBuild->GetFleetBuild(fleetSlotId, slot->level) : nullptr;
}

// --- Ships and their heroes

bool IsUnlockFleetShip(std::string_view id) { return UserModel::Instance().mFleetShipInfos.contains(id); }

bool FleetShipIsOnWar(std::string_view fleetShip) {
    return CountSlots([&](auto& slot) { return slot.fleetShipID == fleetShip; }) > 0;
}

int64_t GetFleetShipScore(std::string_view fleetShipId) {
    auto* ship = FleetShip->GetFleetShip(fleetShipId);
    if (!ship) return 0;
    float score = float(ship->Score);
    for (auto& [id, slot] : UserModel::Instance().mFleetSlotInfos) {
        if (slot.fleetShipID != fleetShipId) continue;
        // Level and hero multiply rather than add: a base of 1000 with 0.2 from the level and 0.1
        // from the hero gives 1000 * 1.2 * 1.1 = 1320. A ship in no slot keeps its base score.
        if (auto* level = FleetSlotLevel->GetFleetSlotData(slot.level))
            score *= 1 + Utils::FloatParseByString(level->AttributeValues);
        score *= 1 + GetFleetShipScorePctByHero(id);
        // The first slot that holds the ship settles it, so the bonuses are applied once at most.
        break;
    }
    return ToInt(score);
}

int64_t GetFleetShipScore(const std::vector<std::string>& fleetShipIds) {
    int64_t sum = 0;
    for (auto& id : fleetShipIds) sum += GetFleetShipScore(id);
    return sum;
}

int64_t GetFleetShipTotalScore() {
    int64_t sum = 0;
    // A slot whose ship id is not in the ship table adds 0, so it needs no check here.
    for (auto& [id, slot] : UserModel::Instance().mFleetSlotInfos) sum += GetFleetShipScore(slot.fleetShipID);
    return sum;
}

float GetFleetShipScorePctByHero(int fleetSlotId) {
    auto* slot = GetFleetSlot(fleetSlotId);
    auto* hero = slot ? UserModel::Instance().mMyHeroInfos.Find(slot->heroUId) : nullptr;
    return hero ? GetFleetShipScorePctByHero(fleetSlotId, *hero) : 0;
}

// The hero need not stand in the slot, which lets a caller compare candidates. The slot only
// supplies the job, and the job's NeedAttrType, stored as text, picks the attribute that counts.
float GetFleetShipScorePctByHero(int fleetSlotId, const HeroBaseInfo& hero) {
    auto* row = GetFleetSlotRow(fleetSlotId);
    auto* job = row ? Job->GetJobData(row->Job) : nullptr;
    if (!job) return 0;
    auto need = JobNeedAttrType(Utils::IntParseByString(job->NeedAttrType));
    return GetHeroEffectAttribute(hero.heroID, hero.level, HeroJobType(row->Job), need);
}

bool IsHeroInFleetShip(int64_t heroUid) {
    return CountSlots([&](auto& slot) { return slot.heroUId == heroUid; }) > 0;
}

// Slots that FleetBuildIsCanOnWar rules out count as working at once. For the others the uid must
// belong to a hero the player has; a uid that is merely set is not enough.
bool IsFleetShipAtWork(const FleetSlotInfo& slot) {
    return !FleetBuild->FleetBuildIsCanOnWar(slot.slotId) || UserModel::Instance().mMyHeroInfos.contains(slot.heroUId);
}

HeroJobType GetHeroJobTypeByUid(int64_t uid) {
    auto job = HeroJobType::None;
    for (auto& [id, slot] : UserModel::Instance().mFleetSlotInfos) {
        if (slot.heroUId != uid) continue;
        auto* row = GetFleetSlotRow(id);
        bool hasJob = row && row->BuildType >= int(FleetShipKind::Work) && row->BuildType <= int(FleetShipKind::Recrui);
        // The job is found by offset, so HeroJobType must list the fleet jobs after FleetLeader in
        // the order of the FleetShipKind values. The range check keeps other build types from
        // becoming unrelated jobs.
        job = hasJob ? HeroJobType(int(HeroJobType::FleetLeader) + row->BuildType) : HeroJobType::None;
    }
    return job;
}

float GetFleetAttributeInfo(AttributeType at, ::GunType gt) {
    float sum = 0;
    for (auto& [id, slot] : UserModel::Instance().mFleetSlotInfos) {
        auto* ship = FleetShip->GetFleetShip(slot.fleetShipID);
        auto* skill = ship ? Skill->GetSkillByID(ship->Skill) : nullptr;
        // A skill with GunType -1 adds to guns of every type.
        if (!skill || (skill->GunType != -1 && skill->GunType != int(gt))) continue;
        auto types = Utils::ParseIntStrings(skill->AttributeType, ';');
        auto values = Utils::ParseFloatStrings(skill->AttributeValue, ';');
        // The two lists run in parallel: types "3;5" with values "0.1;0.2" add 0.2 when at is 5.
        // Entries without a partner in the shorter list are ignored.
        for (size_t i = 0; i < std::min(types.size(), values.size()); ++i)
            if (types[i] == int(at)) sum += values[i];
    }
    return sum;
}

int GetFleetShipByKind(FleetShipKind shipKind, int childKind, int requireLevel) {
    return CountSlots([&](auto& slot) {
        // A slot counts by the build type of its row, whatever ship stands in it.
        auto* row = slot.level >= requireLevel ? GetFleetSlotRow(slot.slotId) : nullptr;
        return row && row->BuildType == int(shipKind) && (childKind == -1 || row->BuildChildType == childKind);
    });
}

int GetFleetSkinWearCount(std::string_view fleetSkinID) {
    if (!FleetSkin->GetFleetSkin(fleetSkinID)) return 0;
    return CountSlots([&](auto& slot) { return slot.skinID == fleetSkinID; });
}

bool IsFleetSkinComplete(std::string_view fleetSkinID) {
    auto* skin = UserModel::Instance().mFleetSkinInfo.Find(fleetSkinID);
    return skin && FleetSkinUpLevel->FleetSkinIsMaxLevel(skin->level);
}

// --- Raising the fleet and its slots

bool FleetLevelTaskIsComplete() {
    // A task that has no table row counts as done, so it cannot hold the fleet back. With no tasks
    // at all the answer is true.
    return std::ranges::all_of(UserModel::Instance().mFleetLevelTaskInfos, [](auto& task) {
        auto* row = StaticDataInterface::Task->GetTask(task.first);
        return !row || task.second.taskStatus == TaskStatus::Completed || task.second.times >= row->CompleteNumber;
    });
}

int64_t GetFleetSlotUplevelRealTime(int slotId, int level) {
    auto* row = FleetBuild->GetFleetBuild(slotId, level);
    // The reduction is negative when it helps: 1000 seconds with -0.2 become 1000 * 0.8 = 800.
    return row ? ToLong(float(row->BuildTime) * (1 + GetFleetBuildReduceTime())) : 0;
}

float GetFleetBuildReduceTime() { return Utils::FloatParseByString(GetVipParameter("VipBuildTimeDown")); }

int GetFleetBuildMaxCount() {
    return Configs->GetIntDataById("FleetBuildMaxCount") + Utils::IntParseByString(GetVipParameter("BuildQueueUp"));
}

int GetFleetBuildingCount() {
    return CountSlots([](auto& slot) { return slot.upLevelStatus != FleetShipStatus::None; });
}

bool IsCanFleetBuild(bool isShow) {
    // With a limit of 2, one slot under way still leaves room; two do not.
    if (GetFleetBuildingCount() < GetFleetBuildMaxCount()) return true;
    if (isShow) DialogManager::Instance().AddTipDialog("建筑队列已达上限");
    return false;
}

bool BuildingPropsEnough(int slotId) {
    if (!GetFleetSlot(slotId)) {
        DialogManager::Instance().AddTipDialog(Translated("不存在的槽位id:{0}", {{"0", slotId}}));
        return false;
    }
    // The cost stands in the row of the present level, not in that of the level to be reached.
    auto* row = GetFleetSlotRow(slotId);
    return row && ApiHelper::PropsCostIsEnough(row->UseGoodsIDs, row->UseGoodsCounts, false);
}

bool CanRaiseFleetSlot(int slotId) {
    auto* slot = GetFleetSlot(slotId);
    auto* row = GetFleetSlotRow(slotId);
    // A row is found only for a slot that exists, so this check also covers the use of slot after
    // it, and BuildingPropsEnough below cannot show its tip.
    if (!row || slot->upLevelStatus != FleetShipStatus::None) return false;
    // A slot at level 0 is still to be unlocked and has its own required fleet level; later raises
    // take theirs from the present row.
    int needed = slot->level == 0 ? FleetBuild->GetFleetSlotUnlockLevel(slotId) : row->UnlcokFleetLevel;
    return UserModel::Instance().mFleetLevel >= needed && !FleetBuild->FleetSlotIsMaxLevel(slotId, slot->level) &&
           BuildingPropsEnough(slotId);
}

bool IsFleetBuildRedTip() {
    // Passing false keeps the tip away, since this only asks whether to show a mark.
    return IsCanFleetBuild(false) && std::ranges::any_of(UserModel::Instance().mFleetSlotInfos,
                                                         [](auto& slot) { return CanRaiseFleetSlot(slot.first); });
}

bool IsFleetComplete() {
    // The table has a row for each level of a slot, so passing them all means standing at the
    // highest: a slot at level 2 fails on its row for level 3.
    return std::ranges::all_of(FleetBuild->Rows(), [](auto* row) {
        auto* slot = GetFleetSlot(row->SlotId);
        return slot && slot->level >= row->Level;
    });
}

// --- Supervisors

const Static_FleetOverwatchLevel_t* GetFleetSupervisorData(int fleetSlotID) {
    auto* slot = GetFleetSlot(fleetSlotID);
    if (!slot) return nullptr;
    // A slot without supervisor data yet is treated as being at the first level, so null is left
    // for a missing slot or row.
    return slot->supervisorInfo ? GetFleetSupervisorData(slot->supervisorInfo->totalExp) : GetFirtFleetSupervisorData();
}

const Static_FleetOverwatchLevel_t* GetFleetSupervisorData(int64_t totalExp) {
    return FleetSupervisorLevel->GetFleetSupervisorLevel(totalExp);
}

const Static_FleetOverwatchLevel_t* GetFirtFleetSupervisorData() {
    return FleetSupervisorLevel->GetFirtFleetSupervisorData();
}

int64_t GetFleetSupervisorCurExp(int fleetSlotID) {
    auto* slot = GetFleetSlot(fleetSlotID);
    if (!slot || !slot->supervisorInfo) return 0;
    return FleetSupervisorLevel->GetFleetSupervisorCurExp(slot->supervisorInfo->totalExp);
}

int64_t GetFleetSupervisorTime(int fleetSlotID, int type) {
    auto* row = GetFleetSupervisorData(fleetSlotID);
    // Any type other than 2 gets the values for inspiriting.
    return !row ? 0 : type == 2 ? row->ADTime : row->InspiritTime;
}

int64_t GetFleetSupervisorAddExp(int fleetSlotID, int type) {
    auto* row = GetFleetSupervisorData(fleetSlotID);
    return !row ? 0 : type == 2 ? row->ADExp : row->InspiritExp;
}

bool FleetSuperbisorIsMaxLevel(int64_t totalExp) { return FleetSupervisorLevel->FleetSuperbisorIsMaxLevel(totalExp); }

float GetFleetSupervisorEffectAttribute() {
    float sum = 0;
    for (auto& [id, slot] : UserModel::Instance().mFleetSlotInfos) {
        // Only a supervisor whose task is Pending counts. Bonuses add up, so 0.1 and 0.15 give
        // 0.25.
        if (!slot.supervisorInfo || slot.supervisorInfo->execTask != TaskStatus::Pending) continue;
        auto* slotRow = GetFleetSlotRow(id);
        auto* level = GetFleetSupervisorData(id);
        if (slotRow && level && slotRow->BuildType == int(FleetShipKind::Supervisor)) sum += level->Bonus;
    }
    return sum;
}

}  // namespace GameFunction
