#pragma once
// Finds a member that its record's field list forgot, by walking the record's memory: a hole between two listed fields
// that alignment does not explain. A forgotten bool can hide in such a gap; anything larger is found.

#include <string>
#include <vector>

#include "engine/object/Fields.h"

struct FieldPart {
    size_t start, size, alignment;
    std::string name;
};
struct FieldParts {
    const char* record;
    std::vector<FieldPart> parts;

    template <class F>
    void operator()(std::string_view name, F& field) {
        size_t start = size_t(reinterpret_cast<const char*>(&field) - record);
        parts.push_back({start, sizeof(F), alignof(F), std::string(name)});
    }
};
// The record's own memory begins after so many bytes.
std::string FindHole(std::vector<FieldPart> parts, size_t begin);

// "" when all is listed, else where the hole is.
template <class T>
std::string MissingFields() {
    T record{};
    FieldParts found{reinterpret_cast<char*>(&record), {}};
    engine::Fields::Each(record, found);
    found.parts.push_back({sizeof(T), 0, alignof(T), "the end"});
    return FindHole(std::move(found.parts), std::is_polymorphic_v<T> ? sizeof(void*) : 0);
}
