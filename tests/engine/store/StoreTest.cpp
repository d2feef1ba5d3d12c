#include "engine/store/Store.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <random>

#include "TempFolder.h"
#include "engine/Log.h"

using namespace engine;

namespace {

std::string ReadFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(file), {});
}
void WriteFile(const std::string& path, const std::string& bytes) { std::ofstream(path, std::ios::binary) << bytes; }

class StoreTest : public testing::Test {
  protected:
    StoreTest() {
        ListenToLog([this](LogLevel level, auto&) { mErrors += level == LogLevel::Error; });
    }
    ~StoreTest() { ListenToLog({}); }

    TempFolder mFolder;
    std::string mPath = mFolder.path + "/new/save.db";
    int mErrors = 0;
};

TEST_F(StoreTest, KeepsValuesAndTheirKinds) {
    using namespace std::string_literals;
    std::pair<std::string, Stored> values[] = {
        {"a", 0},   {"b", INT32_MIN}, {"c", 4.0f},      {"d", 0.1f},
        {"e", ""s}, {"f", "12"s},     {"f ", "船\0'"s}, {"钥匙", StoredObject{"{}"}}};
    {
        Store store(mPath);
        EXPECT_TRUE(store.Keys().empty());
        for (auto& [key, value] : values) {
            store.Set(key, "old"s);
            store.Set(key, value);
        }
        store.Set("gone", 1);
        store.Delete("gone");
        store.Delete("never there");
    }
    Store store(mPath);
    EXPECT_EQ(store.Keys(), (std::vector<std::string>{"a", "b", "c", "d", "e", "f", "f ", "钥匙"}));
    for (auto& [key, value] : values) EXPECT_EQ(store.Get(key), value) << key;
    EXPECT_EQ(store.Get("A"), std::nullopt);

    store.DeleteFile();
    EXPECT_TRUE(std::filesystem::is_empty(mFolder.path + "/new"));
    EXPECT_EQ(store.Get("a"), std::nullopt);
    store.Set("a", 5);
    EXPECT_EQ(store.Get("a"), Stored(5));
    EXPECT_EQ(store.DamagedCopy(), "");
    EXPECT_EQ(mErrors, 0);
}

TEST_F(StoreTest, ADamagedFileIsKeptAside) {
    std::string healthy;
    {
        Store store(mPath);
        for (int i = 0; i < 50; i++) store.Set("key" + std::to_string(i), std::string(1000, char('a' + i % 26)));
    }
    healthy = ReadFile(mPath);
    std::string noise = healthy;
    std::fill(noise.begin() + 4096, noise.end() - 4096, '\x5a');
    std::string damaged[] = {"no database at all", healthy.substr(0, healthy.size() / 2), noise};

    for (int i = 0; i < 3; i++) {
        WriteFile(mPath, damaged[i]);
        Store store(mPath);
        EXPECT_TRUE(store.Keys().empty());
        std::string copy = mPath + ".damaged-" + std::to_string(i + 1);
        EXPECT_EQ(store.DamagedCopy(), copy);
        EXPECT_EQ(mErrors, i + 1);
        store.Set("new", i);
        EXPECT_EQ(Store(mPath).Get("new"), Stored(i));
    }
    for (int i = 0; i < 3; i++) EXPECT_EQ(ReadFile(mPath + ".damaged-" + std::to_string(i + 1)), damaged[i]);
}

TEST_F(StoreTest, DamageWhileTheGameRunsIsFoundToo) {
    Store store(mPath);
    for (int i = 0; i < 60; i++) store.Set(std::to_string(i), std::string(100000, 'a'));  // more than stays in memory
    std::string noise(ReadFile(mPath).size(), '\x5a');
    std::fstream(mPath, std::ios::in | std::ios::out | std::ios::binary) << noise;
    for (int i = 0; i < 60; i++) store.Get(std::to_string(i));
    EXPECT_EQ(store.DamagedCopy(), mPath + ".damaged-1");
    EXPECT_TRUE(ReadFile(mPath + ".damaged-1") == noise);
    store.Set("b", 1);
    EXPECT_EQ(store.Get("b"), Stored(1));
}

TEST_F(StoreTest, AFileThatCannotBeMovedAsideIsLeftAlone) {
    std::string path = mFolder.path + "/" + std::string(246, 's');  // no room for a longer name
    WriteFile(path, "no database at all");
    Store store(path);
    EXPECT_THROW(store.Get("a"), std::runtime_error);
    EXPECT_THROW(store.Set("a", 1), std::runtime_error);
    EXPECT_EQ(ReadFile(path), "no database at all");
}

StoredObject MakeRecord(int number) { return {std::to_string(number) + std::string(40000, char('a' + number % 26))}; }

[[noreturn]] void WriteForever(const std::string& path, int last, int pipes[2]) noexcept {
    close(pipes[0]);  // should the test itself end, the next word to it ends this process
    Store store(path);
    for (int number = last + 1;; number++) {
        store.Set("record", MakeRecord(number));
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
        close(pipes[1]);
        int told = last;
        for (int i = random() % 5; i > 0; i--) ASSERT_EQ(read(pipes[0], &told, sizeof told), ssize_t(sizeof told));
        usleep(random() % 5000);
        kill(child, SIGKILL);
        int status = 0;
        waitpid(child, &status, 0);
        ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL);
        while (read(pipes[0], &told, sizeof told) == sizeof told) {
        }
        close(pipes[0]);

        Store store(mPath);
        auto stored = store.Get("record");
        ASSERT_EQ(store.DamagedCopy(), "");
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
