/*
 * Draws a sailor from one static row, and takes the row of the next star as well where something
 * still to come is shown. ShowWithNextStar builds on Show: it first draws the present state, then
 * marks changed skills and lets one star light blink. The tween is the only state kept between
 * calls, and is stopped before a new one starts.
 */
#include "HeroLook.h"

#include "StaticData/StaticHero.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Constant.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "ui/HeroUISkeletonCtr.h"
#include "ui/SkillUiItem.h"
#include "ui/UnityHelper.h"

COMPONENT(HeroLook)

namespace {
constexpr std::string Static_Hero_t::* kSkills[] = {&Static_Hero_t::Skill1, &Static_Hero_t::Skill2};

// Every five stars begin again in the next colour; the first is that of stars still to come.
void ShowStar(const Ref<Image>& star, int colour) {
    UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/Stars/img_chuanyuan_xing{}.png", colour), star);
}
}  // namespace

void HeroLook::Show(const Static_Hero_t& row) {
    mHeroUISkeletonCtr->Init(row.SpineIndex);
    mNameTxt->SetText(Translated(row.Name));
    static constexpr char quality[] = "Common/ImageRes/QualityImages/img_tongyong_{}{}.png";
    UnityHelper::UpdateSprite(fmt::format(quality, "pinzhizi", row.Quality), mQualityIcon);
    UnityHelper::UpdateSprite(fmt::format(quality, "pinzhiguang", row.Quality), mQualityLightIcon);
    int places = StaticDataInterface::Hero->GetHeroMaxStarByHeroTypeID(row.HeroTypeID);
    for (int i = 0; i < int(mStars.size()); ++i) {
        // With 7 stars, the first two images get colour 3 and the rest colour 2; with 3 stars, the
        // first three get colour 2 and the rest colour 1.
        ShowStar(mStars[i], row.Star / 5 + (i < row.Star % 5 ? 2 : 1));
        mStars[i]->SetActive(i < places);
    }
    for (int i = 0; i < int(mStarLightCanvasGs.size()); ++i) mStarLightCanvasGs[i]->SetActive(i < places);

    auto* next = StaticDataInterface::Hero->GetNextHeroData(row.ID);
    for (int i = 0; i < int(mSkillUiItems.size()); ++i) {
        // A locked skill is previewed with the id from the next star's row. If there is no next
        // star, there is nothing to preview and the item is hidden.
        bool isLocked = row.*kSkills[i] == Constant::Lock_SkillID;
        mSkillUiItems[i]->SetActive(!isLocked || next);
        if (!isLocked || next) mSkillUiItems[i]->Init((isLocked ? *next : row).*kSkills[i], isLocked, i, true);
    }
}

void HeroLook::ShowWithNextStar(const Static_Hero_t& row) {
    Show(row);
    auto* next = StaticDataInterface::Hero->GetNextHeroData(row.ID);
    for (size_t i = 0; i < mSkillUiItems.size(); ++i) {
        bool isBetter = next && next->*kSkills[i] != row.*kSkills[i];
        mSkillUiItems[i]->SetCanUpSkill(isBetter, isBetter ? next->*kSkills[i] : "");
    }
    // The blink repeats without end, so it has to stop before the lights are cleared, or it would
    // go on changing the alpha of its old star.
    mSequeue.Kill();
    for (auto& light : mStarLightCanvasGs) light->alpha = 0;
    if (!next) return;
    // Counting starts at 0 here: with five lights, star 8 is light 2 in colour 3, the same image
    // and colour that Show gives it once it is reached.
    auto& light = mStarLightCanvasGs.at((next->Star - 1) % mStarLightCanvasGs.size());
    ShowStar(light, (next->Star - 1) / 5 + 2);
    mSequeue = Tween::Fade(light, 1, 0.4f).SetLoops(-1, Tween::Yoyo);
}
