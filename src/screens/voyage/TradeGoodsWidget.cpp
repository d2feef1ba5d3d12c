/*
 * Draws one kind of trade goods and answers how many of it are held. The count comes from the user
 * model, while name and picture come from the static tables and the price from the offer.
 */
#include "TradeGoodsWidget.h"

#include "StaticData/StaticProp.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Numbers.h"
#include "rules/SailRoute.h"
#include "ui/GoodsItem.h"

COMPONENT(TradeGoodsWidget)

int64_t TradeGoodsHeld(const std::string& propsID) {
    // No entry means none held, so callers get 0.
    auto* held = UserModel::Instance().mDealGoodsIDs.Find(propsID);
    return held ? *held : 0;
}

void TradeGoodsWidget::Show(const TradeGoodsInfo& goods) {
    mGoodsItem->InitProp(goods.propsID, 1, false);
    mGoodsItem->PropHideCount();
    mPrice->SetText(GameFunction::GetScienceNumber(goods.price));
    auto* prop = StaticDataInterface::Props->GetProps(goods.propsID);
    mName->SetText(prop ? Translated(prop->Name) : "");
    size_t status = size_t(GameFunction::GetTradePriceStatus(goods.propsID, goods.price));
    // A status beyond the last picture shows the last one.
    mPriceStatus->SetPicture(mPriceStatusSprites.at(std::min(status, mPriceStatusSprites.size() - 1)));
}
