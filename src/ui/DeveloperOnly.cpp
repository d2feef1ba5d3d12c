// On a control for developers: players never see it.

#include "core/GameSettings.h"
#include "engine/object/Component.h"
#include "engine/object/Register.h"

class DeveloperOnly : public Component {
  public:
    void Created() override { SetActive(GameSettings::Instance().GM_TOOL_ENBALE); }
};
COMPONENT(DeveloperOnly)
