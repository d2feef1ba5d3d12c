#include "Store.h"

#include <sqlite3.h>

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "../Log.h"

namespace fs = std::filesystem;

namespace engine {

namespace {

struct Damaged : std::runtime_error {
    using runtime_error::runtime_error;
};

void Check(sqlite3* file, int result) {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return;
    std::string text = std::string("the save file: ") + sqlite3_errmsg(file);
    int kind = result & 0xff;
    if (kind == SQLITE_CORRUPT || kind == SQLITE_NOTADB) throw Damaged(text);
    throw std::runtime_error(text);
}

class Statement {
  public:
    Statement(sqlite3* file, const char* sql) : mFile(file) {
        Check(file, sqlite3_prepare_v2(file, sql, -1, &mStatement, nullptr));
    }
    ~Statement() { sqlite3_finalize(mStatement); }
    Statement(const Statement&) = delete;

    Statement& Bind(int at, std::string_view text) {
        Check(mFile, sqlite3_bind_text64(mStatement, at, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8));
        return *this;
    }
    // The database's own types tell the kinds apart: an object is a blob.
    void Bind(int at, int32_t value) { Check(mFile, sqlite3_bind_int(mStatement, at, value)); }
    void Bind(int at, float value) { Check(mFile, sqlite3_bind_double(mStatement, at, value)); }
    void Bind(int at, const StoredObject& value) {
        Check(mFile, sqlite3_bind_blob64(mStatement, at, value.text.data(), value.text.size(), SQLITE_STATIC));
    }

    bool Next() {
        int result = sqlite3_step(mStatement);
        Check(mFile, result);
        return result == SQLITE_ROW;
    }
    std::string Text() {
        auto* bytes = static_cast<const char*>(sqlite3_column_blob(mStatement, 0));
        return std::string(bytes ? bytes : "", sqlite3_column_bytes(mStatement, 0));
    }
    Stored Value() {
        switch (sqlite3_column_type(mStatement, 0)) {
            case SQLITE_INTEGER:
                return sqlite3_column_int(mStatement, 0);
            case SQLITE_FLOAT:
                return float(sqlite3_column_double(mStatement, 0));
            case SQLITE_BLOB:
                return StoredObject{Text()};
            default:
                return Text();
        }
    }

  private:
    sqlite3* mFile;
    sqlite3_stmt* mStatement = nullptr;
};

void CheckContent(sqlite3* file) {
    Statement check(file, "PRAGMA quick_check(1)");
    if (check.Next() && check.Text() != "ok") throw Damaged("the save file: " + check.Text());
}

}  // namespace

// Damage can show at any time. The call then runs again on a new, empty file.
template <class F>
auto Store::Use(F call) {
    try {
        Open();
        return call();
    } catch (const Damaged&) {
        LogFailure();
        KeepAside();
    }
    Open();
    return call();
}

std::optional<Stored> Store::Get(std::string_view key) {
    return Use([&]() -> std::optional<Stored> {
        Statement find(mFile, "SELECT value FROM entries WHERE key = ?");
        if (!find.Bind(1, key).Next()) return std::nullopt;
        return find.Value();
    });
}

void Store::Set(std::string_view key, const Stored& value) {
    Use([&] {
        Statement put(mFile, "REPLACE INTO entries(key, value) VALUES(?, ?)");
        put.Bind(1, key);
        std::visit([&](auto& held) { put.Bind(2, held); }, value);
        put.Next();
    });
}

void Store::Delete(std::string_view key) {
    Use([&] { Statement(mFile, "DELETE FROM entries WHERE key = ?").Bind(1, key).Next(); });
}

std::vector<std::string> Store::Keys() {
    return Use([&] {
        std::vector<std::string> keys;
        Statement list(mFile, "SELECT key FROM entries ORDER BY key");
        while (list.Next()) keys.push_back(list.Text());
        return keys;
    });
}

void Store::DeleteFile() {
    Close();
    for (auto part : {"", "-wal", "-shm", "-journal"}) fs::remove(mPath + part);
}

std::string Store::DamagedCopy() {
    Use([] {});
    return mDamagedCopy;
}

void Store::Open() {
    if (mFile) return;
    if (auto folder = fs::path(mPath).parent_path(); !folder.empty()) fs::create_directories(folder);
    try {
        Check(mFile, sqlite3_open(mPath.c_str(), &mFile));
        sqlite3_busy_timeout(mFile, 1000);
        CheckContent(mFile);
        // A write-ahead log needs one wait for the disk for each write, where the other modes need several, and the
        // game stands still for that long.
        Statement(mFile, "PRAGMA journal_mode = WAL").Next();
        Statement(mFile, "PRAGMA synchronous = FULL").Next();
        Statement(mFile, "CREATE TABLE IF NOT EXISTS entries(key TEXT PRIMARY KEY, value NOT NULL)").Next();
    } catch (...) {
        Close(false);
        throw;
    }
}

void Store::Close(bool mergeLog) {
    if (!mFile) return;
    sqlite3_db_config(mFile, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, !mergeLog, nullptr);
    sqlite3_close(mFile);
    mFile = nullptr;
}

void Store::KeepAside() {
    Close(false);  // a damaged file stays as it is
    // The log goes first: should the game be killed in between, the file itself is found damaged again.
    const char* parts[] = {"-wal", "-journal", ""};
    auto taken = [&](const std::string& name) {
        return std::any_of(std::begin(parts), std::end(parts), [&](auto part) { return fs::exists(name + part); });
    };
    std::string name;
    for (int number = 1; name.empty() || taken(name); number++) name = mPath + ".damaged-" + std::to_string(number);
    for (auto part : parts)
        if (fs::exists(mPath + part)) fs::rename(mPath + part, name + part);
    fs::remove(mPath + "-shm");
    mDamagedCopy = name;
}

}  // namespace engine
