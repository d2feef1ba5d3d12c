#pragma once
// Who wants to hear what happens to a unit.

#include "Entity.h"
#include "EventData.h"
#include "ExecutionEntity.h"

struct SkillDataObject;

namespace TQ::Combat {

struct TriggerDataBase {
    virtual ~TriggerDataBase() = default;
    ActionExcutionReason mReason = ActionExcutionReason::None;
    std::shared_ptr<const ExecData> mExecData;
};
struct TriggerDataReceiveDamage : TriggerDataBase {
    Ref<UnitEntity> mAttackUnit, mAttackedUnit;
    int32_t mDamage = 0;
    bool mIsCrit = false;
};
struct TriggerDataReleaseSkill : TriggerDataBase {
    std::shared_ptr<const SkillDataObject> mSkillData;
};

class IEventHandler {
  public:
    virtual ~IEventHandler() = default;
    virtual void EventHandler(EventTriggerType eventType, const TriggerDataBase& triggerData) = 0;
};

class EventComponent : public Component {
  public:
    // Once for each event, however often it is added. It must be removed before it goes.
    void AddListener(EventTriggerType eventType, IEventHandler& handler);
    void RemoveListener(EventTriggerType eventType, IEventHandler& handler);
    void RemoveAllListener(IEventHandler& handler);
    // The latest first.
    void TriggerEvent(EventTriggerType eventType, const TriggerDataBase& triggerData);

  private:
    OrderedMap<EventTriggerType, std::vector<IEventHandler*>> mListen;
};

}  // namespace TQ::Combat
