/*
 * Plays a job as a queue of closures, each called once a frame until it returns true. The helpers
 * only append to the queue, and BattleUpdate advances by at most one step a call. FinishExecution
 * ends the job at any point and makes the call given to Finally.
 */
#include "CrewJob.h"

#include "battle/object/BattleBaseObjectUnit.h"
#include "model/RunningManager.h"

void CrewJob::BattleUpdate(float time) {
    if (mIsFinish) return;
    if (mStep < mSteps.size() && !mSteps[mStep](time)) return;
    // A step may have ended the job itself; then the sailor does not wait.
    if (++mStep < mSteps.size() || mIsFinish) return;
    mCrew.WaitAfterJob();
    FinishExecution();
}

void CrewJob::FinishExecution() {
    if (mIsFinish) return;
    BattleExecution::FinishExecution();
    // A job called off in the middle of Operate or WorkWhile never reaches the step that clears
    // this.
    if (mCrew.mBattleBaseObjectUnit) mCrew.mBattleBaseObjectUnit->SetCommonStatus("Operating", false);
    if (mFinally) mFinally();
}

void CrewJob::WalkTo(Place place, bool isCarrying) {
    // The flag lives in the closure, so the place is asked and the walk begun only in the first
    // frame of the step.
    mSteps.push_back([=, this, isOnWay = false](float) mutable {
        if (!std::exchange(isOnWay, true)) mCrew.WalkTo(place(), isCarrying);
        return !mCrew.IsWalking();
    });
}

void CrewJob::Face(Place place) {
    Then([=, this] { mCrew.FaceTo(place().x); });
}

void CrewJob::Operate(float seconds) {
    // The captured seconds count down: 0.5 with frames of 0.2 leaves 0.3, 0.1, then -0.1, and ends
    // in the third.
    mSteps.push_back([=, this](float time) mutable {
        mCrew.mBattleBaseObjectUnit->SetCommonStatus("Operating", (seconds -= time) > 0);
        return seconds <= 0;
    });
}

void CrewJob::Trigger(std::string name, float seconds) {
    Then([=, this] { mCrew.mBattleBaseObjectUnit->SetCommonTrigger(name); });
    mSteps.push_back([=](float time) mutable { return (seconds -= time) <= 0; });
}

void CrewJob::Then(std::function<void()> call) {
    mSteps.push_back([call = std::move(call)](float) { return call(), true; });
}

void CrewJob::While(std::function<bool()> test, std::function<void(float)> call) {
    mSteps.push_back([=](float time) {
        // Tested before the call, so a step that is not needed does no work.
        if (!test()) return true;
        call(time);
        return false;
    });
}

void CrewJob::WorkWhile(std::function<bool()> isNeeded, std::function<void(float)> work) {
    Then([this] { mCrew.mBattleBaseObjectUnit->SetCommonStatus("Operating", true); });
    While(std::move(isNeeded), std::move(work));
    Then([this] { mCrew.mBattleBaseObjectUnit->SetCommonStatus("Operating", false); });
}

float CrewJob::Charge(AttributeType type, float time) {
    auto& session = RunningManager::Instance();
    // An attribute of 10 and a bonus of 0.5 give 10 * 1.5 * 0.1 = 1.5 in a frame of 0.1.
    return session.GetShipAttribute(type) *
           (session.GetShipAttribute(AttributeType::OverallBonusForCrewWorkEfficiency) + 1) * time;
}
