#pragma once
// A value between two others, as a bar that fills up. With a knob it can be moved; otherwise it only shows.

#include "../input/Input.h"
#include "../object/Event.h"
#include "Panel.h"

namespace engine {

class Slider : public Panel, public PointerTarget {
  public:
    bool interactable = true;
    Event<float> changed;  // the new value, no matter who set it

    float Value() const;
    void SetValue(float newValue);
    float Max() const { return max; }
    // The value stays inside.
    void SetRange(float newMin, float newMax);

    bool TakesDrags() const override { return Moves(); }
    void PointerDown(const PointerEvent& event) override { Drag(event); }
    void Drag(const PointerEvent& event) override;

    bool Catches(Vec2 place) const override;
    void Draw(Painter& painter, const Matrix& toWindow, float alpha) override;

    FIELDS(min, max, value, interactable, changed, bar, knob)

  private:
    bool Moves() const { return knob && interactable; }
    float Share() const;  // 0 to 1

    float min = 0, max = 1, value = 0;
    std::shared_ptr<const Frame> bar;
    std::shared_ptr<const Picture> knob;
};

}  // namespace engine
