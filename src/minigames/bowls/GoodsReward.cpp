/*
 * Shows goods either as a plain item or, for a hero whose static data is found, as a figure before
 * a light, so that just one of the two is visible.
 */
#include "GoodsReward.h"

#include "StaticData/StaticHero.h"
#include "engine/controls/Image.h"
#include "engine/object/Register.h"
#include "ui/UnityHelper.h"

COMPONENT(GoodsReward)

void GoodsReward::Init(const GoodsInfo& info, bool isCanClick) {
    mGoodsItem->Init(info, false);
    mGoodsItem->mBgIconImg->SetActive(false);
    mGoodsItem->HeroShowStarObj(false);
    // A ship part can be clicked even where the caller didn't ask for it.
    mClickBtnObj->SetActive(isCanClick || info.type == GoodsType::ShipPart);

    // A hero without "heroInfo" or without a row in the table falls back to the plain item.
    auto* hero = info.type == GoodsType::Hero ? info.parameters.Find("heroInfo") : nullptr;
    auto* row = hero ? StaticDataInterface::Hero->GetData(hero->Get<std::shared_ptr<HeroBaseInfo>>()->heroID) : nullptr;
    mGoodsItem->SetActive(!row);
    mLightImg->SetActive(row);
    mHeroUiSkeletonCtr->SetActive(row);
    if (!row) return;
    UnityHelper::UpdateSprite(fmt::format("Dialog/SanYuanGuiDongDialog/Res/img_sxgd_pinzhi{}.png", row->Quality),
                              mLightImg);
    mHeroUiSkeletonCtr->Init(row->SpineIndex);
}
