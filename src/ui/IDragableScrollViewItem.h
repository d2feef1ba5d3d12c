#pragma once
// An item of a list that goes left and right: pulled up or down it leaves the list and follows the finger, pulled
// sideways it scrolls the list.

#include "Prelude.h"
#include "engine/input/Input.h"
#include "engine/object/Component.h"

namespace engine {
class ScrollView;
}

class IDragableScrollViewItem : public Component, public PointerTarget {
  public:
    void Created() override;
    bool TakesDrags() const override { return true; }
    void DragBegin(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;
    void DragEnd(const PointerEvent& event) override;

    FIELDS(DragParent, OriginParent, Scroll)
    OPTIONAL(OriginParent, Scroll)

  protected:
    virtual void OnItemBeginDrag(const PointerEvent& event);
    virtual void OnItemDrag(const PointerEvent& event) { SetDraggedPosition(event); }
    virtual void OnItemEndDrag(const PointerEvent& event);
    virtual void SetDraggedPosition(const PointerEvent& event);

  private:
    Ref<Object> DragParent;  // what it lies in while it is dragged
    // Where it returns to, and its list: those around it, unless a template names others.
    Ref<Object> OriginParent;
    Ref<ScrollView> Scroll;
    bool _isDragItem = false;
};
