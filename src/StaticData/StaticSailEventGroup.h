#pragma once
// The events among which the compass draws one choice.

#include "Table.h"
#include "core/Utils/Parse.h"

struct Static_SailEventGroup_t {
    int GroupID = 0;
    std::string SailEventType;  // SailRouteEventType
    std::string SailEventTypeWeight, Remark;
    FIELDS(GroupID, SailEventType, SailEventTypeWeight, Remark)
};

class StaticSailEventGroup : public KeyedTable<"SailEventGroup", &Static_SailEventGroup_t::GroupID> {
  public:
    const Row* GetEventGroupData(int groupID) const { return Find(groupID); }
    // One of the group's events by weight, but none of those; 0 when no other is left.
    int DrawEvent(const Row& group, const std::vector<int>& except) const;
    // Another event of the same group.
    int DrawInsteadOf(int event, const std::vector<int>& except) const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticSailEventGroup> SailEventGroup;
}
