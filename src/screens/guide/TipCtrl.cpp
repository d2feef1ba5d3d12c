/*
 * Shows a line of speech with a 0.2 s fade, lets a small arrow pulse on request, and fades
 * everything out before switching it off.
 */
#include "TipCtrl.h"

#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "ui/OnComponentTranslationText.h"

COMPONENT(TipCtrl)

void TipCtrl::Init(const std::string& key, Vec2 place) {
    // A fade-out still under way from Close would otherwise switch the new text off again.
    mTween.Kill();
    mMore->SetActive(false);
    mIsShown = !key.empty();
    object->SetActive(mIsShown);
    if (!mIsShown) return;
    mText->SetText(key);
    mText->object->Get<OnComponentTranslationText>()->UpdateText();  // it follows the language from now on
    object->SetPosition(place);
    object->AsPanel()->alpha = 0;
    mTween = Tween::Fade(this, 1, 0.2f);
}

void TipCtrl::ShowMore() {
    mMore->SetActive(true);
    Tween::KillAll(mMore);
    mMore->SetScale(1);
    Tween::Scale(mMore, 0.7f, 0.4f).SetLoops(-1, Tween::Yoyo);
}

void TipCtrl::Close() {
    // Init sets the flag, so a second Close, or one after an empty key, starts no fade.
    if (!std::exchange(mIsShown, false)) return;
    mTween.Kill();
    mTween = Tween::Fade(this, 0, 0.2f).SetDelay(0.05f).OnComplete(On(this, [this] { SetActive(false); }));
}
