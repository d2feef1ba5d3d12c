#pragma once
// A number that counts up or down to its new value.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Text;
}

class NumberComponent : public Component {
  public:
    int GetNumber() const { return _number; }
    void SetNumber(int number);  // counts from what it shows now
    void UpdateSpeed();
    void ForceSetNumber(int number);

    void Created() override;
    void FrameTick() override;

    FIELDS(mSpeed)
    HANDLERS(SetNumber, ForceSetNumber)

  private:
    float mSpeed = 1;  // thousands a second
    Ref<Text> mText;
    int _number = 0;
    float mCurNumber = 0;  // as shown
    float mTime = 0, mCurSpeed = 0;
};
