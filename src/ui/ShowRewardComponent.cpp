/*
 * Shows gains with short-lived copies of bound objects. ShowRewardEffect either makes a number
 * that Update lifts, or sends a burst of icons to the counter of gold, diamonds, food or wood; the
 * tweens and timers started along the way destroy the copies. mFlying and
 * mRewardNumberPrefabObjects only watch them: a Ref turns null once its object is gone, and the
 * null ones are swept out later. The fight power banner runs apart from this on two schedules, one
 * that rolls the value and one that hides the banner.
 */
#include "ShowRewardComponent.h"

#include <cmath>

#include "DialogManager.h"
#include "StaticData/StaticProp.h"
#include "UnityHelper.h"
#include "core/AudioManager.h"
#include "core/Goods.h"
#include "core/helpers/RandomHelper.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/draw/Camera.h"
#include "engine/draw/View.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "rules/Numbers.h"

COMPONENT(ShowRewardComponent)

using RandomHelper::RandomRange;

namespace {

constexpr float kRise = 400, kFlight = 2000;  // units a second
constexpr float kRollFrames = 60;

// The burst grows in steps and stops at 15 icons, however large the gain: 99 gives 4, 100 gives 7,
// 500 gives 10, 2000 gives 15.
int IconsFor(int64_t count) { return count < 100 ? 4 : count < 500 ? 7 : count < 2000 ? 10 : 15; }

Vec3 Scatter(int x, int y) { return {float(RandomRange(-x, x)), float(RandomRange(-y, y))}; }

Action<> DestroyLater(Ref<Object> object) {
    return Always([object] { Destroy(object.get()); });
}

}  // namespace

// The icon destroys itself at the end of its sequence, so whoever keeps the result should keep it
// as a Ref.
Object* SwingToCounter(const Object& like, Vec3 from, Vec3 end, int i) {
    Ref<Object> icon = Instantiate(like, like.Parent());
    Vec3 start = from + Scatter(30, 100);
    icon->SetActive(true);
    icon->SetWorldPosition(start);
    icon->SetScale(1.1f);
    // y lies around -200, so the icon first hops up and then drops below its start: with x = 100
    // and y = -200 it goes to (50, 160) and then to (100, -200), seen from the start.
    float x = float(RandomRange(50, 200) * (RandomRange(0, 2) ? -1 : 1)), y = float(RandomRange(-30, 30) - 200);
    // Each later icon swings 0.02 seconds longer, so that those that start together arrive one
    // after another.
    float swing = 0.6f + 0.02f * float(i);
    // The swing begins at 0.4 seconds and the shrinking at 0.6, both equally long; the icon has
    // its normal size 0.1 seconds before it arrives. For i = 0 the whole flight takes 1.3 seconds.
    Tween::Sequence()
        .Append(Tween::MoveWorld(icon, start + Vec3(x / 2, -0.8f * y), 0.2f))
        .Append(Tween::MoveWorld(icon, start + Vec3(x, y), 0.2f).SetEase(Ease::InSine))
        .Append(Tween::MoveWorld(icon, end + Vec3(-20, 10), swing))
        .Append(Tween::MoveWorld(icon, end, 0.3f))
        .Insert(0.6f, Tween::Scale(icon, 1, swing))
        .Call(DestroyLater(icon));
    return icon.get();
}

// Slip works for every known prop, Fly only for the four with a counter; anything else shows
// nothing.
void ShowRewardComponent::ShowRewardEffect(const std::string& propsID, int64_t count, ShowRewardEffectType effect,
                                           Vec3 worldPosition) {
    auto play = [](const char* sound) { AudioManager::Instance().PlaySound(sound, true, 1); };
    if (effect == ShowRewardEffectType::Slip) {
        if (DialogManager::Instance().IsDialogExist()) return;  // it would rise over a window
        Object* number = MakeNumber(propsID, count, worldPosition);
        if (!number) return;
        mRewardNumberPrefabObjects.push_back(number);
        // At kRise the number climbs about 200 units in this time.
        After(0.5f, DestroyLater(number));
        // Only after the push, because MakeRoom takes the last entry for the newest.
        MakeRoom();
    } else if (effect != ShowRewardEffectType::Fly) {
        return;
    } else if (propsID == Constant::Gold_ID) {
        ShowGoldGet(count);
        play("Sound/GetGold.mp3");
    } else if (propsID == Constant::Diamond_ID) {
        ShowIconsGet(*mDiamondImage, *mDiamondDefaultEndPosition, count);
        play("Sound/GetDiamond.wav");
    } else if (propsID == Constant::Food_ID) {
        ShowIconsGet(*mFoodImg, *mFoodDefaultEndPosition, count);
        play("Sound/GetFood.mp3");
    } else if (propsID == Constant::Wood_ID) {
        ShowIconsGet(*mWoodImage, *mWoodDefaultEndPosition, count);
        play("Sound/GetWood.mp3");
    }
}

// --- Icons

void ShowRewardComponent::ShowGoldGet(int64_t count) {
    for (int i = 0; i < IconsFor(count); ++i)
        mFlying.emplace_back(
            SwingToCounter(*mGoldImage, mGoldImage->WorldPosition(), mGoldDefaultEndPosition->WorldPosition(), i));
}

// The others appear one after another, and fly straight.
void ShowRewardComponent::ShowIconsGet(const Object& like, const Object& endMark, int64_t count) {
    Vec3 end = endMark.WorldPosition();
    for (int i = 0; i < IconsFor(count); ++i) {
        Ref<Object> icon = Instantiate(like, object);
        // Listed before it appears, so that IsFlying already holds during the wait.
        mFlying.push_back(icon);
        Vec3 start = like.WorldPosition() + Scatter(100, 100);
        icon->SetWorldPosition(start);
        // The time follows from the distance, so all icons fly equally fast wherever they were
        // scattered: 1000 units take half a second.
        float way = Vec2(end - start).Length();
        Tween::Sequence()
            .Interval(0.03f * float(i))
            .Call(On(icon.get(), [icon] { icon->SetActive(true); }))
            .Interval(0.5f)
            .Append(Tween::MoveWorld(icon, end, way / kFlight).SetEase(Ease::Linear))
            .Call(DestroyLater(icon));
    }
}

// --- Numbers

// Null when there is no such prop.
Object* ShowRewardComponent::MakeNumber(const std::string& propsID, int64_t count, Vec3 worldPosition) {
    auto* prop = StaticDataInterface::Props->GetProps(propsID);
    if (!prop) return nullptr;
    Object* number = Instantiate(*mRewardNumberPrefab, object);
    // The position belongs to the camera's world, but the number is a child of this object; the
    // way from one space to the other leads through window pixels.
    Vec2 pixel = Camera::Instance().ToWindow() * Vec2(worldPosition);
    number->SetPosition(View::ToWindow(*object).Inverse() * pixel);
    number->SetActive(true);
    UnityHelper::UpdateSprite("Common/ImageRes/PropIcons/" + prop->SmallIcon + ".png", number->GetBelow<Image>());
    number->GetBelow<Text>()->SetText(GameFunction::GetScienceNumber(count));
    return number;
}

// The older numbers make room for the newest.
void ShowRewardComponent::MakeRoom() {
    // Numbers that are gone must leave first, since everything below dereferences the entries
    // without a test.
    std::erase_if(mRewardNumberPrefabObjects, [](auto& number) { return !number; });
    size_t count = mRewardNumberPrefabObjects.size();
    if (count < 2) return;
    auto &older = mRewardNumberPrefabObjects[count - 2], &newest = mRewardNumberPrefabObjects[count - 1];
    // With a height of 60 and the previous number only 20 above the newest, all older ones move up
    // by 40. They move by the same amount, which keeps the distances between them.
    float gap = older->Position().y - newest->Position().y, height = newest->AsPanel()->Size().y;
    if (height <= gap) return;
    for (size_t i = 0; i + 1 < count; ++i) {
        auto& number = *mRewardNumberPrefabObjects[i];
        number.SetPosition(number.Position() + Vec3(0, height - gap));
    }
}

void ShowRewardComponent::Update() {
    std::erase_if(mFlying, [](auto& icon) { return !icon; });
    // Destroyed numbers stay in this list until the next MakeRoom, hence the test.
    for (auto& number : mRewardNumberPrefabObjects)
        if (number) number->SetPosition(number->Position() + Vec3(0, kRise * Clock::Instance().FrameTime()));
}

void ShowRewardComponent::ShowRewardPropNumber(const std::string& propsID, int64_t count, Vec3 worldPosition) {
    // Kept out of mRewardNumberPrefabObjects, so that Update and MakeRoom don't move it against
    // its tween.
    Ref<Object> number = MakeNumber(propsID, count, worldPosition);
    if (!number) return;
    Tween::Sequence()
        .Interval(0.5f)
        .Append(Tween::MoveWorld(number, mMiniGamePropEndPosition->WorldPosition(), 1))
        .Call(DestroyLater(number));
}

// --- Fight power

void ShowRewardComponent::ShowEffectByFightPower(float oldFightPower, float newFightPower) {
    float change = newFightPower - oldFightPower;
    if (std::abs(change) < 1) return;
    // Either schedule of an earlier change would disturb this one: the roll would go on towards
    // the old goal, and the end would hide the banner too early.
    RemoveScheduler(mFightPowerScheduleID);
    RemoveScheduler(mFightPowerScheduleOnceID);

    bool rises = change > 0;
    mFightPowerBanner->SetActive(true);
    mFightPowerUpFlag->SetActive(rises);
    mFightPowerDownFlag->SetActive(!rises);
    mChangeFightPowerValue->SetText(GameFunction::GetScienceNumber(ToLong(std::abs(change))));
    mChangeFightPowerValue->SetStyle(rises ? "enough-bright" : "short-bright");

    // Small changes go by ones.
    float step = change / kRollFrames;
    // A rise of 6 would go by 0.1 and goes by 1 instead, a fall of 30 by 1 instead of 0.5. A
    // change of 600 goes by 10 and needs 60 steps.
    if (rises && step < 0.11f) step = 1;
    if (!rises && step > -1) step = -1;
    mShownFightPower = oldFightPower;
    mFightPowerScheduleID = Every(0, [this, step, newFightPower] { RollFightPower(step, newFightPower); });
}

void ShowRewardComponent::RollFightPower(float step, float goal) {
    float next = mShownFightPower + step;
    // At 20000000 neighbouring floats are 2 apart, so adding 1 changes nothing and the roll would
    // never end.
    if (next == mShownFightPower) next = goal;  // next to so large a number the step is nothing
    // The last step is cut to land exactly on the goal, which the comparison below relies on: from
    // 100 to 102.5 it shows 101, 102 and then the goal.
    mShownFightPower = step > 0 ? std::min(next, goal) : std::max(next, goal);
    mFightPowerValue->SetText(GameFunction::GetScienceNumber(ToLong(mShownFightPower)));
    if (mShownFightPower != goal) return;
    RemoveScheduler(mFightPowerScheduleID);
    mFightPowerScheduleOnceID = After(1, [this] { mFightPowerBanner->SetActive(false); });
}
