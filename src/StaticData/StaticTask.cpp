/*
 * Turns task rows into finished texts and answers questions about rounds, days and order in the
 * task lists. GetDiscription fills mDataDes for the whole table when it is empty, with
 * ConditionText and NumberText supplying what replaces the two placeholders. ClearCacheData
 * empties that cache, so the next call writes the texts anew. The other methods read the rows or
 * the id directly and don't touch it.
 */
#include "StaticTask.h"

#include <algorithm>
#include <optional>

#include "StaticGunAptitudeScore.h"
#include "StaticGunCardPool.h"
#include "StaticHero.h"
#include "StaticProp.h"
#include "StaticShipBuild.h"
#include "StaticShipData.h"
#include "StaticTranslationText.h"
#include "StaticTreasure.h"
#include "core/Utils/Parse.h"
#include "core/Utils/Text.h"
#include "rules/Numbers.h"

namespace {

// Works for any row type with a Name. Null becomes nullopt, so a lookup's result can be passed
// straight in.
template <class Row>
std::optional<std::string> NameOf(const Row* row) {
    if (!row) return std::nullopt;
    return Translated(row->Name);
}

// What is counted, as the player calls it; nothing when its row is missing.
std::optional<std::string> ConditionText(const Static_Task_t& task) {
    using namespace StaticDataInterface;
    const std::string& id = task.CompleteCondition;
    int number = Utils::IntParseByString(id);
    switch (TaskType(task.TaskType)) {
        case TaskType::PropsCount:
            return NameOf(Props->GetProps(id));
        case TaskType::HeroIDUpLevelID:
        case TaskType::HeroIDUpStarID: {
            auto stars = Hero->GetDataByHeroID(id);
            // The list may be empty, so that is checked before front() is read.
            return stars.empty() ? std::nullopt : NameOf(stars.front());
        }
        case TaskType::ShipBuildUpLv:
            return NameOf(ShipBuild->GetShipBuildData(ShipBuildType(number), 1));
        case TaskType::ShipStage:
            return NameOf(ShipData->GetShipData(number));
        case TaskType::TreasureIdUpStarID:
            return NameOf(Treasure->GetTreasure(id));
        case TaskType::GunTechnologyUplevelOnce:
            return std::nullopt;
        case TaskType::ReceiveShipBuildRewardOnce:
            return NameOf(ShipBuild->GetDefaultShipBuildData(ShipBuildType(number)));
        case TaskType::ExtractXGun:
            return NameOf(GunCardPool->GetGunCardData(number));
        case TaskType::GunPowerUpXQuality:
            return GameFunction::GetQualityStr(QualityType(number));
        default:
            return id;
    }
}

std::optional<std::string> NumberText(const Static_Task_t& task) {
    switch (TaskType(task.TaskType)) {
        case TaskType::GunTechnologyUplevelOnce:
            return std::nullopt;
        case TaskType::GunPowerUpXQuality:
            // Here the number is a row's key, so the player reads that row's name instead of a
            // figure.
            return NameOf(StaticDataInterface::GunAptitudeScore->GetGunAptitudeScoreData(task.CompleteNumber));
        default:
            return std::to_string(task.CompleteNumber);
    }
}

}  // namespace

const std::string& StaticTask::GetDiscription(std::string_view taskID) {
    if (mDataDes.empty()) {
        for (auto* task : Rows()) {
            std::string text = Translated(task->Des);
            // On nullopt the placeholder stays in the text.
            if (auto condition = ConditionText(*task)) text = Utils::Replace(text, "<CompleteCondition>", *condition);
            if (auto number = NumberText(*task)) text = Utils::Replace(text, "<CompleteNumber>", *number);
            mDataDes.Add(task->ID, text);
        }
    }
    static const std::string none;
    auto* text = mDataDes.Find(taskID);
    // The reference points into the cache, so don't hold it across ClearCacheData.
    return text ? *text : none;
}

int StaticTask::GetChallengeDay(std::string_view id) {
    auto parts = Split(id, '_');
    // Integer division drops the task's number within the day: 305 gives 3.
    return parts.size() < 3 ? 0 : Utils::IntParseByString(parts[2]) / 100;
}

std::vector<const Static_Task_t*> StaticTask::GetChallengeTaskByRound(int roundIndex, int dayIndex) const {
    auto tasks = GetTasksByKind(TaskKind::Challenge);
    int lastRound = 0;
    // Later rows overwrite earlier ones, so this is the highest round only while the rows stand in
    // ascending order of round.
    for (auto* task : tasks)
        if (auto id = Split(task->ID, '_'); id.size() >= 3) lastRound = Utils::IntParseByString(id[1]);
    std::erase_if(tasks, [&](auto* task) {
        auto id = Split(task->ID, '_');
        // If the last round is 4, a roundIndex of 6 selects the tasks of round 4.
        return id.size() < 3 || Utils::IntParseByString(id[1]) != std::min(roundIndex, lastRound) ||
               (dayIndex != -1 && GetChallengeDay(task->ID) != dayIndex);
    });
    return tasks;
}

std::vector<const Static_Task_t*> StaticTask::GetActiveTaskByRound(int roundIndex) const {
    auto tasks = GetTasksByKind(TaskKind::ActiveHero);
    // Rounds are compared as text, so a TaskNext of "03" would not match round 3.
    std::erase_if(tasks, [&](auto* task) { return task->TaskNext != std::to_string(roundIndex); });
    return tasks;
}

int StaticTask::GetActiveTaskMaxRound() const {
    // Takes the maximum, so row order doesn't matter here; without such tasks the result is 0.
    int last = 0;
    for (auto* task : GetTasksByKind(TaskKind::ActiveHero))
        last = std::max(last, Utils::IntParseByString(task->TaskNext));
    return last;
}

bool StaticTask::JudgeMainTaskIsFinished(std::string_view curTaskId, std::string_view finshedTaskId) const {
    // A current task that is not in the table counts everything as finished.
    if (!Find(curTaskId)) return true;
    auto tasks = GetTasksByKind(TaskKind::Daily);
    // A task that is not in the chain counts as its last one.
    auto position = [&](std::string_view id) {
        auto found = std::ranges::find(tasks, id, [](auto* task) { return std::string_view(task->ID); });
        return std::min(size_t(found - tasks.begin()) + 1, tasks.size());
    };
    // Strictly before: in a chain A, B, C with C current, A (1 < 3) is finished, but C itself is
    // not.
    return position(finshedTaskId) < position(curTaskId);
}
