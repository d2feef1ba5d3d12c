/*
 * Lets the wait for the next attack run down: a speed of 50 makes it pass 1.5 times as fast, -100
 * or less halts it.
 */
#include "AttackComponent.h"

#include <algorithm>

#include "UnitEntity.h"

namespace TQ::Combat {

void AttackComponent::Update(double dt) {
    double speed = OwnerUnit().mAttributeComponent->Get(AttributeType::AttackSpeed) / 100. + 1;
    RunDown(mAttackIntervalTime, std::max(speed, 0.) * dt);
}

}  // namespace TQ::Combat
