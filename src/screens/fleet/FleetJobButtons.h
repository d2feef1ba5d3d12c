#pragma once
// The lowest row of a panel whose ship does one job at a time: how long that takes, and the button for what comes next.
// content/Common/Fleet/JobButtons.prefab is what it looks like; what its Use holds stands on the first button, and the
// panel around it answers Begin, Skip and Collect.

#include "Prelude.h"
#include "engine/object/Component.h"
#include "model/FleetInfo.h"

namespace engine {
class Text;
}
class FleetHurryButton;

class FleetJobButtons : public Component {
  public:
    void Created() override;
    // Nothing is going on; a job of so many seconds could begin. -1: the player has to choose one first.
    void ShowIdle(int64_t seconds);
    void ShowRunning(const FleetSlotInfo& ship, int64_t secondsLeft);
    void ShowFinished();

    FIELDS(label, mLabel, mTimeObj, mTextTime, mBegin, mHurry, mCollect)
    HANDLERS(Begin, Skip, Collect)

  private:
    void Begin();
    void Skip();
    void Collect();
    void Show(const Ref<Object>& button, const std::string& time);

    std::string label;  // of the first button
    Ref<Text> mLabel;
    Ref<Object> mTimeObj;
    Ref<Text> mTextTime;
    Ref<Object> mBegin, mCollect;
    Ref<FleetHurryButton> mHurry;
};
