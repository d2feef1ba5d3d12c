/*
 * Keeps the chests and picks those of a round, starting over when the table's rounds run out. The
 * span of rounds and the highest points are read from the first and last rows alone, so the order
 * of the rows matters.
 */
#pragma once
// The chests for the points of the fishing days.

#include <algorithm>

#include "Table.h"

struct Static_FishTaskPointReward_t {
    std::string Id;
    int RequirePoint = 0, Round = 0;
    std::string RewardType, RewardId, RewardNum, Des;
    FIELDS(Id, RequirePoint, Round, RewardType, RewardId, RewardNum, Des)
};

class StaticFishTaskPointReward : public KeyedTable<"FishTaskPointReward", &Static_FishTaskPointReward_t::Id> {
  public:
    const Row* GetGoFishingPointReward(std::string_view pointID) const { return Find(pointID); }
    const std::vector<const Row*>& GetAllData() const { return Rows(); }
    // Rounds beyond the table begin again with its first.
    std::vector<const Row*> GetAllDataByRound(int64_t round) const {
        if (Rows().empty()) return {};
        // At least 1, because the remainder below can't be taken by 0.
        int64_t first = FirstRow()->Round, rounds = std::max(int64_t(1), LastRow()->Round - first + 1);
        // With rounds 1 to 3 in the table, round 4 gives 1 + 3 % 3 = 1 and round 5 gives 2. Rounds
        // before the first count as the first.
        return Where([&](auto& row) { return row.Round == first + std::max(int64_t(0), round - first) % rounds; });
    }
    int GetMaxPoint() const { return LastRow() ? LastRow()->RequirePoint : 0; }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticFishTaskPointReward> FishTaskPointReward;
}
