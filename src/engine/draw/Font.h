#pragma once
// The game's one font. It measures without a window, in parts of the text's size, so that a layout holds at any scale.

#include <memory>
#include <string>
#include <unordered_map>

#include "../Singleton.h"

struct SDL_Surface;
typedef struct _TTF_Font TTF_Font;

namespace engine {

class Font : public Singleton<Font> {
  public:
    Font();
    ~Font();

    // The character itself, or the one that stands for those the font lacks.
    char32_t Shown(char32_t code);
    float Advance(char32_t code) { return Measured(code).advance; }
    float LineHeight() const { return mLineHeight; }
    // From the upper edge of a line to its baseline: capitals and Chinese characters lie in the middle of the line.
    float Baseline() const { return mBaseline; }

    // A white drawing of the character with a free border of one pixel, or null when it has nothing to show. The corner
    // is the drawing's upper left one, seen from the left end of the baseline, y down.
    struct Drawing {
        std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> surface;
        int left, top;
    };
    Drawing Draw(char32_t code, int pixels, int outline);

  private:
    struct Measure {
        char32_t shown;
        float advance;
    };
    const Measure& Measured(char32_t code);
    TTF_Font* Open(int size);

    std::string mFile;  // the opened fonts read from it
    TTF_Font* mMeasuring = nullptr;
    TTF_Font* mDrawing = nullptr;
    int mPixels = 0, mOutline = 0;  // as the drawing font is set
    float mLineHeight = 1, mBaseline = 1;
    std::unordered_map<char32_t, Measure> mMeasures;
};

}  // namespace engine
