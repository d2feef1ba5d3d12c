#pragma once
// Goods that lie on a table: no frame around them, and a sailor stands there in person, before a turning light.

#include "model/GoodsInfo.h"
#include "ui/GoodsItem.h"
#include "ui/HeroUISkeletonCtr.h"

class GoodsReward : public Component {
  public:
    void Init(const GoodsInfo& info, bool isCanClick);
    void ButtonClick() { mGoodsItem->ButtonClick(); }

    FIELDS(mLightImg, mGoodsItem, mHeroUiSkeletonCtr, mClickBtnObj)
    HANDLERS(ButtonClick)

  private:
    Ref<Image> mLightImg;
    Ref<GoodsItem> mGoodsItem;
    Ref<HeroUISkeletonCtr> mHeroUiSkeletonCtr;
    Ref<Object> mClickBtnObj;
};
