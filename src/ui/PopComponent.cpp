/*
 * Asks one question at a time and runs the action of the chosen answer. AddPopDialog overwrites
 * the text, the buttons and both actions, so the actions of a question it replaces are never run.
 * ButtonEvent closes the window and then answers.
 */
#include "PopComponent.h"

#include "DialogActionComponent.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Register.h"

COMPONENT(PopComponent)

void PopComponent::AddPopDialog(const std::string& text, Action<> ok, Action<> cancel, bool destroys) {
    Input::Instance().Pause();
    rootNode->SetActive(true);
    mDialogAction->DialogIn();
    content->SetText(text);
    cbOK = std::move(ok);
    cbCancel = std::move(cancel);
    // An empty action means there is no such answer; Decline later reads this same state.
    cancelBtn->SetActive(bool(cbCancel));
    mOk->SetText(Translated("确 定"));
    mCancle->SetText(Translated("取 消"));
    mWarning->SetActive(destroys);
    mOkBtn->SetStyle(destroys ? "coral" : "green");
}

void PopComponent::TakeBack(const std::string& text) {
    // The text identifies the question, so a newer one with other words stays open. Neither action
    // runs.
    if (IsOpen() && content->GetText() == text) rootNode->SetActive(false);
}

void PopComponent::Decline() {
    if (cancelBtn->IsActive()) ButtonEvent("cancel");
}

void PopComponent::ButtonEvent(std::string answer) {
    if (answer != "ok" && answer != "cancel") return;
    // A copy, because the action may itself ask a new question, which overwrites cbOK and cbCancel
    // while it runs. The window is closed first for the same reason: afterwards it would hide the
    // new question.
    Action<> chosen = answer == "ok" ? cbOK : cbCancel;
    rootNode->SetActive(false);
    Input::Instance().Pause();
    chosen();
}
