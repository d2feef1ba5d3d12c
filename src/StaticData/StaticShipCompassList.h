#pragma once
// The first uses of the compass offer events that are written down here.

#include "Table.h"

struct Static_ShipCompassList_t {
    int SailEventCount = 0;  // the first use is 1
    std::vector<int> SailEventType;
    FIELDS(SailEventCount, SailEventType)
};

class StaticShipCompassList : public KeyedTable<"ShipCompassList", &Static_ShipCompassList_t::SailEventCount> {
  public:
    // Empty: the events are drawn.
    std::vector<int> GetShipCompassEventList(int eventCount) const {
        auto* row = Find(eventCount);
        return row ? row->SailEventType : std::vector<int>();
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticShipCompassList> ShipCompassList;
}
