#pragma once
// How a template's texts, elements and objects become the fields of components and records.

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "../assets/Asset.h"
#include "Element.h"
#include "Event.h"
#include "Fields.h"
#include "Object.h"
#include "OrderedMap.h"
#include "Parse.h"
#include "Record.h"

namespace engine {

enum class FieldResult { Set, NoSuchField, BadValue };

// One of: an attribute's text, an object bound to the field, a template inside the template, or a child element that
// describes a record.
struct FieldInput {
    std::string_view text;
    Object* bound = nullptr;
    std::shared_ptr<const Asset> part;
    const Element* element = nullptr;
    bool ask = false;                             // only whether there is such a field
    std::vector<std::string>* unbound = nullptr;  // sets nothing, and gathers the references without a target
    const std::function<Object*(std::string_view)>* byId = nullptr;  // finds the object of "#id" in the same file
    // The function that an attribute names; it is called with what the event tells, unless the attribute says with what.
    const std::function<Action<std::string>(std::string_view call)>* handler = nullptr;
};

// Sets the field of that name in anything with a field list.
template <class T>
FieldResult SetFieldOf(T& owner, std::string_view name, const FieldInput& input);

namespace detail {

template <class T>
inline constexpr bool isShared = false;
template <class T>
inline constexpr bool isShared<std::shared_ptr<T>> = true;
template <class T>
inline constexpr bool isRef = false;
template <class T>
inline constexpr bool isRef<Ref<T>> = true;
template <class T>
inline constexpr bool isMap = false;
template <class K, class V>
inline constexpr bool isMap<OrderedMap<K, V>> = true;
template <class T>
inline constexpr bool isVector = false;
template <class T>
inline constexpr bool isVector<std::vector<T>> = true;

template <class T>
bool IsUnbound(const T& field) {
    if constexpr (isRef<T>)
        return !field;
    else if constexpr (requires { field.IsUnbound(); })
        return field.IsUnbound();
    else if constexpr (isVector<T>)
        if constexpr (isRef<typename T::value_type>) return field.empty();
    return false;
}

template <class T>
bool Assign(Ref<T>& field, const FieldInput& input) {
    Object* object = input.bound;
    if (!object && input.byId && input.text.starts_with('#')) object = (*input.byId)(input.text.substr(1));
    if (!object) return false;
    if constexpr (std::is_same_v<T, Object>)
        field = object;
    else
        field = object->Get<T>();
    return bool(field);
}

// What is loaded by path is shared by all, so only const fields can name one.
template <class T>
bool Assign(std::shared_ptr<T>& field, const FieldInput& input) {
    using Plain = std::remove_const_t<T>;
    if (input.element) {
        auto made = MakeRecords(*input.element, input);
        field = made.size() == 1 ? made[0].As<Plain>() : nullptr;
    } else if constexpr (std::is_const_v<T>) {
        if constexpr (std::is_base_of_v<Asset, T>) field = std::dynamic_pointer_cast<T>(input.part);
        if (!input.part) field = LoadAsset<Plain>(input.text);
    }
    return field != nullptr;
}

template <class... Args>
bool Assign(Event<Args...>& field, const FieldInput& input) {
    if (!input.handler) return false;
    field.Add(
        Always([call = (*input.handler)(input.text)](Args... args) { call((std::string() + ... + ToText(args))); }));
    return true;
}

// Reads the element's attributes and children into the record and reports what doesn't fit.
void ReadElement(const Element& element, const std::function<FieldResult(std::string_view, const FieldInput&)>& set,
                 const FieldInput& around);

template <class T>
bool Assign(T& field, const FieldInput& input) {
    if constexpr (isVector<T>) {
        using Item = typename T::value_type;
        if constexpr (isShared<Item>)
            if (input.element) {
                bool all = true;
                for (auto& record : MakeRecords(*input.element, input)) {
                    field.push_back(record.As<std::remove_const_t<typename Item::element_type>>());
                    if (!field.back()) field.pop_back(), all = false;
                }
                return all;
            }
        if constexpr (isRef<Item> || isShared<Item> || HasFields<Item>) {
            if (input.text.empty()) {
                Item item{};
                bool set = Assign(item, input);
                if (set) field.push_back(std::move(item));
                return set;
            }
            field.clear();
            bool all = true;
            for (auto part : Split(input.text, ';')) {
                FieldInput one = input;
                one.text = part;
                Item item{};
                all &= Assign(item, one);
                field.push_back(std::move(item));
            }
            return all;
        } else {
            return !input.bound && !input.element && ParseText(input.text, field);
        }
    } else if constexpr (isMap<T>) {  // <mPrices key="Gold" value="3"/>
        typename T::iterator::value_type entry{};
        return input.element &&
               ParseText(input.element->Attribute("key"),
                         const_cast<std::remove_const_t<decltype(entry.first)>&>(entry.first)) &&
               ParseText(input.element->Attribute("value"), entry.second) && field.Add(entry.first, entry.second);
    } else if constexpr (requires { field.Bind(input); }) {
        return field.Bind(input);  // it takes several things of a template
    } else if constexpr (HasFields<T>) {
        if constexpr (requires { ParseText(input.text, field); })
            if (!input.element) return ParseText(input.text, field);
        if (!input.element) return false;
        ReadElement(
            *input.element,
            [&](std::string_view name, const FieldInput& inner) { return SetFieldOf(field, name, inner); }, input);
        return true;
    } else if constexpr (requires { ParseText(input.text, field); }) {
        return !input.bound && !input.element && ParseText(input.text, field);
    } else {
        return false;  // a field that only code sets
    }
}

}  // namespace detail

template <class T>
FieldResult SetFieldOf(T& owner, std::string_view name, const FieldInput& input) {
    auto result = FieldResult::NoSuchField;
    Fields::Each(owner, [&](std::string_view known, auto& field) {
        if (input.unbound) {
            if (detail::IsUnbound(field) && !Fields::IsOptional(owner, &field)) input.unbound->emplace_back(known);
        } else if (known == name && result == FieldResult::NoSuchField)
            result = input.ask || detail::Assign(field, input) ? FieldResult::Set : FieldResult::BadValue;
    });
    return result;
}

// The root element's attributes and children become the fields of a record: how settings are read. False when there is
// no such file, or it is broken.
template <class T>
bool ReadRecord(std::string_view path, T& record) {
    auto file = ReadElements(path);
    if (!file) return false;
    Element root = RootOf(*file);
    FieldInput input;
    input.element = &root;
    return detail::Assign(record, input);
}

}  // namespace engine
