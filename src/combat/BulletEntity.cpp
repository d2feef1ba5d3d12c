/*
 * Flies bullets in two halves: a scene object that moves and reports hits, and a fight entity that
 * owns it, counts the hits and passes them on. InitBullet has to come first, since it places the
 * object and connects the two, and nothing moves until Emit. From then on a step moves the bullet,
 * shows it, lets its listeners look for contacts and, if it is still active, handles its arrival.
 */
#include "BulletEntity.h"

#include <algorithm>

#include "BattleContext.h"
#include "core/Log.h"
#include "engine/object/Register.h"

namespace TQ::Combat {

COMPONENT(BulletNormal)
COMPONENT(BulletCollider)
COMPONENT(BulletInertialTracking)

// --- In the scene

void BulletBase::InitBullet(const BulletConfig& config, Vec2 startPosition, const UnitEntity& creatorUnit,
                            UnitEntity* targetUnit, Vec2 targetPosition, GroupTypes affectGroups) {
    mBulletConfig = config;
    mPosition = startPosition;
    mTargetUnit = targetUnit;
    mTargetPosition = targetPosition;
    mAffectGroupType = ConverGroup(creatorUnit.mGroupType, std::move(affectGroups));
    UpdateDirection();
    Show();
    if (!Listens()) return;
    for (auto* listener : object->GetAllBelow<CollisionListener2D>()) {
        mListeners.push_back(listener);
        listener->OnCollisionUnitEnter.Add(On(this, [this](UnitEntity* unit, Vec2 position) {
            if (!std::ranges::count(mAffectGroupType, unit->mGroupType)) return;
            Log::Debug("弹丸撞到单位");
            OnCollisionUnit(unit, position);
        }));
        listener->OnCollisionWall.Add(On(this, [this] {
            Log::Debug("弹丸撞到墙");
            OnCompleted(nullptr, mPosition);
        }));
    }
}

void BulletBase::TurnAway(float angle) {
    Vec2 way = mTargetPosition - mPosition;
    mTargetPosition = mPosition + DirectionOf(HeadingOf(way) + angle) * way.Length();
    UpdateDirection();
}

void BulletBase::Fly(const Surroundings& around, float dt) {
    if (!mIsEmited) return;
    if (mTargetUnit && mTargetUnit->IsLeaving()) mTargetUnit = nullptr;
    bool hasArrived = UpdateBullet(dt);
    Show();
    // Listeners look only after Show, because they read the collider from the object's place in
    // the world. A hit may end the bullet here, hence the check before Arrived.
    for (auto& listener : mListeners)
        if (listener) listener->Look(around);
    if (hasArrived && object->IsActiveInTree()) Arrived();
}

void BulletBase::Show() {
    object->SetWorldPosition(Vec3(mPosition, mPosition.y));
    if (mIsDirection) object->SetTurn(mHeading + 90);
}

bool BulletBase::MoveStraight(float dt, float radius) {
    Vec2 way = mTargetPosition - mPosition;
    float distance = way.Length(), step = mBulletConfig.mBulletSpeed * dt;
    // At speed 4 a step of 1/60 second covers about 0.067, so with radius 0.5 a distance of 0.56
    // counts as arrival. The second test prevents a division by zero when both step and distance
    // are 0.
    if (distance - radius < step || distance < 1e-5f) {
        mPosition = mTargetPosition;
        return true;
    }
    mPosition = mPosition + way * (step / distance);
    return false;
}

bool BulletNormal::UpdateBullet(float dt) {
    if (mBulletConfig.mBulletAutoAim && mTargetUnit) {
        mTargetPosition = mTargetUnit->mPosition;
        UpdateDirection();
    }
    return MoveStraight(dt, mTargetUnit ? mTargetUnit->mRadius : 0);
}

void BulletNormal::Arrived() {
    // Without auto-aim the target may have moved away, and then the bullet ends without a hit. A
    // hit can already destroy the bullet when it was the last one allowed, so completion is told
    // only while it is active.
    if (mTargetUnit && DistancePointToUnitBorder(mPosition, *mTargetUnit) <= 0)
        OnCollisionUnit(mTargetUnit.get(), mPosition);
    if (object->IsActiveInTree()) BulletBase::Arrived();
}

bool BulletInertialTracking::UpdateBullet(float dt) {
    Vec2 way = mTargetPosition - mPosition;
    float turn = MathHelper::FixAngle(HeadingOf(way) - mHeading), step = mBulletConfig.mBulletSpeed * dt;
    // Takes the shorter way round: 270 degrees to one side become 90 to the other.
    if (turn > 180) turn -= 360;
    mHeading += std::clamp(turn, -mAngelSpeed * dt, mAngelSpeed * dt);
    if (way.Length() < step) {
        mPosition = mTargetPosition;
        return true;
    }
    mPosition = mPosition + DirectionOf(mHeading) * step;
    mMoveLength += step;
    // The limit on the way flown ends a bullet that keeps circling a place inside its turning
    // curve.
    return mMoveLength > mMaxDestance;
}

// --- In the fight

bool BulletEntity::InitBullet(const BulletConfig& config, Vec2 startPosition, const UnitEntity& creatorUnit,
                              UnitEntity* targetUnit, Vec2 targetPosition, GroupTypes affectGroups,
                              int maxDamageCount) {
    if (!config.mBulletRes) return false;
    Object& bullet = Place(config.mBulletRes);
    mBulletObj = bullet.Get<BulletBase>();
    if (!mBulletObj) return false;
    bullet.SetScale(config.mScale > 0 ? config.mScale : 1);
    mMaxDamageCount = maxDamageCount;
    mBulletObj->OnCollisionUnit = On(this, [this](UnitEntity* unit, Vec2 position) {
        OnCollisionUnit(unit, position);
        // The count is raised before the comparison, so a maximum of 0 or less is not met and hits
        // are unlimited.
        if (++mCurDamageCount == mMaxDamageCount) Destroy();
    });
    mBulletObj->OnCompleted = On(this, [this](UnitEntity* unit, Vec2 position) {
        OnCompleted(unit, position);
        Destroy();
    });
    mBulletObj->InitBullet(config, startPosition, creatorUnit, targetUnit, targetPosition, std::move(affectGroups));
    MeetOthers();
    return true;
}

void BulletEntity::Step(const Surroundings& around) {
    if (mBulletObj) mBulletObj->Fly(around, float(BattleContext::kStep));
}

}  // namespace TQ::Combat
