#pragma once
// A buff at work. What it changes about its unit it takes back at its end.

#include "AbilityEntity.h"
#include "BuffDataObject.h"
#include "EventComponent.h"

namespace TQ::Combat {

class BuffAbilityEntity : public AbilityEntity, public IEventHandler {
  public:
    void Init(std::shared_ptr<const BuffDataObject> buffData);
    void Update(double dt) override;
    void ActivateAbility() override;
    void EventHandler(EventTriggerType eventType, const TriggerDataBase& triggerData) override;
    // Runs a list of actions that ends with the entity below which it runs.
    void ExecEvent(std::shared_ptr<const EventData> eventData, Entity& below);

    std::shared_ptr<const BuffDataObject> mBuffData;
    Ref<UnitEntity> mCasterUnit;  // who gave it
    double mLifeTime = -1;

  protected:
    void EndAbility() override;

  private:
    void CountStatus(int change);
    void ModifyAttributes(int sign);
    void ExecEvent(const EventData& entry) { ExecEvent({mBuffData, &entry}, *this); }

    std::vector<Ref<BuffExpandAbilityEntity>> mBuffExpandAbilityList;
};

// What a buff does that no list of actions can say. Its kind listens to events of the unit when it is activated, and
// reacts in ExecEventHandler.
class BuffExpandAbilityEntity : public AbilityEntity, public IEventHandler {
  public:
    void Update(double dt) override;
    void ActivateAbility() override { mLevel = mBuffAbility->mLevel; }
    void EventHandler(EventTriggerType eventType, const TriggerDataBase& triggerData) override;

    Ref<BuffAbilityEntity> mBuffAbility;
    std::shared_ptr<const BuffExpandAbilityConfigBase> mConfig;

  protected:
    virtual void ExecEventHandler(EventTriggerType /*eventType*/, const TriggerDataBase& /*triggerData*/) {}
    void ExecEvent(std::shared_ptr<const EventData> eventData);
    void EndAbility() override;

  private:
    double mTriggerIntervalTime = 0;  // until it reacts again
};

}  // namespace TQ::Combat
