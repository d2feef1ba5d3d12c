/*
 * Carries an event to the tasks that it concerns. ExecTaskEvent chooses by type between two ways:
 * counting, where the number of times is added to the progress, and measuring, where the progress
 * is set from the player's present state. Both run over the same three lists, the main task, the
 * challenge and the fleet, each described by a TaskList with its update methods and its task IDs.
 * UserModel holds the progress and is changed through those methods. Types that ask for fleet
 * ships of a level come from one table, which the jumps to tasks read as well.
 */
#include "rules/Tasks.h"

#include "StaticData/StaticGunType.h"
#include "StaticData/StaticHero.h"
#include "battle/BattleManager.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "rules/Guns.h"

namespace {

using GameFunction::FleetShipTask;

// One row serves both the counting of ships and the jump to the list of fleets. The first row has
// no child kind and so takes work ships of any sort, while the four after it take one sort each.
constexpr FleetShipTask kFleetShipTasks[] = {
    {TaskType::FleetWorkShipLevelCount, FleetShipKind::Work},
    {TaskType::FleetGoldShipUpLevelCount, FleetShipKind::Work, 1},
    {TaskType::FleetWoodShipUpLevelCount, FleetShipKind::Work, 2},
    {TaskType::FleetFoodShipUpLevelCount, FleetShipKind::Work, 3},
    {TaskType::FleetPinionShipUpLevelCount, FleetShipKind::Work, 4},
    {TaskType::FleetReconnaissanceShipLevelCount, FleetShipKind::Reconnaissance},
    {TaskType::FleetTransportShipLevelCount, FleetShipKind::Transport},
    {TaskType::FleetTecShipLevelCount, FleetShipKind::Development},
    {TaskType::FleetFactoryShipLevelCount, FleetShipKind::Factory},
    {TaskType::FleetTradeShipLevelCount, FleetShipKind::Trade},
    {TaskType::FleetRecruitShipLevelCount, FleetShipKind::Recrui},
    {TaskType::FleetAlchemyShipLevelCount, FleetShipKind::Alchemy},
    {TaskType::FleetTreasureShipLevelCount, FleetShipKind::Treasure},
    {TaskType::FleetDungeonShipLevelCount, FleetShipKind::Dungeon},
    {TaskType::FleetSupervisorShipLevelCount, FleetShipKind::Supervisor},
};

using Update = void (UserModel::*)(int taskType, const std::string& condition, int64_t number);
// The lists differ only in these three entries, so one loop can serve them all. The IDs are a
// function because the tasks a player has change, and each event has to ask for them afresh.
struct TaskList {
    Update byTimes, byCount;  // adds to the progress; sets it
    std::vector<std::string> (*taskIDs)();
};

// The member is a template argument, not a parameter, so that each instance is a plain function
// and fits the pointer in TaskList.
template <auto List>
std::vector<std::string> Keys() {
    std::vector<std::string> keys;
    for (auto& [id, task] : UserModel::Instance().*List) keys.push_back(id);
    return keys;
}

const TaskList kMainTask = {&UserModel::UpdateMainTaskByTimes, &UserModel::UpdateMainTaskByCount,
                            [] { return std::vector{UserModel::Instance().mMainTaskID}; }};
const TaskList kChallenge = {&UserModel::UpdateChallengeTaskInfoByTimes, &UserModel::UpdateChallengeTaskInfoByCount,
                             Keys<&UserModel::mAllChallengeTaskInfos>};
const TaskList kFleet = {&UserModel::UpdateFleetTaskByTimes, &UserModel::UpdateFleetTaskByCount,
                         Keys<&UserModel::mFleetLevelTaskInfos>};
// The main task has to stay first: the case for ChapterID leaves it out by skipping index 0.
const TaskList* const kAll[] = {&kMainTask, &kChallenge, &kFleet};

// A list's tasks of one type. They are looked up before any is updated, since an update may call for further events.
std::vector<const Static_Task_t*> TasksOf(const TaskList& list, TaskType type) {
    // The result is a copy of row pointers, so the caller can go through it while the player's own
    // lists change. IDs without a row drop out here.
    std::vector<const Static_Task_t*> tasks;
    for (auto& id : list.taskIDs()) {
        auto* task = StaticDataInterface::Task->GetTask(id);
        if (task && TaskType(task->TaskType) == type) tasks.push_back(task);
    }
    return tasks;
}

void UpdateAll(Update TaskList::* update, TaskType type, const std::string& condition, int64_t number) {
    // The tasks are not looked up here. Type and condition are handed to every list, and its
    // update method is left to find what they fit.
    for (auto* list : kAll) (UserModel::Writable().*(list->*update))(int(type), condition, number);
}

// The present state, asked for each task by itself. Without an answer the task stays as it is.
template <class F>
void Measure(TaskType type, F&& progress, std::span<const TaskList* const> lists = kAll) {
    // A progress function that returns a plain number always counts as an answer, and a bool
    // becomes 1 or 0. Only an empty optional leaves the task alone, which is not the same as
    // setting it to 0.
    for (auto* list : lists)
        for (auto* task : TasksOf(*list, type))
            if (std::optional<int64_t> number = progress(*task))
                (UserModel::Writable().*list->byCount)(int(type), task->CompleteCondition, *number);
}

// Adds to the tasks whose condition fits, once for all that have the same one.
template <class F>
void CountWhere(TaskType type, int64_t times, F&& fits) {
    // An update is addressed by type and condition, not by task ID. Two tasks with the same
    // condition would otherwise each cause a call, and the times would be added twice.
    for (auto* list : kAll)
        for (auto& condition : StaticTask::Distinct(TasksOf(*list, type), &Static_Task_t::CompleteCondition))
            if (fits(condition)) (UserModel::Writable().*list->byTimes)(int(type), condition, times);
}

int Number(const std::string& condition) { return Utils::IntParseByString(condition); }

// Stars stand in the hero's row, not with the sailor. A hero without a row counts as 0 stars.
int Star(const HeroBaseInfo& hero) {
    auto* row = StaticDataInterface::Hero->GetData(hero.heroID);
    return row ? row->Star : 0;
}

// The first sailor of the kind that the task names who has come far enough.
template <class F>
std::optional<int64_t> FirstHero(const Static_Task_t& task, F&& progress) {
    // Gives the progress of the first match, not of the best. If the task wants 20 and two fitting
    // sailors have 12 and 25, the result is 25. If nobody reaches 20 there is no answer, so a
    // partial progress of 12 is not written.
    for (auto& [uid, hero] : UserModel::Instance().mMyHeroInfos) {
        auto* row = StaticDataInterface::Hero->GetData(hero.heroID);
        bool fits = task.CompleteCondition == "-1" || (row && row->HeroTypeID == task.CompleteCondition);
        if (fits && progress(hero) >= task.CompleteNumber) return progress(hero);
    }
    return std::nullopt;
}

// The quality must match exactly, while the grade is a minimum.
bool HasGun(int quality, int grade) {
    return std::ranges::any_of(UserModel::Instance().mMyGunInfos, [&](auto& gun) {
        auto* row = StaticDataInterface::GunType->GetGunTypeData(gun.first);
        return row && row->Quality == quality &&
               GameFunction::GetGunAptitudeScoreID(gun.first, gun.second.gunAptitude) >= grade;
    });
}

}  // namespace

namespace GameFunction {

void ExecTaskEvent(TaskType taskType, int64_t times, const std::string& condition) {
    auto& player = UserModel::Writable();
    // This goes out before any progress changes, and also for events that no task counts.
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_EXEC_TASK);
    // The two methods get the type but not the times, so they can't tell an event with 0 times
    // from a real one. It has to be held back here.
    if (times != 0) {
        player.UpdateActioveGoFishingTask(int(taskType));
        player.UpdateActiveGoFishingAchievementTask(int(taskType));
    }

    // For types where all tasks look at the same number, whatever their condition says.
    auto setAll = [&](int64_t number) { Measure(taskType, [&](auto&) { return number; }); };
    switch (taskType) {
        // These only count. With 0 times nothing is added, so asking for the present state leaves
        // them unchanged.
        case TaskType::KillEnemyID:
        case TaskType::PlayAdsOnce:
        case TaskType::BattleOnce:
        case TaskType::PropsCount:
        case TaskType::HeroLevelUpOnce:
        case TaskType::HeroStarUpOnce:
        case TaskType::HeroRecruitOnce:
        case TaskType::SeaMapOpenOnce:
        case TaskType::SailDiastance:
        case TaskType::CollectFoodCount:
        case TaskType::CollectFishCount:
        case TaskType::SellXGoodsCount:
        case TaskType::SpecialEffectsCount:
        case TaskType::UsingXCompasses:
        case TaskType::FleetWorkShipReceiveCount:
        case TaskType::FleetReconnaissanceCount:
        case TaskType::FleetShipDispatchOnce:
        case TaskType::FleetTecShipLevelOnce:
        case TaskType::FleetFactoryShipMakeOnce:
        case TaskType::FleetShipTradeOnce:
        case TaskType::FleetShipRecruitOnce:
        case TaskType::FleetShipAlchemyOnce:
        case TaskType::FleetSupervisorExecOnce:
            return UpdateAll(&TaskList::byTimes, taskType, condition, times);

        case TaskType::ChapterID:
            // The main task has its own method for chapters, and the ship stage another. Only the
            // challenge and the fleet are measured in between.
            player.UpdateMainTaskByGamelevel(int(taskType), player.mUnlockChapterID);
            // The chapter named must be passed, not just reached. For condition 5 the progress is
            // 0 while chapter 5 is the unlocked one, and 1 from chapter 6 on.
            Measure(
                taskType, [&](auto& task) { return player.mUnlockChapterID > Number(task.CompleteCondition); },
                std::span(kAll).subspan(1));
            return player.UpdateShipStageTaskByGamelevel(int(taskType));
        case TaskType::LoginDayCount:
            return setAll(player.mLoginDayCount);
        case TaskType::HeroStarCount:
            // The condition is the least number of stars, the progress the number of sailors who
            // have them. With condition 4, sailors of 3, 4 and 5 stars give 2.
            return Measure(taskType, [&](auto& task) {
                return std::ranges::count_if(player.mMyHeroInfos, [&](auto& hero) {
                    return Star(hero.second) >= Number(task.CompleteCondition);
                });
            });
        case TaskType::HeroAllStarCount: {
            int64_t stars = 0;
            for (auto& [uid, hero] : player.mMyHeroInfos) stars += Star(hero);
            return setAll(stars);
        }
        case TaskType::HeroIDUpLevelID:
            return Measure(taskType, [](auto& task) { return FirstHero(task, [](auto& hero) { return hero.level; }); });
        case TaskType::HeroIDUpStarID:
            return Measure(taskType, [](auto& task) { return FirstHero(task, Star); });
        case TaskType::ShipBuildUpLv:
            // The return type is spelled out because the two returns differ. A cabin the player
            // doesn't have leaves the task as it is.
            Measure(taskType, [&](auto& task) -> std::optional<int64_t> {
                auto* cabin = player.mShipBuildInfos.Find(ShipBuildType(Number(task.CompleteCondition)));
                if (!cabin) return std::nullopt;
                return cabin->buildLevel;
            });
            return player.UpdateShipStageTaskByShipBuild(int(taskType));
        case TaskType::ShipStage:
            return setAll(player.mShipStage);
        case TaskType::TreasureIdUpStarID:
            // Each treasure is reported under its own ID, even if the event came with "-1", which
            // stands for all of them here.
            for (auto& [id, treasure] : player.mTreasureInfos)
                if (condition == id || condition == "-1") UpdateAll(&TaskList::byCount, taskType, id, treasure.level);
            return;
        case TaskType::GunUpLvToLvCount:
            return Measure(taskType, [&](auto& task) {
                return std::ranges::count_if(player.mGunSlotInfos, [&](auto& gun) {
                    return gun.second.gunLevel >= Number(task.CompleteCondition);
                });
            });
        case TaskType::ReceiveShipBuildRewardOnce:
            // However many times are reported, one event adds at most 1: both 1 and 5 times add 1,
            // and 0 adds 0.
            return CountWhere(taskType, times == 0 ? 0 : 1, [&](auto& wanted) { return wanted == condition; });
        case TaskType::ExtractXGun:
            // The condition of the task is a minimum. An event with "3" counts for tasks that name
            // 2 or 3, but not for one that names 4.
            return CountWhere(taskType, times, [&](auto& wanted) { return Number(wanted) <= Number(condition); });
        case TaskType::GunPowerUpXQuality:
            return Measure(taskType, [](auto& task) {
                // CompleteNumber is a grade here, not an amount, so there is nothing between. The
                // progress is the full number if such a gun is owned and 0 if not.
                return HasGun(Number(task.CompleteCondition), task.CompleteNumber) ? task.CompleteNumber : 0;
            });

        case TaskType::FleetLevel:
            return setAll(player.mFleetLevel);
        case TaskType::FleetShipOnHeroCount:
            // A ship counts only if its heroUId belongs to a sailor the player has, which leaves
            // out ships without one.
            return setAll(std::ranges::count_if(
                player.mFleetSlotInfos, [&](auto& slot) { return player.mMyHeroInfos.contains(slot.second.heroUId); }));
        // The names of these two are the wrong way round.
        case TaskType::FleetTecShipTecIdLevel:
            return Measure(taskType, [](auto&) { return GetFleetTechShipAllTechnologyTotalLevel(); });
        case TaskType::FleetTecShipTecTotalLevel:
            return Measure(taskType, [](auto& task) { return GetFleetTecLevel(task.CompleteCondition); });
        case TaskType::FleetSupervisorShipLevel: {
            auto* slot = BattleManager::Instance().GetSupervisorShipInfo();
            // Without the ship the progress is set to 0, unlike a missing cabin, which leaves its
            // task untouched.
            return setAll(slot ? GetFleetSupervisorLevel(slot->slotId) : 0);
        }
        default:
            // For a type outside the table nothing more happens.
            if (auto* ships = FindFleetShipTask(taskType))
                ExecFleetTask(taskType, ships->shipKind, ships->childShipKind);
    }
}

std::span<const FleetShipTask> GetFleetShipTasks() { return kFleetShipTasks; }

const FleetShipTask* FindFleetShipTask(TaskType taskType) {
    auto* found = std::ranges::find(kFleetShipTasks, taskType, &FleetShipTask::taskType);
    return found == std::end(kFleetShipTasks) ? nullptr : found;
}

// Sets the number of ships that GetFleetShipByKind finds for the level in each task's condition,
// so tasks of one type may ask for different levels.
void ExecFleetTask(TaskType taskType, FleetShipKind shipKind, int childShipKind) {
    Measure(taskType,
            [&](auto& task) { return GetFleetShipByKind(shipKind, childShipKind, Number(task.CompleteCondition)); });
}

bool IsChallengeDayRed(int day) {
    return std::ranges::any_of(UserModel::Instance().mAllChallengeTaskInfos, [day](auto& task) {
        // The row is checked too, so that progress kept for a task that is no longer in the tables
        // lights no mark.
        return task.second.taskStatus == TaskStatus::Completed && StaticTask::GetChallengeDay(task.first) == day &&
               StaticDataInterface::Task->GetTask(task.first);
    });
}

int GetFleetTechShipAllTechnologyTotalLevel() {
    int sum = 0;
    for (auto& [slotID, slot] : UserModel::Instance().mFleetSlotInfos)
        for (auto& [id, technology] : slot.technologyInfos) sum += technology.technologyLevel;
    return sum;
}

int GetFleetTecLevel(std::string_view tecID) {
    // The first slot that has the technology decides. One that no slot has is at level 0.
    for (auto& [slotID, slot] : UserModel::Instance().mFleetSlotInfos)
        if (auto* technology = slot.technologyInfos.Find(tecID)) return technology->technologyLevel;
    return 0;
}

int GetFleetSupervisorLevel(int fleetSlotID) {
    auto* row = GetFleetSupervisorData(fleetSlotID);
    // The ID of the supervisor's row serves as the level, and 0 means there is no row.
    return row ? row->ID : 0;
}

}  // namespace GameFunction
