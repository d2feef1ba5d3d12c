#include "TaskRow.h"

#include "GoodsItem.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"

COMPONENT(TaskRow)

void TaskRow::Init(Action<> go, Action<> take) {
    mGo = std::move(go);
    mTake = std::move(take);
}

void TaskRow::Show(const std::string& text, const std::vector<GoodsInfo>& rewards, int64_t times, int64_t needed,
                   TaskStatus status) {
    mDesTxt->SetText(text);
    ShowGoods(mGoodItems, rewards);
    times = std::min(times, needed);
    mCountTxt->SetText(fmt::format("{}/{}", times, needed));
    mFillImg->SetValue(needed > 0 ? float(times) / needed : 0);
    mToFinishObj->SetActive(status == TaskStatus::Pending && mGo);
    mGetRewardObj->SetActive(status == TaskStatus::Completed);
    mFinishedObj->SetActive(status == TaskStatus::Received);
}

void TaskRow::Go() { mGo(); }

void TaskRow::Take() { mTake(); }
