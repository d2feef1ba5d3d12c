#pragma once
// What a three-day gift gives on each of its days.

#include "Table.h"

struct Static_ThreeDayGift_t {
    std::string GiftID;  // an offer of PayShop
    int DayIndex = 0;    // from 1
    std::vector<int> GoodsType;
    std::vector<std::string> GoodsID;
    std::vector<int64_t> GoodsCount;
    FIELDS(GiftID, DayIndex, GoodsType, GoodsID, GoodsCount)
};

class StaticThreeDayGift : public ListTable<"ThreeDayGift", Static_ThreeDayGift_t> {
  public:
    const Row* GetThreeDayGift(std::string_view giftID, int dayIndex) const {
        return FirstWhere([&](auto& row) { return row.GiftID == giftID && row.DayIndex == dayIndex; });
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticThreeDayGift> ThreeDayGift;
}
