/*
 * Walks a record's listed parts in memory order to find a gap or an overlap.
 */
#include "MissingFields.h"

#include <algorithm>

std::string FindHole(std::vector<FieldPart> parts, size_t begin) {
    std::ranges::sort(parts, {}, &FieldPart::start);
    size_t end = begin;
    for (auto& part : parts) {
        // Rounds up to the alignment: an end of 1 with alignment 8 gives 8.
        size_t expected = (end + part.alignment - 1) / part.alignment * part.alignment;
        if (part.start > expected) return "a member before " + part.name + " is not listed";
        if (part.start < end) return part.name + " is listed twice";
        end = part.start + part.size;
    }
    return "";
}
