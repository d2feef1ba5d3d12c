// What moving things cost in a frame: 100 crew members and 500 tweens.

#include <benchmark/benchmark.h>

#include "Yardstick.h"
#include "engine/Engine.h"
#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/draw/Painter.h"
#include "engine/time/Clock.h"

using namespace engine;

namespace {

// Swallows a whole drawing pass without touching a renderer, so that what is measured is the rigs
// working out their pictures. Only pictures are counted; the other kinds of drawing are dropped.
struct NoPainter : Painter {
    void Draw(const Picture&, Rect, Rect, const Matrix& toWindow, Colour) override {
        // Using the matrix here keeps the compiler from leaving out the sums that led to it.
        benchmark::DoNotOptimize(toWindow.tx);
        ++pictures;
    }
    void Fill(Rect, const Matrix&, Colour) override {}
    void Draw(const TextBlock&, Vec2, const Matrix&, float) override {}
    void Triangles(const std::vector<Corner>&, const Matrix&, const Picture*) override {}
    void BeginClip(Rect, const Matrix&) override {}
    void EndClip() override {}
    int64_t pictures = 0;
};

// The pointers are borrowed: the rigs belong to their objects, and callers only draw them.
std::vector<Rig*> MakeCrew() {
    std::vector<Rig*> crew;
    for (int i = 0; i < 100; ++i) {
        crew.push_back(Object::Make("crew")->Add<Rig>());
        crew.back()->SetRig(LoadAsset<RigData>("figures/crew1001"));
        crew.back()->SetBool("Moving", true);
    }
    // One frame before the clock starts, so that whatever the first frame does once is not in the
    // measured time.
    Engine::Instance().Step(1 / 60.f);
    return crew;
}

// The returned list is not needed here, since StepAll takes no list and finds the rigs by itself.
void StepRigs(benchmark::State& state) {
    MakeCrew();
    for (auto _ : state) Rig::StepAll();
    AtMost(state, 20);
    EndSingletons();
}
BENCHMARK(StepRigs)->Unit(benchmark::kMicrosecond);

void StepAndDrawRigs(benchmark::State& state) {
    auto crew = MakeCrew();
    NoPainter painter;
    for (auto _ : state) {
        Rig::StepAll();
        for (auto* rig : crew) rig->Draw(painter, Matrix(), 1);
    }
    AtMost(state, 1000);
    // An average for one frame: 3000 pictures in 2 iterations give 1500, which is 15 for each of
    // the 100 rigs.
    state.counters["pictures"] = double(painter.pictures) / double(state.iterations());
    EndSingletons();
}
BENCHMARK(StepAndDrawRigs)->Unit(benchmark::kMicrosecond);

// Each thing gets two tweens, a move and a sequence of two scalings, so 250 things make the 500.
void StepTweens(benchmark::State& state) {
    for (int i = 0; i < 250; ++i) {
        Object* thing = Object::Make("thing");
        Tween::Move(thing, {100, 100}, 1).SetLoops(-1, Tween::Yoyo);
        Tween::Sequence().Append(Tween::Scale(thing, 2, 1)).Append(Tween::Scale(thing, 1, 1)).SetLoops(-1);
    }
    // The clock moves once and outside the loop, which leaves Tweens::Step alone in the measured
    // time.
    Clock::Instance().Advance(1 / 60.f);
    for (auto _ : state) Tweens::Instance().Step();
    AtMost(state, 50);
    EndSingletons();
}
BENCHMARK(StepTweens)->Unit(benchmark::kMicrosecond);

}  // namespace
