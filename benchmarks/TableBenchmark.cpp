// What reading the tables costs: the game's own, and a set fifty times as long, which may take fifty times as much.

#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "StaticData/StaticDataInterface.h"
#include "StaticData/StaticProp.h"
#include "Yardstick.h"
#include "engine/assets/TextAsset.h"

namespace {

// A package of the game's tables in which every row occurs so many times.
class LongTables {
  public:
    explicit LongTables(int times) {
        std::filesystem::create_directories(mFolder + "/CSV");
        std::ofstream index(mFolder + "/index.txt");
        for (auto& path : ContentBelow("CSV")) {
            std::string text = Repeat(LoadAsset<TextAsset>(path)->text, times);
            std::ofstream(mFolder + "/" + path) << text;
            index << "file\t" << path << "\n";
            bytes += text.size();
        }
        index.close();
        SetContentFolder(mFolder);
    }
    ~LongTables() {
        EndSingletons();
        std::filesystem::remove_all(mFolder);
    }
    size_t bytes = 0;

  private:
    static std::string Repeat(const std::string& text, int times) {
        std::string longer;
        auto lines = Split(text, '\n');
        for (size_t i = 0; i < 3; ++i) longer += fmt::format("{}\n", lines[i]);
        for (int copy = 0; copy < times; ++copy)
            for (size_t i = 3; i < lines.size(); ++i)
                if (!lines[i].empty()) longer += WithNewKey(lines[i], copy) + "\n";
        return longer;
    }
    // The key is one of the first two cells.
    static std::string WithNewKey(std::string_view line, int copy) {
        std::string renamed;
        int cell = 0;
        for (auto text : Split(line, '|')) {
            float number;
            if (cell++) renamed += '|';
            if (copy == 0 || cell > 2) renamed += text;
            // No two keys of a table are a multiple of this apart.
            else if (ParseText(text, number))
                renamed += ToText(number + float(copy) * 7919);
            else
                renamed += fmt::format("{}_{}", text, copy);
        }
        return renamed;
    }

    std::string mFolder = (std::filesystem::temp_directory_path() / "treasure-table-benchmark").string();
};

void ReadTables(benchmark::State& state) {
    SetLogLevel(false, LogLevel::Error);
    LongTables tables(int(state.range(0)));
    StaticDataInterface::Init();  // the first time also waits for the system's memory
    for (auto _ : state) StaticDataInterface::Init();
    AtMost(state, 15 * double(state.range(0)));
    state.SetBytesProcessed(int64_t(tables.bytes) * state.iterations());
}
BENCHMARK(ReadTables)->Arg(1)->Arg(50)->Unit(benchmark::kMillisecond);

// Each row of the goods by its key, without a single allocation.
void FindRows(benchmark::State& state) {
    StaticDataInterface::Props->Init();
    auto& rows = StaticDataInterface::Props->Rows();
    for (auto _ : state)
        for (auto* row : rows) benchmark::DoNotOptimize(StaticDataInterface::Props->Find(row->Id));
    state.SetItemsProcessed(int64_t(rows.size()) * state.iterations());
    EndSingletons();
}
BENCHMARK(FindRows);

}  // namespace
