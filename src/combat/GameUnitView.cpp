/*
 * Shows a fighting unit as an animated figure with a hit point bar, and carries the unit's state
 * over to both. The rig and its configuration are found again after a change of model, and either
 * may be missing: without a rig no animation plays, without a configuration the times are 0 and
 * every point is the object itself. Single animations are triggers, while "Moving" is a flag that
 * Update sets from the unit's motion.
 */
#include "GameUnitView.h"

#include <algorithm>

#include "BattleContext.h"
#include "engine/animation/Tween.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"

namespace TQ::Combat {

COMPONENT(GameUnitView)

void GameUnitView::InitUnit() {
    FindFigure();
    UnitViewBase::InitUnit();
    if (mHpValue && mHpOfSelfTeam && mGroupType == GroupType::SelfTeam) mHpValue->image = mHpOfSelfTeam;
}

void GameUnitView::UpdateMode(const std::shared_ptr<const Prefab>& model, float scale) {
    UnitViewBase::UpdateMode(model, scale);
    FindFigure();
    // The radius is read from the configuration, so FindFigure has to come first.
    if (mUnitEntity) mUnitEntity->mRadius = GetRaduis();
}

void GameUnitView::FindFigure() {
    mAnimator = mModelRoot->GetBelow<Rig>();
    mAnimationConfig = object->GetBelow<AnimationConfig>();
}

float GameUnitView::GetRaduis() const {
    // A mModeRadius of 0.5 at a UnitModeScale of 2 gives 1. Without a configuration it is 1,
    // whatever the scale.
    return mAnimationConfig ? mAnimationConfig->mModeRadius * mUnitData->UnitModeScale : 1;
}

Object* GameUnitView::GetPointObject(ViewPointType type) const {
    return mAnimationConfig ? mAnimationConfig->GetPoint(type) : object;
}

// --- What it does

void GameUnitView::PlayAnimation(AnimationType type, float speed) {
    if (!mAnimator || !mAnimator->GetRig()) return;
    std::string clip = mAnimationConfig ? mAnimationConfig->GetTime(type).mClip : std::string(EnumName(type));
    // A release without a clip of its own is played as Attack. Attack itself must not meet this
    // condition, or a rig without that clip would lead back here for ever.
    if (type >= AnimationType::Release || type == AnimationType::DefaultRelease)
        if (!mAnimator->GetRig()->FindClip(clip)) return PlayAnimation(AnimationType::Attack, speed);
    SetAnimationSpeed(speed);
    mAnimator->SetTrigger(clip);
}

void GameUnitView::SetAnimationSpeed(float speed) {
    // A speed of 1.5 in a battle that runs at 2 plays the rig at 3.
    if (mAnimator) mAnimator->timeScale = BattleContext::Instance().mTimeScale * speed;
}

float GameUnitView::GetAnimTotalTime(AnimationType type) const {
    return mAnimationConfig ? mAnimationConfig->GetTime(type).mTotalTime : 0;
}

float GameUnitView::GetAnimKeyPointTime(AnimationType type) const {
    return mAnimationConfig ? mAnimationConfig->GetTime(type).mKeyPointTime : 0;
}

void GameUnitView::OnHited() {
    // Update takes the shade back once mFlash has run out. Another hit before that starts the 0.1
    // seconds anew.
    mModelRoot->shade = {{}, 0.8f};
    mFlash = 0.1f;
}

void GameUnitView::OnDead() {
    PlayAnimation(AnimationType::Dead, 1);
    OnDelete();
}

// The fade waits 0.6 seconds and takes 0.4, so the figure is gone after one second. The wait
// leaves the start of the Dead animation visible.
void GameUnitView::OnDelete() { Tween::Fade(mModelRoot, 0, 0.4f).SetDelay(0.6f); }

// --- Each frame

void GameUnitView::Update() {
    UnitViewBase::Update();
    if (!mUnitEntity) return;
    // The shade is cleared just once, in the frame that brings mFlash to 0 or below: with frames
    // of 0.04 it goes 0.06, 0.02, -0.02, and the third one clears it.
    if (mFlash > 0 && (mFlash -= Clock::Instance().FrameTime()) <= 0) mModelRoot->shade.blend = 0;
    ShowHp();
    if (!mAnimator || mUnitEntity->Has(StatusType::LockAnimation)) return;
    auto& motion = *mUnitEntity->mMotionComponent;
    bool isMoving = motion.mCurMoveExecution && motion.IsEnableMove() && motion.Speed() > 0 &&
                    BattleContext::Instance().IsRunning();
    mAnimator->SetBool("Moving", isMoving);
}

void GameUnitView::FollowUnit() {
    UnitViewBase::FollowUnit();
    // Figures look to the right. One that goes straight up or down keeps its side.
    float heading = MathHelper::FixAngle(mUnitEntity ? mUnitEntity->mRotation : 0);
    if (heading == 0 || heading == 180) return;
    // A heading of 90 mirrors the figure, one of 270 leaves it as drawn.
    mModelRoot->SetScale({heading < 180 ? -1.f : 1.f, 1, 1});
}

void GameUnitView::ShowHp() {
    if (!mHpBar) return;
    auto& attributes = *mUnitEntity->mAttributeComponent;
    // At least 1 below the line, so a MaxHP of 0 doesn't divide by zero.
    float hp = float(attributes.Get(AttributeType::Hp)) / float(std::max(1, attributes.Get(AttributeType::MaxHP)));
    // The second bar falls by at most two full lengths a second: from 1 to 0.4 takes 0.3 seconds.
    // When hit points rise above it, it jumps up with them at once.
    mHpShown = std::max(hp, mHpShown - 2 * Clock::Instance().FrameTime());
    mHpBar->SetActive(!mUnitEntity->mUnitDataObject->IsHideHp && !mUnitEntity->IsLeaving());
    mHpBar->SetWorldPosition(GetPointObject(ViewPointType::HardTop)->WorldPosition() + Vec3(0, 0, -0.5f));
    if (mHpValue) mHpValue->object->SetScale({hp, 1, 1});
    if (mHpLost) mHpLost->object->SetScale({mHpShown, 1, 1});
}

}  // namespace TQ::Combat
