#pragma once
// Features that are announced before they open, and the gifts for opening them.

#include "Table.h"

struct Static_PreFunctionReward_t {
    int Id = 0;
    std::string Icon, Tittle, Des;
    std::string UnlockKey;  // a row of Unlock
    std::string RewardTypes, RewardIDs, RewardCounts;
    FIELDS(Id, Icon, Tittle, Des, UnlockKey, RewardTypes, RewardIDs, RewardCounts)
};

class StaticPreFunctionReward : public KeyedTable<"PreFunctionReward", &Static_PreFunctionReward_t::Id> {
  public:
    const Row* GetFunctionData(int id) const { return Find(id); }
    const std::vector<const Row*>& GetAllData() const { return Rows(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticPreFunctionReward> PreFunctionReward;
}
