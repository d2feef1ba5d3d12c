/*
 * Builds records from elements: the element's name picks the registered type, and its attributes
 * and children go through that type's setField. MakeRecords makes new records on each call, while
 * LoadRecord makes one per file stem and hands the same one out again.
 */
#include "Record.h"

#include <unordered_map>

#include "../Singleton.h"
#include "Register.h"

namespace engine {
namespace {

struct RecordCache : Singleton<RecordCache> {
    std::unordered_map<std::string, SharedRecord> loaded;
};

SharedRecord Make(const Element& element, const FieldInput& around) {
    auto* type = FindRecordType(element.Name());
    if (!type) return element.Error("no record is called " + std::string(element.Name())), SharedRecord();
    SharedRecord made = type->make();
    detail::ReadElement(
        element,
        [&](std::string_view name, const FieldInput& input) { return type->setField(made.record.get(), name, input); },
        around);
    return made;
}

}  // namespace

std::vector<SharedRecord> MakeRecords(const Element& field, const FieldInput& around) {
    std::vector<SharedRecord> made;
    field.EachChild([&](const Element& element) {
        if (auto record = Make(element, around); record.record) made.push_back(std::move(record));
    });
    field.EachAttribute([&](std::string_view name, std::string_view) {
        field.Error(std::string(field.Name()) + " has no " + std::string(name));
    });
    return made;
}

SharedRecord LoadRecord(std::string_view path) {
    // The entry is made before the file is read. A failed load therefore stays in the cache as an
    // empty record and isn't tried again, and a record that leads back to itself while loading
    // gets the empty one instead of recursing forever.
    auto [known, isNew] = RecordCache::Instance().loaded.try_emplace(std::string(Stem(path)));
    if (!isNew) return known->second;
    SharedRecord& record = known->second;  // stays in its place while the record loads others
    if (auto file = ReadElements(path)) record = Make(RootOf(*file), {});
    return record;
}

}  // namespace engine
