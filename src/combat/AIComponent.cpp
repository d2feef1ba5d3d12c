#include "AIComponent.h"

#include <algorithm>
#include <limits>

#include "BattleContext.h"
#include "UnitEntity.h"
#include "engine/object/Register.h"

namespace TQ::Combat {

RECORD(AICondition_TargetNull)
RECORD(AICondition_TargetDist)
RECORD(AICondition_EnnemyDist)

namespace {
constexpr float kEndless = std::numeric_limits<float>::max();
}

bool AICondition_TargetNull::IsTrue(AIComponent& mind) const { return IsNull == !mind.mTargetUnit; }
bool AICondition_TargetDist::IsTrue(AIComponent& mind) const {
    return MathHelper::IsJudgeTrue(mind.TargetDistance(), Dist, JudgeType);
}
bool AICondition_EnnemyDist::IsTrue(AIComponent& mind) const {
    return MathHelper::IsJudgeTrue(mind.EnemyDistance(), Dist, JudgeType);
}

bool AIBehaviorConfig::IsTrue(AIComponent& mind) const {
    auto holds = [&](auto& condition) { return condition->IsTrue(mind); };
    return AIConditionList.empty() ||
           (CheckAll ? std::ranges::all_of(AIConditionList, holds) : std::ranges::any_of(AIConditionList, holds));
}

void AIComponent::Setup() {
    auto& data = OwnerUnit().mUnitDataObject->AIData;
    if (!data.Enable) return;
    mAIData = &data;
    for (auto status : data.FrobidType) ++OwnerUnit().mBuffStatusCounts[status];
}

void AIComponent::Update(double) {
    mTargetDistance.reset();
    mEnemyDistance.reset();
    if (mTargetUnit && mTargetUnit->mIsDead) mTargetUnit = nullptr;
}

float AIComponent::TargetDistance() {
    if (!mTargetUnit) return kEndless;
    if (!mTargetDistance) mTargetDistance = UnitDistance(OwnerUnit(), *mTargetUnit);
    return *mTargetDistance;
}

float AIComponent::EnemyDistance() {
    if (mEnemyDistance) return *mEnemyDistance;
    auto* battle = OwnerUnit().Master().mBattle;
    auto* enemy = battle ? battle->FindNearEnemy(OwnerUnit(), {-kEndless, kEndless}) : nullptr;
    if (!enemy) return kEndless;
    mEnemyDistance = (enemy->mPosition - OwnerUnit().mPosition).Length();
    return *mEnemyDistance;
}

}  // namespace TQ::Combat
