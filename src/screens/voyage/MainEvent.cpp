// The button on the home screen for the small stories on board. New ones open by themselves now and then.

#include "core/CustomBehaviour.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "screens/guide/GuideManager.h"
#include "ui/DialogManager.h"

class MainEvent : public CustomBehaviour {
  public:
    void Created() override;
    void ButtonClick();

    FIELDS(mEventNum, root)
    HANDLERS(ButtonClick)

  private:
    static size_t Pending() { return UserModel::Instance().mTrainEventInfos.size(); }
    static bool IsGuiding() { return GuideManager::Exists() && GuideManager::Instance().GetCurGuideItem(); }
    void Open();
    void TryOpen();
    void Tick();

    Ref<Text> mEventNum;
    Ref<Object> root;
    int mEventCD = 1;           // seconds until one may open by itself
    size_t mOldEventCount = 0;  // when the last one was opened
};
COMPONENT(MainEvent)

void MainEvent::Created() {
    // The next one follows the one that was answered.
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_EXEC_TRAIN_EVENT}, [this] { After(0.3f, [this] { TryOpen(); }); });
    After(0.5f, [this] {
        TryOpen();
        Tick();
        Every(1, [this] { Tick(); });
    });
}

void MainEvent::ButtonClick() { Open(); }

// Not while the scene still comes into view: what has gathered while the player was away is shown first.
void MainEvent::TryOpen() {
    if (RunningManager::Instance().IsIdle()) Open();
}

void MainEvent::Open() {
    if (Pending() == 0) return;
    DialogManager::Instance().CreateDialog(Constant::EventDialog,
                                           {{"eventUid", UserModel::Instance().mTrainEventInfos.begin()->first}});
    mOldEventCount = Pending();
}

void MainEvent::Tick() {
    constexpr int kAutioOpenEventCD = 120;
    mEventNum->SetText(std::to_string(Pending()));
    root->SetActive(Pending() > 0);
    if (--mEventCD > 0 || IsGuiding() || Pending() <= mOldEventCount) return;
    TryOpen();
    mEventCD = kAutioOpenEventCD;
}
