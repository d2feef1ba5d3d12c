/*
 * Turns pointer events into taps and holds. A press starts a timer, and whether it fires before
 * the release decides between onClick and the pair onLongPress and onUpPress. The flag held
 * carries that answer on to PointerClick, and the next press clears it.
 */
#include "ButtonLongPress.h"

#include "engine/controls/Panel.h"
#include "engine/object/Register.h"

COMPONENT(ButtonLongPress)

void ButtonLongPress::Show(const std::shared_ptr<const Frame>& surface) {
    if (surface) object->AsPanel()->SetFrame(surface);
}

void ButtonLongPress::PointerDown(const PointerEvent&) {
    Show(mPressedSprite);
    held = false;
    RemoveScheduler(mHoldTimer);
    mHoldTimer = After(holdTime, [this] { OnLongPress(); });
}

void ButtonLongPress::OnLongPress() {
    held = true;
    onLongPress();
}

void ButtonLongPress::PointerUp(const PointerEvent&) {
    // First of all, so that a short tap can't turn into a long press afterwards.
    RemoveScheduler(mHoldTimer);
    Show(mNormalSprite);
    if (held) onUpPress();
}

// Comes after PointerUp, and only if the finger is still there.
void ButtonLongPress::PointerClick(const PointerEvent&) {
    if (!held) onClick();
}

void ButtonLongPress::PointerEnter(const PointerEvent&) {
    if (!onEnterEvent.HasHandlers()) return;
    Show(mPressedSprite);
    onEnterEvent();
}

void ButtonLongPress::PointerExit(const PointerEvent&) {
    if (!onExitEvent.HasHandlers()) return;
    Show(mNormalSprite);
    onExitEvent();
}

void ButtonLongPress::Disabled() {
    RemoveScheduler(mHoldTimer);
    Show(mNormalSprite);
}
