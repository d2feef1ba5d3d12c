/*
 * Switches the row between idle, running and finished; each state picks one button and a time text
 * through the private Show. Taps are passed up to the FleetPanel above, which must exist because
 * it is used unchecked.
 */
#include "FleetJobButtons.h"

#include "FleetHurry.h"
#include "FleetPanel.h"
#include "core/Utils/Time.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"

COMPONENT(FleetJobButtons)

void FleetJobButtons::Created() { mLabel->SetText(label); }

void FleetJobButtons::Show(const Ref<Object>& button, const std::string& time) {
    // Exactly the given button stays visible; the other two are hidden.
    for (auto& each : {mBegin, mCollect, Ref<Object>(mHurry->object)}) each->SetActive(each == button);
    mTimeObj->SetActive(!time.empty());
    mTextTime->SetText(time);
}

void FleetJobButtons::ShowIdle(int64_t seconds) { Show(mBegin, seconds < 0 ? "???" : Utils::GetTimeShort(seconds)); }

void FleetJobButtons::ShowRunning(const FleetSlotInfo& ship, int64_t secondsLeft) {
    Show(mHurry->object, FleetTime(ship, secondsLeft));
    mHurry->Show(secondsLeft);
}

void FleetJobButtons::ShowFinished() { Show(mCollect, ""); }

void FleetJobButtons::Begin() { object->GetAbove<FleetPanel>()->Begin(); }
void FleetJobButtons::Skip() { object->GetAbove<FleetPanel>()->Skip(); }
void FleetJobButtons::Collect() { object->GetAbove<FleetPanel>()->Collect(); }
