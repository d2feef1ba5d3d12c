#pragma once
// The drawn characters of all texts. They lie in the free part of the first page, beside the interface's pictures, and
// then on pages of their own.

#include <cstdint>
#include <unordered_map>

#include "../object/Geometry.h"

struct SDL_Surface;

namespace engine {

class Textures;

struct GlyphPicture {
    int page = -1;  // none for a character that shows nothing, like a space
    Rect area;      // its pixels on the page
    Vec2 corner;    // the upper left one, seen from the left end of the baseline, y down
};

class Glyphs {
  public:
    explicit Glyphs(Textures& textures) : mTextures(textures) {}

    // Forgets all of them.
    void Restart();
    // Too many sizes were in use, or the first page came late and lacks what was drawn meanwhile.
    bool NeedRestart() const;

    // One that shows nothing when a screen that isn't seen yet needs too many new ones at once.
    const GlyphPicture& Find(char32_t code, int pixels, int outline);
    void NextFrame() { mNew = 0; }
    // A white area for plain surfaces.
    const GlyphPicture& White() const { return mWhite; }

  private:
    GlyphPicture Put(const SDL_Surface& surface);
    void AddPage();

    Textures& mTextures;
    std::unordered_map<uint64_t, GlyphPicture> mGlyphs;
    const GlyphPicture mNothing;
    GlyphPicture mWhite;
    int mNew = 0;          // in this frame
    bool mIsLate = false;  // the first page is
    // Rows are filled from left to right, the next one begins below the highest glyph.
    int mPage = 0, mOwnPages = 0, mX = 0, mY = 0, mRowHeight = 0, mWidth = 0, mHeight = 0;
};

}  // namespace engine
