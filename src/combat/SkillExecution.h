#pragma once
// One use of a skill: its sound, its effect and its pause begin, then it does what its file says.

#include "EventComponent.h"
#include "EventData.h"
#include "ExecutionEntity.h"
#include "skills/config/SkillDataObject.h"

namespace TQ::Combat {

class SkillExecution : public ExecutionEntity {
  public:
    void Init(SkillAbilityEntity& skillAbility);

    Ref<UnitEntity> mInputTarget;
    Vec2 mInputPoint;

  protected:
    void Executing() override { Cast(); }
    // Over when the skill has done its work.
    virtual Task<> SkillExecuting() = 0;
    // Whoever waits for it goes on, and hears true; the skill does, too.
    void FinishedAction() { mCompletionTask.Complete(true); }
    void OnDestroy() override;

    Ref<SkillAbilityEntity> mSkillAbility;
    std::shared_ptr<const SkillDataObject> mSkillData;
    std::shared_ptr<const ExecData> mExecData;  // from the beginning of the cast

  private:
    Task<> Cast();
    void TellBoth(EventTriggerType give, EventTriggerType receive);
};

// A list of actions: whoever uses the skill is its ReleaseUnit, the target its AttackedUnit.
struct SkillConfig_ActionList : SkillConfigBase {
    EventData mEventData;
    FIELDS(Base<SkillConfigBase>, mEventData)
};

class SkillExecution_ActionList : public SkillExecution {
  protected:
    Task<> SkillExecuting() override;
};

}  // namespace TQ::Combat
