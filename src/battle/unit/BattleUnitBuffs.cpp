/*
 * Holds what acts on a unit for a time: buffs on its attributes and forces that push it. A buff
 * changes the attribute once when it is added and is undone by the same amount when it ends, so
 * the list must remember what was applied. Forces instead move the unit a little on each update.
 */
#include <algorithm>
#include <cmath>

#include "BattleUnitObjectData.h"
#include "battle/object/BattleBaseObjectUnit.h"

namespace {
constexpr Vec2 kPushedTo{4.5f, 6};  // nobody is pushed out of sight
}

float AttributeBuffData::Value(int level) const {
    float value = mAttributeValue;
    // Level 1 gives the plain value. From 10 with a change of 5, level 3 gives 20 by Addition;
    // with a change of 2 it gives 40 by Multiplication.
    for (int i = 1; i < level; ++i) {
        if (mLevelChangeFormulaType == FormulaType::Addition) value += mLevelChangeValue;
        if (mLevelChangeFormulaType == FormulaType::Multiplication) value *= mLevelChangeValue;
    }
    return value;
}

BattleBuffData::BattleBuffData(const AttributeBuffData& data, int level)
    : BattleBuffData(data.mAttributeType, data.Value(level), data.mDuration) {
    mUniquenessId = data.mUniquenessId;
    mCanStackableNum = data.mCanStackableNum;
    mIsBeneficial = data.mIsBeneficial;
}

void BattleUnitObjectData::AddBuffData(BattleBuffData buff) {
    float resistance = Ability(AttributeType::DebuffResistance);
    if (resistance == 1 && !buff.mIsBeneficial) return;
    buff.mDuration *= 1 - resistance;  // the time that runs already stays as it is
    if (!buff.mUniquenessId.empty())
        for (auto& old : mBuffDataList) {
            if (old.mUniquenessId != buff.mUniquenessId) continue;
            // A full stack only starts its time again; otherwise one more is added and the timer
            // runs on.
            if (old.mCurStackableNum >= old.mCanStackableNum) {
                old.mBuffTimer = old.mDuration;
            } else {
                ++old.mCurStackableNum;
                // Removal takes off the first buff's value times the stacks, so buffs that share
                // an id must bring the same attribute and value.
                ChangeAbility(buff.mAttributeType, buff.mAttributeValue);
            }
            return;
        }
    ChangeAbility(buff.mAttributeType, buff.mAttributeValue);
    mBuffDataList.push_back(std::move(buff));
}

void BattleUnitObjectData::RemoveAllBuff() {
    // The list is emptied before the changes are undone, so ChangeAbility already finds the unit
    // without buffs.
    for (auto& buff : std::exchange(mBuffDataList, {}))
        ChangeAbility(buff.mAttributeType, -buff.mAttributeValue * float(buff.mCurStackableNum));
}

void BattleUnitObjectData::UpdateBuffData(float time) {
    if (!mBuffDataList.empty())
        std::erase_if(mBuffDataList, [&](BattleBuffData& buff) {
            if (!buff.BattleUpdate(time)) return false;
            // Three stacks of 5 take off 15 at once.
            ChangeAbility(buff.mAttributeType, -buff.mAttributeValue * float(buff.mCurStackableNum));
            return true;
        });
    mBattleBaseObjectUnit->ShowForst(IsHaveForstEffect());
    mBattleBaseObjectUnit->ShowStun(IsStunState());
}

bool BattleUnitObjectData::HasBuffOn(AttributeType type) const {
    return std::ranges::any_of(mBuffDataList, [=](auto& buff) { return buff.mAttributeType == type; });
}

bool BattleUnitObjectData::IsHaveForstEffect() const {
    return std::ranges::any_of(mBuffDataList, [](auto& buff) { return buff.mUniquenessId == "Forst"; });
}

void BattleUnitObjectData::AddBattleForceData(const BattleForceData& force) {
    if (!mIsBoss) mBattleForceDataList.push_back(force);
}

void BattleUnitObjectData::UpdateBattleForceDataList(float time) {
    std::erase_if(mBattleForceDataList, [&](BattleForceData& force) {
        // A unit that stands beyond the limit is not pulled back: at x = 6 its limit is 6, so it
        // can be pushed inwards but no further out.
        Vec2 most{std::max(std::abs(mPos.x), kPushedTo.x), std::max(std::abs(mPos.y), kPushedTo.y)};
        Vec2 place = Vec2(mPos) + Along(force.mForceDir, force.mForcePower * time);
        SetPosWithOutZ({std::clamp(place.x, -most.x, most.x), std::clamp(place.y, -most.y, most.y)});
        force.mForceTimer += time;
        // Checked after the move, so even a force without duration acts once.
        return force.mForceTimer >= force.mForceDuration;
    });
}
