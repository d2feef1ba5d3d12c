#include "TransitionScene.h"

#include <algorithm>

#include "engine/animation/Rig.h"
#include "engine/controls/Panel.h"
#include "engine/input/Input.h"
#include "engine/object/Register.h"

COMPONENT(TransitionScene)

namespace {
constexpr char kCover[] = "animation2";
constexpr char kUncover[] = "animation";
constexpr Vec2 kClouds{1440, 2520};  // the largest screen that they cover at their own size
}  // namespace

void TransitionScene::ShowMask(Action<> callBack) { PlayAnim(kCover, callBack); }

void TransitionScene::ShowMaskOut(Action<> callBack) {
    mCurAnim->ClearTrack(0);
    PlayAnim(kUncover, callBack);
}

void TransitionScene::DoMaskOut(Action<> pendCallBack, Action<> completeCallBack) {
    mCurAnim->ClearTrack(0);
    PlayAnim(kCover, On(this, [=, this] {
                 Guard([&] { pendCallBack(); });  // whatever fails in there, the screen shows again
                 PlayAnim(kUncover, completeCallBack);
             }));
}

void TransitionScene::PlayAnim(const std::string& animName, Action<> callBack) {
    mCurAnim->object->Parent()->SetActive(true);
    Vec2 screen = mImage->Size();
    mCurAnim->object->SetScale(std::max({screen.x / kClouds.x, screen.y / kClouds.y, 1.f}));
    // A request that replaces another one answers for both: those who wait are called at the next end, in order.
    mWaiting.push_back(callBack);
    // Whoever tapped on meanwhile doesn't buy what comes out behind the clouds.
    auto* clip = animName == kUncover && mCurAnim->GetRig() ? mCurAnim->GetRig()->FindClip(kUncover) : nullptr;
    if (clip) Input::Instance().Pause(clip->length);
    mCurAnim->Play(0, animName, false, On(this, [this] { Completed(); }));
}

void TransitionScene::Completed() {
    bool uncovered = mCurAnim->Current().name == kUncover;
    if (uncovered) mCurAnim->object->Parent()->SetActive(false);
    auto waiting = std::exchange(mWaiting, {});
    for (auto& callBack : waiting) Guard([&] { callBack(); });
}

bool TransitionScene::IsShown() const { return mCurAnim->object->Parent()->IsActive(); }

void TransitionScene::DoFadeOut() {
    Clear();
    ShowMask(nullptr);
    mTween = Tween::FadeColour(mImage, 0, 0.5f).OnComplete(On(this, [this] { mCutTranf->SetActive(false); }));
}

void TransitionScene::Clear() { mTween.Kill(); }
