/*
 * Puts an effect's template into the fight and keeps it in its place. ShowEffect chooses the owner
 * and creates an EffectEntity there; its Init places the template, lets the EffectBase at its root
 * take over scale, facing and speed, and then hangs it on the target's view or stands it at a
 * position. Colliders are not hung on a view: Step moves them after the unit and then lets their
 * listeners look around. What the listeners tell of units passes the group filter from
 * InitCollider before the collider's own events fire.
 */
#include "EffectEntity.h"

#include <algorithm>

#include "BattleContext.h"
#include "core/Log.h"
#include "engine/animation/Rig.h"
#include "engine/object/Register.h"

namespace TQ::Combat {

COMPONENT(EffectNormal)
COMPONENT(ColliderNormal)

void EffectBase::InitEffect(const EffectConfig& config, const UnitEntity& creatorUnit) {
    // A scale of 0 or less keeps the template's own.
    if (config.Scale > 0) object->SetScale(config.Scale);
    bool isOwn = creatorUnit.mGroupType == GroupType::SelfTeam;
    // Mirrors in x when the configured direction is against the creator's side. The scale is read
    // back after the line above, so the size stays: an x of 2 becomes -2.
    if (config.EffectDirection == (isOwn ? EffectDirectionType::Backward : EffectDirectionType::Froward)) {
        Vec3 scale = object->Scale();
        object->SetScale({-scale.x, scale.y, scale.z});
    }
    if (auto* rig = object->GetBelow<Rig>()) rig->timeScale = creatorUnit.Master().mBattle->mTimeScale;
}

// To be called once: a second call would add the handlers again, and each unit would be told of
// twice.
void ColliderBase::InitCollider(GroupTypes affectGroups) {
    mAffectGroupType = std::move(affectGroups);
    auto counts = [this](UnitEntity* unit) { return std::ranges::count(mAffectGroupType, unit->mGroupType) > 0; };
    for (auto* listener : object->GetAllBelow<CollisionListener2D>()) {
        mListeners.push_back(listener);
        listener->OnCollisionUnitEnter.Add(On(this, [this, counts](UnitEntity* unit, Vec2 position) {
            if (counts(unit)) OnCollisionUnitEnter(unit, position);
        }));
        listener->OnCollisionUnitExit.Add(On(this, [this, counts](UnitEntity* unit) {
            if (counts(unit)) OnCollisionUnitExit(unit);
        }));
        // Walls pass no group filter, and the place told is that of this object, not the one the
        // listener gives.
        listener->OnCollisionWall.Add(
            On(this, [this](const std::string& tag, Vec2) { OnCollisionWallEnter(tag, object->WorldPosition()); }));
    }
}

void ColliderBase::Look(const Surroundings& around) {
    for (auto& listener : mListeners)
        if (listener) listener->Look(around);
}

void EffectEntity::Init(const EffectConfig& config, const UnitEntity& creatorUnit, UnitEntity& targetUnit,
                        Vec2 position) {
    // Set before anything can fail, so that an effect with a bad config goes in time as well.
    if (config.IsAutoDestory) After(config.AutoDestoryTime, [this] { Destroy(); });
    try {
        Object& effect = Place(config.EffectRes);
        mEffectObj = effect.Get<EffectBase>();
        mEffectObj->InitEffect(config, creatorUnit);
        bool isCollider = dynamic_cast<ColliderBase*>(mEffectObj.get());
        if (isCollider) MeetOthers();
        if (config.IsAttachUnit && !isCollider) {
            auto* view = targetUnit.mUnitViewComponent;
            Object* point = view ? view->GetPointObject(config.ViewPointType) : nullptr;
            if (!point) throw std::logic_error("nobody sees its target");
            effect.SetParent(point);
            effect.SetPosition({0, 0, -1});
        } else {
            ShowAt(position);
            // Figures move in frames, which must not decide who is inside.
            if (config.IsAttachUnit) mFollowedUnit = &targetUnit;
        }
    } catch (...) {
        // A failure ends here: the entity stays, and ShowEffect still returns it.
        Log::Error("特效配置错误，检查特效配置");
        Log::Error(std::current_exception());
    }
}

void EffectEntity::Step(const Surroundings& around) {
    // Moves first, so that the collider looks around from where its unit is in this tick.
    if (mFollowedUnit && mEffectObj) ShowAt(mFollowedUnit->mPosition);
    if (auto* collider = dynamic_cast<ColliderBase*>(mEffectObj.get())) collider->Look(around);
}

EffectEntity* ShowEffect(const EffectConfig& config, const UnitEntity& creatorUnit, UnitEntity& targetUnit,
                         Vec2 position) {
    if (!config.EffectRes) return nullptr;
    // A tied effect hangs below its target and ends with it; any other hangs below the master and
    // outlives the target.
    Entity& owner = config.IsAttachUnit ? static_cast<Entity&>(targetUnit) : targetUnit.Master();
    if (owner.IsDisposed()) return nullptr;
    return &owner.CreateChild<EffectEntity>(config, creatorUnit, targetUnit, position);
}

}  // namespace TQ::Combat
