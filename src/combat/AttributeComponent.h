#pragma once
// A unit's numbers. Who writes a part changes the whole; who writes the last hit point away kills.

#include <unordered_map>

#include "AttributeType.h"
#include "UnitComponent.h"

namespace TQ::Combat {

class AttributeComponent : public UnitComponent {
  public:
    void Setup();  // as the unit's file says

    int32_t Get(AttributeType key) const;
    void Set(AttributeType key, int64_t value);  // keeps what fits into 32 bits
    // Heals, or hurts when below 0. Nothing helps at 0, and nothing reaches who is immune.
    void AddHP(int32_t hp);

    float mAttackInterval = 2;  // of its attack speed, to be shown

  private:
    void UpdateWhole(int32_t part);

    std::unordered_map<AttributeType, int32_t> NumericDic;
};

}  // namespace TQ::Combat
