#pragma once
// An on-screen joystick. Its events tell where the handle is: (0, 0) at rest, a length of 1 at the rim.

#include <climits>

#include "Prelude.h"
#include "engine/input/Input.h"
#include "engine/object/Event.h"
#include "engine/object/Object.h"

class JoystickController : public Component, public PointerTarget {
  public:
    enum Direction { Horizontal = 1, Vertical = 2 };

    engine::Event<Vec2> OnValueChanged;  // each frame
    engine::Event<Vec2> OnPointDrag, OnPointerDown, OnPointerUp;

    bool IsDraging() const { return fingerId != kNoFinger; }
    // A dynamic one jumps to wherever its area is touched.
    bool DynamicJoystick() const { return dynamic; }
    void SetDynamicJoystick(bool isDynamic);
    void ConfigJoystick();
    void RestJoystick();
    void ShowTransform(bool isShow);
    Object* GetHandle() const { return handle.get(); }

    void Created() override;
    void Disabled() override { RestJoystick(); }
    void FrameTick() override { OnValueChanged(Deflection()); }
    bool TakesDrags() const override { return true; }
    void PointerDown(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;

    FIELDS(maxRadius, activatedAxis, dynamic, handle, backGround, OnValueChanged, OnPointDrag, OnPointerDown,
           OnPointerUp)

  private:
    static constexpr int kNoFinger = INT_MIN;
    Vec2 Deflection() const { return Vec2(handle->Position()) * (1 / maxRadius); }

    float maxRadius = 100;
    int activatedAxis = -1;  // Directions
    bool dynamic = true;
    Ref<Object> handle, backGround;  // the handle lies in the background
    Vec3 backGroundOriginLocalPostion;
    int fingerId = kNoFinger;
};
