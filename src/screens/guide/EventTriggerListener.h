#pragma once
// Hears what the player does with a control, beside the control itself.

#include "engine/input/Input.h"
#include "engine/object/Component.h"

class EventTriggerListener : public Component, public PointerTarget {
  public:
    Action<> onClick;
    Action<PointerEvent> onEndDrag;

    void PointerClick(const PointerEvent&) override { onClick(); }
    bool TakesDrags() const override { return bool(onEndDrag); }
    void DragEnd(const PointerEvent& event) override { onEndDrag(event); }
};
