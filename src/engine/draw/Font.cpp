#include "Font.h"

#include <SDL_ttf.h>
#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "../Log.h"
#include "../assets/Asset.h"

namespace engine {
namespace {

// At this size one pixel is the font's own unit, so measures are exact.
constexpr int kUnits = 1000;
constexpr char32_t kMissing = U'□';

}  // namespace

Font::Font() {
    if (TTF_Init() != 0) throw std::runtime_error(TTF_GetError());
    ReadContent("font.otf", mFile);
    mMeasuring = Open(kUnits);
    mDrawing = Open(kUnits);
    int top = 0;
    TTF_GlyphMetrics32(mMeasuring, 'H', nullptr, nullptr, nullptr, &top, nullptr);
    mLineHeight = float(TTF_FontHeight(mMeasuring)) / kUnits;
    mBaseline = (mLineHeight + float(top) / kUnits) / 2;
    for (char32_t code = ' '; code <= '~'; ++code) Measured(code);  // nearly every screen has them
}

Font::~Font() {
    TTF_CloseFont(mMeasuring);
    TTF_CloseFont(mDrawing);
    TTF_Quit();
}

TTF_Font* Font::Open(int size) {
    // A package without its font is one that is still being worked on: the system's own copy of the typeface is used.
    TTF_Font* font = mFile.empty() ? TTF_OpenFontIndex("/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc", size, 2)
                                   : TTF_OpenFontRW(SDL_RWFromConstMem(mFile.data(), int(mFile.size())), 1, size);
    if (!font) throw std::runtime_error(std::string("cannot open the font: ") + TTF_GetError());
    TTF_SetFontHinting(font, TTF_HINTING_NONE);
    return font;
}

char32_t Font::Shown(char32_t code) { return Measured(code).shown; }

const Font::Measure& Font::Measured(char32_t code) {
    auto [found, added] = mMeasures.try_emplace(code);
    Measure& measure = found->second;
    if (!added) return measure;
    measure.shown = code;
    if (!TTF_GlyphIsProvided32(mMeasuring, code)) {
        LogWarning(fmt::format("the font has no character U+{:04X}", uint32_t(code)));
        measure.shown = kMissing;
    }
    int advance = 0;
    TTF_GlyphMetrics32(mMeasuring, measure.shown, nullptr, nullptr, nullptr, nullptr, &advance);
    measure.advance = float(advance) / kUnits;
    return measure;
}

Font::Drawing Font::Draw(char32_t code, int pixels, int outline) {
    Drawing drawing{{nullptr, SDL_FreeSurface}, 0, 0};
    // Both calls throw away what the font has prepared.
    if (pixels != mPixels) TTF_SetFontSize(mDrawing, mPixels = pixels);
    if (outline != mOutline) TTF_SetFontOutline(mDrawing, mOutline = outline);
    int left = 0;
    TTF_GlyphMetrics32(mDrawing, code, &left, nullptr, nullptr, nullptr, nullptr);
    std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> line(
        TTF_RenderGlyph32_Blended(mDrawing, code, {255, 255, 255, 255}), SDL_FreeSurface);
    if (!line) return drawing;

    // The glyph comes on a whole line's height, most of it empty.
    auto inked = [&](int x, int y) {
        return static_cast<const uint8_t*>(
            line->pixels)[y * line->pitch + x * 4 + (SDL_BYTEORDER == SDL_LIL_ENDIAN) * 3];
    };
    int x0 = line->w, x1 = -1, y0 = line->h, y1 = -1;
    for (int y = 0; y < line->h; ++y)
        for (int x = 0; x < line->w; ++x)
            if (inked(x, y)) x0 = std::min(x0, x), x1 = std::max(x1, x), y0 = std::min(y0, y), y1 = std::max(y1, y);
    if (x1 < 0) return drawing;

    SDL_Rect ink{x0, y0, x1 - x0 + 1, y1 - y0 + 1}, place{1, 1, ink.w, ink.h};
    drawing.surface.reset(SDL_CreateRGBSurfaceWithFormat(0, ink.w + 2, ink.h + 2, 32, SDL_PIXELFORMAT_RGBA32));
    if (!drawing.surface) return drawing;
    SDL_FillRect(drawing.surface.get(), nullptr, SDL_MapRGBA(drawing.surface->format, 255, 255, 255, 0));
    SDL_SetSurfaceBlendMode(line.get(), SDL_BLENDMODE_NONE);
    SDL_BlitSurface(line.get(), &ink, drawing.surface.get(), &place);
    // The line begins left of its origin by the outline, and by what the glyph itself has there.
    drawing.left = x0 - 1 - outline - std::max(0, -left);
    drawing.top = y0 - 1 - (TTF_FontAscent(mDrawing) - outline);
    return drawing;
}

}  // namespace engine
