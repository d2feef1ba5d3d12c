#include "Archive.h"

#include <cxxabi.h>

#include <cmath>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace engine {

namespace {

// Fields keep their order, and floats are 32 bits wide, so that their shortest text is written.
using Json =
    nlohmann::basic_json<nlohmann::ordered_map, std::vector, std::string, bool, std::int64_t, std::uint64_t, float>;

constexpr int kFormat = 1;

std::vector<SavedKind>& SavedKinds() {
    static std::vector<SavedKind> kinds;
    return kinds;
}

template <class F>
const SavedKind* FindKind(F fits) {
    for (auto& kind : SavedKinds())
        if (fits(kind)) return &kind;
    return nullptr;
}

// The pointer type under which a record was shared; a base of it would lose fields.
const std::type_info* PointerType(const SharedRecord& shared) {
    try {
        shared.throwPointer(shared.record.get());
    } catch (...) {
        return abi::__cxa_current_exception_type();
    }
    return nullptr;
}

class JsonArchive : public Archive {
  public:
    explicit JsonArchive(const std::string& kind) : Archive(false) {
        Go("", mRoot);
        if (kind.empty()) return;
        mRoot = Json::object({{"kind", kind}, {"fmt", kFormat}});
        Enter("data");
    }
    JsonArchive(std::string_view text, const std::string& kind) : Archive(true) {
        try {
            mRoot = Json::parse(text);
        } catch (const Json::exception& failure) {
            throw std::runtime_error(failure.what());
        }
        Go("", mRoot);
        if (kind.empty()) return;
        Record();
        if (mRoot.value("fmt", Json()) != kFormat) Fail("the text is not of a format known here");
        if (mRoot.value("kind", Json()) != kind) Fail("the text holds another kind than " + kind);
        if (!Enter("data")) Fail("the text holds no data");
    }

    void Exchange(bool& value) override { Plain(value, Here().is_boolean(), "yes or no"); }
    void Exchange(int64_t& value) override {
        Plain(value, Here().is_number_integer(), "a whole number");
        if (Here().is_number_unsigned() && Here().get<uint64_t>() > INT64_MAX) Fail("a number is out of range");
    }
    void Exchange(uint64_t& value) override { Plain(value, Here().is_number_unsigned(), "a whole number from 0 on"); }
    void Exchange(std::string& value) override { Plain(value, Here().is_string(), "a text"); }
    void Exchange(float& value) override {
        // JSON has no numbers for infinity and the like, so these are texts.
        if (!Reading() && !std::isfinite(value))
            Here() = std::isnan(value) ? "nan" : value > 0 ? "inf" : "-inf";
        else if (Here() == "nan")
            value = NAN;
        else if (Here() == "inf")
            value = INFINITY;
        else if (Here() == "-inf")
            value = -INFINITY;
        else
            Plain(value, Here().is_number(), "a number");
    }
    void Exchange(Value& value) override {
        if (Reading()) {
            switch (Here().type()) {
                case Json::value_t::boolean:
                    return ExchangeAs<bool>(value);
                case Json::value_t::number_unsigned:
                case Json::value_t::number_integer:
                    return ExchangeAs<int64_t>(value);
                case Json::value_t::number_float:
                    return ExchangeAs<float>(value);
                case Json::value_t::string:
                    return ExchangeAs<std::string>(value);
                default:
                    return ExchangeRecord(value);
            }
        }
        if (value.Is<bool>()) return ExchangeAs<bool>(value);
        if (value.Is<int64_t>()) return ExchangeAs<int64_t>(value);
        if (value.Is<float>() && std::isfinite(value.Get<float>())) return ExchangeAs<float>(value);
        if (value.Is<std::string>()) return ExchangeAs<std::string>(value);
        if (!value.Empty()) ExchangeRecord(value);
    }
    void Null() override { Here() = nullptr; }

    void Record() override {
        if (!Reading())
            Here() = Json::object();
        else if (!Here().is_object())
            Fail("there should be a record here");
    }
    bool Enter(std::string_view field) override {
        if (!Reading()) return Go(field, Here()[std::string(field)]);
        auto found = Here().find(std::string(field));
        return found != Here().end() && !found->is_null() && Go(field, *found);
    }
    size_t List(size_t size) override {
        if (!Reading())
            Here() = Json::array_t(size);
        else if (!Here().is_array())
            Fail("there should be a list here");
        return Here().size();
    }
    bool EnterItem(const char*) override {
        Json& item = Here()[mPath.back().nextItem++];
        return !(Reading() && item.is_null()) && Go("", item);
    }
    void Leave() override { mPath.pop_back(); }

    // A broken character must not keep a whole record from being saved: it is replaced.
    std::string Text() override { return mRoot.dump(-1, ' ', false, Json::error_handler_t::replace); }

    void Fail(const std::string& why) override {
        std::string path;
        for (size_t i = 1; i < mPath.size(); i++) {
            if (mPath[i].field.empty())
                path += "[" + std::to_string(mPath[i - 1].nextItem - 1) + "]";
            else
                path += "/" + std::string(mPath[i].field);
        }
        throw std::runtime_error(path.empty() ? why : path + ": " + why);
    }

  private:
    struct Place {
        std::string_view field;  // empty for the items of a list
        Json* value;
        size_t nextItem = 0;
    };

    Json& Here() { return *mPath.back().value; }
    bool Go(std::string_view field, Json& value) {
        mPath.push_back({field, &value});
        return true;
    }
    template <class T>
    void Plain(T& value, bool fits, const char* expected) {
        if (!Reading())
            Here() = value;
        else if (fits)
            value = Here().get<T>();
        else
            Fail(std::string("there should be ") + expected + " here");
    }
    template <class T>
    void ExchangeAs(Value& value) {
        T held = Reading() ? T() : value.Get<T>();
        Exchange(held);
        value = held;
    }
    void ExchangeRecord(Value& value) {
        const SavedKind* kind = nullptr;
        if (Reading()) {
            Record();
            std::string name;
            if (Enter("kind")) Exchange(name), Leave();
            kind = FindKind([&](auto& k) { return k.name == name; });
        } else if (value.Is<SharedRecord>()) {
            auto shared = value.Get<SharedRecord>();
            if (!shared.record) return;
            auto* pointer = PointerType(shared);
            kind = FindKind([&](auto& k) { return k.pointer == *pointer; });
            if (kind) Here() = Json::object({{"kind", kind->name}});
        }
        if (!kind) Fail("a value is of a kind that is not saved");
        if (!Enter("data")) Fail("a record has no data");
        kind->exchange(*this, value);
        Leave();
    }

    Json mRoot;
    std::vector<Place> mPath;
};

template <class... T>
void ExchangeParts(Archive& archive, T&... parts) {
    archive.ListOf(sizeof...(parts));
    (ExchangeItem(archive, parts), ...);
}

}  // namespace

std::unique_ptr<Archive> WriteJson(const std::string& kind) { return std::make_unique<JsonArchive>(kind); }
std::unique_ptr<Archive> ReadJson(std::string_view text, const std::string& kind) {
    return std::make_unique<JsonArchive>(text, kind);
}

void Exchange(Archive& archive, Vec2& value) { ExchangeParts(archive, value.x, value.y); }
void Exchange(Archive& archive, Vec3& value) { ExchangeParts(archive, value.x, value.y, value.z); }
void Exchange(Archive& archive, Colour& value) { ExchangeParts(archive, value.r, value.g, value.b, value.a); }

std::string PlainName(const std::type_info& type) {
    std::unique_ptr<char, void (*)(void*)> whole(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                 std::free);
    std::string name = whole ? whole.get() : type.name();
    return name.substr(name.rfind(':') + 1);
}

bool AddSavedKind(SavedKind kind) {
    SavedKinds().push_back(std::move(kind));
    return true;
}

}  // namespace engine
