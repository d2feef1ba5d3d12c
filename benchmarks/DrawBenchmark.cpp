// What it costs to draw a frame: a dialog of 270 objects over 500 turning sprites. The yardstick is the plain way, one
// SDL call for each of the same pieces.

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <cmath>
#include <map>
#include <stdexcept>

#include "Yardstick.h"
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
    void Turn() {
        turn += 1;
        for (auto* sprite : sprites) sprite->SetTurn(turn);
    }

    SDL_Window* window;
    SDL_Renderer* renderer;
    std::unique_ptr<FramePainter> painter;
    std::vector<Object*> sprites;
    float turn = 0;
};

void SubmitFrame(benchmark::State& state) {
    Scene scene;
    auto submit = [&] {
        scene.Turn();
        scene.painter->Begin({1080, 1920});
        Engine::Instance().Draw(*scene.painter);
        scene.painter->Show();
        SDL_RenderPresent(scene.renderer);
    };
    submit();  // loads the pages
    for (auto _ : state) submit();
}
BENCHMARK(SubmitFrame)->Unit(benchmark::kMicrosecond);

// Makes one call for each piece, as it comes, from as many textures as there are pages.
struct PlainPainter : Painter {
    static constexpr int kGlyphs = -1;

    explicit PlainPainter(SDL_Renderer* renderer) : renderer(renderer) {}
    ~PlainPainter() override {
        for (auto& [page, texture] : textures) SDL_DestroyTexture(texture);
    }
    SDL_Texture* Find(int page) {
        SDL_Texture*& texture = textures[page];
        if (!texture) {
            texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 2048, 2048);
            SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
        }
        return texture;
    }
    void Copy(int page, Rect from, Rect place, const Matrix& toWindow) {
        float across = std::hypot(toWindow.a, toWindow.b), down = std::hypot(toWindow.c, toWindow.d);
        Vec2 middle = toWindow * Vec2{place.x + place.width / 2, place.y + place.height / 2};
        Vec2 size{place.width * across, place.height * down};
        SDL_Rect part{int(from.x), int(from.y), int(from.width), int(from.height)};
        SDL_FRect to{middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
        SDL_Texture* texture = Find(page);
        double degrees = std::atan2(toWindow.b, toWindow.a) * 57.29578;
        if (degrees != 0)
            SDL_RenderCopyExF(renderer, texture, &part, &to, degrees, nullptr, SDL_FLIP_NONE);
        else
            SDL_RenderCopyF(renderer, texture, &part, &to);
        ++pieces;
    }
    void Draw(const Picture& picture, Rect part, Rect place, const Matrix& toWindow, Colour) override {
        Copy(picture.page, {picture.area.x + part.x, picture.area.y + part.y, part.width, part.height}, place,
             toWindow);
    }
    void Fill(Rect place, const Matrix& toWindow, Colour) override { Copy(kGlyphs, {0, 0, 1, 1}, place, toWindow); }
    void Draw(const TextBlock& text, Vec2 origin, const Matrix& toWindow, float) override {
        const TextStyle& style = text.Style();
        int layers = style.outline > 0 ? 2 + int(style.shadow + 1) / 2 : 1;
        for (auto& glyph : text.Glyphs())
            for (int i = 0; i < layers; ++i)
                Copy(kGlyphs, {0, 1500, style.size, style.size},
                     {origin.x + glyph.at.x, origin.y + glyph.at.y, style.size / 2, style.size}, toWindow);
    }
    void Triangles(const std::vector<Corner>&, const Matrix&, const Picture*) override {}
    void BeginClip(Rect, const Matrix&) override {}
    void EndClip() override {}

    SDL_Renderer* renderer;
    std::map<int, SDL_Texture*> textures;
    int64_t pieces = 0;
};

void SubmitPlainCopies(benchmark::State& state) {
    Scene scene;
    PlainPainter painter(scene.renderer);
    for (auto _ : state) {
        scene.Turn();
        SDL_RenderClear(scene.renderer);
        Engine::Instance().Draw(painter);
        SDL_RenderPresent(scene.renderer);
    }
    state.counters["pieces"] = double(painter.pieces) / double(state.iterations());
}
BENCHMARK(SubmitPlainCopies)->Unit(benchmark::kMicrosecond);

}  // namespace
