#pragma once
// When the limited activities are open: they wait, open, pause and begin again, in whole days.

#include "Table.h"

struct Static_LimitActive_t {
    std::string ID;
    int StartCD = 0, KeepTime = 0, EndCD = 0, IsRecord = 0;
    std::string Remark;
    FIELDS(ID, StartCD, KeepTime, EndCD, IsRecord, Remark)
};

class StaticLimitActive : public KeyedTable<"LimitActive", &Static_LimitActive_t::ID> {
  public:
    const Row* GetActiveData(std::string_view activeID) const { return Find(activeID); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticLimitActive> LimitActive;
}
