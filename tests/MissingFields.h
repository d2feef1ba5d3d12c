#pragma once
// Finds a member that its record's field list forgot, by walking the record's memory: a hole between two listed fields
// that alignment does not explain. A forgotten bool can hide in such a gap; anything larger is found.

#include <algorithm>
#include <string>
#include <vector>

#include "engine/object/Fields.h"

// "" when all is listed, else where the hole is.
template <class T>
std::string MissingFields() {
    struct Part {
        size_t start, size, alignment;
        std::string name;
    };
    T record{};
    std::vector<Part> parts;
    engine::Fields::Each(record, [&]<class F>(std::string_view name, F& field) {
        size_t start = reinterpret_cast<char*>(&field) - reinterpret_cast<char*>(&record);
        parts.push_back({start, sizeof(F), alignof(F), std::string(name)});
    });
    parts.push_back({sizeof(T), 0, alignof(T), "the end"});
    std::sort(parts.begin(), parts.end(), [](auto& a, auto& b) { return a.start < b.start; });

    size_t end = std::is_polymorphic_v<T> ? sizeof(void*) : 0;
    for (auto& part : parts) {
        size_t expected = (end + part.alignment - 1) / part.alignment * part.alignment;
        if (part.start > expected) return "a member before " + part.name + " is not listed";
        if (part.start < end) return part.name + " is listed twice";
        end = part.start + part.size;
    }
    return "";
}
