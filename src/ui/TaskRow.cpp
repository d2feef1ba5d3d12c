/*
 * Fills one row of a task list and hands its button presses to two stored actions. The ListedTask
 * overload of Show stores the task, sets the actions through Init and then calls the general
 * overload. That order matters, because the general one looks at mGo to decide whether a pending
 * row gets a button.
 */
#include "TaskRow.h"

#include "BaseDialog.h"
#include "GoodsItem.h"
#include "StaticData/StaticTask.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "core/Goods.h"
#include "core/Routes.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "rules/TaskJump.h"
#include "rules/Tasks.h"

COMPONENT(TaskRow)

void TaskRow::Init(Action<> go, Action<> take) {
    mGo = std::move(go);
    mTake = std::move(take);
}

void TaskRow::Show(const std::string& text, const std::vector<GoodsInfo>& rewards, int64_t times, int64_t needed,
                   TaskStatus status) {
    mDesTxt->SetText(text);
    ShowGoods(mGoodItems, rewards);
    // Progress past the goal is cut off, so 7 of 5 reads "5/5" and fills the bar to 1.
    times = std::min(times, needed);
    mCountTxt->SetText(fmt::format("{}/{}", times, needed));
    // The cast comes before the division to keep the fraction: 3 of 4 gives 0.75. A goal of 0
    // shows an empty bar instead of dividing by zero.
    mFillImg->SetValue(needed > 0 ? float(times) / needed : 0);
    mToFinishObj->SetActive(status == TaskStatus::Pending && mGo);
    mGetRewardObj->SetActive(status == TaskStatus::Completed);
    mFinishedObj->SetActive(status == TaskStatus::Received);
}

void TaskRow::Show(const ListedTask& listed) {
    mTask = listed.task;
    Action<int> leave = On(this, [this](int error) {
        // An error leaves the dialog open, so the player stays at the list.
        if (!error) object->GetAbove<BaseDialog>()->Close();
    });
    Init(On(this, [this, leave] { GameFunction::TaskJump(mTask->ID, leave); }), listed.take);
    // Time passes by itself: there the button only closes the window.
    bool isTime = TaskType(mTask->TaskType) == TaskType::ActiveOnLine;
    mGoTxt->SetText(Translated(isTime ? "继续航行" : "前往"));
    Show(StaticDataInterface::Task->GetDiscription(mTask->ID),
         GameFunction::GetGoodsInfo(mTask->RewardTypes, mTask->RewardIDs, mTask->RewardCounts), listed.times,
         mTask->CompleteNumber, listed.status);
}

// Needs a row filled from a ListedTask, since only that sets mTask. The two special kinds add just
// what is missing, and never less than 0: an online goal of 10 with 250 already counted adds 10 *
// 60 - 250 = 350.
void TaskRow::Finish() {
    auto& player = UserModel::Writable();
    int64_t needed = mTask->CompleteNumber;
    ApiHelper::Tip("GM完成一次任务");
    // Some tasks don't go by events.
    if (TaskKind(mTask->TaskKind) == TaskKind::ActiveHero)
        player.AddActiveHeroTaskPoint(std::max<int64_t>(needed - player.PropCount(Constant::GachaPoints), 0));
    else if (TaskKind(mTask->TaskKind) == TaskKind::OnLine)
        player.UpdateActiveOnLineTimeByGM(std::max<int64_t>(needed * 60 - player.mActiveDayOnLineTime, 0));
    else
        GameFunction::ExecTaskEvent(TaskType(mTask->TaskType), needed, mTask->CompleteCondition);
    // Comes after the progress has changed, so that whoever refreshes on it reads the new state.
    ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_TABREDOBJ_SEVENTASK);
}

void TaskRow::Go() { mGo(); }

void TaskRow::Take() { mTake(); }
