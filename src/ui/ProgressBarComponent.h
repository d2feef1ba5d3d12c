#pragma once
// A bar that grows with its value, and the per cent beside it.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Panel;
class Text;
}  // namespace engine

class ProgressBarComponent : public Component {
  public:
    void SetProgress(float progress);  // 0 to 1

    FIELDS(progressBar, progressBarWidth, percentText)

  private:
    Ref<Panel> progressBar;
    float progressBarWidth = 0;  // when full
    Ref<Text> percentText;
};
