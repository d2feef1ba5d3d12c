#include "Button.h"

#include "../object/Prefab.h"
#include "../object/Register.h"
#include "../object/Styles.h"
#include "../time/Clock.h"
#include "Text.h"

namespace engine {
COMPONENT(Button)

void Button::SetStyle(std::string_view style) {
    auto& styles = Styles::Instance();
    object->AsPanel()->SetFrame(LoadAsset<Frame>(styles.Look("Button", style, "frame")));
    Colour outline;
    ParseText(styles.Look("Text", styles.Look("Button", style, "labelStyle"), "outlineColour"), outline);
    for (auto* text : object->GetAllBelow<Text>()) text->SetOutlineColour(outline);
}

void Button::Created() {
    if (!text.empty()) MakeText(text, labelStyle, object);
}

// What is hidden for a moment only, as it gets its looks anew, was there all the time.
void Button::Enabled() {
    double now = Clock::Instance().SinceStart();
    if (now > mLeftAt) mCameUpAt = now;
}

void Button::Disabled() {
    mLeftAt = Clock::Instance().SinceStart();
    Show(false);
}

// Pressed it gives way a little; let go it springs back.
void Button::Show(bool pressed) {
    if (pressed == mPressed) return;
    mPressed = pressed;
    mSpring.Kill();
    mSpring = Tween::Between(object->pressScale, pressed ? 0.95f : 1, pressed ? 0.06f : 0.15f,
                             On(object, [object = object](float now) { object->pressScale = now; }))
                  .SetEase(pressed ? Ease::OutQuad : Ease::OutBack);
    Panel* panel = object->AsPanel();
    if (!panel) return;
    // A colour that code has set during the press stays.
    if (pressed) mColour = panel->colour;
    Colour darker = mColour * Colour{0xE0, 0xE0, 0xE0, 255};
    if (pressed)
        panel->colour = darker;
    else if (panel->colour == darker)
        panel->colour = mColour;
}

void Button::PointerDown(const PointerEvent&) {
    if (interactable && !still) Show(true);
    if (atOnce) Answer();
}
void Button::PointerUp(const PointerEvent&) { Show(false); }
void Button::PointerClick(const PointerEvent&) {
    if (!atOnce) Answer();
}
void Button::Answer() {
    if (!interactable) return;
    if (!silent) Input::Instance().buttonPressed();
    click();
}

}  // namespace engine
