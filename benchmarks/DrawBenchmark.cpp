// What it costs to hand a frame to the renderer: a dialog of 270 objects over 500 moving sprites. The yardstick is the
// plain way, one SDL call for each of the same pieces.

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <cmath>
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
    auto submit = [&] {
        turn += 1;
        for (auto* sprite : scene.sprites) sprite->SetTurn(turn);
        scene.painter->Begin({1080, 1920});
        Engine::Instance().Draw(*scene.painter);
        scene.painter->Show();
    };
    submit();  // loads the pages
    for (auto _ : state) {
        submit();
        scene.Finish(state);
    }
}
BENCHMARK(SubmitFrame)->Unit(benchmark::kMicrosecond);

// Writes down the pieces of which a frame is made: where each comes from and goes to.
struct Recorder : Painter {
    struct Piece {
        SDL_Rect from;
        SDL_FRect to;
        double degrees;
    };
    void Add(Rect from, Rect place, const Matrix& toWindow) {
        float across = std::hypot(toWindow.a, toWindow.b), down = std::hypot(toWindow.c, toWindow.d);
        Vec2 middle = toWindow * Vec2{place.x + place.width / 2, place.y + place.height / 2};
        Vec2 size{place.width * across, place.height * down};
        pieces.push_back({{int(from.x), int(from.y), int(from.width), int(from.height)},
                          {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y},
                          std::atan2(toWindow.b, toWindow.a) * 57.29578});
    }
    void Draw(const Picture& picture, Rect part, Rect place, const Matrix& toWindow, Colour) override {
        Add({picture.area.x + part.x, picture.area.y + part.y, part.width, part.height}, place, toWindow);
    }
    void Fill(Rect place, const Matrix& toWindow, Colour) override { Add({0, 0, 1, 1}, place, toWindow); }
    void Draw(const TextBlock& text, Vec2 origin, const Matrix& toWindow, float) override {
        const TextStyle& style = text.Style();
        int layers = style.outline > 0 ? 2 + int(style.shadow + 1) / 2 : 1;
        for (auto& glyph : text.Glyphs())
            for (int i = 0; i < layers; ++i)
                Add({0, 1500, style.size, style.size},
                    {origin.x + glyph.at.x, origin.y + glyph.at.y, style.size / 2, style.size}, toWindow);
    }
    void Triangles(const std::vector<Corner>&, const Matrix&, const Picture*) override {}
    void BeginClip(Rect, const Matrix&) override {}
    void EndClip() override {}
    std::vector<Piece> pieces;
};

void SubmitPlainCopies(benchmark::State& state) {
    Scene scene;
    Recorder recorder;
    Engine::Instance().Draw(recorder);
    SDL_Texture* texture =
        SDL_CreateTexture(scene.renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 2048, 2048);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    for (auto _ : state) {
        SDL_RenderClear(scene.renderer);
        for (auto& piece : recorder.pieces) {
            if (piece.degrees != 0)
                SDL_RenderCopyExF(scene.renderer, texture, &piece.from, &piece.to, piece.degrees, nullptr,
                                  SDL_FLIP_NONE);
            else
                SDL_RenderCopyF(scene.renderer, texture, &piece.from, &piece.to);
        }
        scene.Finish(state);
    }
    state.counters["pieces"] = double(recorder.pieces.size());
    SDL_DestroyTexture(texture);
}
BENCHMARK(SubmitPlainCopies)->Unit(benchmark::kMicrosecond);

}  // namespace
