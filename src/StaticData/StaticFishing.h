#pragma once
// The kinds of fish and what each can bring.

#include "Table.h"

struct Static_Fishing_t {
    std::string ID;
    int RippleWeight = 0;
    std::string PropId, PropWeight, PropValue;
    std::string WaterTime;  // for how many seconds it can be caught: from;to
    float WaterSpreadSpeed = 0;
    FIELDS(ID, RippleWeight, PropId, PropWeight, PropValue, WaterTime, WaterSpreadSpeed)
};

class StaticFishing : public KeyedTable<"Fishing", &Static_Fishing_t::ID> {
  public:
    const Row* GetFishReward(std::string_view id) const { return Find(id); }
    std::vector<std::string> GetFishID() const { return Column(Rows(), &Row::ID); }
    std::vector<int> GetFishWeights() const { return Column(Rows(), &Row::RippleWeight); }

  protected:
    std::string ReadText() const override;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticFishing> Fishing;
}
