// From the start of the game to the enter button, without a display: processor time, and the memory it takes with the
// pages of the loading screen in it.

#include <benchmark/benchmark.h>
#include <stdlib.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "Game.h"
#include "Yardstick.h"

namespace {

double Seconds(const timeval& time) { return double(time.tv_sec) + double(time.tv_usec) / 1e6; }

// Each time in a process of its own: what one start has loaded would make the next one cheaper.
void RunCold(benchmark::State& state, bool (*run)(), double atMost = 0) {
    rusage used{};
    for (auto _ : state) {
        pid_t process = fork();
        if (process == 0) _exit(run() ? 0 : 1);
        int result = 1;
        if (wait4(process, &result, 0, &used) < 0 || result != 0) return state.SkipWithError("it failed");
        state.SetIterationTime(Seconds(used.ru_utime) + Seconds(used.ru_stime));
    }
    if (atMost > 0) AtMost(state, atMost);
    state.counters["MB"] = double(used.ru_maxrss) / 1024;
}

// What the graphics driver takes for itself. It is part of the next figure.
bool EmptyWindow() {
    Window({WindowOptions::Hidden, 1080, 1920, ""}).Frame([](Painter&) {});
    return true;
}
BENCHMARK_CAPTURE(RunCold, EmptyWindow, EmptyWindow)->Unit(benchmark::kMillisecond)->Iterations(5)->UseManualTime();

bool ColdStart() {
    char folder[] = "/tmp/boot-XXXXXX";
    GameOptions options;
    options.window.kind = WindowOptions::Hidden;
    options.window.width = 1080;
    options.window.height = 1920;
    options.saveFolder = mkdtemp(folder);
    bool started;
    {
        Game game(options);
        game.Run(0.5f);
        game.Press("LoginDialog/guest");
        game.Run(1);
        started = Game::Find("enterGame");
        game.Draw();
    }
    std::filesystem::remove_all(options.saveFolder);
    return started;
}
BENCHMARK_CAPTURE(RunCold, ColdStart, ColdStart, 150)->Unit(benchmark::kMillisecond)->Iterations(5)->UseManualTime();

}  // namespace
