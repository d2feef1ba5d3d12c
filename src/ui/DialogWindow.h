#pragma once
// The shell that most dialogs share, content/Common/Window.prefab: a mask over what lies beneath, a frame that pops up,
// a ribbon with the title and a close button. A tap beside the window closes it, too.

#include "DialogActionComponent.h"

namespace engine {
class Prefab;
class Text;
}  // namespace engine

class DialogWindow : public DialogActionComponent {
  public:
    void Created() override;
    // For a title that only code knows.
    void SetTitle(const std::string& text);

    FIELDS(title, closable, mTitle, mTitleParts, mCloseButton, mMask)

  private:
    std::string title;     // "": no ribbon
    bool closable = true;  // by the player; otherwise only code closes it
    Ref<Text> mTitle;
    std::vector<Ref<Object>> mTitleParts;  // the ribbon, and the room that it takes from the content
    Ref<Object> mCloseButton;
    std::shared_ptr<const Prefab> mMask;
};
