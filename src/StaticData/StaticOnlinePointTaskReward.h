/*
 * Gives out the chests by Id or all together, and the points needed for the last one.
 */
#pragma once
// The chests for the time spent in the game.

#include "Table.h"

struct Static_OnlinePointTaskReward_t {
    std::string Id;
    int Round = 0, RequirePoint = 0;
    std::string RewardType, RewardId, RewardNum, Des;
    FIELDS(Id, Round, RequirePoint, RewardType, RewardId, RewardNum, Des)
};

class StaticOnlinePointTaskReward : public KeyedTable<"OnlinePointTaskReward", &Static_OnlinePointTaskReward_t::Id> {
  public:
    const Row* GetOnLinePointReward(std::string_view pointID) const { return Find(pointID); }
    // Takes the last row for the highest, so the table has to end with the largest RequirePoint;
    // without rows it is 0.
    int GetMaxPoint() const { return LastRow() ? LastRow()->RequirePoint : 0; }
    const std::vector<const Row*>& GetAllDatas() const { return Rows(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticOnlinePointTaskReward> OnlinePointTaskReward;
}
