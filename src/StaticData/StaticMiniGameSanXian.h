#pragma once
// The games of three bowls.

#include "Table.h"
#include "core/helpers/RandomHelper.h"

struct Static_MiniGameSanXian_t {
    int Count = 0;
    std::string RewardType, RewardID, RewardCount, RewardWeight;
    int ExchangeNum = 0;  // how often two bowls change places
    float ExchangeSpeed = 0;
    int Weight = 0;
    std::string ActionWeight;  // of each way to do so
    std::string Remark;
    FIELDS(Count, RewardType, RewardID, RewardCount, RewardWeight, ExchangeNum, ExchangeSpeed, Weight, ActionWeight,
           Remark)
};

class StaticMiniGameSanXian : public KeyedTable<"MiniGameSanXian", &Static_MiniGameSanXian_t::Count> {
  public:
    // The one asked for (1 is the guided first game), or with -1 one by weight.
    const Row* GetRandomMiniGameDataByWeight(int count) const {
        if (count != -1) return Find(count);
        return Rows().empty() ? nullptr : Rows()[RandomHelper::RandomWeightsIndex(Column(Rows(), &Row::Weight))];
    }
    // Below the first game the first, above the last the last.
    const Row* GetMiniGameData(int count) const {
        if (!FirstRow() || count <= FirstRow()->Count) return FirstRow();
        return count >= LastKey() ? LastRow() : Find(count);
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticMiniGameSanXian> MiniGameSanXian;
}
