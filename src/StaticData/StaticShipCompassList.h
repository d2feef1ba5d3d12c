#pragma once
// The first uses of the compass offer events that are written down here.

#include "Table.h"

struct Static_ShipCompassList_t {
    int SailEventCount = 0;  // the first use is 1
    std::vector<int> SailEventType;
    FIELDS(SailEventCount, SailEventType)
};

class StaticShipCompassList : public KeyedTable<Static_ShipCompassList_t, &Static_ShipCompassList_t::SailEventCount> {
  public:
    StaticShipCompassList() : KeyedTable("ShipCompassList") {}
    // Empty: the events are drawn.
    std::vector<int> GetShipCompassEventList(int eventCount) const {
        auto* row = Find(eventCount);
        return row ? row->SailEventType : std::vector<int>();
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticShipCompassList> ShipCompassList;
}
