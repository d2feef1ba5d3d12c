#include "Button.h"

#include "../animation/Tween.h"
#include "../object/Prefab.h"
#include "../object/Register.h"
#include "Panel.h"
#include "Text.h"

namespace engine {
COMPONENT(Button)

void Button::Created() {
    if (!text.empty()) MakeControl("Text", labelStyle, object)->Get<Text>()->SetText(text);
}

void Button::Disabled() { Show(false); }

// Pressed it gives way a little; let go it springs back.
void Button::Show(bool pressed) {
    if (pressed == mPressed) return;
    mPressed = pressed;
    Tween::KillAll(this);
    if (pressed) {
        if (!mMoves) mScale = object->Scale();
        mMoves = true;
        Tween::Scale(this, mScale * 0.95f, 0.06f);
    } else {
        Tween::Scale(this, mScale, 0.15f).SetEase(Ease::OutBack).OnComplete(On(this, [this] { mMoves = false; }));
    }
    if (Panel* panel = object->AsPanel()) panel->colour = pressed ? Colour{0xE0, 0xE0, 0xE0, 255} : Colour();
}

void Button::PointerDown(const PointerEvent&) {
    if (interactable) Show(true);
}
void Button::PointerUp(const PointerEvent&) { Show(false); }
void Button::PointerClick(const PointerEvent&) {
    if (interactable) click();
}

}  // namespace engine
