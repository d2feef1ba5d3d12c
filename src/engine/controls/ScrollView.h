#pragma once
// Shows a part of something larger, which follows the finger, glides on and springs back from its ends. It asks for no
// length of its own: a container gives it the room that is left (grow="1").

#include "../input/Input.h"
#include "../object/Event.h"
#include "Panel.h"

namespace engine {

class ScrollView : public Panel, public PointerTarget {
  public:
    ScrollView() { clip = true; }

    bool horizontal = false, vertical = true;
    // The part of its speed that is left after gliding for a second.
    float decelerationRate = 0.135f;
    // What scrolls: the first child, unless a template names another one. Its place is its own, so code may move it.
    Ref<Object> content;
    // Where it is now, no matter who moved it.
    Event<Vec2> changed;

    // 0 is left and bottom, 1 right and top; beyond them while it is pulled past an end.
    Vec2 NormalisedPosition();
    void SetNormalisedPosition(Vec2 position);
    // The room in which the content shows.
    Vec2 ViewSize() const;

    // Also for items that pass on a gesture of theirs.
    bool TakesDrags() const override { return true; }
    void DragBegin(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;
    void DragEnd(const PointerEvent& event) override;

    bool Catches(Vec2 place) const override { return touch && Area().Contains(place); }
    void Created() override { Page(); }
    void FrameTick() override;
    void Disabled() override;
    void Draw(Painter& painter, const Matrix& toWindow, float alpha) override;

    FIELDS(horizontal, vertical, decelerationRate, content, changed, track, thumb)
    OPTIONAL(content)

  protected:
    Vec2 Measure(float width) override;
    void Arrange() override;

  private:
    Panel* Page();
    // How far the content is pushed to the left and up, and how far it goes.
    Vec2 Offset();
    Vec2 Range();
    void SetOffset(Vec2 offset);
    float Glide(float now, float range, float& speed, float seconds) const;
    void Tell();

    std::shared_ptr<const Frame> track, thumb;  // of the scroll bar; without them there is none
    Vec2 mCorner;                               // the room's upper left one when the content was last placed
    Vec2 mDragStart, mDragOffset;
    Vec2 mLast, mSpeed;  // offset of the last frame, units a second
    Vec2 mTold{0, 1};
    bool mDragging = false;
};

}  // namespace engine
