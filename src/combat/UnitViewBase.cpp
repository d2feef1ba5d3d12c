/*
 * Brings a scene object's unit into the fight and ties the two together. InitUnit creates the
 * unit, links it to a UnitViewComponent and hands over team, level and place; from then on
 * FollowUnit copies the unit's position to the object. Each end destroys the other, so either may
 * go first. The component passes the fight's requests on to the figure and tests for it each time,
 * as it may be gone.
 */
#include "UnitViewBase.h"

#include "BattleContext.h"
#include "engine/object/Register.h"

namespace TQ::Combat {

COMPONENT(UnitViewBase)

void UnitViewBase::InitUnit() {
    auto& battle = BattleContext::Instance();
    if (!mUnitData) return LogError("a unit has no mUnitData: " + object->Path());
    // A figure that already stands under mModelRoot is kept.
    if (mUnitData->UnitMode && mModelRoot->Children().empty())
        UpdateMode(mUnitData->UnitMode, mUnitData->UnitModeScale);
    auto& unit = battle.Master().CreateChild<UnitEntity>(mUnitData);
    if (unit.IsDisposed()) return Destroy(object);  // somebody who heard of it saw to that
    mUnitEntity = &unit;
    unit.mUnitViewComponent = &unit.AddComponent<UnitViewComponent>(*this);
    // Init is over by now, so the abilities it activated began with the unit's defaults, such as
    // NeutralTeam and level 1.
    unit.mGroupType = mGroupType;
    unit.mLevel = mLevel;
    unit.mParentUnit = mParentUnit;
    unit.mLeftTime = mLeftTime;
    unit.mPosition = object->WorldPosition();
    unit.mRadius = GetRaduis();
    for (auto& modify : mAttributeModifyList) unit.mAttributeComponent->Set(modify.AttributeType, modify.Value);
    if (unit.IsDisposed()) return;
    battle.AddUnitEntity(unit);
    if (mIsSelf) battle.mPlayerUnit = &unit;
    // One that joins a running fight has missed its start and is told here.
    if (battle.IsRunning()) unit.OnGameStart();
    if (!unit.IsDisposed()) battle.OnUnitInitAfter(&unit);
}

void UnitViewBase::FollowUnit() {
    // Who stands lower is nearer.
    if (mUnitEntity) object->SetWorldPosition(Vec3(mUnitEntity->mPosition, mUnitEntity->mPosition.y));
}

void UnitViewBase::Destroyed() {
    if (mUnitEntity) mUnitEntity->Destroy();
}

void UnitViewBase::UpdateMode(const std::shared_ptr<const Prefab>& model, float scale) {
    // A copy, because SetParent below takes children out of the list being walked.
    auto before = mModelRoot->Children();
    for (auto* child : before) {
        Destroy(child);
        child->SetParent(nullptr);
    }
    Instantiate(model, mModelRoot.get())->SetScale(scale);
}

// --- The unit's link to it

void UnitViewComponent::Setup(UnitViewBase& view) { mUnitView = &view; }

void UnitViewComponent::OnGameStart() {
    if (mUnitView) mUnitView->OnGameStart();
}

void UnitViewComponent::OnLeave(bool isDead) {
    if (mUnitView && isDead) mUnitView->OnDead();
    if (mUnitView && !isDead) mUnitView->OnDelete();
    UnitComponent::OnLeave(isDead);
}

void UnitViewComponent::OnDestroy() {
    if (mUnitView) Destroy(mUnitView->object);
}

void UnitViewComponent::PlayAnimation(AnimationType type, float speed) {
    // This comes before the question of death, so a locked figure doesn't play Dead either.
    if (!mUnitView || OwnerUnit().Has(StatusType::LockAnimation)) return;
    if (!OwnerUnit().mIsDead || type == AnimationType::Dead) mUnitView->PlayAnimation(type, speed);
}

void UnitViewComponent::OnHited() {
    if (mUnitView) mUnitView->OnHited();
}

float UnitViewComponent::GetAnimKeyPointTime(AnimationType type) const {
    // Without a figure the key point is at 0, so an action that waits for it goes on without
    // delay.
    return mUnitView ? mUnitView->GetAnimKeyPointTime(type) : 0;
}

Object* UnitViewComponent::GetPointObject(ViewPointType type) const {
    return mUnitView ? mUnitView->GetPointObject(type) : nullptr;
}

}  // namespace TQ::Combat
