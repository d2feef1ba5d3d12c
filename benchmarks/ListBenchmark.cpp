// A thumb flings a list of 10,000 rows from its first to its last, and back. What counts is the slowest frame; and
// there should never be more rows than can be seen and two more.

#include <benchmark/benchmark.h>

#include <chrono>

#include "../tests/TempFolder.h"
#include "Game.h"
#include "Yardstick.h"
#include "engine/Engine.h"
#include "engine/controls/ScrollView.h"
#include "engine/draw/Painter.h"
#include "engine/draw/View.h"
#include "engine/time/Clock.h"

namespace {

// Drops everything, so that a frame's time is that of stepping the engine and walking through what
// there is to draw.
struct NoPainter : Painter {
    void Draw(const Picture&, Rect, Rect, const Matrix&, Colour) override {}
    void Fill(Rect, const Matrix&, Colour) override {}
    void Draw(const TextBlock&, Vec2, const Matrix&, float) override {}
    void Triangles(const std::vector<Corner>&, const Matrix&, const Picture*) override {}
    void BeginClip(Rect, const Matrix&) override {}
    void EndClip() override {}
};

// Starts the game without a window, goes to the tab with the list, and then drives the engine by
// hand, so that each step and its drawing can be timed on their own.
void FlingList(benchmark::State& state) {
    SetLogLevel(false, LogLevel::Error);
    TempFolder folder;
    GameOptions options;
    options.window = {WindowOptions::None, 1080, 1920, ""};
    options.saveFolder = folder.path;
    options.scene = "ControlsDemo";
    Game game(options);
    game.Run(0.5f);
    game.Press("tabs/3");
    game.Run(0.5f);
    auto* list = Game::Find("mList")->Get<ScrollView>();
    // Found once, before anything moves; all touches are placed above and below this point.
    Vec2 thumb = Input::PixelOf(*list->object);
    NoPainter painter;

    double slowest = 0, frames = 0;
    size_t rows = 0;
    // Steps and draws one frame and keeps the highest time and row count so far, so a peak in a
    // single frame is not lost.
    auto frame = [&] {
        auto begun = std::chrono::steady_clock::now();
        Engine::Instance().Step(1 / 60.f);
        View::Instance().Draw(painter);
        std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begun;
        slowest = std::max(slowest, taken.count());
        rows = std::max(rows, list->content->Children().size());
        ++frames;
    };
    // Drags by 200 pixels a frame for four frames, then lets go. With a way of -800 the thumb goes
    // down at +400 from the middle, moves to +200, 0, -200 and -400, and is lifted there.
    auto fling = [&](float way) {
        auto& input = Input::Instance();
        input.Press(1, thumb - Vec2{0, way / 2});
        frame();
        for (int i = 1; i <= 4; ++i) {
            input.Move(1, thumb + Vec2{0, way * (float(i) / 4 - 0.5f)});
            frame();
        }
        input.Release(1, thumb + Vec2{0, way / 2});
        // A third of a second for the list to run on before the next touch.
        for (int i = 0; i < 20; ++i) frame();
    };
    // The position goes from 1 at the first row to 0 at the last. Each loop flings until the end
    // is really reached, so the number of frames depends on how far the list runs.
    for (auto _ : state) {
        while (list->NormalisedPosition().y > 0) fling(-800);
        while (list->NormalisedPosition().y < 1) fling(800);
    }
    state.counters["frames"] = frames;
    state.counters["slowest_ms"] = slowest;
    state.counters["slowest_at_most"] = 2;
    state.counters["rows"] = double(rows);
    // Rounded up, so that a row seen only in part counts as well.
    state.counters["visible"] = std::ceil(list->ViewSize().y / 142);
}
// One trip there and back is enough, as the counters hold the result.
BENCHMARK(FlingList)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
