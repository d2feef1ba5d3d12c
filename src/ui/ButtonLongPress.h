/*
 * Declares a button that receives the pointer calls of PointerTarget and passes them on as events
 * of its own, swapping between two pictures meanwhile.
 */
#pragma once
// A button that tells a tap from a long press.

#include "core/CustomBehaviour.h"
#include "engine/assets/Asset.h"
#include "engine/input/Input.h"
#include "engine/object/Event.h"

namespace engine {
class Frame;
}

class ButtonLongPress : public CustomBehaviour, public PointerTarget {
  public:
    engine::Event<> onClick;
    engine::Event<> onLongPress, onUpPress;  // after holdTime, and when the finger leaves it then
    engine::Event<> onEnterEvent, onExitEvent;

    // Counts from the next press; a timer already running keeps its old delay.
    void SetHoldTime(float delayTime) { holdTime = delayTime; }

    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void PointerClick(const PointerEvent& event) override;
    void PointerEnter(const PointerEvent& event) override;
    void PointerExit(const PointerEvent& event) override;
    void Disabled() override;

    FIELDS(holdTime, onClick, onLongPress, onUpPress, onEnterEvent, onExitEvent, mNormalSprite, mPressedSprite)

  private:
    void OnLongPress();
    void Show(const std::shared_ptr<const Frame>& surface);

    float holdTime = 0.02f;
    // Either may be empty: Show then leaves the present picture.
    std::shared_ptr<const Frame> mNormalSprite, mPressedSprite;
    // Outlives PointerUp on purpose, because PointerClick reads it after that.
    bool held = false;
    int64_t mHoldTimer = -1;
};
