/*
 * Shows one day as a tab, locked, open or chosen, and reports a tap to the callback given to Init.
 */
#include "DayTabItem.h"

#include "actions/Answers.h"
#include "engine/controls/Image.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Tasks.h"
#include "ui/UnityHelper.h"

COMPONENT(DayTabItem)

void DayTabItem::Init(int day, Action<int> choose) {
    mDayId = day;
    object->name = std::to_string(day);
    mCallBack = std::move(choose);
}

// Worked out at each call: with the index at 3, days 1 to 3 are open and day 4 is locked.
bool DayTabItem::IsLocked() const { return mDayId > UserModel::Instance().mChallengeTaskDayIndex; }

void DayTabItem::Refresh(int chosenDay) {
    bool isChosen = mDayId == chosenDay;
    mBgNormalObj->SetActive(!isChosen);
    mBgLightObj->SetActive(isChosen);
    UnityHelper::UpdateSprite(
        fmt::format("Dialog/SevenDayTaskDialog/Res/txt_richang_tianshu{}{}.png", isChosen ? "xuan" : "", mDayId),
        mDayIconImg);
    mLockObj->SetActive(IsLocked());
    mRedObj->SetActive(!IsLocked() && GameFunction::IsChallengeDayRed(mDayId));
}

void DayTabItem::ButtonClick() {
    if (IsLocked()) return ApiHelper::Tip("未解锁");
    // The tab does not mark itself; its look changes in Refresh.
    mCallBack(mDayId);
}
