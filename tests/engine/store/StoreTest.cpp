/*
 * Drives a key-value store kept in an SQLite file and checks both what it answers and what it
 * leaves on disk. The usual path is to fill a store inside a scope, let the scope's end close it,
 * change or read the raw bytes of the database, its "-wal" log or its ".copy", and open another
 * store on the same path. Helpers stand in for trouble: FullDisk refuses writing, BadDisk makes
 * chosen reads fail, and a forked child is killed while it writes. Error lines in the log are
 * counted per test, so a test can also demand that nothing was reported.
 */
#include "engine/store/Store.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sqlite3.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <random>

#include "FullDisk.h"
#include "TempFolder.h"
#include "engine/Log.h"

using namespace engine;

namespace {

// A file that can't be opened gives an empty string, just as an empty one does, so comparing with
// "" accepts both.
std::string ReadFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(file), {});
}
// Replaces what was there. The stream is a temporary, so the bytes are flushed and the file closed
// before the next statement opens it.
void WriteFile(const std::string& path, const std::string& bytes) { std::ofstream(path, std::ios::binary) << bytes; }

class StoreTest : public testing::Test {
  protected:
    StoreTest() {
        ListenToLog([this](LogLevel level, auto&) { mErrors += level == LogLevel::Error; });
    }
    // The listener holds a pointer to this fixture and must be replaced before the fixture is
    // gone.
    ~StoreTest() { ListenToLog({}); }

    TempFolder mFolder;
    // The folder "new" doesn't exist yet, so a store opened here has to create it. A test that
    // writes the file before any store did must make the folder itself.
    std::string mPath = mFolder.path + "/new/save.db";
    int mErrors = 0;
};

TEST_F(StoreTest, KeepsValuesAndTheirKinds) {
    using namespace std::string_literals;
    // Awkward values on purpose: 4.0f could pass for a whole number, "12" for a number, and the
    // text with a zero byte and a quote would be cut or break a statement if pasted in. The keys
    // "f" and "f " differ by a space alone.
    std::pair<std::string, Stored> values[] = {
        {"a", 0},   {"b", INT32_MIN}, {"c", 4.0f},      {"d", 0.1f},
        {"e", ""s}, {"f", "12"s},     {"f ", "船\0'"s}, {"钥匙", StoredObject{"{}"}}};
    {
        Store store(mPath);
        EXPECT_TRUE(store.Keys().empty());
        for (auto& [key, value] : values) {
            // The first value is text for every key, so the second Set has to replace the kind
            // along with the value.
            store.Set(key, "old"s);
            store.Set(key, value);
        }
        store.Set("gone", 1);
        store.Delete("gone");
        store.Delete("never there");
    }
    Store store(mPath);
    // The keys come back in byte order, which puts "f" before "f " and the Chinese key last.
    EXPECT_EQ(store.Keys(), (std::vector<std::string>{"a", "b", "c", "d", "e", "f", "f ", "钥匙"}));
    for (auto& [key, value] : values) EXPECT_EQ(store.Get(key), value) << key;
    EXPECT_EQ(store.Get("A"), std::nullopt);

    store.DeleteFile();
    // The side files have to go as well, since the folder must be empty. The same store then
    // starts a new file at the next Set.
    EXPECT_TRUE(std::filesystem::is_empty(mFolder.path + "/new"));
    EXPECT_EQ(store.Get("a"), std::nullopt);
    store.Set("a", 5);
    EXPECT_EQ(store.Get("a"), Stored(5));
    EXPECT_EQ(store.TakeDamagedCopy(), "");
    EXPECT_EQ(mErrors, 0);
}

TEST_F(StoreTest, ChangesSeveralValuesAtOnce) {
    using namespace std::string_literals;
    // An empty optional deletes its key, so "aside" is gone after the batch while the other two
    // are set.
    Store::Changes changes{{"here", "record"s}, {"aside", std::nullopt}, {"owner", "me"s}};
    {
        Store store(mPath);
        store.Set("aside", 5);
        store.Set(changes);
        FullDisk full;
        store.Set(changes);  // nothing is to be written
        Store::Changes later{{"owner", "you"s}, {"here", std::nullopt}};
        // The batch fails as a whole on disk but is already visible in memory. The disk has room
        // again before the store closes, because full is destroyed first, and still the file keeps
        // both old values: a refused batch isn't written by closing.
        EXPECT_THROW(store.Set(later), StoreFailure);
        EXPECT_EQ(store.Get("owner"), Stored("you"s));
    }
    Store store(mPath);
    EXPECT_EQ(store.Get("owner"), Stored("me"s));
    EXPECT_EQ(store.Get("here"), Stored("record"s));
    EXPECT_FALSE(store.Get("aside"));
}

TEST_F(StoreTest, ADamagedFileIsKeptAside) {
    std::string healthy;
    {
        Store store(mPath);
        for (int i = 0; i < 50; i++) store.Set("key" + std::to_string(i), std::string(1000, char('a' + i % 26)));
    }
    healthy = ReadFile(mPath);
    std::string noise = healthy;
    // The first and last 4096 bytes stay as they were, so the file still begins like a healthy
    // database and the damage shows only further in.
    std::fill(noise.begin() + 4096, noise.end() - 4096, '\x5a');
    std::string damaged[] = {"no database at all", healthy.substr(0, healthy.size() / 2), noise};

    for (int i = 0; i < 3; i++) {
        WriteFile(mPath, damaged[i]);
        {
            Store store(mPath);
            EXPECT_EQ(store.Get("key49"), std::nullopt);
            // Copies from earlier rounds stay in the folder, so the number in the name climbs from
            // 1 to 3 and none is overwritten.
            std::string copy = mPath + ".damaged-" + std::to_string(i + 1);
            EXPECT_EQ(store.TakeDamagedCopy(), copy);
            EXPECT_EQ(mErrors, i + 1);
            store.Set("new", i);
        }
        EXPECT_EQ(Store(mPath).Get("new"), Stored(i));
    }
    // Checked after all rounds, so a later copy that replaced or changed an earlier one would
    // show.
    for (int i = 0; i < 3; i++) EXPECT_EQ(ReadFile(mPath + ".damaged-" + std::to_string(i + 1)), damaged[i]);
}

// Flips one bit at a time, all over the file: in its heads, the table, the index and unused space.
TEST_F(StoreTest, AWrongBitNeverGoesUnnoticed) {
    const std::map<std::string, Stored> values{
        {"gold", 7}, {"volume", 0.5f}, {"language", "EN"}, {"record", StoredObject{std::string(3000, 'r')}}};
    {
        Store store(mPath);
        for (auto& [key, value] : values) store.Set(key, value);
    }
    const std::string healthy = ReadFile(mPath);
    // The seed is fixed and the numbers are used without a distribution, so each run flips the
    // same bits.
    std::mt19937 random(1);
    int recovered = 0;
    for (int i = 0; i < 120; i++) {
        // Even rounds stay within the first 100 bytes, the length of SQLite's file header; odd
        // rounds may hit the whole file.
        size_t range = i % 2 ? healthy.size() : 100;  // the first bytes steer everything
        size_t bit = random() % (range * 8);
        std::string wrong = healthy;
        // Bit 19, for example, is in byte 2, and 19 % 8 = 3 gives the mask 8.
        wrong[bit / 8] ^= char(1 << bit % 8);
        // Clears away the log, the copies and the damaged files of the round before, which could
        // otherwise supply values or shift the numbering.
        std::filesystem::remove_all(mFolder.path + "/new");
        std::filesystem::create_directory(mFolder.path + "/new");
        WriteFile(mPath, wrong);
        size_t kept = 0;
        std::string copy;
        {
            Store store(mPath);
            store.Set("new", 1);
            for (auto& [key, value] : values) {
                auto stored = store.Get(key);
                if (!stored) continue;
                ++kept;
                // A value may be missing after damage, but one that is returned must be the
                // original.
                EXPECT_EQ(stored, value) << key << ", bit " << bit;
            }
            copy = store.TakeDamagedCopy();
        }
        // Either nothing was lost or the loss was announced by a damaged copy; a silent loss
        // fails.
        EXPECT_TRUE(kept == values.size() || !copy.empty()) << "bit " << bit;
        if (!copy.empty()) {
            EXPECT_TRUE(ReadFile(copy) == wrong) << "bit " << bit;
            recovered += kept == values.size();
        }
        Store again(mPath);
        // The extra key is "new". A key that the flipped bit had garbled would raise the count and
        // be caught here.
        EXPECT_EQ(again.Keys().size(), kept + 1) << "bit " << bit;
        EXPECT_EQ(again.TakeDamagedCopy(), "") << "bit " << bit;
    }
    EXPECT_GT(recovered, 0);  // what isn't hit goes on
}

TEST_F(StoreTest, ALogWithoutItsFileIsDamage) {
    std::string other = mFolder.path + "/other.db";
    {
        Store store(mPath);
        store.Set("a", 1);
        // The log is taken while the store is still open, before closing can merge it into the
        // file.
        WriteFile(other + "-wal", ReadFile(mPath + "-wal"));
    }
    WriteFile(other, "");
    Store store(other);
    EXPECT_EQ(store.Get("a"), std::nullopt);
    EXPECT_EQ(store.TakeDamagedCopy(), other + ".damaged-1");
    // The log moves along with its database and keeps the matching name, so the pair stays
    // together.
    EXPECT_GT(ReadFile(other + ".damaged-1-wal").size(), 4096u);
}

TEST_F(StoreTest, TheMergedLogLeavesAllInTheFile) {
    Store store(mPath);
    store.Set("a", 1);
    store.MergeLog();
    EXPECT_EQ(ReadFile(mPath + "-wal"), "");
    std::string copy = mFolder.path + "/copy.db";
    // Only the main file is copied. The value can be found in the copy only if MergeLog really
    // moved it out of the log.
    WriteFile(copy, ReadFile(mPath));
    EXPECT_EQ(Store(copy).Get("a"), Stored(1));
}

TEST_F(StoreTest, WhatADamagedFileLacksComesFromItsCopy) {
    {
        Store store(mPath);
        store.Set("a", 1);
        store.Set("gone", 1);
        // Each merge renews the ".copy" file: the first one holds a = 1 and "gone", the second a =
        // 2 without "gone". The last Set comes after both, so 3 is in the file alone.
        store.MergeLog();
        store.Delete("gone");
        store.Set("a", 2);
        store.MergeLog();
        store.Set("a", 3);
    }
    const std::string healthy = ReadFile(mPath), copy = ReadFile(mPath + ".copy");
    std::string wrongSum = healthy;
    // The key is found by the byte 3 of its value right behind it. Flipping the lowest bit turns
    // 'a' (0x61) into 0x60, a readable but wrong key.
    wrongSum[healthy.find("a\x03")] ^= 1;  // the row's key
    // Each case pairs a file with a copy and names the expected a: the healthy file gives 3
    // without a copy, a damaged one falls back to the copy's 2, and a copy cut short gives
    // nothing.
    struct {
        std::string file, copy;
        std::optional<Stored> a;
    } cases[] = {{healthy, "", 3},
                 {"no database at all", copy, 2},
                 {wrongSum, copy, 2},
                 {"no database at all", copy.substr(0, 5000), std::nullopt}};
    for (auto& [file, saved, a] : cases) {
        WriteFile(mPath, file);
        WriteFile(mPath + ".copy", saved);
        Store store(mPath);
        EXPECT_EQ(store.Get("a"), a);
        EXPECT_EQ(store.Get("gone"), std::nullopt);
        EXPECT_EQ(store.TakeDamagedCopy().empty(), file == healthy);
    }
}

TEST_F(StoreTest, WhatIsSetForLaterIsWrittenWithTheNext) {
    Store store(mPath);
    store.Set("a", 1);
    std::string log = ReadFile(mPath + "-wal");
    // The new value can be read at once while the log stays byte for byte the same until Save.
    store.SetLater("a", 2);
    EXPECT_EQ(store.Get("a"), Stored(2));
    EXPECT_EQ(ReadFile(mPath + "-wal"), log);
    store.Save();
    EXPECT_NE(ReadFile(mPath + "-wal"), log);
}

TEST_F(StoreTest, DamageWhileTheGameRunsLosesNothing) {
    std::string noise;
    {
        Store store(mPath);
        for (int i = 0; i < 60; i++)
            store.Set(std::to_string(i), std::string(100000, 'a'));  // more than stays in memory
        store.MergeLog();
        noise = std::string(ReadFile(mPath).size(), '\x5a');
        // Opening for both reading and writing keeps the file's length; WriteFile would truncate
        // it under the open store.
        std::fstream(mPath, std::ios::in | std::ios::out | std::ios::binary) << noise;
        // Each key gets a new value after the damage, and the one damaged copy shows that the
        // store recovered once and went on.
        for (int i = 0; i < 60; i++) store.Set(std::to_string(i), i);
        EXPECT_EQ(store.TakeDamagedCopy(), mPath + ".damaged-1");
    }
    Store store(mPath);
    for (int i = 0; i < 60; i++) EXPECT_EQ(store.Get(std::to_string(i)), Stored(i));
}

// Passes only when a StoreFailure of the given kind is thrown; an exception of another type goes
// on to the caller.
template <class F>
void ExpectFailure(StoreFailure::Kind kind, F call) {
    try {
        call();
        ADD_FAILURE() << "it went well";
    } catch (const StoreFailure& failure) {
        EXPECT_EQ(failure.kind, kind) << failure.what();
    }
}

TEST_F(StoreTest, WhatTheFullDiskRefusesIsSavedLater) {
    {
        Store store(mPath);
        store.Set("a", 1);
        store.Set("b", 1);
        {
            FullDisk full;
            ExpectFailure(StoreFailure::Unwritable, [&] { store.Set("a", 2); });
            ExpectFailure(StoreFailure::Unwritable, [&] { store.Delete("b"); });
            ExpectFailure(StoreFailure::Unwritable, [&] { store.Save(); });
            EXPECT_EQ(store.Get("a"), Stored(2));
            // Opening a store that has no file yet needs to write, so the full disk stops it too.
            ExpectFailure(StoreFailure::Unwritable, [&] { Store(mFolder.path + "/another.db").Open(); });
        }
        // Writes the refused Set and the refused Delete without either being repeated.
        store.Save();
    }
    FullDisk full;  // reading needs no room
    Store store(mPath);
    EXPECT_EQ(store.Get("a"), Stored(2));
    EXPECT_EQ(store.Get("b"), std::nullopt);
}

TEST_F(StoreTest, ServesOneGame) {
    // Building a store doesn't claim the file yet. The first use does, and DeleteFile gives it up
    // so that the second store can go on.
    Store first(mPath), second(mPath);
    first.Set("a", 1);
    ExpectFailure(StoreFailure::InUse, [&] { second.Get("a"); });
    first.DeleteFile();
    second.Set("a", 2);
}

TEST_F(StoreTest, ReadsWhatTheFirstGamesSaved) {
    std::filesystem::create_directory(mFolder.path + "/new");
    sqlite3* file = nullptr;
    sqlite3_open(mPath.c_str(), &file);
    // A plain table with just a key and a value, made without the store. It has to be read and
    // extended without an error being logged.
    EXPECT_EQ(sqlite3_exec(file,
                           "CREATE TABLE entries(key TEXT PRIMARY KEY, value NOT NULL);"
                           "INSERT INTO entries VALUES('a', 'text')",
                           nullptr, nullptr, nullptr),
              SQLITE_OK);
    sqlite3_close(file);
    {
        Store store(mPath);
        EXPECT_EQ(store.Get("a"), Stored("text"));
        store.Set("b", 1);
    }
    EXPECT_EQ(Store(mPath).Keys().size(), 2u);
    EXPECT_EQ(mErrors, 0);
}

// --- A disk that fails to read

int gReads = 0, gFirstBad = 0, gLastBad = 0;
// SQLite takes plain function pointers, so the replacing lambdas can't capture anything and their
// state has to be global.
sqlite3_io_methods gMethods;
int (*gRead)(sqlite3_file*, void*, int, sqlite3_int64);
int (*gOpen)(sqlite3_vfs*, const char*, sqlite3_file*, int, int*);

// Puts itself in front of SQLite's default file system. It must outlive the stores opened through
// it, since SQLite keeps using the registered structure until they close.
class BadDisk {
  public:
    BadDisk() : mGood(sqlite3_vfs_find(nullptr)), mBad(*mGood) {
        gOpen = mGood->xOpen;
        mBad.zName = "bad";
        mBad.xOpen = [](sqlite3_vfs* vfs, const char* name, sqlite3_file* file, int flags, int* outFlags) {
            int result = gOpen(vfs, name, file, flags, outFlags);
            // Without methods the open has failed and there is nothing to wrap. Logs and other
            // side files pass untouched, so only reads of the main database are counted.
            if (!file->pMethods || !(flags & SQLITE_OPEN_MAIN_DB)) return result;
            gMethods = *file->pMethods;
            gRead = gMethods.xRead;
            gMethods.xRead = [](sqlite3_file* file, void* to, int size, sqlite3_int64 from) {
                ++gReads;
                // Fail(3, 3) lets two reads pass, fails the third and lets the rest through.
                // Fail(0, 0) fails none, as the count is at least 1 here.
                return gFirstBad <= gReads && gReads <= gLastBad ? SQLITE_IOERR_READ : gRead(file, to, size, from);
            };
            file->pMethods = &gMethods;
            return result;
        };
        sqlite3_vfs_register(&mBad, 1);
    }
    ~BadDisk() {
        sqlite3_vfs_unregister(&mBad);
        sqlite3_vfs_register(mGood, 1);
    }
    static void Fail(int first, int last) { gReads = 0, gFirstBad = first, gLastBad = last; }

  private:
    sqlite3_vfs *mGood, mBad;
};

TEST_F(StoreTest, APassingReadErrorIsNoDamage) {
    Store(mPath).Set("a", std::string(20000, 'a'));
    BadDisk disk;
    disk.Fail(0, 0);
    // A trial run with no failures counts the reads that opening takes; the loop then fails each
    // of them in turn.
    Store(mPath).Open();
    int reads = gReads;
    ASSERT_GT(reads, 3);
    for (int bad = 1; bad <= reads; bad++) {
        disk.Fail(bad, bad);
        Store store(mPath);
        // Opening may cope with the failed read or report it as unreadable. In both cases the next
        // Get must find the value, and the file must not be set aside.
        try {
            store.Open();
        } catch (const StoreFailure& failure) {
            EXPECT_EQ(failure.kind, StoreFailure::Unreadable) << bad;
        }
        EXPECT_EQ(store.Get("a"), Stored(std::string(20000, 'a'))) << bad;
        EXPECT_EQ(store.TakeDamagedCopy(), "") << bad;
    }
    disk.Fail(1, 1 << 30);
    Store store(mPath);
    ExpectFailure(StoreFailure::Unreadable, [&] { store.Open(); });
    EXPECT_EQ(store.TakeDamagedCopy(), "");
    disk.Fail(0, 0);
    // While reads fail the store leaves the file in place; moving it away takes this explicit
    // call. The file set aside is still whole and opens as a store of its own.
    store.KeepAside();
    EXPECT_EQ(store.Get("a"), std::nullopt);
    EXPECT_EQ(Store(store.TakeDamagedCopy()).Get("a"), Stored(std::string(20000, 'a')));
}

TEST_F(StoreTest, AFileThatCannotBeMovedAsideIsLeftAlone) {
    // With ".damaged-1" the name would have 256 characters, one over the usual limit of 255, while
    // "-wal" and "-journal" still fit.
    std::string path = mFolder.path + "/" + std::string(246, 's');  // no room for a longer name
    WriteFile(path, "no database at all");
    Store store(path);
    EXPECT_THROW(store.Get("a"), std::runtime_error);
    EXPECT_THROW(store.Set("a", 1), std::runtime_error);
    EXPECT_EQ(ReadFile(path), "no database at all");
}

// Number 27 becomes "27" and 40000 times 'b'. Neighbouring numbers have different letters, so a
// mixture of two records equals neither.
StoredObject MakeRecord(int number) { return {std::to_string(number) + std::string(40000, char('a' + number % 26))}; }

// Runs in the child only. With noexcept an exception ends the process instead of unwinding into
// the test code copied by fork.
[[noreturn]] void WriteForever(const std::string& path, int last, int pipes[2]) noexcept {
    close(pipes[0]);  // should the test itself end, the next word to it ends this process
    Store store(path);
    for (int number = last + 1;; number++) {
        store.Set("record", MakeRecord(number));
        // The number is sent only after Set has returned, so whatever the parent reads must have
        // been saved.
        if (write(pipes[1], &number, sizeof number) != sizeof number) _exit(1);
    }
}

// A process writes one value after another and tells of each when it is saved. It is killed at any moment; the store
// then holds the last value told of, or the one that was being written.
TEST_F(StoreTest, SurvivesBeingKilledWhileWriting) {
    std::mt19937 random(1);
    int last = 0;
    for (int round = 0; round < 30; round++) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        pid_t child = fork();
        if (child == 0) WriteForever(mPath, last, pipes);
        // The parent has to give up its writing end, or the draining read below would wait forever
        // instead of seeing the end of the pipe.
        close(pipes[1]);
        int told = last;
        // Waits for none to four numbers, so the kill may also come while the child is still
        // opening its store.
        for (int i = random() % 5; i > 0; i--) ASSERT_EQ(read(pipes[0], &told, sizeof told), ssize_t(sizeof told));
        usleep(random() % 5000);
        kill(child, SIGKILL);
        int status = 0;
        waitpid(child, &status, 0);
        ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL);
        // Collects the numbers sent but not yet read, so told is the last one the child reported.
        while (read(pipes[0], &told, sizeof told) == sizeof told) {
        }
        close(pipes[0]);

        Store store(mPath);
        auto stored = store.Get("record");
        ASSERT_EQ(store.TakeDamagedCopy(), "");
        // With told at 7 the store may hold 8, saved but not yet reported, or else 7. With told at
        // 0 it may still be empty.
        if (stored == Stored(MakeRecord(told + 1)))
            last = told + 1;
        else {
            last = told;
            ASSERT_EQ(stored, told ? std::optional<Stored>(MakeRecord(told)) : std::nullopt) << "in round " << round;
        }
    }
    EXPECT_GT(last, 30);  // it did write
}

}  // namespace
