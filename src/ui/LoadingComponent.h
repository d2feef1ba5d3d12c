#pragma once
// The screen that shows while the game starts: a bar, then the button that lets the player in.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Text;
}
class ProgressBarComponent;

class LoadingComponent : public Component, public SingleComponent<LoadingComponent> {
  public:
    void Started() override;

    void PreInit();                               // for the language
    void Init();                                  // the version
    std::string SetTip(const std::string& text);  // answers the one before
    void ShowProgress(bool isShow);
    void HideProgress() { ShowProgress(false); }
    void ShowTip(bool isShow);
    void SetProgress(float progress);
    void AddProgress(float addProgress) { SetProgress(mCurProgress + addProgress); }
    void Show(bool showLoading);
    void Hide();
    // All is there: the button shows and does this.
    void LoadFinish(Action<> callBack);
    void ButtonClickEvent(std::string parameter);

    FIELDS(mProgress, mTipText, mVersionText, mRootNode, mEntryButton, mRootTW, mRootEN, mEntryButton_en, mQuestionTip)
    HANDLERS(ButtonClickEvent)

  private:
    void ShowEntry(bool isShow);

    Ref<ProgressBarComponent> mProgress;
    Ref<Text> mTipText, mVersionText;
    Ref<Object> mRootNode, mRootTW, mRootEN;
    Ref<Object> mEntryButton, mEntryButton_en;
    Ref<Object> mQuestionTip;  // leads to the form for feedback
    Action<> mClickEvent;
    float mCurProgress = 0;
};
