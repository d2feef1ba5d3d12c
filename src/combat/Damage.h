#pragma once
// What a hit does.

#include <memory>

#include "ExecutionEntity.h"

namespace TQ::Combat {

// The attacker's power × rate, and so much more; the target's Defense and luck are taken into account. False when it
// misses, or there is nobody left to hurt.
bool DamageUnit(UnitEntity& attacker, UnitEntity& target, float rate, float more,
                const std::shared_ptr<const ExecData>& execData);

}  // namespace TQ::Combat
