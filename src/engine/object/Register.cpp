#include "Register.h"

#include <stdexcept>
#include <typeindex>
#include <unordered_map>

namespace engine {
namespace {

// Filled while the program starts, never changed afterwards.
struct Types {
    std::unordered_map<std::string, RecordType> records;
    std::unordered_map<std::string, ComponentType> byName;
    std::unordered_map<std::type_index, const ComponentType*> byId;
    std::unordered_map<std::type_index, std::vector<const ComponentType*>> fitting;  // found when first asked for
};
Types& All() {
    static Types types;
    return types;
}

const std::vector<const ComponentType*>& Fitting(const Component& component) {
    auto [found, isNew] = All().fitting.try_emplace(typeid(component));
    if (isNew) {
        found->second.push_back(&component.Type());
        for (auto& [name, type] : All().byName)
            if (&type != &component.Type() && type.fits(component)) found->second.push_back(&type);
    }
    return found->second;
}

}  // namespace

void RegisterRecord(RecordType type) {
    if (!All().records.emplace(type.name, type).second) throw std::logic_error("two records are called " + type.name);
}

const RecordType* FindRecordType(std::string_view name) {
    auto found = All().records.find(std::string(name));
    return found == All().records.end() ? nullptr : &found->second;
}

void RegisterComponent(ComponentType type) {
    auto [place, isNew] = All().byName.emplace(type.name, type);
    if (!isNew) throw std::logic_error("two components are called " + type.name);
    All().byId.emplace(*type.id, &place->second);
}

const ComponentType* FindComponentType(std::string_view name) {
    auto found = All().byName.find(std::string(name));
    return found == All().byName.end() ? nullptr : &found->second;
}

const ComponentType& FindComponentType(const std::type_info& id) {
    auto found = All().byId.find(id);
    if (found == All().byId.end()) throw std::logic_error(std::string("COMPONENT(…) is missing for ") + id.name());
    return *found->second;
}

FieldResult SetField(Component& component, std::string_view name, const FieldInput& input) {
    for (auto* type : Fitting(component)) {
        auto result = type->setField(component, name, input);
        if (result != FieldResult::NoSuchField) return result;
    }
    return FieldResult::NoSuchField;
}

std::vector<std::string> UnboundFields(Component& component) {
    std::vector<std::string> names;
    FieldInput input;
    input.unbound = &names;
    SetField(component, "", input);
    return names;
}

FieldResult Handle(Component& component, std::string_view name, const std::string& argument, bool call) {
    for (auto* type : Fitting(component)) {
        auto result = type->handle(component, name, argument, call);
        if (result != FieldResult::NoSuchField) return result;
    }
    return FieldResult::NoSuchField;
}

}  // namespace engine
