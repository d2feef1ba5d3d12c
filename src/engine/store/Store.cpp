#include "Store.h"

#include <sqlite3.h>

#include <algorithm>
#include <filesystem>

#include "../Log.h"
#include "Digest.h"

namespace fs = std::filesystem;

namespace engine {

namespace {

struct Damaged : std::runtime_error {
    using runtime_error::runtime_error;
};

void Check(sqlite3* file, int result) {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return;
    std::string text = std::string("the save file: ") + sqlite3_errmsg(file);
    switch (result & 0xff) {
        case SQLITE_CORRUPT:
        case SQLITE_NOTADB:
        case SQLITE_ERROR:     // the table isn't the one that was made here
        case SQLITE_READONLY:  // one wrong bit says so; a new file can be written, unless the folder can't
            throw Damaged(text);
        case SQLITE_BUSY:
            throw StoreFailure(StoreFailure::InUse, text);
    }
    bool cannotRead = sqlite3_extended_errcode(file) == SQLITE_IOERR_READ;
    throw StoreFailure(cannotRead ? StoreFailure::Unreadable : StoreFailure::Unwritable, text);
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
    std::string Text(int column) {
        auto* bytes = static_cast<const char*>(sqlite3_column_blob(mStatement, column));
        return std::string(bytes ? bytes : "", sqlite3_column_bytes(mStatement, column));
    }
    Stored Value(int column) {
        switch (sqlite3_column_type(mStatement, column)) {
            case SQLITE_INTEGER:
                return sqlite3_column_int(mStatement, column);
            case SQLITE_FLOAT:
                return float(sqlite3_column_double(mStatement, column));
            case SQLITE_BLOB:
                return StoredObject{Text(column)};
            default:
                return Text(column);
        }
    }

  private:
    sqlite3* mFile;
    sqlite3_stmt* mStatement = nullptr;
};

// The first value of the answer.
std::string Run(sqlite3* file, const char* sql) {
    Statement statement(file, sql);
    return statement.Next() ? statement.Text(0) : "";
}

// Of the key, the kind and the value: SQLite doesn't notice a wrong bit in any of them.
std::string Sum(std::string_view key, const Stored& value) {
    std::string all = std::string(key) + char('0' + value.index());
    if (auto* object = std::get_if<StoredObject>(&value))
        all += object->text;
    else if (auto* text = std::get_if<std::string>(&value))
        all += *text;
    else
        std::visit([&](auto& number) { all.append(reinterpret_cast<const char*>(&number), 4); }, value);
    return Md5Hex(all);
}

constexpr char kCopy[] = ".copy";  // ends the second file's name

bool HasContent(const std::string& path) { return fs::exists(path) && fs::file_size(path) > 0; }

}  // namespace

void Store::Open() {
    if (!mIsRead) Save();
    mIsRead = true;
}

std::optional<Stored> Store::Get(std::string_view key) {
    Open();
    auto found = mValues.find(key);
    return found == mValues.end() ? std::nullopt : std::optional(found->second);
}

void Store::Set(const std::string& key, const Stored& value) {
    SetLater(key, value);
    Save();
}

void Store::Set(const Changes& changes) {
    for (auto& [key, value] : changes) {
        if (Get(key) == value) continue;
        if (value)
            mValues[key] = *value;
        else
            mValues.erase(key);
        mUnsaved.insert(key);
    }
    Save();
}

void Store::SetLater(const std::string& key, const Stored& value) {
    Open();
    mValues[key] = value;
    mUnsaved.insert(key);
}

void Store::Delete(const std::string& key) {
    Open();
    if (mValues.erase(key) == 0) return;
    mUnsaved.insert(key);
    Save();
}

std::vector<std::string> Store::Keys() {
    Open();
    std::vector<std::string> keys;
    for (auto& [key, value] : mValues) keys.push_back(key);
    return keys;
}

// Damage can show at any time. But a passing fault of the disk looks the same, so it has to be there twice.
void Store::Save() {
    for (int look = 1;; ++look) {
        try {
            if (!mFile) Read();
            if (!mUnsaved.empty()) Write();
            return;
        } catch (const Damaged& damage) {
            Close(false);
            if (look == 1) continue;
            LogError(damage.what());
            if (look > 2) throw StoreFailure(StoreFailure::Unwritable, damage.what());
            if (!mIsRead) TakeFromCopy();
            KeepAside();
        } catch (const fs::filesystem_error& failure) {
            throw StoreFailure(StoreFailure::Unwritable, failure.what());
        }
    }
}

void Store::MergeLog() {
    if (!mFile) return;
    Run(mFile, "PRAGMA wal_checkpoint(TRUNCATE)");
    mCopying = {};  // waits for the last one to end
    mCopying = std::async(std::launch::async, WriteCopy, mPath + kCopy, mValues);
}

// Made of what is in memory, as the file itself may have been damaged since.
void Store::WriteCopy(const std::string& path, const Values& values) {
    Store copy(path + ".new");
    copy.DeleteFile();
    copy.mValues = values;
    for (auto& [key, value] : values) copy.mUnsaved.insert(key);
    copy.Read();
    copy.Write();
    copy.Close();
    fs::rename(copy.mPath, path);
}

void Store::TakeFromCopy() {
    if (!HasContent(mPath + kCopy)) return;
    Store copy(mPath + kCopy);
    try {
        copy.Read();
    } catch (const Damaged& damage) {
        LogWarning(std::string("the copy: ") + damage.what());  // what can be read of it still counts
    }
    mValues.merge(copy.mValues);
}

void Store::DeleteFile() {
    Close();
    mCopying = {};
    for (auto part : {"", "-wal", "-shm", "-journal", kCopy}) fs::remove(mPath + part);
    mValues.clear();
    mUnsaved.clear();
    mIsRead = false;
}

void Store::Read() {
    if (auto folder = fs::path(mPath).parent_path(); !folder.empty()) fs::create_directories(folder);
    // SQLite would throw such a log away, and with it all that is saved.
    if (!HasContent(mPath) && HasContent(mPath + "-wal")) throw Damaged("the save file: only its log is left");
    try {
        int opened = sqlite3_open(mPath.c_str(), &mFile);
        Check(mFile, opened);
        sqlite3_busy_timeout(mFile, 1000);
        Run(mFile, "PRAGMA locking_mode = EXCLUSIVE");
        std::string state = Run(mFile, "PRAGMA integrity_check(1)");
        if (state == "ok") {
            // A write-ahead log needs one wait for the disk for each write, where the other modes need several, and the
            // game stands still for that long.
            Run(mFile, "PRAGMA journal_mode = WAL");
            Run(mFile, "PRAGMA synchronous = FULL");
            if (Run(mFile, "SELECT count(*) FROM sqlite_schema") == "0")
                Run(mFile, "CREATE TABLE entries(key TEXT PRIMARY KEY, value NOT NULL, sum)");
            // The first games saved no sums.
            if (Run(mFile, "SELECT count(*) FROM pragma_table_info('entries')") == "2")
                Run(mFile, "ALTER TABLE entries ADD COLUMN sum");
        }
        Statement rows(mFile, "SELECT key, value, sum FROM entries NOT INDEXED");
        while (rows.Next()) {
            std::string key = rows.Text(0), sum = rows.Text(2);
            Stored value = rows.Value(1);
            if (!sum.empty() && sum != Sum(key, value))
                state = "the sum of " + key + " is wrong";
            else if (!mUnsaved.contains(key))
                mValues[key] = std::move(value);
        }
        if (state != "ok") throw Damaged("the save file: " + state);
    } catch (...) {
        Close(false);
        throw;
    }
}

void Store::Write() {
    try {
        Run(mFile, "BEGIN IMMEDIATE");
        for (auto& key : mUnsaved) {
            auto entry = mValues.find(key);
            if (entry == mValues.end()) {
                Statement(mFile, "DELETE FROM entries WHERE key = ?").Bind(1, key).Next();
                continue;
            }
            std::string sum = Sum(key, entry->second);
            Statement put(mFile, "REPLACE INTO entries VALUES(?, ?, ?)");
            put.Bind(1, key).Bind(3, sum);
            std::visit([&](auto& held) { put.Bind(2, held); }, entry->second);
            put.Next();
        }
        Run(mFile, "COMMIT");
    } catch (...) {
        sqlite3_exec(mFile, "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
    mUnsaved.clear();
}

void Store::Close(bool mergeLog) {
    if (!mFile) return;
    sqlite3_db_config(mFile, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, !mergeLog, nullptr);
    sqlite3_close(mFile);
    mFile = nullptr;
}

void Store::KeepAside() {
    Close(false);  // a damaged file stays as it is
    // The log goes last: should the game be killed in between, a log alone is found to be damage, too.
    const char* parts[] = {"", "-journal", "-wal"};
    auto taken = [&](const std::string& name) {
        return std::any_of(std::begin(parts), std::end(parts), [&](auto part) { return fs::exists(name + part); });
    };
    std::string name;
    for (int number = 1; name.empty() || taken(name); number++) name = mPath + ".damaged-" + std::to_string(number);
    for (auto part : parts)
        if (fs::exists(mPath + part)) fs::rename(mPath + part, name + part);
    fs::remove(mPath + "-shm");
    for (auto& [key, value] : mValues) mUnsaved.insert(key);
    mDamagedCopy = name;
}

}  // namespace engine
