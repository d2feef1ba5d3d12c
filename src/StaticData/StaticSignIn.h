#pragma once
// The gifts for coming back every day.

#include "Table.h"

struct Static_SignIn_t {
    int DayIndex = 0, GoodsType = 0;
    std::string GoodsID;
    int GoodsCount = 0;
    FIELDS(DayIndex, GoodsType, GoodsID, GoodsCount)
};

class StaticSignIn : public KeyedTable<"SignIn", &Static_SignIn_t::DayIndex> {
  public:
    // After its last day the calendar repeats its last week.
    const Row* GetSignInData(int dayIndex) const {
        return Find(dayIndex <= GetCount() ? dayIndex : GetCount() - (7 - dayIndex % 7) % 7);
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticSignIn> SignIn;
}
