/*
 * Animates a dialog's arrival and departure. Started waits for the pictures before DialogIn plays;
 * DialogOut plays the reverse and calls back when the dialog may be removed. Both share the two
 * tweens, so each clears them before starting its own. mCovers remembers whether this component
 * put the loading cover on, and Destroyed takes it off if the animation didn't get that far.
 */
#include "DialogActionComponent.h"

#include "DialogManager.h"
#include "engine/assets/Pages.h"
#include "engine/controls/Panel.h"
#include "engine/object/Register.h"
#include "platform/PlatformHelper.h"

COMPONENT(DialogActionComponent)

void DialogActionComponent::Started() {
    // The mask also covers what lies beside a notch.
    if (mMaskImage && PlatformHelper::IsNotch())
        mMaskImage->SetOffsets(mMaskImage->OffsetMin() - Vec2{0, 50}, mMaskImage->OffsetMax() + Vec2{0, 70});
    ComeIn();
}

Task<> DialogActionComponent::ComeIn() {
    co_await Until(PicturesAreReady);
    if (!mLeaving) DialogIn();  // a dialog may close itself before its first frame
}

void DialogActionComponent::Destroyed() {
    ClearTween();
    Uncover();
}

void DialogActionComponent::Uncover() {
    // The exchange makes repeated calls harmless: mask, panel and Destroyed may each ask, but the
    // cover comes off once.
    if (std::exchange(mCovers, false)) DialogManager::Instance().RemoveLoadingCricle();
}

void DialogActionComponent::Close() { Ref(object->GetAbove<BaseDialog>())->Close(); }

void DialogActionComponent::ClearTween() {
    mDOFade.Kill();
    mDOScale.Kill();
}

void DialogActionComponent::DialogIn() {
    ClearTween();
    if (mMaskImage) {
        mMaskImage->colour = Colour{0, 0, 0, 0};
        mDOFade = Tween::FadeColour(mMaskImage, 0.65f, 0.3f);
    } else if (fades) {
        object->AsPanel()->alpha = 0;
        mDOFade = Tween::Fade(this, 1, 0.2f);
    }
    if (mActionNode) {
        mActionNode->SetScale(0.4f);
        mDOScale = Tween::Scale(mActionNode, 1, 0.2f).SetEase(Ease::OutBack);
    }
}

void DialogActionComponent::DialogOut(Action<> cb) {
    // Nothing is touched while the dialog leaves. Whoever has put the cover on before takes it off, too.
    if (DialogManager::Instance().AddLoadingCricle(2)) mCovers = true;
    // Keeps a ComeIn that is still waiting from calling DialogIn, which would kill the closing
    // tweens and their callback with them.
    mLeaving = true;
    ClearTween();
    Action<> uncover = On(this, [this] { Uncover(); });
    if (!mMaskImage && !mActionNode) {
        cb();
        uncover();
    }
    if (mMaskImage)
        mDOFade = Tween::FadeColour(mMaskImage, 0, 0.3f).OnComplete(On(this, [cb, uncover] {
            cb();
            uncover();
        }));
    else if (fades)
        mDOFade = Tween::Fade(this, 0, 0.2f);
    if (mActionNode)
        mDOScale = Tween::Scale(mActionNode, 0, 0.2f).SetEase(Ease::InBack).OnComplete(On(this, [this, cb, uncover] {
            // With a mask, cb is left to its fade, which takes 0.3 seconds against 0.2 here, so it
            // runs once and after both.
            if (!mMaskImage) cb();
            uncover();
        }));
}
