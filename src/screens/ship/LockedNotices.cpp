// What has to happen before the fleet and the ship's parts can be used.

#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "rules/Unlock.h"
#include "ui/BaseDialog.h"

class ShipPartRemainDialog : public BaseDialog {
  public:
    void Started() override { mUnlockTxt->SetText(GameFunction::UnlockCondition("FunctionShipSuit")); }
    FIELDS(mUnlockTxt)

  private:
    Ref<Text> mUnlockTxt;
};
COMPONENT(ShipPartRemainDialog)

class ShipFleetRemainDialog : public BaseDialog {
  public:
    void Started() override { mUnlockTxt->SetText(GameFunction::UnlockCondition("Fleet")); }
    FIELDS(mUnlockTxt)

  private:
    Ref<Text> mUnlockTxt;
};
COMPONENT(ShipFleetRemainDialog)
