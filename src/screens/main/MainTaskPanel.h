#pragma once
// The main task and how far it has come, on the home screen and in its own dialog.

#include "StaticData/StaticTask.h"
#include "ui/BaseDialog.h"

namespace engine {
class Image;
class Slider;
class Text;
}  // namespace engine

class MainTaskPanel : public BaseDialog {
  public:
    FIELDS(mMainTaskDes, mMainTaskTimes, mProgress, mTaskIcon)

  protected:
    // Null when there is none: all have been done.
    const Static_Task_t* ShowMainTask();

  private:
    Ref<Text> mMainTaskDes, mMainTaskTimes;
    Ref<Slider> mProgress;
    Ref<Image> mTaskIcon;
};
