/*
 * Keeps the tables of record and component types and finds the type that answers for a field or
 * handler. Registrations fill the tables by name, by type id and by member name. SetField and
 * Handle then ask the component's own type and, if that doesn't know the member, the registered
 * types it derives from; the bases found are remembered for the next call.
 */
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
    // Points into byName, whose elements keep their address when the map grows.
    std::unordered_map<std::type_index, const ComponentType*> byId;
    struct Member {
        std::vector<const ComponentType*> owners;  // the types that list a field or handler of that name
        // Those of them that a type is derived from, found when first asked for.
        std::unordered_map<const ComponentType*, std::vector<const ComponentType*>> bases;
    };
    std::unordered_map<std::string_view, Member> members;
};
// Registrations run while the statics of many files are set up, in no order to rely on, so the
// tables are created by whichever call comes first.
Types& All() {
    static Types types;
    return types;
}

// A glance that spares most of the dear look at what the component is derived from.
bool MayBeBase(const ComponentType& type, const ComponentType& of) {
    // A derived object holds its base whole and inherits its overrides: a type of 200 bytes can't
    // be the base of one of 160, nor one that draws the base of one that doesn't.
    return &type != &of && type.size <= of.size && type.ticks <= of.ticks && type.draws <= of.draws;
}

// Asks the component's own type first, then those that it is derived from.
template <class Ask>
FieldResult AskTypes(const Component& component, std::string_view member, Ask&& ask) {
    auto result = ask(component.Type());
    auto known = All().members.find(member);
    // Only NoSuchField leads on to the bases. A BadValue from the component's own type is final,
    // so a base can't take a value that the nearer type refused.
    if (result != FieldResult::NoSuchField || known == All().members.end()) return result;
    // Kept per member and component type, so the dynamic casts in fits run once for each such
    // pair, not at every field set. The bases are asked in order of registration, not of nearness.
    auto [bases, isNew] = known->second.bases.try_emplace(&component.Type());
    if (isNew)
        for (auto* type : known->second.owners)
            if (MayBeBase(*type, component.Type()) && type->fits(component)) bases->second.push_back(type);
    for (auto* type : bases->second) {
        result = ask(*type);
        if (result != FieldResult::NoSuchField) break;
    }
    return result;
}

}  // namespace

void RegisterRecord(RecordType type) {
    // Namespaces are cut from names, so game::Burn and ui::Burn would clash here. Thrown from a
    // static's initializer, this ends the program at its start.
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
    // Fields and handlers share one index, which lets AskTypes serve both SetField and Handle.
    for (auto list : {type.fieldNames, type.handlerNames})
        while (!list.empty()) All().members[CutFirst(list)].owners.push_back(&place->second);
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
    return AskTypes(component, name, [&](auto& type) { return type.setField(component, name, input); });
}

std::vector<std::string> UnboundFields(Component& component) {
    std::vector<std::string> names;
    FieldInput input;
    input.unbound = &names;
    // There is no member name to look up, so every registered type is tried, and the types that
    // fit add to the same list. The map has no order, so neither do the names.
    for (auto& [name, type] : All().byName)
        if (type.fits(component)) type.setField(component, "", input);
    return names;
}

// With call false nothing runs, but the argument is still parsed: Set means that a handler takes
// it, BadValue that the handler exists but the argument doesn't fit, NoSuchField that no type
// asked has it.
FieldResult Handle(Component& component, std::string_view name, const std::string& argument, bool call) {
    return AskTypes(component, name, [&](auto& type) { return type.handle(component, name, argument, call); });
}

}  // namespace engine
