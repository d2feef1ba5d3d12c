#pragma once
// The window of one ship: a panel slides up below her, and the camera looks at her as long as it is open.
// content/Dialog/FleetShipQuickDialog/FleetShipWindow.prefab is its shell.

#include "ui/BaseDialog.h"

namespace engine {
class Text;
}
struct FleetSlotInfo;

class FleetShipWindow : public BaseDialog {
  public:
    void Started() override;
    void Close() override;

    FIELDS(mTextDes)

  protected:
    // As she is in the player's record.
    const FleetSlotInfo& Slot() const;

  private:
    Ref<Text> mTextDes;
    std::shared_ptr<const FleetSlotInfo> mFleetSlotInfo;
};
