#pragma once
// The question with one or two answers. There is one: a second question takes the place of the first.

#include "Prelude.h"
#include "engine/object/Object.h"

namespace engine {
class Button;
class Text;
}  // namespace engine
class DialogActionComponent;

class PopComponent : public Component, public SingleComponent<PopComponent> {
  public:
    // Without cbCancel there is only the OK button.
    // What destroys something comes with a warning.
    void AddPopDialog(const std::string& text, Action<> ok, Action<> cancel, bool destroys = false);
    // Closes the question with this text, if it is the one that is open: nobody needs an answer any more.
    void TakeBack(const std::string& text);
    bool IsOpen() const { return rootNode->IsActive(); }
    // Answers "no" if that is an answer; otherwise the question stays.
    void Decline();
    void ButtonEvent(std::string answer);  // "ok" or "cancel"

    FIELDS(rootNode, Animation_eject, cancelBtn, mOkBtn, content, mWarning, mDialogAction, mOk, mCancle)
    HANDLERS(ButtonEvent)

  private:
    Ref<Object> rootNode, Animation_eject, cancelBtn, mWarning;
    Ref<Button> mOkBtn;
    Ref<Text> content, mOk, mCancle;
    Ref<DialogActionComponent> mDialogAction;
    Action<> cbOK, cbCancel;
};
