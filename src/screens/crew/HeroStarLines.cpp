/*
 * Keeps one line per star, lights those reached and scrolls the list to the last of them. The
 * lines outlive a call, because each remembers whether it was dark when last shown, and that
 * decides whether it flashes now.
 */
#include "HeroStarLines.h"

#include <algorithm>

#include "StaticData/StaticHero.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Image.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"

COMPONENT(HeroUpStarAttrLineItem)
COMPONENT(HeroStarLines)

void HeroUpStarAttrLineItem::Show(int star, const std::string& text, bool isReached) {
    mStarTxt->SetText(std::to_string(star));
    mDesTxt->SetText(Translated(text));
    mDesTxt->colour = isReached ? mDesLightColor32 : mDesDarkColor32;
    mStarImg->SetPicture(mStarSprites.at(isReached ? 0 : 1));
    // A new line starts with mWasDark false, so opening the list does not flash the stars reached
    // long ago.
    if (isReached && mWasDark) {
        mLightImg->SetActive(true);
        mLightImg->alpha = 0;
        Tween::Sequence()
            .Append(Tween::Fade(mLightImg, 1, 0.35f))
            .Append(Tween::Fade(mLightImg, 0, 0.35f))
            .Call(On(this, [this] { mLightImg->SetActive(false); }));
    }
    mWasDark = !isReached;
}

void HeroStarLines::Show(const Static_Hero_t& row) {
    auto texts = StaticDataInterface::Hero->GetHeroStarAttrs(row.HeroTypeID);
    while (mLines.size() < texts.size())
        mLines.push_back(Instantiate(mHeroUpStarAttrLineItem, mContentTran->object)->Get<HeroUpStarAttrLineItem>());
    for (int i = 0; i < int(texts.size()); ++i) mLines[i]->Show(i + 1, texts[i], row.Star > i);

    // The last star reached comes to the top, as far as the list goes.
    float all = mContentTran->Size().y, hidden = all - mScrollRect->ViewSize().y;
    // A list that fits the view needs no scrolling, and its hidden height could not serve as a
    // divisor.
    if (hidden <= 0) return;
    // Ten lines, 1000 high in a view of 400, hide 600. Star 4 has 300 above it, which gives
    // position 0.5; star 9 has 800 and is clamped to the bottom, 0.
    float above = all * float(row.Star - 1) / float(texts.size());
    mScrollRect->SetNormalisedPosition({0, 1 - std::clamp(above / hidden, 0.f, 1.f)});
}
