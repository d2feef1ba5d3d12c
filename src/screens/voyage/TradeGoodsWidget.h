#pragma once
// Goods at a trade port: what they are, their price, and how it compares with the usual one.

#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "model/SailRouteInfo.h"

class GoodsItem;

enum class TradeDealType { None, Buy, Sell };
ENUM_NAMES(TradeDealType, None, Buy, Sell)

int64_t TradeGoodsHeld(const std::string& propsID);

class TradeGoodsWidget : public Component {
  public:
    void Show(const TradeGoodsInfo& goods);
    FIELDS(mGoodsItem, mPrice, mPriceStatus, mName, mPriceStatusSprites)

  private:
    Ref<GoodsItem> mGoodsItem;
    Ref<Text> mPrice;
    Ref<Image> mPriceStatus;
    Ref<Text> mName;
    std::vector<std::shared_ptr<const Picture>> mPriceStatusSprites;  // the cheapest first
};
