/*
 * Fills in what both views of the main task share: description, count, bar and icon. ShowMainTask
 * looks up the player's current task, works out target and progress, and returns the row so that
 * the derived classes can go on with its rewards. When it returns null the controls are untouched,
 * and the caller has to hide or close itself.
 */
#include "MainTaskPanel.h"

#include "engine/assets/Asset.h"
#include "engine/controls/Image.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"

COMPONENT(MainTaskPanel)

namespace {

// Types without a case of their own get "build".
const char* Icon(TaskType type) {
    switch (type) {
        case TaskType::KillEnemyID:
        case TaskType::ChapterID:
        case TaskType::BattleOnce:
        case TaskType::SpecialEffectsCount:
            return "swords";
        case TaskType::HeroLevelUpOnce:
        case TaskType::HeroStarUpOnce:
        case TaskType::HeroStarCount:
        case TaskType::HeroAllStarCount:
        case TaskType::HeroRecruitOnce:
            return "crew";
        case TaskType::SeaMapOpenOnce:
        case TaskType::TreasureIdUpStarID:
            return "chest";
        case TaskType::GunUpLvToLvCount:
        case TaskType::ExtractXGun:
            return "cannon";
        case TaskType::UsingXCompasses:
            return "compass-ticket";
        case TaskType::ShipStage:
            return "anchor";
        case TaskType::SellXGoodsCount:
            return "gold";
        case TaskType::FleetLevel:
        case TaskType::FleetShipOnHeroCount:
            return "fleet";
        default:
            return "build";
    }
}

}  // namespace

const Static_Task_t* MainTaskPanel::ShowMainTask() {
    auto& player = UserModel::Instance();
    auto* task = StaticDataInterface::Task->GetTask(player.mMainTaskID);
    if (!task) return nullptr;
    auto type = TaskType(task->TaskType);
    // There the number is a rank to reach, not a count.
    int64_t target = type == TaskType::GunPowerUpXQuality ? 1 : task->CompleteNumber;
    // A completed task shows its target whatever the counter holds. With a target of 5, a counter
    // of 3 reads (3/5) and sets the bar to 0.6; once completed it reads (5/5).
    int64_t done = player.mMainTaskStatus == TaskStatus::Completed ? target : player.mMainTaskTimes;
    mMainTaskDes->SetText(StaticDataInterface::Task->GetDiscription(task->ID));
    mMainTaskTimes->SetText(fmt::format("({}/{})", done, target));
    // A target of 0 would divide by zero, so the bar stays empty.
    mProgress->SetValue(target > 0 ? float(done) / float(target) : 0);
    mTaskIcon->SetPicture(LoadAsset<Picture>(fmt::format("ui/icon-{}", Icon(type))));
    return task;
}
