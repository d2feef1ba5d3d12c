/*
 * Draws the engine's current frame into an SDL window that is never shown, in two ways that can be
 * timed against each other. HiddenWindow owns the window, the renderer and a FramePainter; Draw
 * sends the frame through that painter, while DrawPlainly hands it to a PlainPainter made by the
 * caller. The plain one turns each picture, fill and glyph into SDL copies at once and counts
 * them. Since it borrows the renderer, it must be destroyed before the HiddenWindow.
 */
#pragma once
// A hidden window to draw a frame of the engine in: as the game does it, or by one SDL call for each piece, the
// yardstick.

#include <SDL.h>

#include <cmath>
#include <map>
#include <stdexcept>

#include "Prelude.h"
#include "engine/Engine.h"
#include "engine/draw/FramePainter.h"
#include "engine/draw/TextBlock.h"

// Makes one call for each piece, as it comes, from as many textures as there are pages.
struct PlainPainter : Painter {
    // The key for the texture of glyphs and fills; it has to differ from the page number of every
    // picture.
    static constexpr int kGlyphs = -1;

    explicit PlainPainter(SDL_Renderer* renderer) : renderer(renderer) {}
    ~PlainPainter() override {
        for (auto& [page, texture] : textures) SDL_DestroyTexture(texture);
    }
    // The reference points into the map, so a texture made here is kept for the next call. No
    // pixels are loaded into it: the yardstick is the cost of the calls and of changing textures,
    // not the image.
    SDL_Texture* Find(int page) {
        SDL_Texture*& texture = textures[page];
        if (!texture) {
            texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 2048, 2048);
            SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
        }
        return texture;
    }
    // Splits the matrix into size, turn and place, since SDL takes a rectangle and an angle. The
    // middle is what gets mapped, because SDL turns about the middle when no centre is given.
    // Doubling a place of 10 by 20 at the origin gives a middle of (10, 20) and a target of 20 by
    // 40 at (0, 0).
    void Copy(int page, Rect from, Rect place, const Matrix& toWindow) {
        float across = std::hypot(toWindow.a, toWindow.b), down = std::hypot(toWindow.c, toWindow.d);
        Vec2 middle = toWindow * Vec2{place.x + place.width / 2, place.y + place.height / 2};
        Vec2 size{place.width * across, place.height * down};
        SDL_Rect part{int(from.x), int(from.y), int(from.width), int(from.height)};
        SDL_FRect to{middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
        SDL_Texture* texture = Find(page);
        // Radians to degrees: a = 0 and b = 1 give 90. Upright pieces give 0 and take the simpler
        // call.
        double degrees = std::atan2(toWindow.b, toWindow.a) * 57.29578;
        if (degrees != 0)
            SDL_RenderCopyExF(renderer, texture, &part, &to, degrees, nullptr, SDL_FLIP_NONE);
        else
            SDL_RenderCopyF(renderer, texture, &part, &to);
        ++pieces;
    }
    void Draw(const Picture& picture, Rect part, Rect place, const Matrix& toWindow, Colour) override {
        // The part is relative to the picture, the copy to the page: an area at x = 100 and a part
        // at x = 10 read from 110.
        Copy(picture.page, {picture.area.x + part.x, picture.area.y + part.y, part.width, part.height}, place,
             toWindow);
    }
    // Stretches one pixel of the glyph texture, so that a fill between texts needs no change of
    // texture.
    void Fill(Rect place, const Matrix& toWindow, Colour) override { Copy(kGlyphs, {0, 0, 1, 1}, place, toWindow); }
    void Draw(const TextBlock& text, Vec2 origin, const Matrix& toWindow, float) override {
        const TextStyle& style = text.Style();
        // The number of copies for each glyph: 1 without an outline, 2 with an outline and no
        // shadow, and 4 with a shadow of 3, as int(4) / 2 adds 2.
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
    // Only ever counts up. Callers divide it by their frames, or set it to 0 after a run-up.
    int64_t pieces = 0;
};

struct HiddenWindow {
    explicit HiddenWindow(bool inBackground = false) {
        // SDL reads these hints when video starts and when the renderer is made, so they come
        // before both.
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        window = SDL_CreateWindow("", 0, 0, 1080, 1920, SDL_WINDOW_HIDDEN);
        // Without a window the renderer stays null too, so the one check below catches either
        // failure.
        renderer = window ? SDL_CreateRenderer(window, -1, 0) : nullptr;
        if (!renderer) throw std::runtime_error(SDL_GetError());
        painter = std::make_unique<FramePainter>(renderer, inBackground);
    }
    ~HiddenWindow() {
        // The painter works with the renderer, and the renderer with the window, so they go in
        // this order.
        painter.reset();
        SDL_DestroyRenderer(renderer);
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    void Draw() {
        painter->Begin({1080, 1920});
        Engine::Instance().Draw(*painter);
        painter->Show();
        SDL_RenderPresent(renderer);
    }
    // Needs no Begin or Show, as the pieces reach SDL while the engine is still drawing.
    void DrawPlainly(PlainPainter& plain) {
        SDL_RenderClear(renderer);
        Engine::Instance().Draw(plain);
        SDL_RenderPresent(renderer);
    }

    SDL_Window* window;
    SDL_Renderer* renderer;
    std::unique_ptr<FramePainter> painter;
};
