#pragma once
// The events among which the compass draws one choice.

#include "Table.h"

struct Static_SailEventGroup_t {
    int GroupID = 0;
    std::string SailEventType;  // SailRouteEventType
    std::string SailEventTypeWeight, Remark;
    FIELDS(GroupID, SailEventType, SailEventTypeWeight, Remark)
};

class StaticSailEventGroup : public KeyedTable<"SailEventGroup", &Static_SailEventGroup_t::GroupID> {
  public:
    const Row* GetEventGroupData(int groupID) const { return Find(groupID); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticSailEventGroup> SailEventGroup;
}
