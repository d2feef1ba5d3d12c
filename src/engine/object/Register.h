#pragma once
// What templates know of each component type: its name, and how to make it, set its fields and call its handlers.
// COMPONENT(ShopDialog) in the type's .cpp is all it takes, and RECORD(Burn) for a record (Record.h).

#include <functional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "FieldInput.h"
#include "Object.h"

namespace engine {

struct ComponentType {
    std::string name;
    const std::type_info* id;
    Component* (*make)();
    bool (*fits)(const Component&);  // is it one of this type, or of one derived from it?
    FieldResult (*setField)(Component&, std::string_view name, const FieldInput& input);
    FieldResult (*handle)(Component&, std::string_view name, const std::string& argument, bool call);
    std::string_view fieldNames, handlerNames;  // as they are listed, with commas
    bool ticks, draws;
    size_t size;
};

struct RecordType {
    std::string name;
    SharedRecord (*make)();
    FieldResult (*setField)(void* record, std::string_view name, const FieldInput& input);
};

void RegisterRecord(RecordType type);
const RecordType* FindRecordType(std::string_view name);

void RegisterComponent(ComponentType type);
const ComponentType* FindComponentType(std::string_view name);

// Over the component's own type and every registered type it derives from.
FieldResult SetField(Component& component, std::string_view name, const FieldInput& input);
// The references that its template should have set and didn't, except those marked OPTIONAL.
std::vector<std::string> UnboundFields(Component& component);
// Calls the function, or only tells whether there is one that can be called so.
FieldResult Handle(Component& component, std::string_view name, const std::string& argument, bool call);

struct Handlers {
    template <class T>
    static FieldResult Handle(Component& component, std::string_view name, const std::string& argument, bool call) {
        auto result = FieldResult::NoSuchField;
        static_cast<T&>(component).EachHandler([&](std::string_view known, auto function) {
            if (known != name) return false;
            bool fits = Call(static_cast<T&>(component), function, argument, call);
            result = fits ? FieldResult::Set : FieldResult::BadValue;
            return true;
        });
        return result;
    }
    template <class T>
    static constexpr std::string_view NamesOf() {
        return T::HandlerNames();
    }

  private:
    template <class T, class C, class R>
    static bool Call(T& component, R (C::*function)(), const std::string& argument, bool call) {
        if (call) (component.*function)();
        return argument.empty();
    }
    template <class T, class C, class R, class A>
    static bool Call(T& component, R (C::*function)(A), const std::string& argument, bool call) {
        std::remove_cvref_t<A> value{};
        bool fits = ParseText(argument, value);
        if (call) (component.*function)(value);
        return fits;
    }
};

// "game::Shop" is called Shop.
inline std::string WithoutNamespace(std::string_view name) { return std::string(name.substr(name.rfind(':') + 1)); }

template <class T>
RecordType DescribeRecord(std::string_view name) {
    return {WithoutNamespace(name), [] { return SharedRecord(std::make_shared<T>()); },
            [](void* record, std::string_view field, const FieldInput& input) {
                return SetFieldOf(*static_cast<T*>(record), field, input);
            }};
}

template <class T>
ComponentType DescribeComponent(std::string_view name) {
    return {WithoutNamespace(name),
            &typeid(T),
            []() -> Component* { return new T; },
            [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; },
            [](Component& component, std::string_view field, const FieldInput& input) {
                return SetFieldOf(static_cast<T&>(component), field, input);
            },
            &Handlers::Handle<T>,
            Fields::NamesOf<T>(),
            Handlers::NamesOf<T>(),
            !std::is_same_v<decltype(&T::FrameTick), void (Component::*)()>,
            !std::is_same_v<decltype(&T::Draw), void (Component::*)(Painter&, const Matrix&, float)>,
            sizeof(T)};
}

// Each registration has a number of its own, as several files may be compiled as one.
#define COMPONENT(Type) REGISTERED(__COUNTER__, RegisterComponent(::engine::DescribeComponent<Type>(#Type)))
#define RECORD(Type) REGISTERED(__COUNTER__, RegisterRecord(::engine::DescribeRecord<Type>(#Type)))
#define REGISTERED(number, call) REGISTERED_(number, call)
#define REGISTERED_(number, call) [[maybe_unused]] static const bool registered_##number = (::engine::call, true);

}  // namespace engine
