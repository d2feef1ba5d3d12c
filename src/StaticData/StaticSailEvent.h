#pragma once
// What a ship can meet on its route.

#include "SailRouteEventType.h"
#include "Table.h"

struct Static_SailEvent_t {
    int EventID = 0;
    int EventTypeId = 0;  // SailRouteEventType
    std::string EventName, EventIcon;
    int EventQuality = 0;
    std::string Icon;
    int DiscoverRewards = 0;  // 1: the chapter rewards its discovery
    int BuyTimes = 0;         // offerings that an altar takes
    std::string Parameters, Des, Select1, Select2, Remark;
    FIELDS(EventID, EventTypeId, EventName, EventIcon, EventQuality, Icon, DiscoverRewards, BuyTimes, Parameters, Des,
           Select1, Select2, Remark)
};

class StaticSailEvent : public KeyedTable<"SailEvent", &Static_SailEvent_t::EventID> {
  public:
    const Row* GetSailEvent(int eventID) const { return Find(eventID); }
    const OrderedMap<int, Row>& GetAllSailEvents() const { return All(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticSailEvent> SailEvent;
}
