/*
 * Runs the start-up screen, which goes from a progress bar to an entry button. Started shows the
 * bar and hides the button, SetProgress moves the bar, and LoadFinish keeps the callback and swaps
 * the two. A tap then reaches ButtonClickEvent by name, which runs that callback. AddProgress
 * builds on the value that SetProgress stored last.
 */
#include "LoadingComponent.h"

#include "DialogManager.h"
#include "ProgressBarComponent.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/TextLanguage.h"
#include "core/helpers/MathHelper.h"
#include "engine/Engine.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"

COMPONENT(LoadingComponent)

void LoadingComponent::Started() {
    ShowProgress(true);
    ShowEntry(false);
}

void LoadingComponent::PreInit() {
    // Both roots are set from the same test, so one language's root shows and the other is hidden.
    mRootTW->SetActive(ChineseTexts());
    mRootEN->SetActive(!ChineseTexts());
}

void LoadingComponent::Init() { mVersionText->SetText(Engine::Instance().version); }
std::string LoadingComponent::SetTip(const std::string& text) {
    // Read before it is overwritten, so that the caller can put the old tip back later.
    std::string last = mTipText->GetText();
    mTipText->SetText(text);
    return last;
}
void LoadingComponent::ShowTip(bool isShow) { mTipText->object->Parent()->SetActive(isShow); }
void LoadingComponent::ShowProgress(bool isShow) { mProgress->SetActive(isShow); }

void LoadingComponent::ShowEntry(bool isShow) {
    mEntryButton->SetActive(isShow);
    mEntryButton_en->SetActive(isShow);
    // Unlike the entry buttons, this one also needs NetEnable; hiding works without it.
    mQuestionTip->SetActive(isShow && GameSettings::Instance().NetEnable);
}

void LoadingComponent::SetProgress(float progress) {
    // The stored value, not the argument, goes to the bar, so the next AddProgress starts from
    // what is shown.
    mCurProgress = MathHelper::CompareNumber(0.f, 1.f, progress);
    mProgress->SetProgress(mCurProgress);
}

void LoadingComponent::Show(bool) { mRootNode->SetActive(true); }

void LoadingComponent::Hide() {
    mRootNode->SetActive(false);
    // Also resets mCurProgress, so the next Show doesn't begin with the old bar.
    SetProgress(0);
}

void LoadingComponent::LoadFinish(Action<> callBack) {
    // Stored before the button appears, so a tap finds the new action.
    mClickEvent = std::move(callBack);
    ShowEntry(true);
    HideProgress();
}

void LoadingComponent::ButtonClickEvent(std::string parameter) {
    // The string picks the action; one that matches none of the three names does nothing.
    if (parameter == "ageTip")
        DialogManager::Instance().CreateDialog(GameSettings::Instance().GM_TOOL_ENBALE ? "Dialog/Test/TestDialog.prefab"
                                                                                       : Constant::SuitableAgeDialog);
    else if (parameter == "questionTip")
        DialogManager::Instance().CreateDialog(Constant::AppraiseDialog);
    else if (parameter == "enterGame")
        mClickEvent();
}
