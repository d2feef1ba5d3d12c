// What is being made, how long the first ship of the fleet is still being raised, and how many hourglasses finish that.

#include "StaticData/StaticFleetMaker.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticTranslationText.h"
#include "Voyages.h"
#include "actions/Fleet.h"
#include "actions/Goods.h"
#include "core/Goods.h"
#include "core/Utils/Time.h"
#include "engine/controls/Image.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "rules/Fleet.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

// Started draws what stays the same, the goods being made; Update follows the ship until she is
// done, then closes the window and calls back.
class AccelerateProductionDialog : public BaseDialog {
  public:
    void Started() override;
    void Update() override;
    void ButtonClick(std::string click);
    FIELDS(mGoodsImage, mGoodsText, mTimeText, mSlider, mSkipCostCountText)
    HANDLERS(ButtonClick)

  private:
    Ref<Image> mGoodsImage;
    Ref<Text> mGoodsText, mTimeText;
    Ref<Slider> mSlider;
    Ref<Text> mSkipCostCountText;
};
COMPONENT(AccelerateProductionDialog)

namespace {

// The ship's slot. Her time, the count of hourglasses and the request to finish must all mean the
// same one.
constexpr int kSlot = 10101;

}  // namespace

void AccelerateProductionDialog::Started() {
    auto* recipe =
        StaticDataInterface::FleetMaker->GetFleetMaker(GetParameter("AccelerateProductionID").Get<std::string>(""));
    auto* prop = recipe ? StaticDataInterface::Props->GetProps(recipe->FormulasProp) : nullptr;
    // Without a known recipe or its goods, picture and name stay as they are; the time below is
    // shown all the same, since Update does not need them.
    if (!prop) return;
    UnityHelper::UpdateSprite("Common/ImageRes/PropIcons/" + prop->SmallIcon + ".png", mGoodsImage);
    mGoodsText->SetText(Translated(prop->Name));
}

void AccelerateProductionDialog::Update() {
    // A window that is already closing must not go on, or it would close itself and call back a
    // second time.
    if (GetDestroy() || GetParameter("AccelerateProductionID").Empty()) return;
    auto* ship = GameFunction::GetFleetSlot(kSlot);
    // The one way out of the wait: whether the time ran out or was skipped, the ship is no longer
    // pending, and whoever opened the window hears of it through "callback".
    if (!ship || ship->upLevelStatus != FleetShipStatus::Pending) {
        DialogManager::Instance().DestroyDialog(this);
        return GetParameter("callback").Get<Action<>>({})();
    }
    mTimeText->SetText(Utils::GetTimeMS(ship->upLevelDownTime));
    mSlider->SetValue(Voyages::Progress(ship->upLevelDownTime, ship->uplevelTotalTime));
    // Worked out again on each update, so the count follows the time that is left.
    mSkipCostCountText->SetText(std::to_string(GameFunction::GetFleetUplevelRealCostPropCount(kSlot)));
}

// The text wired to the button chooses the branch: "skip" sends its request and returns, and any
// other text falls through to the lines below, so a further button needs its own case before them.
// Skipping does not close the window; Update does that once the record has changed.
void AccelerateProductionDialog::ButtonClick(std::string click) {
    if (click == "skip") return ApiHelper::FleetQuicklyEndUpLevelSlot(kSlot, 99);
    ApiHelper::UpdateProps(Constant::MinTimeProp_ID, 100);
    ApiHelper::Tip("加速道具+100");
}
