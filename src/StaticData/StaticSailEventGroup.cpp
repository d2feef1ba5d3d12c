/*
 * Draws an event by weight from a group's two parallel lists, which are separated by semicolons,
 * after striking out the excluded ones.
 */
#include "StaticSailEventGroup.h"

int StaticSailEventGroup::DrawEvent(const Row& group, const std::vector<int>& except) const {
    auto events = Utils::ParseIntStrings(group.SailEventType, ';');
    auto weights = Utils::ParseIntStrings(group.SailEventTypeWeight, ';');
    if (events.size() != weights.size()) return 0;
    for (int taken : except) {
        auto found = std::ranges::find(events, taken);
        if (found == events.end()) continue;
        // The weight goes first because erasing from events invalidates found, from which the
        // position is worked out.
        weights.erase(weights.begin() + (found - events.begin()));
        events.erase(found);
    }
    return events.empty() ? 0 : RandomHelper::RandomItemByWeights(events, weights);
}

// The event only serves to find the first group that lists it; what may not be drawn is decided by
// except alone.
int StaticSailEventGroup::DrawInsteadOf(int event, const std::vector<int>& except) const {
    for (auto* group : Rows())
        if (std::ranges::count(Utils::ParseIntStrings(group->SailEventType, ';'), event))
            return DrawEvent(*group, except);
    return 0;
}
