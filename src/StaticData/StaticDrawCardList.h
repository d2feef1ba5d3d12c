#pragma once
// The first results of the hero boxes, which are not left to chance.

#include "Table.h"

struct Static_DrawCardList_t {
    int Group = 0, DrawCount = 0, RewardType = 0;
    std::string RewardID;
    int64_t RewardCount = 0;
    FIELDS(Group, DrawCount, RewardType, RewardID, RewardCount)
};

class StaticDrawCardList : public ListTable<"DrawCardList", Static_DrawCardList_t> {
  public:
    // Null: let the weights decide.
    const Static_DrawCardList_t* GetDrawCardListHeroID(int count, int group) const {
        return FirstWhere([&](auto& row) { return row.Group == group && row.DrawCount == count; });
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticDrawCardList> DrawCardList;
}
