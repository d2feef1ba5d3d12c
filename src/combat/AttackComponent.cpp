#include "AttackComponent.h"

#include "UnitEntity.h"

namespace TQ::Combat {

void AttackComponent::Update(double dt) {
    RunDown(mAttackIntervalTime, (OwnerUnit().mAttributeComponent->Get(AttributeType::AttackSpeed) / 100. + 1) * dt);
}

}  // namespace TQ::Combat
