#pragma once
// What is shown for a while, on a unit or where something happened; and such an effect that units can enter and leave.
// The root of its template says which: <EffectNormal>, <ColliderNormal>.

#include "SceneEntity.h"
#include "UnitEntity.h"
#include "skills/config/EffectConfig.h"

namespace TQ::Combat {

class EffectBase : public CustomBehaviour {
  public:
    // Scaled, turned as its creator's team looks, and as fast as the fight.
    virtual void InitEffect(const EffectConfig& config, const UnitEntity& creatorUnit);
};

class EffectNormal : public EffectBase {};

class ColliderBase : public EffectBase {
  public:
    // From now on it tells of units of these groups, and of all walls.
    void InitCollider(GroupTypes affectGroups);
    void Look(const Surroundings& around);

    Event<UnitEntity*, Vec2> OnCollisionUnitEnter;
    Event<UnitEntity*> OnCollisionUnitExit;
    Event<const std::string& /*tag*/, Vec2 /*where this is*/> OnCollisionWallEnter;

  private:
    GroupTypes mAffectGroupType;
    std::vector<Ref<CollisionListener2D>> mListeners;
};

class ColliderNormal : public ColliderBase {};

class EffectEntity : public SceneEntity {
  public:
    void Init(const EffectConfig& config, const UnitEntity& creatorUnit, UnitEntity& targetUnit, Vec2 position);

    Ref<EffectBase> mEffectObj;  // null when its template is no effect

  protected:
    void Step(const Surroundings& around) override;

  private:
    Ref<UnitEntity> mFollowedUnit;
};

// It ends with its target when it is tied to that. Null without a template, or when its target has ended: then there is
// no effect.
EffectEntity* ShowEffect(const EffectConfig& config, const UnitEntity& creatorUnit, UnitEntity& targetUnit,
                         Vec2 position);

}  // namespace TQ::Combat
