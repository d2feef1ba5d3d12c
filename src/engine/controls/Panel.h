#pragma once
// A rectangle on a canvas, with or without a frame behind it: what every control is made of. Its children lie one above
// the other in its middle, unless they say where they belong or code has put them somewhere.

#include <memory>
#include <string>

#include "../object/Component.h"
#include "../object/Enum.h"
#include "../object/Geometry.h"
#include "Frame.h"
#include "Layout.h"

namespace engine {

// Where a child holds on to its parent: 0 is left or bottom, 1 right or top. Where min and max differ it stretches.
struct Anchor {
    Vec2 min{0.5f, 0.5f}, max{0.5f, 0.5f};
    bool given = false;
};
// Words for the two directions: left, right, wide; top, bottom, high; all. What isn't named is the middle.
bool ParseText(std::string_view text, Anchor& out);

enum class Align { Start, Centre, End };
ENUM_NAMES(Align, Start, Centre, End)
enum class Fill { None, X, Y, Both };
ENUM_NAMES(Fill, None, X, Y, Both)

class Panel : public Component {
  public:
    // --- Looks
    Colour colour;
    float alpha = 1;         // of this and everything in it
    bool touch = true;       // what shows here also catches touches
    bool rehearses = false;  // not seen yet, but got ready for it

    // --- Size and place
    Vec2 Size() const;
    // Fixes the size; a 0 leaves that direction to the content.
    void SetSize(Vec2 size);
    Vec2 Pivot() const { return pivot; }
    void SetPivot(Vec2 pivot);
    // In the object's own space.
    Rect Area() const;
    // Holds on to that point of its parent: (0, 1) is the upper left corner. Its place stays.
    void SetAnchor(Vec2 point);
    // The place seen from the anchor instead of from the parent's pivot.
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 position);
    // From the anchored corners of the parent to the corners of this one: lower left and upper right.
    Vec2 OffsetMin() const;
    Vec2 OffsetMax() const;
    void SetOffsets(Vec2 min, Vec2 max);
    // No container places it; it stays where it is put.
    void SetFree() { mFree = true; }

    void SetFrame(std::shared_ptr<const Frame> frame);
    // Its children are seen only inside it.
    bool Clips() const { return clip; }
    // The size it wants when it gets that width (0: any).
    Vec2 Wanted(float width);
    Fill fill = Fill::None;  // takes all the room its container has
    float grow = 0;          // its share of the room that is left in a row or column
    // Whether a touch at that place (own space) meets something visible.
    virtual bool Catches(Vec2 place) const;

    void Draw(Painter& painter, const Matrix& toWindow, float alpha) override;

    FIELDS(size, pivot, anchor, frame, padding, colour, alpha, clip, touch, fill, grow, align)

  protected:
    // The size its content wants when it has that width (0: any), padding excluded.
    virtual Vec2 Measure(float width);
    // Gives the children their sizes and places.
    virtual void Arrange();
    // Call it when the content has changed in a way that may need another size.
    void ContentChanged();
    Insets Padding() const;
    Rect Content() const;  // the area within the padding
    // Those that a container places, in order.
    std::vector<Panel*> Flowing() const;
    void DrawFrame(Painter& painter, const Matrix& toWindow, Colour tint);
    // Gives a child its size, and its place when any of the container's children needs a new one.
    void Place(Panel& child, Vec2 size, Vec2 lowerLeft);
    // What a child gets in a room of that width: all of it if it fills it, and no more unless its own width is fixed.
    static Vec2 SizeIn(float width, Panel& child);

    Vec2 size;  // 0: as large as the content
    Vec2 pivot{0.5f, 0.5f};
    Anchor anchor;
    std::shared_ptr<const Frame> frame;
    Insets padding{-1, -1, -1, -1};  // negative: the frame's
    bool clip = false;
    Align align = Align::Centre;

  private:
    friend class Layout;
    friend class Object;
    void ChildrenChanged();
    void Unsettle();
    void LayOut(Vec2 size);
    void PlaceFree(Panel& child);
    void Follow(Panel& child, Vec2 point);
    Vec2 AnchoredSpan() const;

    Vec2 mSize;  // as laid out
    Vec2 mHold;  // the anchor's place seen from the parent's pivot, when last laid out
    Vec2 mWanted;
    float mWantedFor = -1;
    bool mUnsettled = false, mReplace = true, mFree = false;
    bool mMoved = false;  // by code; only rows, columns and grids place it still
};

}  // namespace engine
