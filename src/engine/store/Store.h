#pragma once
// Values by key, in one file that survives a crash at any moment: a value is safe on the disk when Set returns.
// A damaged file is never thrown away: it is kept under another name, and the store starts empty.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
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

class Store {
  public:
    // The file is opened, or made, when it is first needed.
    explicit Store(std::string path) : mPath(std::move(path)) {}
    ~Store() { Close(); }
    Store(const Store&) = delete;
    Store& operator=(const Store&) = delete;

    std::optional<Stored> Get(std::string_view key);
    void Set(std::string_view key, const Stored& value);
    void Delete(std::string_view key);
    std::vector<std::string> Keys();
    void DeleteFile();

    // Where the damaged file is kept that this store had to replace, or "": the player should know.
    std::string DamagedCopy();

  private:
    template <class F>
    auto Use(F call);
    void Open();
    void Close(bool mergeLog = true);
    void KeepAside();

    std::string mPath;
    std::string mDamagedCopy;
    sqlite3* mFile = nullptr;
};

}  // namespace engine
