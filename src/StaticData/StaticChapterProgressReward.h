/*
 * Finds a chest by its own number or hands out all of them.
 */
#pragma once
// The chests for getting as far as a chapter.

#include "Table.h"

struct Static_ChapterProgressReward_t {
    int Id = 0, ChapterID = 0;
    std::string RewardTypes, RewardIDs, RewardCounts;
    FIELDS(Id, ChapterID, RewardTypes, RewardIDs, RewardCounts)
};

class StaticChapterProgressReward : public KeyedTable<"ChapterProgressReward", &Static_ChapterProgressReward_t::Id> {
  public:
    // The key is the chest's Id; ChapterID is an ordinary column, so a chapter's number is not
    // what to pass here.
    const Row* GetChapterReward(int id) const { return Find(id); }
    const std::vector<const Row*>& GetAllData() const { return Rows(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticChapterProgressReward> ChapterProgressReward;
}
