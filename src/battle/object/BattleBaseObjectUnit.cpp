/*
 * Shows one BattleBaseObjectData through an object of the scene. Init ties the two together and
 * FindParts looks up the animator, the body and the bars; BattleUpdate then carries place, health
 * bar, tint, arrival, death and direction over to the object each frame. Mostly the data leads and
 * the view follows, but the view also writes back: it sets the body, hides the data, counts the
 * arrival and ends a dead unit once its death has been shown.
 */
#include "BattleBaseObjectUnit.h"

#include <algorithm>
#include <cmath>

#include "battle/BattleManager.h"
#include "battle/unit/BattleUnitObjectData.h"
#include "core/helpers/RandomHelper.h"
#include "engine/Engine.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Panel.h"
#include "engine/draw/View.h"
#include "engine/object/Object.h"

namespace {

constexpr float kFlashTime = 0.14f, kFlashRests = 0.3f;
constexpr float kHpBarStays = 4, kHpBarAppears = 0.1f, kHpBarDisappears = 0.3f;
constexpr float kFullHpBar = 0.5f;  // the slow part of the bar needs so long from full to empty

// Keeps a text or a bar readable where its unit looks the other way.
void Unmirror(Object& part) {
    Vec3 scale = part.Scale();
    bool mirrored = part.Parent() && part.Parent()->World().a < 0;
    // Under a mirrored parent the part is mirrored once more, and the two cancel out. Taking the
    // absolute value first makes it harmless to call this again.
    scale.x = std::abs(scale.x) * (mirrored ? -1.f : 1.f);
    part.SetScale(scale);
}

// A speech bubble moves aside where it would get under the buttons at the screen's edges; its tail stays over the
// speaker. Answers how large it has to be to be read from where the camera stands.
float KeepOnScreen(Object& bubble) {
    constexpr float kButtons = 112, kCorner = 60, kNear = 1.1f;
    auto& engine = Engine::Instance();
    float edge = kButtons * engine.CanvasScale();
    Matrix fromWindow = View::ToWindow(*bubble.Parent()).Inverse();
    // The matrix tells how many of the parent's units one pixel of the window covers, so the
    // bubble grows as the camera moves away, but never gets smaller than 1.
    float size = std::max(std::abs(fromWindow.a) * engine.CanvasScale() / kNear, 1.f);
    // The bubble may shift only so far that its tail stays kCorner away from its end: 400 wide at
    // size 1, it can move 140 either way.
    float half = size * bubble.AsPanel()->Size().x / 2, way = std::max(half - kCorner, 0.f);
    float left = (fromWindow * Vec2{edge, 0}).x + half;
    float right = (fromWindow * Vec2{engine.windowSize.x - edge, 0}).x - half;
    // left and right are the least and greatest x at which it clears the buttons. A left of 50
    // moves it to 50, a right of -80 to -80, and otherwise it stays at 0. If both sides are too
    // tight, the left one decides.
    float x = std::clamp(left > 0 ? left : std::min(right, 0.f), -way, way);
    bubble.SetPosition({x, bubble.Position().y});
    Object& tail = *bubble.Find("tail");
    // The tail's place is in the bubble's own scale, hence the division: shifted by 50 at size 2,
    // the tail goes to -25 and is over the speaker again.
    tail.SetPosition({-x / size, tail.Position().y});
    return size;
}

}  // namespace

BattleUnitObjectData* BattleBaseObjectUnit::Unit() const {
    // The cast is unchecked, so only a BattleUnitObjectData may carry the type UNIT. For all else
    // the answer is null, and callers have to test it.
    return mBaseObjectData->mBaseType == BattleBaseObjectType::UNIT
               ? static_cast<BattleUnitObjectData*>(mBaseObjectData.get())
               : nullptr;
}

void BattleBaseObjectUnit::Init(const BattleObjectPtr& data, Object* object, float needAppear) {
    mBaseObjectData = data;
    mObj = object;
    mNeedAppearTimer = needAppear;
    data->mBattleBaseObjectUnit = this;
    data->mIsHide = false;  // whatever the view before this one did
    FindParts();
    SetRotation(0);
    // This comes after FindParts, so that the scale Hide remembers includes the unit's shape. A
    // positive needAppear is counted down by BattleUpdate; a negative one keeps it hidden until
    // Display or StartComing is called.
    if (needAppear != 0) Hide();
}

void BattleBaseObjectUnit::FindParts() {
    mBattleUnitConfig = mObj->Get<BattleUnitConfig>();
    mAnimator = mBattleUnitConfig && mBattleUnitConfig->mSkeletonAnimator ? mBattleUnitConfig->mSkeletonAnimator
                                                                          : Ref<Rig>(mObj->GetBelow<Rig>());
    // NONE differs from what the data says, so the next UpdateDirection mirrors the new object if
    // needed.
    mCurDirection = BattleObjectDirectionType::NONE;
    mHpBar = HpBar::Gone;
    if (auto* unit = Unit())
        if (float shape = unit->Ability(AttributeType::Shape); shape != 0) mObj->SetScale(shape);
    if (!mBattleUnitConfig) return;
    auto& config = *mBattleUnitConfig;
    // Hits are measured with the body of the current template, so a change of mode changes it too.
    mBaseObjectData->mBattleBodyComponent = {config.mBattleBodyType, config.mBodyCenterPos, config.mBodyRange,
                                             config.mBodyWidth, config.mBodyHeight};
    config.SetHpGroupAlpha(0);
    if (config.mSpriteHpBarValue1) {
        bool isPlayer = mBaseObjectData->mCampType == BattleObjectCampType::PLAYER;
        config.mSpriteHpBarValue1->image =
            FindPicture(isPlayer ? "Scene/BattleScene/Image/HpBar3" : "Scene/BattleScene/Image/HpBar1");
    }
}

// Swaps the picture while the data stays the same. The new object takes over parent and place
// before the old one is destroyed, and FindParts must follow, as the animator and config belonged
// to the old one.
void BattleBaseObjectUnit::UpdateMode(Object* object) {
    object->SetParent(mObj->Parent());
    object->SetPosition(mObj->Position());
    Destroy(mObj.get());
    mObj = object;
    FindParts();
}

void BattleBaseObjectUnit::BattleUpdate(float time) {
    auto& data = *mBaseObjectData;
    if (mNeedAppearTimer > 0) {
        mNeedAppearTimer -= time;
        // Until the delay is over nothing else is updated, not even the place; the frame that ends
        // it only displays the object.
        if (mNeedAppearTimer > 0) return;
        mNeedAppearTimer = 0;
        return Display();
    }
    UpdatePos();
    UpdateHpBar(time);
    UpdateFlash(time);
    auto* unit = Unit();
    if (unit && unit->mIsComing) UpdateComing(time);
    bool isSeen = data.mIsActive && !data.mIsHide;
    mObj->SetActive(isSeen);
    if (!isSeen) return;
    // While a unit is dying, its pace and direction are left as they were.
    if (unit && UpdateDeath(time)) return;
    // It comes as fast as the fight goes.
    float pace = unit && unit->mIsComing ? BattleManager::Instance().mBattleTimeRate : 1.f;
    if (mAnimator) mAnimator->timeScale = data.mIsStatic ? 0.f : pace;
    UpdateDirection();
}

void BattleBaseObjectUnit::UpdatePos() {
    auto& data = *mBaseObjectData;
    // A NaN would stay for good, since whatever is added to it is NaN again; the object goes back
    // to the origin instead.
    if (std::isnan(data.mPos.x) || std::isnan(data.mPos.y) || std::isnan(data.mPos.z)) data.mPos = {};
    if (!data.mIsOffsetObject) return mObj->SetPosition(data.mPos);
    // Only x and y count from the anchor, z is its own. Once the object has ended or the anchor is
    // gone, it stays where it was last shown.
    if (data.mIsActive && data.mOffsetObject)
        mObj->SetPosition({Vec2(data.mPos) + Vec2(data.mOffsetObject->WorldPosition()), data.mPos.z});
}

void BattleBaseObjectUnit::UpdateDirection() {
    if (mBaseObjectData->mCurDirection == mCurDirection) return;
    mCurDirection = mBaseObjectData->mCurDirection;
    Vec3 scale = mObj->Scale();
    scale.x = std::abs(scale.x) *
              (mCurDirection == BattleObjectDirectionType::LEFT ? -1.f : 1.f);  // all are drawn looking right
    mObj->SetScale(scale);
    if (!mBattleUnitConfig) return;
    // Unmirror reads the parent's matrix, so the scale above has to be set first.
    if (mBattleUnitConfig->mHpBarObject) Unmirror(*mBattleUnitConfig->mHpBarObject);
    if (mBattleUnitConfig->mTalkObject) Unmirror(*mBattleUnitConfig->mTalkObject->Parent());  // it grows itself
}

// --- Animations

void BattleBaseObjectUnit::SetCommonTrigger(std::string_view name) {
    if (mAnimator) mAnimator->SetTrigger(name);
    if (!mBattleUnitConfig) return;
    for (auto& rig : mBattleUnitConfig->mSkeletonAnimatorList) rig->SetTrigger(name);
}

void BattleBaseObjectUnit::SetCommonStatus(std::string_view name, bool on) {
    if (mAnimator) mAnimator->SetBool(name, on);
    if (!mBattleUnitConfig) return;
    for (auto& rig : mBattleUnitConfig->mSkeletonAnimatorList) rig->SetBool(name, on);
}

void BattleBaseObjectUnit::SetAttachment(std::string_view slot, int number) {
    // Pictures are named after their slot: number 2 in the slot "hat" is "hat_2".
    std::string picture = fmt::format("{}_{}", slot, number);
    if (mAnimator) mAnimator->SetPicture(slot, picture);
    if (!mBattleUnitConfig) return;
    for (auto& rig : mBattleUnitConfig->mSkeletonAnimatorList) rig->SetPicture(slot, picture);
}

// --- Seen or not

void BattleBaseObjectUnit::Hide() {
    // Only the first Hide remembers the scale; Display puts it back, and with it undoes a scale
    // set in between.
    if (std::exchange(mBaseObjectData->mIsHide, true)) return;
    mBeforeHideScale = mObj->Scale();
    mObj->SetActive(false);
}

void BattleBaseObjectUnit::Display() {
    if (!std::exchange(mBaseObjectData->mIsHide, false)) return;
    mObj->SetScale(mBeforeHideScale);
    mObj->SetActive(true);
}

void BattleBaseObjectUnit::StartComing() {
    // Only for units: the pointer isn't tested here.
    auto* unit = Unit();
    unit->mIsComing = true;
    unit->mComingTimer = 0;
    Display();
}

void BattleBaseObjectUnit::UpdateComing(float time) {
    auto* unit = Unit();
    unit->mComingTimer += time;
    if (unit->mComingTimer >= unit->mComingNeedTimer) unit->mIsComing = false;
}

// Takes back what End and UpdateDeath have set. It leaves mIsDead alone, and while that is set
// UpdateDeath starts the dying again for all but the player's ship.
void BattleBaseObjectUnit::ReBirth() {
    mBaseObjectData->mIsActive = true;
    mNeedDestroy = false;
    mDeadStateTimer = 0;
    if (auto* unit = Unit()) unit->mCurBattleUnitState = BattleUnitState::IDLE;
}

// Answers true while the unit is dying. The first call after mIsDead is set chooses between flying
// off and lying dead; the later ones count the time and then call End.
bool BattleBaseObjectUnit::UpdateDeath(float time) {
    auto* unit = Unit();
    auto& state = unit->mCurBattleUnitState;
    if (state == BattleUnitState::HIT_FLY) {
        mDeadStateTimer += time;
        mObj->SetTurn(mObj->Angles().z + 1500 * time);
        // Written straight to mPos, past CheckPosBoundary, so that the unit can fly out of the
        // battlefield.
        unit->mPos = Vec3(Vec2(unit->mPos) + Along(mHitFlyDir, 15 * time), unit->mPos.z);
        if (mDeadStateTimer >= 1) unit->End();
        return true;
    }
    if (state == BattleUnitState::DEAD) {
        mDeadStateTimer += time;
        // A boss lies there for 3 seconds, others for half a second.
        if (mDeadStateTimer >= (unit->mIsBoss ? 3 : 0.5f)) unit->End();
        return true;
    }
    if (!unit->mIsDead || unit->mIsPlayer) return false;  // the player's ship is there for the next fight
    SetMoveStatus(false);
    mDeadStateTimer = 0;
    state = unit->mIsHitFly ? BattleUnitState::HIT_FLY : BattleUnitState::DEAD;
    mHitFlyDir = unit->mIsHitFly ? RandomHelper::RandomRange(45.f, 135.f) : 0;
    return true;
}

// --- Signs of a fight

void BattleBaseObjectUnit::ShowForst(bool on) {
    // The flag is kept even without a config, since UpdateFlash tints the object by it.
    mIsForstAnim = on;
    if (mBattleUnitConfig && mBattleUnitConfig->mForstObject) mBattleUnitConfig->mForstObject->SetActive(on);
}

void BattleBaseObjectUnit::ShowStun(bool on) {
    mIsStunAnim = on;
    if (!mBattleUnitConfig || !mBattleUnitConfig->mStunObject) return;
    mBattleUnitConfig->mStunObject->SetActive(on);
    mBattleUnitConfig->mStunObject->SetPosition(Vec3(mBattleUnitConfig->mHpBarPaintPos, -0.4f));
}

void BattleBaseObjectUnit::UpdateFlash(float time) {
    if (!mAnimator) return;
    // Below 0 means no flash. For the whole 0.44 seconds of flash and rest the tint of stun or
    // frost is held back. Halfway through the flash, at 0.07, the strength is 0.5.
    if (mHurtStateTimer >= 0) {
        mHurtStateTimer += time;
        float strength = 1 - mHurtStateTimer / kFlashTime;  // white at once, then it fades
        if (mHurtStateTimer > kFlashTime + kFlashRests) mHurtStateTimer = -1;
        mObj->shade = {{}, std::clamp(strength, 0.f, 0.85f)};
        return;
    }
    if (!mIsStunAnim && !mIsForstAnim) {
        mObj->shade.blend = 0;
        return;
    }
    mShadeTimer = std::fmod(mShadeTimer + time, 0.8f);
    float strength = 0.2f + 0.5f * std::abs(mShadeTimer - 0.4f);  // to and fro between 0.2 and 0.4
    // Where both are on, the stun's colour wins.
    mObj->shade = {mIsStunAnim ? Colour{255, 221, 90} : Colour{170, 225, 255}, strength};
}

void BattleBaseObjectUnit::StartHpBarAppear() {
    // Each call gives the bar its full time again, even when it is already there.
    mHpLeftPaintTimer = kHpBarStays;
    if (mHpBar == HpBar::Stays || mHpBar == HpBar::Appears) return;
    mHpBar = HpBar::Appears;
    mHpPaintTimer = 0;
}

void BattleBaseObjectUnit::StartHpBarDisappear() {
    if (mHpBar == HpBar::Disappears || mHpBar == HpBar::Gone) return;
    mHpBar = HpBar::Disappears;
    mHpPaintTimer = 0;
}

void BattleBaseObjectUnit::UpdateHpBar(float time) {
    auto* unit = Unit();
    if (!unit || !mBattleUnitConfig || !mBattleUnitConfig->mHpBarObject) return;
    auto& config = *mBattleUnitConfig;
    float hp = unit->Ability(AttributeType::Hp), maxHp = unit->Ability(AttributeType::MaxHp);
    float step = maxHp / kFullHpBar * time;
    // The slow part jumps up with healing but sinks behind a loss: with maxHp 200 and a frame of
    // 0.05 it falls by 20 at most, and never below hp. This runs while the bar is hidden too, so
    // that no old loss is played when it appears.
    mCurPaintHp = mCurPaintHp < hp ? hp : std::max(hp, mCurPaintHp - step);

    bool isSeen = config.mNeedPaintHp && mHpBar != HpBar::Gone;
    config.mHpBarObject->SetActive(isSeen);
    if (!isSeen) return;
    mHpPaintTimer += time;
    if (mHpBar == HpBar::Appears) {
        config.SetHpGroupAlpha(std::min(1.f, mHpPaintTimer / kHpBarAppears));
        if (mHpPaintTimer >= kHpBarAppears) mHpBar = HpBar::Stays;
    } else if (mHpBar == HpBar::Disappears) {
        config.SetHpGroupAlpha(std::max(0.f, 1 - mHpPaintTimer / kHpBarDisappears));
        // The bar's object is switched off by the next update, which finds it Gone.
        if (mHpPaintTimer >= kHpBarDisappears) mHpBar = HpBar::Gone;
    } else if ((mHpLeftPaintTimer -= time) <= 0) {
        StartHpBarDisappear();
    }
    config.mHpBarObject->SetPosition(Vec3(config.mHpBarPaintPos, config.mHpBarObject->Position().z));
    auto show = [maxHp](const Ref<Sprite>& bar, float value) {
        if (bar)
            bar->object->SetScale({maxHp > 0 ? std::clamp(value / maxHp, 0.f, 1.f) : 0, bar->object->Scale().y, 1});
    };
    show(config.mSpriteHpBarValue1, hp);
    show(config.mSpriteHpBarValue2, mCurPaintHp);
}

void BattleBaseObjectUnit::Talk(const std::string& text, float waitTime) {
    if (!mBattleUnitConfig || !mBattleUnitConfig->mTalkObject) return;
    auto& bubble = mBattleUnitConfig->mTalkObject;
    mBattleUnitConfig->mTextTalk->SetText(text);
    // The tweens of the last words would otherwise shrink the bubble under the new ones.
    Tween::KillAll(bubble);
    bubble->SetActive(true);
    // Measured once, as the talk starts; the bubble isn't moved again if the camera or the speaker
    // moves.
    float size = KeepOnScreen(*bubble);
    // With a waitTime of 1 the bubble opens from 1 to 1.3 seconds and closes from 3.3 to 3.6.
    Tween::Sequence()
        .Insert(waitTime, Tween::Scale(bubble, size, 0.3f))
        .Insert(waitTime, Tween::Fade(bubble, 1, 0.3f))
        .Insert(waitTime + 2.3f, Tween::Scale(bubble, 0, 0.3f))
        .Insert(waitTime + 2.3f, Tween::Fade(bubble, 0, 0.3f))
        .SetTarget(bubble);
}

void BattleBaseObjectUnit::StopTalking() {
    if (!mBattleUnitConfig || !mBattleUnitConfig->mTalkObject) return;
    // The tweens have to stop as well, or those still waiting would go on changing the hidden
    // bubble.
    Tween::KillAll(mBattleUnitConfig->mTalkObject);
    mBattleUnitConfig->mTalkObject->SetActive(false);
}
