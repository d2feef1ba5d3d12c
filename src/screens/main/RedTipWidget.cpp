// A mark on a button, of the kind that its template chooses. It looks by itself whether it has to show.

#include "RedNotices.h"
#include "core/CustomBehaviour.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"

class RedTipWidget : public CustomBehaviour {
  public:
    void Started() override;

    FIELDS(mRedTip, mRedType, mButton)
    OPTIONAL(mButton)

  private:
    void CheckRed();

    Ref<Object> mRedTip;
    Ref<Object> mButton;  // another one, which lies in a drawer: without it there is nothing to tell
    RedType mRedType = RedType::None;
    const RedNotice* mNotice = nullptr;
    bool mIsRefreshRed = true;  // there was news
};
COMPONENT(RedTipWidget)

void RedTipWidget::Started() {
    mRedTip->SetActive(false);
    mNotice = FindRedNotice(mRedType);
    if (!mNotice) return LogError("无效的红点类型");
    auto note = [this] { mIsRefreshRed = true; };
    MessageManager::Hear(this,
                         {Constant::MSG_UPDATE_PROPS, Constant::MSG_NOTIFY_PASS_LEVEL,
                          Constant::MSG_NOTIFY_EVOLUTION_SHIP, Constant::MSG_NOTIFY_NEW_DAY},
                         note);
    if (mNotice->news) MessageManager::Hear(this, {mNotice->news}, note);
    CheckRed();
    Every(1, [this] { CheckRed(); });
}

void RedTipWidget::CheckRed() {
    if (!std::exchange(mIsRefreshRed, false) && !mNotice->isCheap) return;
    bool isThere = (!mButton || mButton->IsActive()) && (!mNotice->isUnlocked || mNotice->isUnlocked());
    mRedTip->SetActive(isThere && mNotice->isRed && mNotice->isRed());
}
