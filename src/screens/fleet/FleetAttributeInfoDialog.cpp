// What the collected ships that have a place in the fleet add to a fight, all of them together.

#include <cmath>

#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "rules/Fleet.h"
#include "ui/BaseDialog.h"

class FleetAttributeInfoItem : public Component {
  public:
    void Started() override;
    FIELDS(attribute, gun, mAttributeValue)

  private:
    AttributeType attribute{};
    int gun = 0;  // the type of guns that it is for; 0: the ship or the crew
    Ref<Text> mAttributeValue;
};
COMPONENT(FleetAttributeInfoItem)

class FleetAttributeInfoDialog : public BaseDialog {
  public:
    void Started() override { mTotalScore->SetText(std::to_string(GameFunction::GetFleetShipTotalScore())); }
    FIELDS(mTotalScore)

  private:
    Ref<Text> mTotalScore;
};
COMPONENT(FleetAttributeInfoDialog)

void FleetAttributeInfoItem::Started() {
    float value = GameFunction::GetFleetAttributeInfo(attribute, ::GunType(gun));
    mAttributeValue->SetText(fmt::format("{}%", std::nearbyint(value * 100) / 100));
    mAttributeValue->SetStyle(value > 0 ? "enough" : "small");
}
