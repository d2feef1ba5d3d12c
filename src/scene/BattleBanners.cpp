/*
 * Plays the short announcements of a fight by switching a group on and running tweens over it. The
 * wave, hit and skill banners first kill the tweens of their group, so a new message restarts
 * cleanly instead of fighting with the old one. That works because each sequence names the object
 * it belongs to as its target. The hit counter is the one banner in two halves: one method shows
 * it and holds it, another fades it out.
 */
#include "BattleBanners.h"

#include "engine/animation/Tween.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "scene/BattleScene.h"
#include "ui/UnityHelper.h"

COMPONENT(BattleBanners)

void BattleBanners::ShowWaveMsg(const std::string& text) {
    mTextWave->SetText(text);
    // Half a screen would hide the middle of the banner but not its width, so it starts a full
    // width and 200 more to the right. It arrives after 0.5 s, rests until 2 s and is gone to the
    // left at 2.5 s.
    float outside = object->AsPanel()->Size().x + 200;
    Tween::KillAll(mWaveGroupObject);
    mWaveGroupObject->SetActive(true);
    mWaveGroupObject->SetPosition({outside, mWaveGroupObject->Position().y});
    Tween::Sequence()
        .Append(Tween::MoveX(mWaveGroupObject, 0, 0.5f))
        .Insert(2, Tween::MoveX(mWaveGroupObject, -outside, 0.5f))
        .SetTarget(mWaveGroupObject);
}

void BattleBanners::ChangeHitPaintNum(int num) {
    struct Loudness {
        int from;
        Colour colour;
        float scale;
    };
    // The rows run from the highest threshold down and the first match wins: 25 hits take scale
    // 1.3, 15 take 1.15, 4 take 1. The row from 0 catches the rest, so num must not be negative.
    constexpr Loudness steps[] = {{20, {255, 35, 11}, 1.3f}, {10, {255, 245, 71}, 1.15f}, {0, {}, 1}};
    auto& loudness = *std::ranges::find_if(steps, [=](auto& step) { return num >= step.from; });
    mTextHitNum->SetText(fmt::format("{} HIT", num));
    mTextHitNum->colour = loudness.colour;
    mHitNumSpecialObject->SetActive(num >= 20);
    // A fade begun by DisappearHitPaintNum may still be running. Unless it is stopped, its end
    // would switch the group off under the new number; its alpha and scale are put back below.
    Tween::KillAll(mHitGroupObject);
    mHitGroupObject->SetActive(true);
    mHitGroupObject->AsPanel()->alpha = 1;
    mHitGroupObject->SetScale(loudness.scale);
    // The pulse belongs to the text, not to the group, so it has to be stopped separately. Setting
    // the scale to 1 keeps quick hits from starting out of a half-grown number.
    Tween::KillAll(mTextHitNum);
    mTextHitNum->object->SetScale(1);
    Tween::Sequence()
        .Append(Tween::Scale(mTextHitNum, 1.25f, 0.2f))
        .Append(Tween::Scale(mTextHitNum, 1, 0.1f))
        .SetTarget(mTextHitNum);
}

// Waits half a second, then fades and shrinks together for 0.2 s. A hit within that time cancels
// it through the shared target.
void BattleBanners::DisappearHitPaintNum() {
    Tween::Sequence()
        .Insert(0.5f, Tween::Fade(mHitGroupObject, 0, 0.2f))
        .Insert(0.5f, Tween::Scale(mHitGroupObject, 0.2f, 0.2f))
        .SetTarget(mHitGroupObject)
        .OnComplete(On(this, [this] { mHitGroupObject->SetActive(false); }));
}

void BattleBanners::AppearSkillPaintName(const std::string& name, const std::string& heroIcon) {
    mSkillName->SetText(name);
    UnityHelper::UpdateSprite("Common/ImageRes/HeroIcon/" + heroIcon + ".png", mSkillHead);
    auto place = [](auto& part, float x) { part->object->SetPosition({x, part->object->Position().y}); };
    place(mSkillName, -1000);
    place(mSkillHead, -450);
    Tween::KillAll(mSkillGroupObject);
    mSkillGroupObject->SetActive(true);
    // The strip is flat at first and unfolds in height. The name crosses from -1000 by way of 0 to
    // 1000, while the head returns to the side it came from. Folding starts at 1.55 s, just before
    // both have left at 1.6 s.
    mSkillGroupObject->SetScale({1, 0, 1});
    Tween::Sequence()
        .Append(Tween::ScaleY(mSkillGroupObject, 1, 0.2f))
        .Insert(0.1f, Tween::MoveX(mSkillName, 0, 0.3f))
        .Insert(0.1f, Tween::MoveX(mSkillHead, 0, 0.3f))
        .Call(On(this, [] { BattleScene::Instance().StartShake(1, 0.12f); }))
        .Insert(1.4f, Tween::MoveX(mSkillName, 1000, 0.2f))
        .Insert(1.4f, Tween::MoveX(mSkillHead, -450, 0.2f))
        .Insert(1.55f, Tween::ScaleY(mSkillGroupObject, 0, 0.2f))
        .SetTarget(mSkillGroupObject);
}

void BattleBanners::AppearKillPaintName() {
    mKillGroupObject->SetActive(true);
    mKillUiSkeleton->Play(0, "animation", false);
}
