// A ship that looks for sailors.

#include "FleetHurry.h"
#include "FleetJobButtons.h"
#include "FleetPanel.h"
#include "actions/Fleet.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"

// Shows a ship's search for sailors and starts, shortens or ends it. Refresh runs each frame and
// derives everything from the record, so the answers to Begin and Collect need not set any state
// here.
class FleetRecruitPanel : public FleetPanel {
  public:
    FIELDS(Base<FleetPanel>, mTextCount, mImageRecruitingValue, mTextRecruitingValue, mJob)

  private:
    void Refresh() override;
    void Begin() override { ApiHelper::FleetStartRecruit(Ship().slotId, Begun("招募开始")); }
    void Skip() override;
    void Collect() override { ApiHelper::FleetEndRecruit(Ship().slotId, Collected("招募完成")); }
    // For a search of 120 seconds with 30 gone this gives 90; without a search it is 0, and Hurry
    // then opens nothing.
    static int64_t SecondsLeft(const FleetSlotInfo& ship) {
        return ship.recruitInfo ? ship.recruitInfo->totalTime - ship.recruitInfo->time : 0;
    }

    Ref<Text> mTextCount;  // how many come
    Ref<Slider> mImageRecruitingValue;
    Ref<Text> mTextRecruitingValue;
    Ref<FleetJobButtons> mJob;
};
COMPONENT(FleetRecruitPanel)

void FleetRecruitPanel::Refresh() {
    auto& search = Ship().recruitInfo;
    // No record counts as no search, so below this a status of Pending or Completed means that
    // there is one.
    auto status = search ? search->statue : TaskStatus::None;
    float share = status == TaskStatus::Completed ? 1 : 0;
    if (status == TaskStatus::Pending) {
        // 30 of 120 seconds gives 0.25, shown as 25%. A total of 0 counts as full and avoids the
        // division.
        share = search->totalTime > 0 ? float(search->time) / float(search->totalTime) : 1;
        mJob->ShowRunning(Ship(), SecondsLeft(Ship()));
    } else if (status == TaskStatus::Completed) {
        mJob->ShowFinished();
    } else {
        mJob->ShowIdle(GameFunction::GetFleetRecruitMaxTime(Ship().slotId));
    }
    bool isFinished = status == TaskStatus::Completed;
    // A finished search shows the count stored in its record; before that the count is worked out
    // from the slot.
    mTextCount->SetText(
        fmt::format("x{}", isFinished ? search->propCount : GameFunction::GetFleetRecruitRewardCount(Ship().slotId)));
    mImageRecruitingValue->SetValue(share);
    mTextRecruitingValue->SetText(fmt::format("{}%", ToInt(share * 100)));
}

void FleetRecruitPanel::Skip() {
    // The id is copied, so the items go to this ship even if the window has moved on to another
    // before the player chooses.
    Hurry(Ship().slotId, SecondsLeft, [id = Ship().slotId](int64_t count, const Callback& answer) {
        ApiHelper::FleetSkipRecruitTime(id, count, answer);
    });
}
