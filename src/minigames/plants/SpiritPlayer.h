#pragma once
// The gatherer, who walks through the meadow where the joystick points, in the middle of a whirl that mows.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Rig;
}
class JoystickController;

class SpiritPlayer : public Component {
  public:
    float mSpeed = 0;  // units a second

    // The edge of the field is as far away as `limit` from its middle.
    void Init(float baseSpeed, Vec2 position, Vec2 limit);
    // Begins to mow and to obey the joystick, or ends it.
    void PlayGecaoSk(bool isPlay);
    void ChangeAttackRange(float value);
    Vec2 MowerPosition() const;
    float Reach() const;

    void FrameTick() override;

    FIELDS(mJoystickController, mPlayerSk, mGecaotexiao, mWeaponStarPosition, mWeaponEndPosition)

  private:
    void Play(const char* clip);

    Vec2 mLimit;
    bool mIsMowing = false;
    Ref<JoystickController> mJoystickController;
    Ref<Rig> mPlayerSk;
    Ref<Object> mGecaotexiao;                             // the whirl …
    Ref<Object> mWeaponStarPosition, mWeaponEndPosition;  // … which grows with its measure: from its middle to its edge
};

// Follows the player, the quicker the faster they walk.
class SpiritCameraFollow : public Component {
  public:
    void UpdatePosition();
    void FrameTick() override;

    FIELDS(mPlayer)

  private:
    void Approach(float share);
    Ref<SpiritPlayer> mPlayer;
};
