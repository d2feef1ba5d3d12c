#pragma once
// A task in a list: what to do, what it pays and how far it is; then one button leads there or takes the reward.
// content/Common/TaskRow.prefab is what it looks like.

#include "Prelude.h"
#include "engine/object/Component.h"
#include "model/GoodsInfo.h"
#include "model/TaskInfo.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine
class GoodsItem;
struct Static_Task_t;

// A row of the table Task in a list that only needs to say what taking the reward does: RowList<TaskRow>.
struct ListedTask {
    const Static_Task_t* task = nullptr;
    int64_t times = 0;
    TaskStatus status = TaskStatus::None;
    Action<> take;
};

class TaskRow : public Component {
  public:
    // Without a way to go there, the button waits for the reward.
    void Init(Action<> go, Action<> take);
    void Show(const std::string& text, const std::vector<GoodsInfo>& rewards, int64_t times, int64_t needed,
              TaskStatus status);
    // "Go" leads to where the task is done, and closes the dialog of the list.
    void Show(const ListedTask& listed);

    FIELDS(mDesTxt, mGoodItems, mFillImg, mCountTxt, mGoTxt, mToFinishObj, mGetRewardObj, mFinishedObj)
    HANDLERS(Go, Take, Finish)

  private:
    void Go();
    void Take();
    void Finish();  // for developers

    Ref<Text> mDesTxt, mCountTxt, mGoTxt;
    std::vector<Ref<GoodsItem>> mGoodItems;
    Ref<Slider> mFillImg;
    Ref<Object> mToFinishObj, mGetRewardObj, mFinishedObj;
    const Static_Task_t* mTask = nullptr;
    Action<> mGo, mTake;
};
