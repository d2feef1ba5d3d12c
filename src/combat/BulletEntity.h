#pragma once
// What flies from one unit to another. The root of its template says how: <BulletNormal> straight to its target,
// <BulletCollider> straight to a place, <BulletInertialTracking> in a curve; the latter two hit whom their
// CollisionListener2D touches on the way. Pictures point right.

#include "SceneEntity.h"
#include "UnitEntity.h"

namespace TQ::Combat {

struct BulletConfig {
    std::shared_ptr<const Prefab> mBulletRes;
    float mScale = 1;
    float mBulletCurvature = 0;  // decides nothing
    float mBulletSpeed = 4;      // in a second
    bool mBulletAutoAim = true;  // BulletNormal follows its target
    FIELDS(mBulletRes, mScale, mBulletCurvature, mBulletSpeed, mBulletAutoAim)
};

class BulletBase : public CustomBehaviour {
  public:
    void InitBullet(const BulletConfig& config, Vec2 startPosition, const UnitEntity& creatorUnit,
                    UnitEntity* targetUnit, Vec2 targetPosition, GroupTypes affectGroups);
    // It sets out so many degrees to the left of its way.
    virtual void TurnAway(float angle);
    void Emit() { mIsEmited = true; }
    void Fly(const Surroundings& around, float dt);

    Action<UnitEntity*, Vec2> OnCollisionUnit;  // a hit
    Action<UnitEntity*, Vec2> OnCompleted;      // its end: with its target where it arrived, or without at a wall
    bool mIsDirection = true;                   // it points to where it flies
    FIELDS(mIsDirection)

  protected:
    // Flies for so long; true when it has arrived.
    virtual bool UpdateBullet(float dt) = 0;
    virtual bool Listens() const { return true; }
    virtual void Arrived() { OnCompleted(mTargetUnit.get(), mTargetPosition); }
    // Also true when less than that flight is left to the border of a target so large.
    bool MoveStraight(float dt, float radius);
    void UpdateDirection() { mHeading = HeadingOf(mTargetPosition - mPosition); }

    BulletConfig mBulletConfig;
    Vec2 mPosition, mTargetPosition;
    float mHeading = 0;
    Ref<UnitEntity> mTargetUnit;

  private:
    void Show();

    GroupTypes mAffectGroupType;
    std::vector<Ref<CollisionListener2D>> mListeners;
    bool mIsEmited = false;
};

class BulletNormal : public BulletBase {
  protected:
    bool UpdateBullet(float dt) override;
    bool Listens() const override { return false; }
    void Arrived() override;
};

class BulletCollider : public BulletBase {
  protected:
    bool UpdateBullet(float dt) override { return MoveStraight(dt, 0); }
};

class BulletInertialTracking : public BulletBase {
  public:
    void TurnAway(float angle) override { mHeading += angle; }

    float mAngelSpeed = 100;  // degrees in a second
    float mMaxDestance = 20;
    FIELDS(Base<BulletBase>, mAngelSpeed, mMaxDestance)

  protected:
    bool UpdateBullet(float dt) override;

  private:
    float mMoveLength = 0;
};

// Owns the bullet, and ends with its last hit or its flight.
class BulletEntity : public SceneEntity {
  public:
    // Up to 0 hits: any number. False when there is no template, or it is no bullet.
    bool InitBullet(const BulletConfig& config, Vec2 startPosition, const UnitEntity& creatorUnit,
                    UnitEntity* targetUnit, Vec2 targetPosition, GroupTypes affectGroups, int maxDamageCount);
    void Emit() { mBulletObj->Emit(); }

    Ref<BulletBase> mBulletObj;
    Event<UnitEntity*, Vec2> OnCollisionUnit, OnCompleted;

  protected:
    void Step(const Surroundings& around) override;

  private:
    int mCurDamageCount = 0, mMaxDamageCount = 0;
};

}  // namespace TQ::Combat
