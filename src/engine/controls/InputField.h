#pragma once
// A text that the player writes. A tap brings the keyboard; Enter or a tap elsewhere ends the writing.

#include "../input/Input.h"
#include "../object/Event.h"
#include "Text.h"

namespace engine {

class InputField : public Text, public PointerTarget {
  public:
    int limit = 0;               // the most characters; 0: any number
    Event<std::string> changed;  // the player wrote something

    bool IsWriting() const;

    void Created() override;
    void Disabled() override { End(); }
    void FrameTick() override;
    void PointerClick(const PointerEvent& event) override;
    void Draw(Painter& painter, const Matrix& toWindow, float alpha) override;

    FIELDS(limit, changed, hint)

  private:
    void Write(const std::string& typed);
    void End();

    std::string hint;  // shows while nothing is written
    Ref<Object> mHint;
    Action<std::string> mWrite;
    double mTouched = 0;  // the caret is seen from then on, and blinks
};

}  // namespace engine
