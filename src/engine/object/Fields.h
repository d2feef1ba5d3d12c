#pragma once
// A type lists its fields and handlers once, beside their declaration. Saving, loading, templates, table rows, copying
// and comparing all walk that list, so nothing can be remembered in one place and forgotten in another.

#include <algorithm>
#include <array>
#include <string>
#include <string_view>
#include <type_traits>

#include "ForEach.h"

namespace engine {

// The names a walk sees are cut from the list's own text.
#define FIELDS(...)                                                         \
    friend struct ::engine::Fields;                                         \
    static constexpr std::string_view FieldNames() { return #__VA_ARGS__; } \
    template <class V>                                                      \
    void EachField([[maybe_unused]] V&& visit_) {                           \
        visit_(__VA_ARGS__);                                                \
    }

// References that a template may leave out: OPTIONAL(mHint). A test asks for all others.
#define OPTIONAL(...) \
    bool IsOptional(const void* field_) const { return FOR_EACH(OPTIONAL_ENTRY, __VA_ARGS__) false; }
#define OPTIONAL_ENTRY(field) field_ == &field ||

template <class T>
struct BaseFields {};
// A derived record names its base first: FIELDS(Base<HeroBaseInfo>, isNew)
template <class T>
inline constexpr BaseFields<T> Base{};

// Takes the first name off "taskID, times, taskStatus".
constexpr std::string_view CutFirst(std::string_view& names) {
    size_t end = std::min(names.find(','), names.size());
    std::string_view name = names.substr(0, end);
    names.remove_prefix(std::min(end + 1, names.size()));
    while (!name.empty() && name.front() == ' ') name.remove_prefix(1);
    while (!name.empty() && name.back() == ' ') name.remove_suffix(1);
    return name;
}

struct Fields {
    // Calls visit(name, field) for each listed field, those of a named base included.
    template <class T, class V>
    static void Each(T& object, V&& visit) {
        object.EachField([&]<class... F>(F&&... fields) {
            [[maybe_unused]] static constexpr auto names = Cut<sizeof...(F)>(T::FieldNames());
            [[maybe_unused]] size_t i = 0;
            (One(&object, visit, names[i++], fields), ...);
        });
    }

    template <class T>
    static constexpr std::string_view NamesOf() {
        return T::FieldNames();
    }

    template <class T>
    static bool IsOptional(const T& object, const void* field) {
        if constexpr (requires { object.IsOptional(field); })
            return object.IsOptional(field);
        else
            return false;
    }

  private:
    template <size_t count>
    static constexpr std::array<std::string_view, count> Cut(std::string_view list) {
        std::array<std::string_view, count> names;
        for (auto& name : names) name = CutFirst(list);
        return names;
    }
    template <class V, class F>
    static void One(void*, V& visit, std::string_view name, F& field) {
        visit(name, field);
    }
    template <class T, class V, class B>
    static void One(T* object, V& visit, std::string_view, const BaseFields<B>&) {
        Each(static_cast<B&>(*object), visit);
    }
};

// A record: a type whose field list is public.
template <class T>
concept HasFields = requires(T& object) { object.EachField([](auto&&...) {}); };

}  // namespace engine
