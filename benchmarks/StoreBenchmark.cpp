// What saving costs: a player's record with 1,200 entries, as text and on the disk. The yardstick is writing the same
// bytes to a plain file.

#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "Yardstick.h"
#include "engine/store/Archive.h"
#include "engine/store/Store.h"

using namespace engine;

namespace {

// A row of the record. FIELDS names the members that are saved and loaded, so a new member has to
// be added there as well.
struct Entry {
    std::string taskID;
    int64_t times = 0;
    int status = 0;
    FIELDS(taskID, times, status)
};
struct Record {
    OrderedMap<std::string, Entry> tasks;
    OrderedMap<std::string, int64_t> props;
    FIELDS(tasks, props)
};

Record MakeRecord() {
    Record record;
    for (int i = 0; i < 600; i++) {
        std::string id = "Task" + std::to_string(10000 + i);
        // The shift takes the numbers past 32 bits: at i = 1 the entry already holds 8589934592.
        // The status runs through 0 to 3.
        record.tasks.Add(id, {id, int64_t(i) << 33, i % 4});
        record.props.Add("Prop" + std::to_string(10000 + i), int64_t(i) * 1234567);
    }
    return record;
}

std::filesystem::path Folder() { return std::filesystem::temp_directory_path() / "treasure-benchmark"; }

void SaveRecord(benchmark::State& state) {
    Record record = MakeRecord();
    for (auto _ : state) benchmark::DoNotOptimize(Save(record));
    AtMost(state, 1);
    // Saved once more after the loop, so that the size is not part of the time.
    state.counters["bytes"] = double(Save(record).size());
}
BENCHMARK(SaveRecord)->Unit(benchmark::kMillisecond);

void LoadRecord(benchmark::State& state) {
    std::string text = Save(MakeRecord());
    for (auto _ : state) benchmark::DoNotOptimize(Load<Record>(text));
    AtMost(state, 5);
}
BENCHMARK(LoadRecord)->Unit(benchmark::kMillisecond);

void StoreRecord(benchmark::State& state) {
    std::filesystem::remove_all(Folder());
    Store store((Folder() / "save.db").string());
    // Turned into text before the loop, so that only storing is timed.
    StoredObject object{Save(MakeRecord())};
    for (auto _ : state) store.Set("record", object);
    store.DeleteFile();
}
// Waiting for the disk takes no processor time, so the clock on the wall counts here.
BENCHMARK(StoreRecord)->Unit(benchmark::kMillisecond)->UseRealTime();

void PlainFile(benchmark::State& state) {
    std::filesystem::create_directories(Folder());
    std::string text = Save(MakeRecord());
    // The stream lives for this statement only: each round opens, empties, writes and closes the
    // file.
    for (auto _ : state) std::ofstream(Folder() / "plain") << text;
    std::filesystem::remove_all(Folder());
}
BENCHMARK(PlainFile)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
