#pragma once
// A sailor's job: steps, one after the other. A job says its steps when it begins, for instance
//
//   WalkTo(caisson);  Operate(0.5f);  Then([this] { … });
//
// It may be called off at any time; what it has claimed is then free again.

#include <functional>
#include <vector>

#include "battle/ship/BattleCrewObjectData.h"
#include "battle/unit/BattleExecution.h"

class CrewJob : public BattleExecution {
  public:
    explicit CrewJob(BattleCrewObjectData& crew) : mCrew(crew) { mCreater = &crew; }
    void BattleUpdate(float time) override;
    void FinishExecution() override;

  protected:
    using Place = std::function<Vec2()>;  // asked when it is due, since the ship may have changed

    // --- Steps
    void WalkTo(Place place, bool isCarrying = false);
    void Face(Place place);
    // Hands at work for so long.
    void Operate(float seconds);
    void Trigger(std::string name, float seconds);  // plays it and waits
    void Then(std::function<void()> call);
    // Each frame, as long as the test holds: the call gets the time.
    void While(std::function<bool()> test, std::function<void(float)> call);
    // The same, with hands at work.
    void WorkWhile(std::function<bool()> isNeeded, std::function<void(float)> work);
    // When it ends, however it ends.
    void Finally(std::function<void()> call) { mFinally = std::move(call); }

    // How much a sailor does in that time, by the attribute for this work.
    static float Charge(AttributeType type, float time);

    BattleCrewObjectData& mCrew;

  private:
    using Step = std::function<bool(float)>;  // true once it is over
    std::vector<Step> mSteps;
    size_t mStep = 0;
    std::function<void()> mFinally;
};
