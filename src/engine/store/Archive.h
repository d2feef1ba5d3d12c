#pragma once
// Saving and loading. One walk over a type's field list does both: Exchange(archive, value) writes the value, or reads
// it, whichever the archive is for. What is missing in a text keeps its default; anything wrong in it fails the whole
// read, so that nobody ever gets a half-read record.

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "../object/Fields.h"
#include "../object/Geometry.h"
#include "../object/OrderedMap.h"
#include "../object/Value.h"

namespace engine {

// A place in a tree of records and lists. All formats look like this; their libraries stay in the source files.
class Archive {
  public:
    virtual ~Archive() = default;
    bool Reading() const { return mReading; }

    virtual void Exchange(bool& value) = 0;
    virtual void Exchange(int64_t& value) = 0;
    virtual void Exchange(uint64_t& value) = 0;
    virtual void Exchange(float& value) = 0;
    virtual void Exchange(std::string& value) = 0;
    virtual void Exchange(Value& value) = 0;
    virtual void Null() = 0;  // for writing: nothing is here

    // The value here is a record: go into its fields by name.
    virtual void Record() = 0;
    // False when there is nothing to read: then keep the default, and do not leave.
    virtual bool Enter(std::string_view field) = 0;
    // The value here is a list of this size, or of the size that is answered when reading: go through its items in
    // order.
    virtual size_t List(size_t size) = 0;
    virtual bool EnterItem(const char* name = "item") = 0;  // the name is for formats whose items have one
    virtual void Leave() = 0;

    virtual std::string Text() = 0;  // all that was written
    [[noreturn]] virtual void Fail(const std::string& why) = 0;

    void ListOf(size_t size) {
        if (List(size) != size) Fail("a list has the wrong number of items");
    }

  protected:
    explicit Archive(bool reading) : mReading(reading) {}

  private:
    bool mReading;
};

// JSON: {"kind":"UserModel","fmt":1,"data":{…}}, or only the data where no kind is given.
std::unique_ptr<Archive> WriteJson(const std::string& kind);
std::unique_ptr<Archive> ReadJson(std::string_view text, const std::string& kind);

inline void Exchange(Archive& archive, std::string& value) { archive.Exchange(value); }
inline void Exchange(Archive& archive, Value& value) { archive.Exchange(value); }
void Exchange(Archive& archive, Vec2& value);
void Exchange(Archive& archive, Vec3& value);
void Exchange(Archive& archive, Colour& value);

template <class T>
    requires std::is_arithmetic_v<T> || std::is_enum_v<T>
void Exchange(Archive& archive, T& value) {
    if constexpr (requires { archive.Exchange(value); }) {
        archive.Exchange(value);
    } else {  // the other whole numbers, and enums by their numbers, also those that no member has
        using Wide = std::conditional_t<std::is_unsigned_v<T>, uint64_t, int64_t>;
        auto wide = Wide(value);
        archive.Exchange(wide);
        value = T(wide);
        if (Wide(value) != wide) archive.Fail("a number is out of range");
    }
}

template <HasFields T>
void Exchange(Archive& archive, T& record) {
    archive.Record();
    Fields::Each(record, [&archive](std::string_view name, auto& field) {
        if (!archive.Enter(name)) return;
        Exchange(archive, field);
        archive.Leave();
    });
}

template <class T>
void Exchange(Archive& archive, std::optional<T>& value) {
    if (archive.Reading()) value.emplace();
    if (value)
        Exchange(archive, *value);
    else
        archive.Null();
}

template <class T>
void ExchangeItem(Archive& archive, T& item, const char* name = "item") {
    if (!archive.EnterItem(name)) return;
    Exchange(archive, item);
    archive.Leave();
}

template <class T>
void Exchange(Archive& archive, std::vector<T>& list) {
    size_t size = archive.List(list.size());
    if (archive.Reading()) list = std::vector<T>(size);
    for (T& item : list) ExchangeItem(archive, item);
}

template <class K, class V>
void Exchange(Archive& archive, OrderedMap<K, V>& map) {  // a list of pairs, which keeps the order
    auto pair = [&archive](K& key, V& value) {
        if (!archive.EnterItem()) archive.Fail("a map has an empty entry");
        archive.ListOf(2);
        ExchangeItem(archive, key);
        ExchangeItem(archive, value);
        archive.Leave();
    };
    size_t size = archive.List(map.size());
    if (!archive.Reading()) {
        for (auto& [key, value] : map) pair(const_cast<K&>(key), value);
        return;
    }
    map.clear();
    while (size--) {
        K key{};
        V value{};
        pair(key, value);
        if (!map.Add(std::move(key), std::move(value))) archive.Fail("a map has a key twice");
    }
}

// The name under which a kind of object is stored.
std::string PlainName(const std::type_info& type);
template <class T>
std::string KindName(const T*) {
    if constexpr (std::is_same_v<T, std::string>)
        return "string";
    else if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>)
        return (std::is_signed_v<T> ? "int" : "uint") + std::to_string(sizeof(T) * 8);
    else
        return PlainName(typeid(T));
}
template <class T>
std::string KindName(const std::vector<T>*) {
    return "list." + KindName((T*)nullptr);
}
template <class K, class V>
std::string KindName(const OrderedMap<K, V>*) {
    return "map." + KindName((K*)nullptr) + "." + KindName((V*)nullptr);
}

template <class T>
std::string Save(const T& object) {
    auto archive = WriteJson(KindName(&object));
    Exchange(*archive, const_cast<T&>(object));  // writing changes nothing
    return archive->Text();
}

// Throws when the text is damaged or holds another kind.
template <class T>
T Load(std::string_view text) {
    T object{};
    auto archive = ReadJson(text, KindName(&object));
    Exchange(*archive, object);
    return object;
}

// Whether all fields are equal, maps also in their order.
template <class T>
bool Equal(const T& a, const T& b) {
    return Save(a) == Save(b);
}

// Shares nothing with the original, not even the records inside a Value.
template <class T>
T Copy(const T& object) {
    return Load<T>(Save(object));
}

// SAVED_RECORD(HeroBaseInfo), in a .cpp, lets a Value that holds such a record be saved.
struct SavedKind {
    std::string name;
    const std::type_info& type;
    void (*exchange)(Archive&, Value&);
};
bool AddSavedKind(SavedKind kind);

template <class T>
void ExchangeShared(Archive& archive, Value& value) {
    auto record = archive.Reading() ? std::make_shared<T>() : value.Get<std::shared_ptr<T>>();
    Exchange(archive, *record);
    if (archive.Reading()) value = record;
}

#define SAVED_RECORD(Type)                            \
    [[maybe_unused]] static const bool sSaved##Type = \
        ::engine::AddSavedKind({#Type, typeid(Type), ::engine::ExchangeShared<Type>});

}  // namespace engine
