#include "SailShop.h"

#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "ui/GoodsItem.h"
#include "ui/PropCosts.h"

COMPONENT(SailGoodsItem)
COMPONENT(SailShop)

void SailGoodsItem::Init(const std::string& name, const std::string& costID, int64_t costCount, bool isBuy,
                         Action<> click) {
    mNameTxt->SetText(Translated(name));
    mCost->Show({costID}, {costCount});
    mBuyObj->SetActive(!isBuy);
    mNoBuyObj->SetActive(isBuy);
    mClick = std::move(click);
}

void SailGoodsItem::ButtonClick() {
    mClick();
}

void SailShop::ShowItems(size_t offers, int refreshTimes) {
    for (size_t i = 0; i < mGoodsItems.size(); ++i) mGoodsItems[i]->SetActive(i < offers);
    mRefreshObj1->SetActive(refreshTimes <= 0);
    mRefreshObj2->SetActive(refreshTimes > 0);
}

void SailShop::Change() {
    mChange();
}

void SailShop::NoChange() {
    ApiHelper::Tip(Translated("没有刷新次数"));
}
