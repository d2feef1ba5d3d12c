/*
 * Keeps a unit's numbers and all that follows from a change. Set stores a number; a part makes
 * UpdateWhole work out its whole anew, a new MaxHP moves Hp, and Hp at 0 marks the unit dead and
 * tells the master.
 */
#include "AttributeComponent.h"

#include <algorithm>
#include <limits>

#include "MasterEntity.h"
#include "UnitEntity.h"
#include "core/Log.h"

namespace TQ::Combat {
namespace {

int32_t Fit(int64_t value) {
    using Limits = std::numeric_limits<int32_t>;
    return int32_t(std::clamp<int64_t>(value, Limits::min(), Limits::max()));
}

}  // namespace

// The parts have a name of their own, since those of NormalAttackDamage begin with NormalAttack.
#define ENTRIES(name, part, key)                                                                                      \
    {AttributeType::name, #name}, {AttributeType::part##Base, #part "Base"}, {AttributeType::part##Add, #part "Add"}, \
        {AttributeType::part##Pct, #part "Pct"}, {AttributeType::part##FinalAdd, #part "FinalAdd"},                   \
        {AttributeType::part##FinalPct, #part "FinalPct"},
EnumList<AttributeType> EnumEntries(AttributeType) {
    static constexpr EnumEntry<AttributeType> entries[] = {{AttributeType::Hp, "Hp"}, COMBAT_ATTRIBUTES(ENTRIES)};
    return {std::begin(entries), std::end(entries)};
}
#undef ENTRIES

UnitEntity& UnitComponent::OwnerUnit() const { return static_cast<UnitEntity&>(*mEntity); }

void AttributeComponent::Setup() {
    auto& data = *OwnerUnit().mUnitDataObject;
    // Takes base parts alone: 10011 ends in 1 and lies above the wholes, 10012 or 1001 is refused
    // with a message.
    for (auto& attribute : data.mUnitAttributeList)
        if (int32_t(attribute.AttributeType) % 10 == 1 && attribute.AttributeType > AttributeType::RepelLen)
            Set(attribute.AttributeType, attribute.Value);
        else
            Log::Debug("初始化属性只能设置基础值：" + data.Id);
}

int32_t AttributeComponent::Get(AttributeType key) const {
    auto found = NumericDic.find(key);
    return found == NumericDic.end() ? 0 : found->second;
}

void AttributeComponent::Set(AttributeType key, int64_t value) {
    int32_t number = Fit(value);
    // What was never set reads as 0, so setting it to 0 ends here as well.
    if (number == Get(key)) return;
    NumericDic[key] = number;
    if (int32_t(key) >= 10000) UpdateWhole(int32_t(key));
    if (key != AttributeType::Hp) return;
    auto& unit = OwnerUnit();
    // Marked before the master is told, so listeners already see it dead.
    if (number <= 0) unit.mIsDead = true;
    bool isComplete = unit.mBehaviorComponent;  // its last part
    if (isComplete && !unit.IsLeaving()) unit.Master().OnHpChanged(&unit, number, Get(AttributeType::MaxHP));
}

void AttributeComponent::UpdateWhole(int32_t part) {
    auto whole = AttributeType(part / 10);
    auto get = [&](int32_t number) { return int64_t(Get(AttributeType(part / 10 * 10 + number))); };
    // Base 100, Add 20 and Pct 50 give 120 * 150 / 100 = 180. FinalAdd 20 makes 200, and FinalPct
    // 10 makes 220.
    int64_t inner = (get(1) + get(2)) * (get(3) + 100) / 100;
    int64_t product = int64_t(Fit(inner + get(4))) * (get(5) + 100);
    int32_t before = Get(whole), now = Fit(product / 100);
    NumericDic[whole] = now;
    // A speed below 20 counts as 20, which gives 5 and keeps 0 out of the division.
    if (whole == AttributeType::AttackSpeed) mAttackInterval = product < 2000 ? 5 : 100 / float(now);
    if (whole != AttributeType::MaxHP) return;
    int64_t hp = Get(AttributeType::Hp), gain = int64_t(now) - before;
    // A gain goes to Hp too: MaxHP from 100 to 150 lifts Hp 40 to 90. A new unit gets its first
    // hit points this way. A loss only cuts what is above the new maximum.
    if (gain >= 1)
        Set(AttributeType::Hp, std::clamp<int64_t>(hp + gain, 0, std::max(now, 0)));
    else if (hp > now)
        Set(AttributeType::Hp, now);
}

void AttributeComponent::AddHP(int32_t hp) {
    // In 64 bits, so that now + hp can't overflow.
    int64_t now = Get(AttributeType::Hp);
    if (OwnerUnit().Has(StatusType::ImmuneDamage) || now <= 0) return;
    Set(AttributeType::Hp, std::clamp<int64_t>(now + hp, 0, std::max(Get(AttributeType::MaxHP), 0)));
    Log::Debug(fmt::format("Hp={}", Get(AttributeType::Hp)));
}

}  // namespace TQ::Combat
