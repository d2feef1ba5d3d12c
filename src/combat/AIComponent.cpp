/*
 * Gives a unit its own choices, step by step. Update drops the cached distances, lets go of a
 * target that is dead, leaving or too far, and when the unit is free picks a target and then a
 * behavior. The conditions in the unit's data ask the mind back for distances, which are kept
 * until the next reset. The chosen behavior becomes an execution stored in the behavior component,
 * and while it is there the unit isn't free. Setup has to find enabled data first, for without
 * mAIData nothing is chosen.
 */
#include "AIComponent.h"

#include <algorithm>
#include <limits>

#include "BattleContext.h"
#include "SkillExecution.h"
#include "UnitEntity.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Register.h"

namespace TQ::Combat {

RECORD(AICondition_TargetNull)
RECORD(AICondition_TargetDist)
RECORD(AICondition_EnnemyDist)

namespace {
// Stands both for a distance to nobody and for a range without limit.
constexpr float kEndless = std::numeric_limits<float>::max();
}

// With IsNull true it holds while there is no target, with IsNull false while there is one.
bool AICondition_TargetNull::IsTrue(AIComponent& mind) const { return IsNull == !mind.mTargetUnit; }
bool AICondition_TargetDist::IsTrue(AIComponent& mind) const {
    return MathHelper::IsJudgeTrue(mind.TargetDistance(), Dist, JudgeType);
}
bool AICondition_EnnemyDist::IsTrue(AIComponent& mind) const {
    return MathHelper::IsJudgeTrue(mind.EnemyDistance(), Dist, JudgeType);
}

bool AIBehaviorConfig::IsTrue(AIComponent& mind) const {
    auto holds = [&](auto& condition) { return condition->IsTrue(mind); };
    // The check for an empty list matters for any_of, which is false when it has nothing to ask.
    return AIConditionList.empty() ||
           (CheckAll ? std::ranges::all_of(AIConditionList, holds) : std::ranges::any_of(AIConditionList, holds));
}

void AIComponent::Setup() {
    auto& data = OwnerUnit().mUnitDataObject->AIData;
    if (!data.Enable) return;
    mAIData = &data;
    // A count and not a flag: this class doesn't take it back, so the status stays when a buff
    // with the same one ends.
    for (auto status : data.FrobidType) ++OwnerUnit().mBuffStatusCounts[status];
}

void AIComponent::OnGameStart() {
    if (!mAIData) return;
    auto& unit = OwnerUnit();
    for (auto& behavior : mAIData->AIBehaviorConfigList) {
        auto isIt = [&](auto* skill) { return skill->mSkillData == behavior.SkillData; };
        // Only a message. As long as the skill is missing, FindSkill returns null and the behavior
        // is passed over.
        if (behavior.AIBehaviorType == AIBehaviorType::ReleaseSkill && std::ranges::none_of(unit.mSkillList, isIt))
            LogWarning(unit.mUnitDataObject->Id + " shall use a skill that isn't in its SkillList");
    }
}

void AIComponent::Update(double) {
    mTargetDistance.reset();
    mEnemyDistance.reset();
    if (mTargetUnit && (mTargetUnit->mIsDead || mTargetUnit->IsLeaving())) mTargetUnit = nullptr;
    // Runs also while the unit is busy, so a chase can be broken off. An OutOfRange below 0
    // switches it off.
    if (mTargetUnit && mAIData && mAIData->OutOfRange >= 0 && TargetDistance() > mAIData->OutOfRange) LoseTarget();
    if (!IsFree()) return;
    ChooseTarget();
    // The check against OutOfRange may have measured the former target; the conditions must get
    // the distance of the one just chosen.
    mTargetDistance.reset();
    ChooseBehavior();
}

void AIComponent::LoseTarget() {
    mTargetUnit = nullptr;
    auto& unit = OwnerUnit();
    // If it isn't moving, only the target is forgotten, and a behavior that is under way goes on.
    if (!unit.mMotionComponent->mCurMoveExecution) return;
    unit.mBehaviorComponent->StopBehavior();  // what it went there for
    unit.mMotionComponent->StopMove();
}

// --- What it does

bool AIComponent::IsFree() const {
    auto& unit = OwnerUnit();
    auto* battle = unit.Master().mBattle;
    auto& behavior = *unit.mBehaviorComponent;
    // ChooseTarget and ChooseBehavior use mAIData and the battle without asking, and rely on these
    // checks for it.
    return mAIData && battle && battle->IsRunning() && battle->mIsAIEnable && !unit.mIsDead && !unit.IsLeaving() &&
           !unit.Has(StatusType::Stun) && !behavior.IsBehaviorLocked() && !behavior.mCurBehaviorExection;
}

void AIComponent::OnHurt(UnitEntity& by) {
    if (std::ranges::find(mHurtBy, &by) == mHurtBy.end()) mHurtBy.push_back(&by);
}

void AIComponent::ChooseTarget() {
    auto& battle = *OwnerUnit().Master().mBattle;
    // A target is kept, even when another comes nearer, until Update lets it go.
    if (mTargetUnit) return;
    // A WarningRange below 0 means no limit. With 0, FindNearEnemy finds nobody.
    Range range{0, mAIData->WarningRange < 0 ? kEndless : mAIData->WarningRange};
    if (mAIData->IsActiveAttack) {
        mTargetUnit = battle.FindNearEnemy(OwnerUnit(), range);
        return;
    }
    // One that doesn't attack by itself looks only among those that have hurt it. Entries whose
    // unit is gone are dropped before their pointers are used.
    std::erase_if(mHurtBy, [](auto& unit) { return !unit || unit->IsLeaving(); });
    BattleContext::Units hurtBy;
    for (auto& unit : mHurtBy) hurtBy.push_back(unit.get());
    mTargetUnit = battle.FindNearTarget(hurtBy, OwnerUnit().mPosition, range);
}

// The highest priority wins, and weights decide among equals. With priorities 10, 20, 20 and
// weights 10, 30, 10 the second clears the first from the list, the third joins it, and the draw
// is between 30 and 10.
void AIComponent::ChooseBehavior() {
    std::vector<const AIBehaviorConfig*> best;
    std::vector<int32_t> weights;
    for (auto& behavior : mAIData->AIBehaviorConfigList) {
        if (!best.empty() && behavior.Priority < best[0]->Priority) continue;
        // One that can't begin now is left out before priorities are compared, so it doesn't block
        // a lower one that can.
        if (!CanBegin(behavior) || !behavior.IsTrue(*this)) continue;
        if (!best.empty() && behavior.Priority > best[0]->Priority) best.clear(), weights.clear();
        best.push_back(&behavior);
        weights.push_back(behavior.RandomWeights);
    }
    auto* chosen = RandomHelper::RandomItemByWeights(best, weights);
    if (chosen) Begin(*chosen);
}

void AIComponent::Begin(const AIBehaviorConfig& behavior) {
    auto* execution = CreateExecution(behavior);
    // Nothing has been changed yet, so the unit stays free and chooses again in the next step.
    if (!execution) return;
    mBehavior = &behavior;
    // Stored before it begins, so that whatever BeginExecute sets off already finds the unit busy.
    OwnerUnit().mBehaviorComponent->mCurBehaviorExection = execution;
    execution->BeginExecute();
}

SkillAbilityEntity* AIComponent::FindSkill(const AIBehaviorConfig& behavior) const {
    auto& unit = OwnerUnit();
    auto* normalAttack = unit.mNormalAttackSKill.get();
    if (behavior.AIBehaviorType == AIBehaviorType::NormalAttack) {
        // The attack needs a target and two kinds of readiness, that of the skill and that of the
        // attack component's cool time.
        bool canAttack = normalAttack && normalAttack->IsReady() && mTargetUnit && unit.mAttackComponent->IsReady() &&
                         !unit.Has(StatusType::AttackForbid);
        return canAttack ? normalAttack : nullptr;
    }
    bool isAny = behavior.AIBehaviorType == AIBehaviorType::AutoReleaseSkill;
    if ((!isAny && behavior.AIBehaviorType != AIBehaviorType::ReleaseSkill) || unit.Has(StatusType::SkillForbid))
        return nullptr;
    auto found = std::ranges::find_if(unit.mSkillList, [&](auto* skill) {
        // AutoReleaseSkill takes the first ready skill in list order, leaving out the normal
        // attack; ReleaseSkill wants the very data object that the behavior names.
        return skill->IsReady() && (isAny ? skill != normalAttack : skill->mSkillData == behavior.SkillData);
    });
    return found == unit.mSkillList.end() ? nullptr : *found;
}

bool AIComponent::CanBegin(const AIBehaviorConfig& behavior) const {
    if (behavior.AIBehaviorType == AIBehaviorType::Move)
        return behavior.BehaviorBase && OwnerUnit().mMotionComponent->IsEnableMove();
    if (behavior.AIBehaviorType == AIBehaviorType::Custom) return behavior.BehaviorBase != nullptr;
    // None ends up here too, and as FindSkill has no skill for it, it can't begin.
    return FindSkill(behavior) != nullptr;
}

ExecutionEntity* AIComponent::CreateExecution(const AIBehaviorConfig& behavior) const {
    auto& unit = OwnerUnit();
    // Move and Custom get null here and go on below, where CanBegin has made sure of their
    // BehaviorBase.
    if (auto* skill = FindSkill(behavior)) return unit.UseSkill(*skill, mTargetUnit.get());
    auto data = std::make_shared<ExecData>();
    data->mReason = ActionExcutionReason::Behavior;
    data->mBehaviorExcutorUnit = &unit;
    data->mBehaviorInputUnit = mTargetUnit;
    data->mInputPoint = mTargetUnit ? mTargetUnit->mPosition : unit.mPosition;
    return &BehaviorBase::CreateExecution(behavior.BehaviorBase, std::move(data));
}

// --- Distances

float AIComponent::TargetDistance() {
    if (!mTargetUnit) return kEndless;
    // Below 0 when the two overlap: middles 1 apart with radii 0.5 and 0.8 give -0.3.
    if (!mTargetDistance) mTargetDistance = UnitDistance(OwnerUnit(), *mTargetUnit);
    return *mTargetDistance;
}

float AIComponent::EnemyDistance() {
    if (mEnemyDistance) return *mEnemyDistance;
    auto* battle = OwnerUnit().Master().mBattle;
    auto* enemy = battle ? battle->FindNearEnemy(OwnerUnit(), {-kEndless, kEndless}) : nullptr;
    // Not cached, so the next call searches again.
    if (!enemy) return kEndless;
    // The nearest is found by its border but measured to its middle. An enemy 5 away with radius 3
    // beats one 4 away with radius 0.5, and the result is 5.
    mEnemyDistance = (enemy->mPosition - OwnerUnit().mPosition).Length();
    return *mEnemyDistance;
}

}  // namespace TQ::Combat
