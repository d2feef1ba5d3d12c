// Small things that move by themselves, or tremble, blink and shine. Templates put them on an object.

#include <cmath>

#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/helpers/RandomHelper.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Panel.h"
#include "engine/draw/Painter.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"

using RandomHelper::RandomRange;

class Blink : public Component {
  public:
    void Started() override {
        if (!mLight) return;
        mLight->colour = Colour().Faded(0);
        Tween::FadeColour(mLight, 1, DoTweenTime).SetLoops(-1, Tween::Yoyo);
    }
    FIELDS(mLight, DoTweenTime)

  private:
    Ref<Panel> mLight;
    float DoTweenTime = 0.5f;  // from dark to bright
};
COMPONENT(Blink)

// Bobs up and down.
class FlutterCtrl : public Component {
  public:
    void FrameTick() override {
        mRadian += radian;
        Vec3 place = object->Position();
        object->SetPosition({place.x, place.y + std::cos(mRadian) * 0.8f, place.z});
    }
    FIELDS(radian)

  private:
    float radian = 0.05f;  // of the wave, in a frame
    float mRadian = 0;
};
COMPONENT(FlutterCtrl)

// A band of light crosses the control, again and again.
class WaveLightCtrl : public Component {
  public:
    void FrameTick() override {
        float seconds = Clock::Instance().FrameTime();
        mValue += seconds * 0.8f;
        if (mValue < 1) return;
        mCurDelayTime += seconds;
        if (mCurDelayTime >= mDelayTime) mValue = mCurDelayTime = 0;
    }
    void Draw(Painter& painter, const Matrix& toWindow, float alpha) override {
        if (mValue >= 1) return;
        Rect area = object->AsPanel()->Area();
        float slant = area.height / 2, width = area.height / 2;
        float x = area.x - slant - width * 2 + (area.width + slant + width * 2) * mValue;
        float low = area.y, high = area.y + area.height;
        Colour clear = Colour().Faded(0), bright = Colour().Faded(0.6f * alpha);
        std::vector<Painter::Corner> band;
        auto half = [&](float left, Colour from, Colour to) {
            Painter::Corner a{{left, low}, from}, b{{left + slant, high}, from};
            Painter::Corner c{{left + width, low}, to}, d{{left + width + slant, high}, to};
            band.insert(band.end(), {a, b, c, b, c, d});
        };
        half(x, clear, bright);
        half(x + width, bright, clear);
        // Controls have round corners and a rim; the light stays inside them.
        float rim = std::min(area.height * 0.12f, 14.f);
        painter.BeginClip({area.x + rim, area.y + rim, area.width - rim * 2, area.height - rim * 2}, toWindow);
        painter.Triangles(band, toWindow);
        painter.EndClip();
    }
    FIELDS(mDelayTime)

  private:
    float mDelayTime = 1;  // from one to the next
    float mValue = 0, mCurDelayTime = 0;
};
COMPONENT(WaveLightCtrl)

// All that it holds drifts to the left for ever, and comes back at the right.
class CabinBuildAnim : public Component {
  public:
    void FrameTick() override {
        for (auto* piece : object->Children()) {
            Vec3 place = piece->Position();
            place.x -= Clock::Instance().FrameTime() * mMoveSpeed;
            if (place.x < -mWay / 2) place.x += mWay;
            piece->SetPosition(place);
        }
    }
    FIELDS(mMoveSpeed, mWay)

  private:
    float mMoveSpeed = 1;  // units a second
    float mWay = 1800;     // from where a piece comes in to where it goes
};
COMPONENT(CabinBuildAnim)

class RotationThisObj : public Component {
  public:
    void FrameTick() override {
        mAngle = std::fmod(mAngle + Clock::Instance().FrameTime() * mMoveSpeed, 360.f);
        object->SetTurn(mAngle);
    }
    FIELDS(mMoveSpeed)

  private:
    float mMoveSpeed = 10;  // degrees a second
    float mAngle = 0;
};
COMPONENT(RotationThisObj)

// Comes in from outside a box that four marks bound, wanders about in it, and leaves it again.
class RandomMoveCtrl : public Component {
  public:
    void StartMove() {
        if (mIsMoving) return;
        mIsMoving = true;
        mSeq.Kill();
        object->SetPosition(Outside());
        Wander();
    }
    void StopMove() {
        if (!mIsMoving) return;
        mIsMoving = false;
        mSeq.Kill();
        mSeq = MoveTo(Outside());
    }
    FIELDS(mLeftPoint, mRightPoint, mUpPoint, mDownPoint, mSpeed)
    HANDLERS(StartMove, StopMove)

  private:
    Vec3 Outside() const {
        Vec3 left = mLeftPoint->Position(), right = mRightPoint->Position();
        Vec3 up = mUpPoint->Position(), down = mDownPoint->Position();
        switch (RandomRange(0, 4)) {
            case 0:
                return {left.x - 200, RandomRange(down.y, up.y), left.z};
            case 1:
                return {right.x + 200, RandomRange(down.y, up.y), right.z};
            case 2:
                return {RandomRange(left.x, right.x), up.y + 300, up.z};
            default:
                return {RandomRange(left.x, right.x), down.y - 300, down.z};
        }
    }
    Tween MoveTo(Vec3 place) {
        float way = Vec2(place - object->Position()).Length();
        return Tween::Move(this, place, way / mSpeed);
    }
    void Wander() {
        float x = RandomRange(mLeftPoint->Position().x, mRightPoint->Position().x);
        float y = RandomRange(mDownPoint->Position().y, mUpPoint->Position().y);
        mSeq = MoveTo({x, y}).SetEase(Ease::Linear).OnComplete(On(this, [this] { Wander(); }));
    }

    Ref<Object> mLeftPoint, mRightPoint, mUpPoint, mDownPoint;
    float mSpeed = 40;  // units a second
    bool mIsMoving = false;
    Tween mSeq;
};
COMPONENT(RandomMoveCtrl)

// Trembles around its place when told to, by a template or on the message bus.
class ShakeComponent : public Component {
  public:
    void Started() override {
        MessageManager::Hear(this, {Constant::MSG_SHAKE_SCREEN}, [this] { RunShake(); });
    }
    void RunShake() {
        if (mIsRun) return;
        mIsRun = true;
        mRunTime = 0;
        mInitPos = object->Position();
    }
    void FrameTick() override {
        if (!mIsRun) return;
        mRunTime += Clock::Instance().FrameTime();
        mIsRun = mRunTime < shakeTime;
        float strength = !mIsRun ? 0 : isAmountLess ? shakeAmount * (1 - mRunTime / shakeTime) : shakeAmount;
        auto offset = [&](bool moves) { return moves ? RandomRange(-strength, strength) : 0; };
        float x = offset(isHorizontal), y = offset(isVertical);
        object->SetPosition(mInitPos + Vec3(x, y));
    }
    FIELDS(shakeTime, isHorizontal, isVertical, shakeAmount, isAmountLess)
    HANDLERS(RunShake)

  private:
    float shakeTime = 0.3f, shakeAmount = 0.7f;
    bool isHorizontal = true, isVertical = true;
    bool isAmountLess = false;  // calms down towards the end
    bool mIsRun = false;
    float mRunTime = 0;
    Vec3 mInitPos;
};
COMPONENT(ShakeComponent)
