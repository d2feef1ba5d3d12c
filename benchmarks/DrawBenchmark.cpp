// What it costs to hand a frame to the renderer: a dialog of 270 objects over 500 moving sprites. The yardstick is the
// plain way, one SDL call for each of the same pieces.

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <stdexcept>

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/FramePainter.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/TextBlock.h"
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

struct Scene {
    Scene() {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        window = SDL_CreateWindow("", 0, 0, 1080, 1920, SDL_WINDOW_HIDDEN);
        renderer = window ? SDL_CreateRenderer(window, -1, 0) : nullptr;
        if (!renderer) throw std::runtime_error(SDL_GetError());
        painter = std::make_unique<FramePainter>(renderer);

        auto prefab = std::make_shared<Prefab>();
        prefab->file = ParseElements("benchmark", kDialog);
        prefab->root = RootOf(*prefab->file);
        Instantiate(prefab);
        Object::Make("camera")->Add<Camera>()->size = 9.6f;
        for (int i = 0; i < 500; ++i) {
            Object* object = Object::Make("sprite");
            object->Add<Sprite>()->image = FindPicture("ui/icon-gold");
            object->SetPosition({float(i % 25) * 0.4f - 5, float(i / 25) * 0.9f - 9, float(i)});
            object->SetTurn(float(i));
            sprites.push_back(object);
        }
        Engine::Instance().Step(1 / 60.f);
    }
    ~Scene() {
        EndSingletons();
        painter.reset();
        SDL_DestroyRenderer(renderer);
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    // Up to here it counts; the pixels themselves are the graphics chip's work.
    void Finish(benchmark::State& state) {
        SDL_RenderFlush(renderer);
        state.PauseTiming();
        SDL_RenderPresent(renderer);
        state.ResumeTiming();
    }

    SDL_Window* window;
    SDL_Renderer* renderer;
    std::unique_ptr<FramePainter> painter;
    std::vector<Object*> sprites;
};

void SubmitFrame(benchmark::State& state) {
    Scene scene;
    float turn = 0;
    for (auto _ : state) {
        turn += 1;
        for (auto* sprite : scene.sprites) sprite->SetTurn(turn);
        scene.painter->Begin({1080, 1920});
        Engine::Instance().Draw(*scene.painter);
        scene.painter->Show();
        scene.Finish(state);
    }
}
BENCHMARK(SubmitFrame)->Unit(benchmark::kMicrosecond);

// Counts the pieces of which a frame is made.
struct Counter : Painter {
    void Draw(const Picture&, Rect, Rect, const Matrix&, Colour) override { ++pieces; }
    void Fill(Rect, const Matrix&, Colour) override { ++pieces; }
    void Draw(const TextBlock& text, Vec2, const Matrix&, float) override {
        bool outlined = text.Style().outline > 0;
        int steps = int(text.Style().shadow + 1) / 2;
        pieces += int(text.Glyphs().size()) * (outlined ? 2 + steps : 1);
    }
    void Triangles(const std::vector<Corner>&, const Matrix&) override {}
    void BeginClip(Rect, const Matrix&) override {}
    void EndClip() override {}
    int pieces = 0;
};

void SubmitPlainCopies(benchmark::State& state) {
    Scene scene;
    Counter counter;
    Engine::Instance().Draw(counter);
    SDL_Texture* texture = SDL_CreateTexture(scene.renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 2048, 2048);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    float turn = 0;
    for (auto _ : state) {
        turn += 1;
        SDL_RenderClear(scene.renderer);
        for (int i = 0; i < counter.pieces; ++i) {
            SDL_Rect from{i % 1900, i % 1300, 40, 40};
            SDL_FRect to{float(i * 7 % 1040), float(i * 13 % 1880), 40, 40};
            if (i < 500) SDL_RenderCopyExF(scene.renderer, texture, &from, &to, turn, nullptr, SDL_FLIP_NONE);
            else SDL_RenderCopyF(scene.renderer, texture, &from, &to);
        }
        scene.Finish(state);
    }
    state.counters["pieces"] = counter.pieces;
    SDL_DestroyTexture(texture);
}
BENCHMARK(SubmitPlainCopies)->Unit(benchmark::kMicrosecond);

}  // namespace
