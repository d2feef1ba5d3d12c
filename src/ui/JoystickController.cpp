/*
 * Turns the drag of one finger into a handle position within a radius and reports it through
 * callbacks. PointerDown claims the finger, Drag moves the handle and PointerUp reports once more
 * and puts everything back. In dynamic mode the background first jumps to where the finger landed.
 * The arrow at the end listens to the same joystick.
 */
#include "JoystickController.h"

#include <cmath>

#include "engine/controls/Panel.h"
#include "engine/draw/View.h"
#include "engine/object/Register.h"

COMPONENT(JoystickController)

void JoystickController::Created() {
    backGroundOriginLocalPostion = backGround->Position();
    ConfigJoystick();
}

void JoystickController::SetDynamicJoystick(bool isDynamic) {
    if (dynamic == isDynamic) return;
    dynamic = isDynamic;
    ConfigJoystick();
}

void JoystickController::ConfigJoystick() {
    // The resting place is recorded in fixed mode only, since in dynamic mode the background may
    // have moved to a finger. Touches then count on the whole object, otherwise on the handle.
    if (!dynamic) backGroundOriginLocalPostion = backGround->Position();
    object->AsPanel()->touch = dynamic;
    handle->AsPanel()->touch = !dynamic;
}

void JoystickController::PointerDown(const PointerEvent& event) {
    // Further fingers are ignored until the first is let go.
    if (IsDraging()) return;
    fingerId = event.id;
    if (dynamic) backGround->SetPosition(event.In(*backGround->Parent()));
    OnPointerDown(Deflection());
}

void JoystickController::Drag(const PointerEvent& event) {
    if (event.id != fingerId) return;
    Matrix fromWindow = View::ToWindow(*backGround).Inverse();
    // Both points are brought into the background's space, so the offset is in the same units as
    // maxRadius and the handle's position.
    Vec2 offset = fromWindow * event.position - fromWindow * event.pressed;
    float length = offset.Length();
    // Shortens the offset but keeps its direction: (30, 40) has length 50, and a radius of 25
    // makes it (15, 20). Locked axes are dropped afterwards, so a horizontal stick ends at (15,
    // 0).
    if (length > maxRadius) offset = offset * (maxRadius / length);
    handle->SetPosition({activatedAxis & Horizontal ? offset.x : 0, activatedAxis & Vertical ? offset.y : 0});
    OnPointDrag(Deflection());
}

void JoystickController::PointerUp(const PointerEvent& event) {
    if (event.id != fingerId) return;
    // Reported before the reset, while the handle is still where the finger left it.
    OnPointerUp(Deflection());
    RestJoystick();
}

void JoystickController::RestJoystick() {
    backGround->SetPosition(backGroundOriginLocalPostion);
    handle->SetPosition({});
    fingerId = kNoFinger;
}

void JoystickController::ShowTransform(bool isShow) {
    handle->SetActive(isShow);
    backGround->SetActive(isShow);
}

// Points where the joystick above it points, and hides when it is let go.
class DirectionArrow : public Component {
  public:
    void Started() override {
        auto* joystick = object->GetAbove<JoystickController>();
        if (!joystick)
            throw std::logic_error(
                "The directional arrow is an optional part of the joystick and it relies on the instance of the "
                "joystick!");
        joystick->OnPointerUp.Add(On(this, [this] { SetActive(false); }));
        // A value of zero has no direction, so the arrow keeps its last turn. Otherwise the angle
        // is changed from radians to degrees: (0, 1) gives 90.
        joystick->OnValueChanged.Add(On(this, [this](Vec2 value) {
            if (value.Length() == 0) return;
            SetActive(true);
            object->SetTurn(std::atan2(value.y, value.x) * 57.29578f);
        }));
        // Hidden until the first value that has a direction.
        SetActive(false);
    }
};
COMPONENT(DirectionArrow)
