// The alchemy ship: a few times a day her kettle gives something away.

#include "FleetShipWindow.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Fleet.h"
#include "core/Utils/Time.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "rules/Fleet.h"
#include "rules/Goods.h"

// Update reads the slot afresh each time, so ButtonClick need not redraw the count or the wait
// after an answer.
class FleetAlchemyDialog : public FleetShipWindow {
  public:
    void Update() override;
    void ButtonClick();

    FIELDS(mTextAlchemyMsg, mStart, mKettle)
    HANDLERS(ButtonClick)

  private:
    Ref<Text> mTextAlchemyMsg;
    Ref<Button> mStart;
    Ref<Rig> mKettle;
};
COMPONENT(FleetAlchemyDialog)

void FleetAlchemyDialog::Update() {
    // Without a record of alchemy nothing has been used yet, so the full number is left.
    auto& alchemy = Slot().alchemyInfo;
    int most = GameFunction::GetFleetAlchemyTimes(Slot().slotId);
    // Never below zero, even if more was used than is allowed now: three allowed and one used
    // leaves 2, four used leaves 0.
    int left = std::max(most - (alchemy ? alchemy->times : 0), 0);
    // The wait only matters while something is left. After the last time the text says "0/3" and
    // no countdown.
    bool isCooling = left > 0 && alchemy && alchemy->CD > 0;
    mTextAlchemyMsg->SetText(isCooling ? Translated("冷却中") + ": " + Utils::GetTimeShort(alchemy->CD)
                                       : fmt::format("{}{}/{}", Translated("今日次數："), left, most));
    mStart->SetStyle(left > 0 && !isCooling ? "green" : "grey");
}

void FleetAlchemyDialog::ButtonClick() {
    ApiHelper::FleetStartAlchemy(Slot().slotId, On(this, [this](int error, const GoodsList& goods, int64_t) {
                                     if (error) return;
                                     // The kettle plays its animation once and goes back to idling
                                     // when that ends. On an error neither this nor the reward is
                                     // shown.
                                     mKettle->Play(0, "animation", false, On(this, [this] { mKettle->Play("idle"); }));
                                     GameFunction::OpenRewardDialog(goods);
                                     ApiHelper::Tip("炼金完成");
                                 }));
}
