/*
 * Looks up what a chapter brings in the battle pass, with the free and the VIP rewards side by
 * side in one row.
 */
#pragma once
// The rewards of the battle pass for finishing each chapter.

#include "Table.h"

struct Static_BattlePass_t {
    int Chapter = 0;
    std::string FreeRewardTypes, FreeRewardIDs, FreeRewardsCount, VipRewardTypes, VipRewardIDs, VipRewardsCount;
    std::string VipRewardSparkle;  // for each reward: 0 plain, else framed
    // The preview columns are lists already, while the reward columns above stay text that the
    // user of the row has to cut up.
    std::vector<int> RewardPreviewTypes;
    std::vector<std::string> RewardPreviewIds;
    std::vector<int64_t> RewardPrevieCount;
    std::string Remark;
    FIELDS(Chapter, FreeRewardTypes, FreeRewardIDs, FreeRewardsCount, VipRewardTypes, VipRewardIDs, VipRewardsCount,
           VipRewardSparkle, RewardPreviewTypes, RewardPreviewIds, RewardPrevieCount, Remark)
};

class StaticBattlePass : public KeyedTable<"BattlePass", &Static_BattlePass_t::Chapter> {
  public:
    // Only the chapter's own row will do: there is no falling back on the last one, as
    // StaticChapter does.
    const Row* GetBattlePass(int chapterID) const { return Find(chapterID); }
    const OrderedMap<int, Row>& GetAllBattlePass() const { return All(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticBattlePass> BattlePass;
}
