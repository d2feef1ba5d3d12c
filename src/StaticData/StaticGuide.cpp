/*
 * Scans every step for the smallest group number, whatever the row order.
 */
#include "StaticGuide.h"

int StaticGuide::GetStartGuideGroupID() const {
    int lowest = 999;
    for (auto* row : Rows()) lowest = std::min(lowest, row->ID);
    return lowest;
}
