// The trade port: what it sells today, and what it would pay for the ship's cargo.

#include "SailEventDialog.h"
#include "TradeGoodsWidget.h"
#include "core/Dialogs.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Numbers.h"
#include "rules/SailRoute.h"
#include "rules/Ship.h"
#include "ui/DialogManager.h"
#include "ui/RowList.h"

// Lists the goods of the current trade offer in two columns, to buy and to sell.
// TradeDialog::Refresh builds a Deal for each row, and a click on the row opens the deal dialog
// with it. Each Deal carries an action that leads back to Refresh, so a finished deal redraws both
// columns, the amounts aboard and the capacity.
class TradeBuyItem : public Component {
  public:
    struct Deal {
        TradeGoodsInfo goods;
        TradeDealType type;
        Action<> done;
    };
    void Show(const Deal& deal);
    void ButtonClick();
    FIELDS(mGoods, mCount)
    HANDLERS(ButtonClick)

  private:
    Ref<TradeGoodsWidget> mGoods;
    Ref<Text> mCount;  // aboard
    Deal mDeal;
};
COMPONENT(TradeBuyItem)

class TradeDialog : public SailEventDialog {
  public:
    FIELDS(mBuyItems, mSellItems, mNoOwnGoodInfos, mShipCapacity)

  private:
    void Refresh() override;

    RowList<TradeBuyItem> mBuyItems, mSellItems;
    Ref<Object> mNoOwnGoodInfos;
    Ref<Text> mShipCapacity;
};
COMPONENT(TradeDialog)

void TradeBuyItem::Show(const Deal& deal) {
    // Kept because ButtonClick needs the goods, the direction and the callback later.
    mDeal = deal;
    mGoods->Show(deal.goods);
    int64_t held = TradeGoodsHeld(deal.goods.propsID);
    mCount->SetText(held > 0 ? GameFunction::GetScienceNumber(held) : "");
}

void TradeBuyItem::ButtonClick() {
    // A hold filled beyond its limit counts as full too. Only buying is stopped by it; selling
    // stays possible, since that is what makes room.
    bool isFull = GameFunction::GetCurCapacity() >= GameFunction::GetMaxCapacity();
    if (mDeal.type == TradeDealType::Buy && isFull) return ApiHelper::Tip("船装不下更多货物了");
    DialogManager::Instance().CreateDialog(
        Constant::TradeDealDialog,
        {{"dealType", mDeal.type}, {"tradeGoodsInfo", mDeal.goods}, {"callback", mDeal.done}});
}

void TradeDialog::Refresh() {
    auto* trade = GameFunction::GetSailOffer(&SailRouteEventInfo::tradeInfo);
    std::vector<TradeBuyItem::Deal> buys, sells;
    Action<> refresh = On(this, [this] { Refresh(); });
    // Without an offer the loop runs over an empty list, so the columns are cleared and don't keep
    // old rows.
    for (auto& goods : trade ? trade->buyGoods : std::vector<TradeGoodsInfo>())
        buys.push_back({goods, TradeDealType::Buy, refresh});
    for (auto& goods : trade ? trade->sellGoods : std::vector<TradeGoodsInfo>())
        if (TradeGoodsHeld(goods.propsID) > 0) sells.push_back({goods, TradeDealType::Sell, refresh});
    // Has to be read before sells is moved into its list below.
    mNoOwnGoodInfos->SetActive(sells.empty());
    mBuyItems.Show(std::move(buys));
    mSellItems.Show(std::move(sells));
    mShipCapacity->SetText(fmt::format("{}/{}", GameFunction::GetCurCapacity(), GameFunction::GetMaxCapacity()));
}
