/*
 * Draws each character once for each size and outline, and lays the drawings in rows on shared
 * pages. Find looks in mGlyphs first and has Put place what is new. Restart must run before the
 * first Find or White, for it sets up the page and the white area.
 */
#include "Glyphs.h"

#include <SDL_surface.h>

#include <algorithm>

#include "../assets/Pages.h"
#include "Font.h"
#include "Textures.h"

namespace engine {

constexpr int kNewAtOnce = 12;  // for one frame

void Glyphs::Restart() {
    mGlyphs.clear();
    mTextures.DropAdded();
    mOwnPages = mX = mRowHeight = 0;
    mIsLate = false;
    if (ContentPages().empty()) {
        AddPage();
    } else {
        const PageFile& first = ContentPages().front();
        mPage = 0;
        mY = first.usedHeight;
        mWidth = first.width;
        mHeight = first.height;
    }
    uint32_t pixels[9];
    std::fill_n(pixels, 9, 0xFFFFFFFF);
    SDL_Surface* white = SDL_CreateRGBSurfaceWithFormatFrom(pixels, 3, 3, 32, 12, SDL_PIXELFORMAT_RGBA32);
    mWhite = Put(*white);
    SDL_FreeSurface(white);
}

bool Glyphs::NeedRestart() const { return mOwnPages > 4 || (mIsLate && mTextures.Find(0)); }

const GlyphPicture& Glyphs::Find(char32_t code, int pixels, int outline) {
    // The code has the lowest 24 bits, the size the next 16 and the outline the rest, so sizes
    // must stay below 65536.
    uint64_t key = uint64_t(code) | uint64_t(pixels) << 24 | uint64_t(outline) << 40;
    if (auto known = mGlyphs.find(key); known != mGlyphs.end()) return known->second;
    if (++mNew > kNewAtOnce && mTextures.IsExpecting()) {
        mTextures.Lack();
        // Not kept in mGlyphs, so a later frame tries again.
        return mNothing;
    }
    // The entry stays even without a surface, so a space isn't drawn anew each time.
    GlyphPicture& drawn = mGlyphs[key];
    Font::Drawing drawing = Font::Instance().Draw(code, pixels, outline);
    if (drawing.surface) {
        drawn = Put(*drawing.surface);
        drawn.corner = {float(drawing.left), float(drawing.top)};
    }
    return drawn;
}

GlyphPicture Glyphs::Put(const SDL_Surface& surface) {
    if (mX + surface.w > mWidth) {
        mX = 0;
        mY += mRowHeight;
        mRowHeight = 0;
    }
    if (mY + surface.h > mHeight) AddPage();
    mIsLate |= !mTextures.Put(surface, mPage, mX, mY);
    GlyphPicture put{mPage, {float(mX), float(mY), float(surface.w), float(surface.h)}, {}};
    mX += surface.w;
    mRowHeight = std::max(mRowHeight, surface.h);
    return put;
}

void Glyphs::AddPage() {
    mWidth = mHeight = 1024;
    mPage = mTextures.Add(mWidth);
    ++mOwnPages;
    mX = mY = mRowHeight = 0;
}

}  // namespace engine
