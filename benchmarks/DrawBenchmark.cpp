// What it costs to draw a frame: a dialog of 270 objects over 500 turning sprites. The yardstick is the plain way, one
// SDL call for each of the same pieces.

#include <benchmark/benchmark.h>

#include "HiddenWindow.h"
#include "Yardstick.h"
#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/object/Prefab.h"

using namespace engine;

namespace {

// 30 rows with a frame, a picture, texts and a button each.
constexpr char kDialog[] = R"(
<Canvas>
  <Panel style="window" size="1048 1800">
    <Grid columns="3" gap="6 6">
      <Repeat times="30">
        <Panel frame="card" size="300 160">
          <Row gap="8">
            <Image image="ui/icon-gold" size="64 64"/>
            <Column><Text text="Gold" style="heading"/><Text text="1,250" style="small"/></Column>
            <Button style="green" size="110 92"><Text text="Buy" style="label-green"/></Button>
          </Row>
        </Panel>
      </Repeat>
    </Grid>
  </Panel>
</Canvas>)";

// Both benchmarks build this same scene and turn it in the same way, so that their times differ
// only by the way of drawing.
struct Scene {
    Scene() {
        auto prefab = std::make_shared<Prefab>();
        // The prefab is put together by hand from the text above. The root is taken out of the
        // parsed file, so the file has to be set first.
        prefab->file = ParseElements("benchmark", kDialog);
        prefab->root = RootOf(*prefab->file);
        Instantiate(prefab);
        Object::Make("camera")->Add<Camera>()->size = 9.6f;
        for (int i = 0; i < 500; ++i) {
            Object* object = Object::Make("sprite");
            object->Add<Sprite>()->image = FindPicture("ui/icon-gold");
            // A grid of 25 columns and 20 rows, where i / 25 is meant to drop the remainder.
            // Sprite 30 is in column 5 and row 1, at x = -3 and y = -8.1. Its index is also its z,
            // so no two sprites share a depth.
            object->SetPosition({float(i % 25) * 0.4f - 5, float(i / 25) * 0.9f - 9, float(i)});
            object->SetTurn(float(i));
            sprites.push_back(object);
        }
        Engine::Instance().Step(1 / 60.f);
    }
    // The body runs before the members are destroyed, so the engine's singletons end while the
    // window and its renderer still exist.
    ~Scene() { EndSingletons(); }
    // Gives all sprites the same new angle, one further than in the last frame, so that no frame
    // repeats the one before. The first call replaces the differing angles set by the constructor.
    void Turn() {
        turn += 1;
        for (auto* sprite : sprites) sprite->SetTurn(turn);
    }

    HiddenWindow window;
    std::vector<Object*> sprites;
    float turn = 0;
};

void SubmitFrame(benchmark::State& state) {
    Scene scene;
    auto submit = [&] {
        scene.Turn();
        scene.window.Draw();
    };
    submit();  // loads the pages
    for (auto _ : state) submit();
}
BENCHMARK(SubmitFrame)->Unit(benchmark::kMicrosecond);

void SubmitPlainCopies(benchmark::State& state) {
    Scene scene;
    // Declared after the scene and so destroyed before it: its textures must go while the renderer
    // lives.
    PlainPainter painter(scene.window.renderer);
    for (auto _ : state) {
        scene.Turn();
        scene.window.DrawPlainly(painter);
    }
    state.counters["pieces"] = double(painter.pieces) / double(state.iterations());
}
BENCHMARK(SubmitPlainCopies)->Unit(benchmark::kMicrosecond);

}  // namespace
