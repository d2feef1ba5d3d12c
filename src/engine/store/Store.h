#pragma once
// Values by key, in one file that survives a crash at any moment: a value is safe on the disk when Set returns.
//
// The file is read once and only follows from then on, so whatever befalls it later loses nothing. A damaged file is
// never thrown away: it is kept under another name, and what can still be read, there or in the last copy, goes on in a
// new one. While a store is open, its file is open to nobody else.

#include <cstdint>
#include <future>
#include <map>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

struct sqlite3;

namespace engine {

// An object, as the text that Save made of it.
struct StoredObject {
    std::string text;
    bool operator==(const StoredObject&) const = default;
};
using Stored = std::variant<int32_t, float, std::string, StoredObject>;

// Why something can't be read or written now.
struct StoreFailure : std::runtime_error {
    enum Kind {
        InUse,       // by another game
        Unwritable,  // no room, or no permission
        Unreadable,  // the disk fails, or the content makes no sense
        TooNew,      // only a newer game can read it
    };
    StoreFailure(Kind kind, const std::string& text) : runtime_error(text), kind(kind) {}
    Kind kind;
};

class Store {
  public:
    explicit Store(std::string path) : mPath(std::move(path)) {}
    ~Store() { Close(); }
    Store(const Store&) = delete;
    Store& operator=(const Store&) = delete;

    // Reads the file, or makes it. Every other call does so when it is needed.
    void Open();
    std::optional<Stored> Get(std::string_view key);
    // If the file can't be written, these throw. The change still holds, and the next one that succeeds writes it, too.
    void Set(const std::string& key, const Stored& value);
    // Several at once: after a crash there are all of them or none. A value that is missing is deleted.
    using Changes = std::map<std::string, std::optional<Stored>>;
    void Set(const Changes& changes);
    // For what may be lost in a crash: it counts at once, and is written with whatever is written next.
    void SetLater(const std::string& key, const Stored& value);
    void Delete(const std::string& key);
    std::vector<std::string> Keys();
    // Whether the file knows the latest.
    bool IsSaved(const std::string& key) const { return !mUnsaved.contains(key); }
    // Writes what could not be written before.
    void Save();
    // The newest values lie in a log beside the file, where a single wrong bit can undo them all. This moves them in, and
    // then copies everything into a second file, in the background.
    void MergeLog();
    void DeleteFile();

    // Goes on in a new file. The old one is kept as it is.
    void KeepAside();
    // Where the last damaged file is kept, or "". Each is told of once: the player should know.
    std::string TakeDamagedCopy() { return std::exchange(mDamagedCopy, ""); }

  private:
    using Values = std::map<std::string, Stored, std::less<>>;
    static void WriteCopy(const std::string& path, const Values& values);
    void TakeFromCopy();
    void Read();
    void Write();
    void Close(bool mergeLog = true);

    std::string mPath;
    Values mValues;
    std::set<std::string> mUnsaved;  // keys of which the file doesn't know the latest
    bool mIsRead = false;
    std::string mDamagedCopy;
    sqlite3* mFile = nullptr;
    std::future<void> mCopying;
};

}  // namespace engine
