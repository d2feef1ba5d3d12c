/*
 * Writes records straight to JSON text, and reads them back from a parsed JSON tree. Both sides
 * keep a stack of places: Enter and EnterItem push one, the calls that follow work on the top, and
 * Leave pops it. The stack also gives a failure its path. Shared records inside a Value go through
 * one registry, filled by AddSavedKind, which must know their kind before the walk meets them.
 */
#include "Archive.h"

#include <cxxabi.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "../net/Json.h"

namespace engine {

namespace {

// Fields keep their order, and floats are 32 bits wide, so that their shortest text is written.
using SavedJson =
    nlohmann::basic_json<nlohmann::ordered_map, std::vector, std::string, bool, std::int64_t, std::uint64_t, float>;

// Reading compares it for equality, so raising it alone makes texts that carry the earlier number
// fail to load.
constexpr int kFormat = 1;

// Built on the first call, so the statics of SAVED_RECORD can add to it from any source file, in
// whatever order those are initialised.
std::vector<SavedKind>& SavedKinds() {
    static std::vector<SavedKind> kinds;
    return kinds;
}

// The first match wins. The pointer goes into the vector, so it holds only until the next
// AddSavedKind.
template <class F>
const SavedKind* FindKind(F fits) {
    for (auto& kind : SavedKinds())
        if (fits(kind)) return &kind;
    return nullptr;
}

class JsonArchive : public Archive {
  public:
    using Archive::Archive;
    // Builds the path from the stack, without the root. An item has no name, so its number comes
    // from its parent's count, which was already raised on entering: the second item of a field a
    // under data gives /data/a[1].
    void Fail(const std::string& why) override {
        std::string path;
        for (size_t i = 1; i < mPath.size(); i++) {
            if (mPath[i].field.empty())
                path += "[" + std::to_string(mPath[i - 1].items - 1) + "]";
            else
                path += "/" + std::string(mPath[i].field);
        }
        throw std::runtime_error(path.empty() ? why : path + ": " + why);
    }

  protected:
    // The field is a view, not a copy, so the name given to Enter must live until Leave.
    struct Place {
        std::string_view field;      // empty for the items of a list
        SavedJson* value = nullptr;  // for reading
        size_t start = 0;            // for writing: where its text begins, and what ends it
        char end = 0;
        size_t items = 0;  // so far
    };
    Place& Here() { return mPath.back(); }

    std::vector<Place> mPath;
};

// The text grows as the record is walked: the game waits for its save, and a tree of nodes takes several times as long.
class JsonWriter : public JsonArchive {
  public:
    // Leaves the root and its data open, so that the walk writes straight into data; Text closes
    // them. An int32_t of 5 becomes {"kind":"int32","fmt":1,"data":5}.
    explicit JsonWriter(const std::string& kind) : JsonArchive(false) {
        mPath.emplace_back();
        if (kind.empty()) return;
        BeginKind(kind);
        int64_t format = kFormat;
        Enter("fmt"), Exchange(format), Leave();
        Enter("data");
    }

    void Exchange(bool& value) override { mText += value ? "true" : "false"; }
    void Exchange(int64_t& value) override { mText += std::to_string(value); }
    void Exchange(uint64_t& value) override { mText += std::to_string(value); }
    void Exchange(float& value) override {
        // JSON has no numbers for infinity and the like, so these are texts.
        if (std::isfinite(value))
            mText += SavedJson(value).dump();
        else
            mText += std::isnan(value) ? "\"nan\"" : value > 0 ? "\"inf\"" : "\"-inf\"";
    }
    void Exchange(std::string& value) override {
        // Bytes from 128 on fail one of the first two tests, whether char is signed or not, so
        // text beyond ASCII goes to the library, which checks its UTF-8.
        auto isPlain = [](char c) { return c >= ' ' && c < 127 && c != '"' && c != '\\'; };
        // A broken character must not keep a whole record from being saved: it is replaced.
        if (std::all_of(value.begin(), value.end(), isPlain))
            (mText += '"').append(value) += '"';
        else
            mText += SavedJson(value).dump(-1, ' ', false, SavedJson::error_handler_t::replace);
    }
    void Exchange(Value& value) override {
        // A whole number also reads as a float, so int64_t has to be asked first, or 5 would come
        // back as a float. Infinity and NaN end in Fail: they would be written as texts, and a
        // Value that finds a text becomes a string.
        if (value.Is<bool>()) return ExchangeAs<bool>(value);
        if (value.Is<int64_t>()) return ExchangeAs<int64_t>(value);
        if (value.Is<float>() && std::isfinite(value.Get<float>())) return ExchangeAs<float>(value);
        if (value.Is<std::string>()) return ExchangeAs<std::string>(value);
        if (value.Empty()) return;
        const SavedKind* kind = nullptr;
        if (value.Is<SharedRecord>()) {
            auto shared = value.Get<SharedRecord>();
            if (!shared.record) return;
            // Only as what it was shared: a base of it would lose fields.
            kind = FindKind([&](auto& k) { return k.type == *shared.type; });
        }
        if (!kind) Fail("a value is of a kind that is not saved");
        // The brace opened here belongs to the place around the value, and is closed when that
        // place ends.
        BeginKind(kind->name);
        Enter("data");
        kind->exchange(*this, value);
        Leave();
    }
    void Null() override {}  // null where nothing is written

    void Record() override { Begin('{', '}'); }
    bool Enter(std::string_view field) override {
        Go(field);
        ((mText += '"').append(field) += '"') += ':';
        // Go set the start before the name was written. It moves behind the colon, so that End can
        // tell whether a value followed.
        Here().start = mText.size();
        return true;
    }
    size_t List(size_t size) override {
        Begin('[', ']');
        return size;
    }
    bool EnterItem(const char*) override {
        Go("");
        return true;
    }
    void Leave() override {
        End(mText, Here());
        mPath.pop_back();
    }

    std::string Text() override {
        // Closes the open places in a copy, innermost first, so the writer itself can still go on.
        std::string text = mText;
        for (size_t i = mPath.size(); i-- > 0;) End(text, mPath[i]);
        return text;
    }

  private:
    void BeginKind(std::string kind) {
        Record();
        Enter("kind"), Exchange(kind), Leave();
    }
    void Begin(char begin, char end) {
        mText += begin;
        Here().end = end;
    }
    // A list or record gets its closing bracket, even when empty. A place whose text has not grown
    // since its start was given no value, and gets null to keep the JSON valid.
    static void End(std::string& text, const Place& place) {
        if (place.end)
            text += place.end;
        else if (text.size() == place.start)
            text += "null";
    }
    void Go(std::string_view field) {
        // The parent has to be counted before the push, which makes the new place the top.
        if (Here().items++ > 0) mText += ',';
        mPath.push_back({field, nullptr, mText.size()});
    }
    template <class T>
    void ExchangeAs(Value& value) {
        T held = value.Get<T>();
        Exchange(held);
    }

    std::string mText;
};

class JsonReader : public JsonArchive {
  public:
    JsonReader(std::string_view text, const std::string& kind) : JsonArchive(true) {
        try {
            mRoot = SavedJson::parse(text, RefuseDepth);
        } catch (const SavedJson::exception& failure) {
            // The library's exceptions are not runtime_errors; thrown anew, a text that doesn't
            // parse fails with the same type as Fail.
            throw std::runtime_error(failure.what());
        }
        // Places point into mRoot, so the tree must not change during the walk.
        Go("", mRoot);
        if (kind.empty()) return;
        Record();
        // For an absent field value() answers null, so a missing fmt or kind fails like a wrong
        // one. Record comes first because value() throws the library's own exception on anything
        // but an object.
        if (mRoot.value("fmt", SavedJson()) != kFormat) Fail("the text is not of a format known here");
        if (mRoot.value("kind", SavedJson()) != kind) Fail("the text holds another kind than " + kind);
        if (!Enter("data")) Fail("the text holds no data");
    }

    void Exchange(bool& value) override { Plain(value, Now().is_boolean(), "yes or no"); }
    void Exchange(int64_t& value) override {
        Plain(value, Now().is_number_integer(), "a whole number");
        // The parser keeps numbers from 0 on as unsigned, and they pass as integers too:
        // 9223372036854775808 would turn negative without this check.
        if (Now().is_number_unsigned() && Now().get<uint64_t>() > INT64_MAX) Fail("a number is out of range");
    }
    void Exchange(uint64_t& value) override { Plain(value, Now().is_number_unsigned(), "a whole number from 0 on"); }
    void Exchange(std::string& value) override { Plain(value, Now().is_string(), "a text"); }
    void Exchange(float& value) override {
        if (Now() == "nan")
            value = NAN;
        else if (Now() == "inf")
            value = INFINITY;
        else if (Now() == "-inf")
            value = -INFINITY;
        else
            Plain(value, Now().is_number(), "a number");
    }
    void Exchange(Value& value) override {
        // The type in the text decides the type held. The writer gives a float of 2 as 2.0, which
        // therefore comes back as a float and not as a whole number.
        switch (Now().type()) {
            case SavedJson::value_t::boolean:
                return ExchangeAs<bool>(value);
            case SavedJson::value_t::number_unsigned:
            case SavedJson::value_t::number_integer:
                return ExchangeAs<int64_t>(value);
            case SavedJson::value_t::number_float:
                return ExchangeAs<float>(value);
            case SavedJson::value_t::string:
                return ExchangeAs<std::string>(value);
            default:
                break;
        }
        Record();
        std::string name;
        if (Enter("kind")) Exchange(name), Leave();
        // Looked up by the name in the text, so renaming a saved type makes earlier texts fail
        // here.
        auto* kind = FindKind([&](auto& k) { return k.name == name; });
        if (!kind) Fail("a value is of a kind that is not saved");
        if (!Enter("data")) Fail("a record has no data");
        kind->exchange(*this, value);
        Leave();
    }
    void Null() override {}

    void Record() override {
        if (!Now().is_object()) Fail("there should be a record here");
    }
    bool Enter(std::string_view field) override {
        auto found = Now().find(std::string(field));
        // Null counts as missing, since the writer puts it where nothing was written. No place is
        // pushed then.
        return found != Now().end() && !found->is_null() && Go(field, *found);
    }
    size_t List(size_t) override {
        if (!Now().is_array()) Fail("there should be a list here");
        return Now().size();
    }
    bool EnterItem(const char*) override {
        // The count goes up for a null as well, so later items keep their positions: [1,null,3]
        // read into a vector of int gives 1, 0, 3. Callers must not ask for more items than List
        // answered.
        SavedJson& item = Now()[Here().items++];
        return !item.is_null() && Go("", item);
    }
    void Leave() override { mPath.pop_back(); }
    std::string Text() override { return mRoot.dump(); }

  private:
    SavedJson& Now() { return *Here().value; }
    bool Go(std::string_view field, SavedJson& value) {
        mPath.push_back({field, &value});
        return true;
    }
    template <class T>
    void Plain(T& value, bool fits, const char* expected) {
        if (!fits) Fail(std::string("there should be ") + expected + " here");
        value = Now().get<T>();
    }
    template <class T>
    void ExchangeAs(Value& value) {
        T held{};
        Exchange(held);
        value = held;
    }

    SavedJson mRoot;
};

// Stores the parts as a list without names, so their order is part of the format. A text with
// another number of items fails in ListOf.
template <class... T>
void ExchangeParts(Archive& archive, T&... parts) {
    archive.ListOf(sizeof...(parts));
    (ExchangeItem(archive, parts), ...);
}

}  // namespace

std::unique_ptr<Archive> WriteJson(const std::string& kind) { return std::make_unique<JsonWriter>(kind); }
// Parses and checks the kind at once, so it can throw before any walk begins. The text isn't
// needed after the call.
std::unique_ptr<Archive> ReadJson(std::string_view text, const std::string& kind) {
    return std::make_unique<JsonReader>(text, kind);
}

void Exchange(Archive& archive, Vec2& value) { ExchangeParts(archive, value.x, value.y); }
void Exchange(Archive& archive, Vec3& value) { ExchangeParts(archive, value.x, value.y, value.z); }
void Exchange(Archive& archive, Colour& value) { ExchangeParts(archive, value.r, value.g, value.b, value.a); }

// Cuts the namespaces off: engine::UserModel gives UserModel. Without a colon rfind answers npos,
// and npos + 1 is 0, so the whole name stays. The demangled text comes from malloc, hence
// std::free; if demangling fails, the raw name serves.
std::string PlainName(const std::type_info& type) {
    std::unique_ptr<char, void (*)(void*)> whole(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                 std::free);
    std::string name = whole ? whole.get() : type.name();
    return name.substr(name.rfind(':') + 1);
}

// Answers true so that a static can be initialised with the call. Nothing checks for doubles;
// FindKind takes the earlier one.
bool AddSavedKind(SavedKind kind) {
    SavedKinds().push_back(std::move(kind));
    return true;
}

}  // namespace engine
