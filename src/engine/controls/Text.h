#pragma once
// A text on a canvas. Wider than its room, it breaks into lines or becomes smaller.

#include "../draw/TextBlock.h"
#include "Panel.h"

namespace engine {

class Text : public Panel {
  public:
    const std::string& GetText() const { return text; }
    void SetText(const std::string& newText);
    // The colour that a style gives to texts: SetStyle(owned >= needed ? "enough" : "short"); "" is the usual one.
    void SetStyle(std::string_view style);
    void SetOutlineColour(Colour outline);
    // Where its letters are, in the object's own space.
    Rect Letters() const;

    void Draw(Painter& painter, const Matrix& toWindow, float alpha) override;

    FIELDS(text, font, outline, outlineColour, shadow, lineSpacing, textAlign, wrap)

  protected:
    Vec2 Measure(float width) override;
    void Arrange() override;

  private:
    TextStyle Style() const;

    std::string text;
    float font = 30, outline = 0, shadow = 0, lineSpacing = 1;
    Colour outlineColour{0x3B, 0x24, 0x14, 255};
    TextAlign textAlign = TextAlign::Centre;
    bool wrap = false;
    TextBlock mBlock;
    Colour mBlockColour;
};

}  // namespace engine
