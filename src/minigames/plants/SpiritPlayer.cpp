/*
 * Walks the gatherer by the joystick and draws the camera after them. Init gives speed, place and
 * limit; FrameTick then does nothing until PlayGecaoSk turns mowing on. The camera reads the
 * player's mSpeed each frame, so a change of speed reaches both.
 */
#include "SpiritPlayer.h"

#include <cmath>

#include "engine/animation/Rig.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "ui/JoystickController.h"

COMPONENT(SpiritPlayer)
COMPONENT(SpiritCameraFollow)

namespace {
constexpr float kRim = 0.5f;  // of the whirl, which doesn't cut
constexpr float kGrowth = 0.25f;
}  // namespace

void SpiritPlayer::Init(float baseSpeed, Vec2 position, Vec2 limit) {
    mSpeed = baseSpeed;
    mLimit = limit;
    object->SetPosition(Vec3(position, position.y));
}

void SpiritPlayer::PlayGecaoSk(bool isPlay) {
    mIsMowing = isPlay;
    mGecaotexiao->SetActive(isPlay);
    Play(isPlay ? "idle_gecao" : "idle");
}

void SpiritPlayer::ChangeAttackRange(float value) {
    // Added, not multiplied: a value of 2 adds 0.5 to the scale on each axis.
    mGecaotexiao->SetScale(mGecaotexiao->Scale() + Vec3(1, 1, 1) * (value * kGrowth));
}

Vec2 SpiritPlayer::MowerPosition() const { return mWeaponStarPosition->WorldPosition(); }
float SpiritPlayer::Reach() const {
    // Measured in the world, so it grows with the whirl's scale: markers 2 apart in height give
    // 1.5.
    return std::abs(mWeaponEndPosition->WorldPosition().y - mWeaponStarPosition->WorldPosition().y) - kRim;
}

void SpiritPlayer::Play(const char* clip) {
    // Starting a running clip again each frame would hold it at its beginning.
    if (mPlayerSk->Current().name != clip) mPlayerSk->Play(0, clip, true);
}

void SpiritPlayer::FrameTick() {
    if (!mIsMowing) return;
    Vec2 stick = mJoystickController->GetHandle()->Position();
    if (!mJoystickController->IsDraging() || stick.Length() == 0) return Play("idle_gecao");
    Play("move_gecao");
    // Dividing by the length leaves the direction alone, so a half-pulled stick walks at full
    // speed.
    Vec2 place = Vec2(object->Position()) + stick * (mSpeed * Clock::Instance().FrameTime() / stick.Length());
    if (std::abs(place.x) >= mLimit.x || std::abs(place.y) >= mLimit.y) return;
    object->SetPosition(Vec3(place, place.y));
    // Drawn looking right.
    if (stick.x != 0)
        mPlayerSk->object->SetScale(
            {std::copysign(mPlayerSk->object->Scale().y, stick.x), mPlayerSk->object->Scale().y, 1});
}

void SpiritCameraFollow::Approach(float share) {
    Vec3 place = object->Position();
    Vec2 way = Vec2(mPlayer->object->Position()) - Vec2(place);
    object->SetPosition(place + Vec3(way * share));
}
void SpiritCameraFollow::UpdatePosition() { Approach(1); }
// Speed 4 over 0.02 s covers 8% of the gap; the cap stops a long frame from overshooting.
void SpiritCameraFollow::FrameTick() { Approach(std::min(1.f, mPlayer->mSpeed * Clock::Instance().FrameTime())); }
