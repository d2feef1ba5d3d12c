#include "Text.h"

#include "../draw/Painter.h"
#include "../object/Register.h"

namespace engine {
COMPONENT(Text)

void Text::SetText(const std::string& newText) {
    if (text == newText) return;
    text = newText;
    ContentChanged();
}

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

Vec2 Text::Measure(float width) { return TextBlock(text, Style(), wrap ? width : 0).Size(); }

void Text::Arrange() {
    mBlock = TextBlock::Fit(text, Style(), Content().Size(), wrap);
    mBlockColour = colour;
}

void Text::Draw(Painter& painter, const Matrix& toWindow, float alphaAround) {
    if (colour != mBlockColour) Arrange();  // the colour is a plain field: code sets it at any time
    Panel::Draw(painter, toWindow, alphaAround);
    Rect room = Content();
    Vec2 taken = mBlock.Size();
    float x = textAlign == TextAlign::Left    ? room.x
              : textAlign == TextAlign::Right ? room.x + room.width - taken.x
                                              : room.x + (room.width - taken.x) / 2;
    painter.Draw(mBlock, {x, room.y + (room.height + taken.y) / 2}, toWindow, alphaAround);
}

}  // namespace engine
