/*
 * Turns a string into a block of letters and draws it. Measure() reports the size the text would
 * like, Arrange() fits it into the room it got and keeps the block, and Draw() paints that, making
 * it anew first if the colour has changed since.
 */
#include "Text.h"

#include "../draw/Painter.h"
#include "../object/Register.h"
#include "../object/Styles.h"

namespace engine {
COMPONENT(Text)

void Text::SetText(const std::string& newText) {
    if (text == newText) return;
    text = newText;
    ContentChanged();
}

void Text::SetStyle(std::string_view style) { ParseText(Styles::Instance().Look("Text", style, "colour"), colour); }

// The block is built from a style that holds this colour, so it has to be made again.
void Text::SetOutlineColour(Colour newColour) {
    if (outlineColour == newColour) return;
    outlineColour = newColour;
    ContentChanged();
}

TextStyle Text::Style() const {
    TextStyle style;
    style.size = font;
    style.colour = colour;
    style.outline = outline;
    style.outlineColour = outlineColour;
    style.shadow = shadow;
    style.lineSpacing = lineSpacing;
    style.align = textAlign;
    return style;
}

// Without wrap the width is passed as 0, which stands for any.
Vec2 Text::Measure(float width) { return TextBlock(text, Style(), wrap ? width : 0).Size(); }

void Text::Arrange() {
    mBlock = TextBlock::Fit(text, Style(), Content().Size(), wrap);
    mBlockColour = colour;
}

Rect Text::Letters() const {
    Layout::Settle();
    Rect room = Content();
    Vec2 taken = mBlock.Size();
    float free = textAlign == TextAlign::Left ? 0 : textAlign == TextAlign::Right ? 1 : 0.5f;
    // y points up, so Start, the top, leaves all the spare height below.
    float below = align == Align::Start ? 1 : align == Align::End ? 0 : 0.5f;
    return {room.x + (room.width - taken.x) * free, room.y + (room.height - taken.y) * below, taken.x, taken.y};
}

void Text::Draw(Painter& painter, const Matrix& toWindow, float alphaAround) {
    if (colour != mBlockColour) Arrange();                      // the colour is a plain field: code sets it at any time
    DrawFrame(painter, toWindow, Colour().Faded(alphaAround));  // the colour is that of the letters
    Rect letters = Letters();
    painter.Draw(mBlock, {letters.x, letters.y + letters.height}, toWindow, alphaAround);
}

}  // namespace engine
