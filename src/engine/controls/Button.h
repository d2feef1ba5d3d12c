#pragma once
// Makes its object answer a tap. With a text it gets a label.

#include <string>

#include "../animation/Tween.h"
#include "../input/Input.h"
#include "../object/Action.h"
#include "../object/Component.h"
#include "../object/Geometry.h"

namespace engine {

class Button : public Component, public PointerTarget {
  public:
    Action<> click;
    bool interactable = true;
    bool silent = false;  // without the click
    bool still = false;   // doesn't give way: for what covers the screen
    bool quick = false;   // is tapped again and again, like one that raises a level
    bool atOnce = false;  // answers the press, not the release: where a moment counts

    // Another of the coloured looks, also for the texts in it: SetStyle(canPay ? "green" : "grey")
    void SetStyle(std::string_view style);

    // In Clock::SinceStart; until the player has seen it, it isn't what a row of taps is meant for.
    double CameUpAt() const { return mCameUpAt; }

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void PointerClick(const PointerEvent& event) override;
    bool TakesQuickTaps() const override { return quick; }

    FIELDS(interactable, silent, still, quick, atOnce, text, labelStyle)

  private:
    void Show(bool pressed);
    void Answer();

    std::string text, labelStyle;
    bool mPressed = false;
    double mCameUpAt = 0, mLeftAt = -1;
    Tween mSpring;
    Colour mColour;
};

}  // namespace engine
