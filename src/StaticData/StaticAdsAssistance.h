#pragma once
// Rewards for the number of advertisements watched, in rising order.

#include "Table.h"

struct Static_AdsAssistance_t {
    int AdsID = 0;  // the number of advertisements
    std::string RewardTypes, RewardIDs, RewardsCount;
    int IsShow = 0;
    std::string Remark;
    FIELDS(AdsID, RewardTypes, RewardIDs, RewardsCount, IsShow, Remark)
};

class StaticAdsAssistance : public KeyedTable<"AdsAssistance", &Static_AdsAssistance_t::AdsID> {
  public:
    const Row* GetAdsData(int count) const { return Find(count); }
    const Row* GetNextTimesReward(int curTimes) const {
        return FirstWhere([&](auto& row) { return row.AdsID > curTimes; });
    }
    // All that are still to come and may be shown; the screen takes as many as it has room for.
    std::vector<const Row*> GetNextTimesShowReward(int curTimes, int /*showCount*/) const {
        return Where([&](auto& row) { return row.AdsID > curTimes && row.IsShow > 0; });
    }
    const std::vector<const Row*>& GetAllTimesRewardList() const { return Rows(); }
    // How many advertisements more bring the prop; 0 when none does. An id within a longer one counts, too.
    int GetDisNextTimesByPropsID(int curTimes, std::string_view propID) const {
        auto* row = FirstWhere(
            [&](auto& row) { return row.AdsID >= curTimes && row.RewardIDs.find(propID) != std::string::npos; });
        return row ? row->AdsID - curTimes : 0;
    }
    // The number that brings just this; 0 when none does.
    int GetAdsTimesByUnlokProp(std::string_view rewardID) const {
        auto* row = FirstWhere([&](auto& row) { return row.RewardIDs == rewardID; });
        return row ? row->AdsID : 0;
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticAdsAssistance> AdsAssistance;
}
