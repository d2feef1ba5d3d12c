#pragma once
// One value of any kind: what dialogs are opened with and what messages carry. Whole numbers and enums of every width
// are kept as one kind, so that a reader gets any width that holds the number, or a float; any other mismatch throws.

#include <any>
#include <memory>
#include <stdexcept>
#include <string>
#include <utility>
#include <variant>

#include "OrderedMap.h"
#include "Ref.h"

namespace engine {

struct WrongType : std::runtime_error {
    WrongType(const std::string& held, const std::type_info& asked);
};

// A shared record that reads as its own class and as every base of it.
struct SharedRecord {
    std::shared_ptr<void> record;
    const std::type_info* type = nullptr;
    void (*throwPointer)(void*) = nullptr;

    SharedRecord() = default;
    template <class T>
    explicit SharedRecord(std::shared_ptr<T> shared)
        : record(std::move(shared)), type(&typeid(T)), throwPointer([](void* p) { throw static_cast<T*>(p); }) {}

    template <class T>
    std::shared_ptr<T> As() const {
        if (!record) return nullptr;
        if (*type == typeid(T)) return std::static_pointer_cast<T>(record);
        try {
            throwPointer(record.get());
        } catch (T* pointer) {  // C++'s own way to ask "is it a T?" without knowing what it is
            return std::shared_ptr<T>(record, pointer);
        } catch (...) {
        }
        return nullptr;
    }
};

class Value {
  public:
    Value() = default;
    Value(std::nullptr_t) {}
    Value(bool v) : mHeld(v) {}
    Value(float v) : mHeld(v) {}
    Value(const char* v) : mHeld(std::string(v)) {}
    Value(std::string v) : mHeld(std::move(v)) {}
    Value(std::string_view v) : mHeld(std::string(v)) {}
    template <class T>
        requires((std::is_integral_v<T> && !std::is_same_v<T, bool>) || std::is_enum_v<T>)
    Value(T v) : mHeld(int64_t(v)) {}
    template <class T>
    Value(const Ref<T>& v) : mHeld(std::any(Ref<Mortal>(v))) {}
    template <class T>
    Value(std::shared_ptr<T> v)
        : mHeld(std::any(SharedRecord(std::const_pointer_cast<std::remove_const_t<T>>(std::move(v))))) {}
    // Vectors, lists, maps, actions: kept as they are, and read as exactly that type.
    template <class T>
        requires(std::is_class_v<T> && !std::is_same_v<T, Value> && !std::is_same_v<T, std::string>)
    Value(T v) : mHeld(std::any(std::move(v))) {}
    Value(double) = delete;  // numbers are single precision
    template <class T>
    Value(T*) = delete;  // write Ref(pointer)

    bool Empty() const { return mHeld.index() == 0; }
    template <class T>
    bool Is() const {
        T unused;
        return Read(unused);
    }
    template <class T>
    T Get() const {
        T out{};
        if (!Read(out)) throw WrongType(Kind(), typeid(T));
        return out;
    }
    template <class T>
    T Get(T missing) const {
        return Empty() ? missing : Get<T>();
    }
    std::string Kind() const;

  private:
    bool Read(bool& out) const { return ReadHeld(out); }
    bool Read(std::string& out) const { return ReadHeld(out); }
    bool Read(float& out) const {
        if (auto* whole = std::get_if<int64_t>(&mHeld)) return out = float(*whole), true;
        return ReadHeld(out);
    }
    template <class T>
        requires(std::is_integral_v<T> || std::is_enum_v<T>)
    bool Read(T& out) const {
        auto* whole = std::get_if<int64_t>(&mHeld);
        if (!whole) return false;
        out = T(*whole);
        return std::cmp_equal(Whole(out), *whole);
    }
    template <class T>
    static auto Whole(T value) {
        if constexpr (std::is_enum_v<T>)
            return std::underlying_type_t<T>(value);
        else
            return value;
    }
    template <class T>
    bool Read(Ref<T>& out) const {
        Ref<Mortal> held;
        if (!ReadAny(held)) return false;
        out = dynamic_cast<T*>(held.get());
        return out || !held;
    }
    template <class T>
    bool Read(std::shared_ptr<T>& out) const {
        SharedRecord held;
        if (!ReadAny(held)) return false;
        out = held.As<std::remove_const_t<T>>();
        return out || !held.record;
    }
    template <class T>
        requires std::is_class_v<T>
    bool Read(T& out) const {
        return ReadAny(out);
    }
    template <class T>
    bool ReadHeld(T& out) const {
        if (auto* held = std::get_if<T>(&mHeld)) return out = *held, true;
        return false;
    }
    template <class T>
    bool ReadAny(T& out) const {
        auto* any = std::get_if<std::any>(&mHeld);
        auto* held = any ? std::any_cast<T>(any) : nullptr;
        if (held) out = *held;
        return held;
    }

    std::variant<std::monostate, bool, int64_t, float, std::string, std::any> mHeld;
};

using Parameters = OrderedMap<std::string, Value>;

}  // namespace engine
