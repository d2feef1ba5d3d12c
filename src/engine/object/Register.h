#pragma once
// What templates know of each component type: its name, and how to make it, set its fields and call its handlers.
// COMPONENT(ShopDialog) in the type's .cpp is all it takes.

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
    // Calls the handler; without an argument text it only tells whether there is one.
    bool (*handle)(Component&, std::string_view name, const std::string* argument);
    bool ticks, draws;
};

void RegisterComponent(ComponentType type);
const ComponentType* FindComponentType(std::string_view name);

// Over the component's own type and every registered type it derives from.
FieldResult SetField(Component& component, std::string_view name, const FieldInput& input);
bool HasHandler(Component& component, std::string_view name);
void CallHandler(Component& component, std::string_view name, const std::string& argument);

struct Handlers {
    template <class T>
    static bool Handle(Component& component, std::string_view name, const std::string* argument) {
        return static_cast<T&>(component).EachHandler([&](std::string_view known, auto function) {
            if (known != name) return false;
            if (argument) Call(static_cast<T&>(component), function, *argument);
            return true;
        });
    }

  private:
    template <class T, class C, class R>
    static void Call(T& component, R (C::*function)(), const std::string&) {
        (component.*function)();
    }
    template <class T, class C, class R, class A>
    static void Call(T& component, R (C::*function)(A), const std::string& argument) {
        std::remove_cvref_t<A> value{};
        ParseText(argument, value);
        (component.*function)(value);
    }
};

template <class T>
ComponentType DescribeComponent(std::string_view name) {
    if (size_t colons = name.rfind(':'); colons != std::string_view::npos) name.remove_prefix(colons + 1);
    return {std::string(name),
            &typeid(T),
            []() -> Component* { return new T; },
            [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; },
            [](Component& component, std::string_view field, const FieldInput& input) {
                return SetFieldOf(static_cast<T&>(component), field, input);
            },
            &Handlers::Handle<T>,
            !std::is_same_v<decltype(&T::FrameTick), void (Component::*)()>,
            !std::is_same_v<decltype(&T::Draw), void (Component::*)(Painter&, const Matrix&, float)>};
}

#define COMPONENT(Type)                                                      \
    [[maybe_unused]] static const bool CONCAT_LINE(registered_, __LINE__) =  \
        (::engine::RegisterComponent(::engine::DescribeComponent<Type>(#Type)), true);
#define CONCAT_LINE(a, b) CONCAT_LINE_(a, b)
#define CONCAT_LINE_(a, b) a##b

}  // namespace engine
