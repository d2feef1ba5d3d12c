#pragma once
// A text laid out into glyphs. It holds at any scale and is made anew only when the text or its style changes.

#include <string>
#include <vector>

#include "../object/Enum.h"
#include "../object/Geometry.h"

namespace engine {

enum class TextAlign { Left, Centre, Right };
ENUM_NAMES(TextAlign, Left, Centre, Right)

struct TextStyle {
    float size = 30;  // in canvas units
    Colour colour;
    float outline = 0;  // its width; 0 for none
    Colour outlineColour{0x3B, 0x24, 0x14, 255};
    float shadow = 0;       // how far the outline is drawn again below
    float lineSpacing = 1;  // times the line's natural height
    TextAlign align = TextAlign::Centre;
    bool operator==(const TextStyle&) const = default;
};

class TextBlock {
  public:
    TextBlock() = default;
    // Breaks lines at the width (0: only where the text does), between words, and between Chinese characters save
    // before closing and after opening marks. <color=#rrggbb>, <color=#rrggbbaa> or <color=red> … </color> colours a
    // part; every other tag is text like the rest.
    TextBlock(const std::string& text, const TextStyle& style, float width);
    // The same, made smaller until its letters fit into the box, down to the smallest size.
    static TextBlock Fit(const std::string& text, TextStyle style, Vec2 box, bool breakLines, float smallest = 20);

    Vec2 Size() const { return mSize; }  // as wide as the widest line
    const TextStyle& Style() const { return mStyle; }

    struct Glyph {
        char32_t code;
        Vec2 at;  // left end of its baseline, y up, seen from the block's upper left corner
        Colour colour;
    };
    const std::vector<Glyph>& Glyphs() const { return mGlyphs; }

  private:
    TextStyle mStyle;
    Vec2 mSize;
    std::vector<Glyph> mGlyphs;
};

}  // namespace engine
