/*
 * Plays one sequence on a banner, which widens from nothing, stands for a second, fades and is
 * hidden.
 */
#include "ShowFinishedEffectComponent.h"

#include "engine/controls/Text.h"
#include "engine/object/Register.h"

COMPONENT(ShowFinishedEffectComponent)

void ShowFinishedEffectComponent::ShowEffect(std::string text) {
    mText->SetText(text);
    // An earlier sequence still running would fade and hide the banner during the new one.
    mShow.Kill();
    mEffectAnim->SetActive(true);
    mEffectAnim->SetScale({0, 1, 1});
    // The last fade left it at 0.
    mEffectAnim->AsPanel()->alpha = 1;
    mShow = Tween::Sequence()
                .Append(Tween::ScaleX(mEffectAnim, 1, 0.35f).SetEase(Ease::OutBack))
                .Interval(1)
                .Append(Tween::Fade(mEffectAnim, 0, 0.3f))
                .Call(On(this, [this] { mEffectAnim->SetActive(false); }));
}
