#pragma once
// The chests for the points of the seven-day challenge.

#include <algorithm>

#include "Table.h"

struct Static_SevenDayTaskReward_t {
    std::string Id;
    int Round = 0, RequirePoint = 0;
    std::string RewardType, RewardId, RewardNum, Des;
    FIELDS(Id, Round, RequirePoint, RewardType, RewardId, RewardNum, Des)
};

class StaticSevenDayTaskReward : public KeyedTable<"SevenDayTaskReward", &Static_SevenDayTaskReward_t::Id> {
  public:
    const Row* GetSevenTaskReward(std::string_view id) const { return Find(id); }
    // Players beyond the last round stay in it.
    std::vector<const Row*> GetTaskRewardByRound(int roundIndex) const {
        return Where([&](auto& row) { return row.Round == std::min(roundIndex, LastRow()->Round); });
    }
    int GetMaxPoint() const { return LastRow() ? LastRow()->RequirePoint : 0; }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticSevenDayTaskReward> SevenDayTaskReward;
}
