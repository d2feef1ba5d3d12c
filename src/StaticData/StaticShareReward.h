/*
 * Finds the reward for a number of friends, or gives out all rows.
 */
#pragma once
// Rewards for inviting friends.

#include "Table.h"

struct Static_ShareReward_t {
    int ShareID = 0;  // the number of friends
    std::string RewardTypes, RewardIDs, RewardsCount, Remark;
    FIELDS(ShareID, RewardTypes, RewardIDs, RewardsCount, Remark)
};

class StaticShareReward : public KeyedTable<"ShareReward", &Static_ShareReward_t::ShareID> {
  public:
    // The number is the key itself: with rows for 1 and 5, asking for 3 does not fall back to 1.
    const Row* GetShareReward(int shareId) const { return Find(shareId); }
    const std::vector<const Row*>& GetAllData() const { return Rows(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticShareReward> ShareReward;
}
