/*
 * Answers finders from the data of one run, and takes an execution from its beginning to its end.
 * GetPosition and GetDirection call each other for offsets and for directions between two points,
 * and rest on GetUnit; a missing unit makes the whole answer empty. BeginExecute hands out
 * mCompletionTask and sets a timer for Executing; EndExecute goes through Destroy to OnDestroy,
 * which completes the task, so an end from outside reaches the one who waits too.
 */
#include "ExecutionEntity.h"

#include <cmath>

#include "BuffAbilityEntity.h"
#include "UnitEntity.h"
#include "core/helpers/MathHelper.h"
#include "engine/object/Register.h"

namespace TQ::Combat {

RECORD(PositionFinder)

float HeadingOf(Vec2 direction) { return MathHelper::GetRotationByDirection({direction.x, direction.y, 0}); }
// The minus makes headings grow to the left: 90 gives (-1, 0).
Vec2 DirectionOf(float heading) {
    constexpr float kRadians = 0.017453292f;
    return {-std::sin(heading * kRadians), std::cos(heading * kRadians)};
}

// --- What it is about

UnitEntity* ExecData::GetUnit(const UnitFinder& finder) const {
    // A unit set by code goes before the reason, so it counts even with None.
    if (finder.mSpecifyUnit) return finder.mSpecifyUnit.get();
    auto choose = [](bool isFirst, auto& first, auto& second) { return (isFirst ? first : second).get(); };
    switch (mReason) {
        case ActionExcutionReason::Behavior:
            return choose(finder.mBehaviorSelectUnitType == BehaviorSelectUnitType::ExcutorUnit, mBehaviorExcutorUnit,
                          mBehaviorInputUnit);
        case ActionExcutionReason::SkillRelease:
            return choose(finder.mSkillReleaseSelectUnitType == SkillReleaseSelectUnitType::ReleaseUnit,
                          mSkillReleaseUnit, mSkillAttackedUnit);
        case ActionExcutionReason::Buff:
            return choose(finder.mBuffSelectUnitType == BuffSelectUnitType::BindUnit, mBuffBindUnit, mBuffTriggerUnit);
        case ActionExcutionReason::None:
            break;
    }
    return nullptr;
}

std::optional<Vec2> ExecData::GetPosition(const UnitEntity& excutor, const PositionFinder& finder) const {
    Vec2 position = finder.mPositionFinderType == PositionFinderType::Input ? mInputPoint : finder.mCustomPosition;
    if (finder.mPositionFinderType == PositionFinderType::UnitPosition) {
        auto* unit = GetUnit(finder.mUnitFinder);
        if (!unit) return {};
        position = unit->mPosition;
    }
    auto& offset = finder.mOffsetPositionFinder;
    if (!offset.Enable) return position;
    auto heading = GetDirection(excutor, offset.mOffsetDirectionFinder);
    if (!heading) return {};
    // From (1, 2) with heading 90 and length 3 this is (-2, 2).
    return position + DirectionOf(*heading) * offset.mOffsetLength;
}

std::optional<float> ExecData::GetDirection(const UnitEntity& excutor, const DirectionFinder& finder) const {
    if (finder.mDirectionType == DirectionType::UnitDirection) {
        auto* unit = GetUnit(finder.mUnitFinder);
        if (!unit) return {};
        return unit->mRotation + finder.mAngelOffset;
    }
    if (finder.mDirectionType == DirectionType::TwoDotDirection) {
        if (!finder.mPositionFinderStart || !finder.mPositionFinderEnd) return {};
        auto start = GetPosition(excutor, *finder.mPositionFinderStart);
        auto end = GetPosition(excutor, *finder.mPositionFinderEnd);
        if (!start || !end) return {};
        return HeadingOf(*end - *start) + finder.mAngelOffset;
    }
    Vec2 way = mInputPoint - excutor.mPosition;
    // A point on the unit itself gives no direction, so the unit's own rotation stands in.
    return (way.Length() < 1e-5f ? excutor.mRotation : HeadingOf(way)) + finder.mAngelOffset;
}

float ExecData::GetNumber(const NumberValue& number, const UnitEntity& attackUnit) const {
    if (number.NumberValueType == NumberValueType::ConstantNumber) return number.ConstantNumber;
    if (number.BuiltInFormulaType != BuiltInFormulaType::B1XMaxHp || !mBuffAbilityEntity) return 0;
    auto& parameters = mBuffAbilityEntity->mBuffData->ParameterList;
    if (parameters.empty()) return 0;
    // Level 1 takes Value alone. With Value 0.1, Grow 0.02 and level 3 the share is 0.14, which is
    // 140 of a MaxHP of 1000.
    float share = parameters[0].Value + parameters[0].Grow * float(mBuffAbilityEntity->mLevel - 1);
    return share * float(attackUnit.mAttributeComponent->Get(AttributeType::MaxHP));
}

// --- Its life

Task<bool> ExecutionEntity::BeginExecute() {
    // Set at once and not in the timer, so that EndExecute already works between this call and the
    // first tick. Before BeginExecute it does nothing.
    mIsInited = true;
    After(0, [this] {
        mIsEnded = false;
        try {
            Executing();
        } catch (...) {
            EndExecute();  // nobody waits for it for ever
            throw;
        }
    });
    return mCompletionTask;
}

void ExecutionEntity::EndExecute() {
    if (mIsInited) Destroy();
}

Task<> ExecutionEntity::Play(ExecutionEntity* execution) {
    if (!execution) co_return;
    // Kept before it begins, so that OnDestroy can end it with this one. There is room for one: a
    // second Play before the first is over would replace it, and the first would no longer be
    // ended with this.
    mCurExecutionEntity = execution;
    auto end = execution->BeginExecute();
    co_await end;
    mCurExecutionEntity = nullptr;
}

Task<> ExecutionEntity::EndAfter(ExecutionEntity* execution) {
    co_await Play(execution);
    EndExecute();
}

// An override has to call this too, as it completes the task that BeginExecute gave out. The inner
// execution is ended first.
void ExecutionEntity::OnDestroy() {
    if (mCurExecutionEntity) mCurExecutionEntity->EndExecute();
    mIsEnded = true;
    mIsInited = false;
    mCompletionTask.Complete(false);
}

}  // namespace TQ::Combat
