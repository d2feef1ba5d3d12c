#pragma once
// Collects everything that a frame shows and hands it to the window in as few calls as possible: pictures and glyphs
// share pages, and only a change of page or clip ends a batch. Places come in any space; a matrix brings them to window
// pixels (y down).

#include <memory>
#include <vector>

#include "../assets/Asset.h"
#include "../object/Geometry.h"

namespace engine {

class TextBlock;

class Painter {
  public:
    virtual ~Painter() = default;

    // The window's pixels for one unit of the canvas. Texts look best at this scale; the canvas sets it.
    float textScale = 1;
    // Pictures turn towards its colour. Its alpha is in the calls' own colours already.
    Shade shade;
    // Nothing is drawn, but all that it takes is got ready.
    bool rehearses = false;

    // Draws the part (in the picture's own units, y down) into the place (y up: the part's upper edge lies at the
    // place's greatest y).
    virtual void Draw(const Picture& picture, Rect part, Rect place, const Matrix& toWindow, Colour tint) = 0;
    // A plain surface.
    virtual void Fill(Rect place, const Matrix& toWindow, Colour colour) = 0;
    // The block's origin is its upper left corner.
    virtual void Draw(const TextBlock& text, Vec2 origin, const Matrix& toWindow, float alpha) = 0;
    // Triangles, for charts and other free shapes: plain ones, or cut out of a picture.
    struct Corner {
        Vec2 at;
        Colour colour;
        Vec2 onPicture{};  // in the picture's own units, y down
    };
    virtual void Triangles(const std::vector<Corner>& corners, const Matrix& toWindow,
                           const Picture* picture = nullptr) = 0;

    // Nothing is drawn outside the place until the clip ends; clips inside each other intersect.
    virtual void BeginClip(Rect place, const Matrix& toWindow) = 0;
    virtual void EndClip() = 0;

    // Stretches the middle of a picture and keeps its borders. They become smaller only where the place has no room for
    // them, and a picture without borders on two sides keeps its shape there: the ends of a bar stay round.
    void DrawStretched(const Picture& picture, Insets border, Rect place, const Matrix& toWindow, Colour tint);
};

}  // namespace engine
