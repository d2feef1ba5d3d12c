// A ship that fetches one resource, until her hold is full.

#include "FleetHurry.h"
#include "FleetPanel.h"
#include "actions/Fleet.h"
#include "engine/controls/Button.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "rules/Numbers.h"
#include "ui/GoodsItem.h"

class FleetWorkPanel : public FleetPanel {
  public:
    FIELDS(Base<FleetPanel>, mWorkItem, mTextWorkItemNum, mTextWorkItemMax, mWorkValue, mTextWorkValue, mObjectWorking,
           mTextWorkingTime, mWorking, mCollect)

  private:
    // The item is there for its picture only: it gets a count of 0, which is then hidden, since
    // Refresh writes the amount into texts of its own.
    void Init() override { mWorkItem->InitProp(Row()->Parameter1, 0, true), mWorkItem->PropHideCount(); }
    void Refresh() override;
    void Skip() override;
    void Collect() override;

    Ref<GoodsItem> mWorkItem;
    Ref<Text> mTextWorkItemNum, mTextWorkItemMax;
    Ref<Slider> mWorkValue;
    Ref<Text> mTextWorkValue;
    Ref<Object> mObjectWorking;  // until she is full
    Ref<Text> mTextWorkingTime;
    Ref<FleetHurryButton> mWorking;
    Ref<Button> mCollect;
};
COMPONENT(FleetWorkPanel)

void FleetWorkPanel::Refresh() {
    int64_t held = Ship().produceCount, most = GameFunction::GetFleetProduceMaxCount(Ship().slotId);
    // Held goods can exceed the limit, so the share is capped at 1. Holding 150 of 200 gives 0.75
    // and "75%", 250 of 200 still "100%". A limit of zero counts as full.
    float share = most > 0 ? std::min(float(held) / float(most), 1.f) : 1;
    mTextWorkItemNum->SetText(GameFunction::GetScienceNumber(held));
    mTextWorkItemMax->SetText("/ " + GameFunction::GetScienceNumber(most));
    mWorkValue->SetValue(share);
    mTextWorkValue->SetText(fmt::format("{}%", ToInt(share * 100)));
    // Gone as soon as the hold is full, or holds more than the limit, as there is then no time
    // left to wait for or to hurry.
    mObjectWorking->SetActive(held < most);
    mWorking->SetActive(held < most);
    int64_t left = GameFunction::GetFleetFullTime(Ship().slotId);
    mTextWorkingTime->SetText(FleetTime(Ship(), left));
    mWorking->Show(left);
    // Only the look changes. The button can still be tapped with an empty hold, and Collect
    // answers that with a tip.
    mCollect->SetStyle(held > 0 ? "green" : "grey");
}

void FleetWorkPanel::Collect() {
    if (Ship().produceCount == 0) return ApiHelper::Tip("没有物品");
    ApiHelper::FleetWorkShipReceiveReward(Ship().slotId, GameFunction::ShowReceived());
}

void FleetWorkPanel::Skip() {
    // The time is worked out from the slot of the ship handed in, by the same function that
    // Refresh uses, so the dialog and the panel agree on what is left.
    Hurry(
        Ship().slotId, [](auto& ship) { return GameFunction::GetFleetFullTime(ship.slotId); },
        [id = Ship().slotId](int64_t count, const Callback& answer) {
            ApiHelper::FleetSkipWorkShip(id, count, answer);
        });
}
