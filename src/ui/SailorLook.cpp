/*
 * Fills the bound name, skeleton and two quality pictures from the static data of one hero. An
 * unknown ID is logged and leaves what was shown before.
 */
#include "SailorLook.h"

#include "HeroUISkeletonCtr.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticTranslationText.h"
#include "UnityHelper.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"

COMPONENT(SailorLook)

void SailorLook::Show(const std::string& heroTypeID) {
    auto* hero = StaticDataInterface::Hero->GetDataByTypeID(heroTypeID);
    if (!hero) return LogError("不存在的英雄" + heroTypeID);
    mNameTxt->SetText(Translated(hero->Name));
    mHeroUiSkeletonG->Init(hero->SpineIndex);
    // Both files differ only in the middle part: Quality 3 gives img_tongyong_pinzhizi3.png and
    // img_tongyong_pinzhiguang3.png.
    for (auto& [picture, image] : {std::pair{"zi", mHeroLabelQualityImg}, {"guang", mHeroQualityBgImg}})
        UnityHelper::UpdateSprite(
            fmt::format("Common/ImageRes/QualityImages/img_tongyong_pinzhi{}{}.png", picture, hero->Quality), image);
}
