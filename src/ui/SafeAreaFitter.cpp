// Keeps a panel clear of the notch and the rounded corners of a screen.

#include "core/CustomBehaviour.h"
#include "engine/controls/Panel.h"
#include "engine/object/Register.h"
#include "platform/PlatformHelper.h"

class SafeAreaFitter : public CustomBehaviour {
  public:
    void Started() override {
        UpdateSafeArea();
        // Some devices know of their notch only a little later.
        if (mDelayCheck && !PlatformHelper::IsNotch()) After(1, [this] { UpdateSafeArea(); });
    }
    FIELDS(mDelayCheck)

  private:
    void UpdateSafeArea() {
        if (!PlatformHelper::IsNotch()) return;
        Panel& panel = *object->AsPanel();
        panel.SetOffsets(panel.OffsetMin() + Vec2{0, 20}, panel.OffsetMax() - Vec2{0, 100});
    }
    bool mDelayCheck = false;
};
COMPONENT(SafeAreaFitter)
