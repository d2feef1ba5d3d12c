// A hand that points at what to tap next: at the main task when the player has been idle for a while; when they ask
// where something is found or done, at the compass or whatever the message names.

#include "StaticData/StaticTask.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/animation/Tween.h"
#include "engine/draw/View.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "model/UserModel.h"
#include "rules/Unlock.h"
#include "screens/guide/GuideManager.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"

enum class GuideHandEventType { None, MainTask, Explore };
ENUM_NAMES(GuideHandEventType, None, MainTask, Explore)

class RemindGuideHandWidget : public BaseDialog {
  public:
    void Started() override;
    void Update() override;

    FIELDS(guideHandEventType, mHand, maxTimeOffset)

  private:
    void HandAsked(const Value& target);
    void ShowHand(bool isShown);
    void CheckCondition();

    GuideHandEventType guideHandEventType = GuideHandEventType::None;
    Ref<Object> mHand;
    Ref<Object> mTarget;      // on the ship, so it moves
    float maxTimeOffset = 3;  // idle seconds
    float mIdleTime = 0;
    int64_t mShowTimer = -1;
    bool mIsFinishCondition = false;  // there is something to point at
};
COMPONENT(RemindGuideHandWidget)

void RemindGuideHandWidget::Started() {
    ShowHand(false);
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_SHOW_GUIDERHAND},
                         [this](const Value& target) { HandAsked(target); });
    if (guideHandEventType != GuideHandEventType::MainTask) return;
    CheckCondition();
    Every(1, [this] { CheckCondition(); });
}

void RemindGuideHandWidget::CheckCondition() {
    mIsFinishCondition = StaticDataInterface::Task->GetTask(UserModel::Instance().mMainTaskID) &&
                         GameFunction::IsUnlockFunctionMainTaskGuideHand(false);
}

void RemindGuideHandWidget::Update() {
    bool isGuided = GuideManager::Exists() && GuideManager::Instance().IsGuiding();
    bool isCovered = DialogManager::Instance().IsDialogExist();
    if (isGuided || isCovered) ShowHand(false);  // a lesson has one
    if (mTarget) mHand->SetPosition(View::ToWindow(*object).Inverse() * Input::PixelOf(*mTarget));
    if (guideHandEventType != GuideHandEventType::MainTask) return;
    mIdleTime += Clock::Instance().FrameTime();
    if (Input::Instance().IsDown()) {
        mIdleTime = 0;
        ShowHand(false);
    }
    if (mIdleTime > maxTimeOffset && mIsFinishCondition && !mHand->IsActive() && !isGuided && !isCovered)
        ShowHand(true);
}

void RemindGuideHandWidget::HandAsked(const Value& target) {
    constexpr float kShowTime = 4, kLater = 3;
    if (guideHandEventType == GuideHandEventType::Explore) {
        mTarget = target.Get<Ref<Object>>({});
        mHand->SetPosition({});
        ShowHand(true);
        RemoveScheduler(mShowTimer);
        mShowTimer = After(kShowTime, [this] { ShowHand(false); });
    } else {
        mIdleTime -= kLater;
        ShowHand(false);
    }
}

// It taps, again and again.
void RemindGuideHandWidget::ShowHand(bool isShown) {
    if (mHand->IsActive() == isShown) return;
    mHand->SetActive(isShown);
    Tween::KillAll(mHand);
    mHand->SetScale(1);
    if (isShown) Tween::Scale(mHand, 0.85f, 0.4f).SetLoops(-1, Tween::Yoyo);
}
