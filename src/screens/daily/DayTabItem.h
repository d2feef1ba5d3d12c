#pragma once
// The tab of one day of the seven-day challenge.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}

class DayTabItem : public Component {
  public:
    void Init(int day, Action<int> choose);
    // The red dot says that something of that day waits to be claimed.
    void Refresh(int chosenDay);
    void ButtonClick();

    FIELDS(mBgNormalObj, mBgLightObj, mDayIconImg, mLockObj, mRedObj)
    HANDLERS(ButtonClick)

  private:
    bool IsLocked() const;

    Ref<Object> mBgNormalObj, mBgLightObj, mLockObj, mRedObj;
    Ref<Image> mDayIconImg;
    int mDayId = 0;
    Action<int> mCallBack;
};
