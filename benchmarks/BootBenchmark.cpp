// From the start of the game to the enter button, without a display: processor time, and the memory it takes with the
// pages of the loading screen in it.

#include <benchmark/benchmark.h>
#include <stdlib.h>
#include <sys/resource.h>

#include <filesystem>

#include "Game.h"

namespace {

void CountMemory(benchmark::State& state) {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    state.counters["MB"] = double(usage.ru_maxrss) / 1024;
}

// What the graphics driver takes for itself.
void EmptyWindow(benchmark::State& state) {
    for (auto _ : state) Window({WindowOptions::Hidden, 1080, 1920, ""}).Frame([](Painter&) {});
    CountMemory(state);
}
BENCHMARK(EmptyWindow)->Unit(benchmark::kMillisecond)->Iterations(1)->MeasureProcessCPUTime();

void ColdStart(benchmark::State& state) {
    for (auto _ : state) {
        char folder[] = "/tmp/boot-XXXXXX";
        GameOptions options;
        options.window.kind = WindowOptions::Hidden;
        options.window.width = 1080;
        options.window.height = 1920;
        options.saveFolder = mkdtemp(folder);
        {
            Game game(options);
            game.Run(0.5f);
            game.Press("LoginDialog/guest");
            game.Run(1);
            if (!Game::Find("enterGame")) state.SkipWithError("the enter button didn't come");
            game.Draw();
        }
        std::filesystem::remove_all(options.saveFolder);
    }
    CountMemory(state);
}
BENCHMARK(ColdStart)->Unit(benchmark::kMillisecond)->Iterations(1)->MeasureProcessCPUTime();

}  // namespace
