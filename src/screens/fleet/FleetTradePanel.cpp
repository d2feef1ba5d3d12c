// A ship that fulfils orders: goods for other goods.

#include "FleetHurry.h"
#include "FleetJobButtons.h"
#include "FleetPanel.h"
#include "StaticData/StaticFleetTrade.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Fleet.h"
#include "core/Utils/Time.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Numbers.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"

using Order = const Static_FleetTrade_t*;

// What an order pays, and what it takes.
class TradeOrder : public Component {
  public:
    void Show(Order order);
    FIELDS(mGoodsItemMake, mGoodsItemNeedList, mTextName)

  protected:
    Ref<GoodsItem> mGoodsItemMake;
    std::vector<Ref<GoodsItem>> mGoodsItemNeedList;
    Ref<Text> mTextName;
};
COMPONENT(TradeOrder)

class TradeSelectItem : public TradeOrder {
  public:
    void FrameTick() override;
    void Show(Order order) {
        mOrder = order;
        object->name = order->OrderID;
        TradeOrder::Show(order);
        // Fills in the mark and the time at once, so a new entry doesn't show old ones until the
        // next tick.
        FrameTick();
    }
    void ButtonClick();
    FIELDS(Base<TradeOrder>, mTextNeedTimeValue, mObjectSelect)
    HANDLERS(ButtonClick)

  private:
    Ref<Text> mTextNeedTimeValue;
    Ref<Object> mObjectSelect;
    Order mOrder = nullptr;
};
COMPONENT(TradeSelectItem)

class FleetTradePanel : public FleetPanel {
  public:
    // Only chooses the order and shows it. Begin is what sends it to the server.
    void StartTrade(Order order);
    Order Shown() const;  // the one under way, or the chosen one
    int64_t TimeOf(Order order) const { return GameFunction::GetFleetTradeTime(Ship().slotId, order->OrderID); }
    FIELDS(Base<FleetPanel>, mTradeList, mObjectNoSelectTrade, mTrade, mNeeds, mImageTradiingValue, mJob)

  private:
    void Init() override;
    void Refresh() override;
    void Begin() override;
    void Skip() override;
    void Collect() override { ApiHelper::FleetEndTrade(Ship().slotId, Collected("贸易完成")); }

    RowList<TradeSelectItem> mTradeList;
    Ref<Object> mObjectNoSelectTrade;
    Ref<TradeOrder> mTrade;
    Ref<Object> mNeeds;  // until they are paid
    Ref<Slider> mImageTradiingValue;
    Ref<FleetJobButtons> mJob;
    // The choice made in the list, null while there is none. Init drops it when it finds a trade
    // under way, so an old choice isn't offered again after that trade.
    Order mCurSelectTrade = nullptr;
};
COMPONENT(FleetTradePanel)

// --- One order

void TradeOrder::Show(Order order) {
    auto needs = GameFunction::GetGoodsInfo(order->UseGoodsIDs, order->UseGoodsCounts);
    ShowGoods(mGoodsItemNeedList, needs);
    // The parent is switched and not the item alone, so its surroundings go with it: with two
    // needs and four items, the last two parents are hidden.
    for (size_t i = 0; i < mGoodsItemNeedList.size(); ++i)
        mGoodsItemNeedList[i]->object->Parent()->SetActive(i < needs.size());
    // Either list may be the longer one, so the loop ends with the shorter. Needs beyond the items
    // of the prefab are not shown.
    for (size_t i = 0; i < std::min(needs.size(), mGoodsItemNeedList.size()); ++i) {
        int64_t held = UserModel::Instance().PropCount(needs[i].ID);
        auto& count = *mGoodsItemNeedList[i]->mPropCountTxt;
        count.SetText(fmt::format("{}/{}", GameFunction::GetScienceNumber(held), needs[i].count));
        // Holding exactly what is needed counts as enough: 8 of 8 is "number", 7 of 8 is
        // "short-bright".
        count.SetStyle(held >= needs[i].count ? "number" : "short-bright");
    }
    mGoodsItemMake->InitProp(order->OrderProp, order->OrderPropNum, true);
    mTextName->SetText(Translated(order->OrderName));
}

void TradeSelectItem::FrameTick() {
    // The entry has to lie somewhere below a FleetTradePanel, because the panel found here is used
    // at once.
    auto* panel = object->GetAbove<FleetTradePanel>();
    // Compares pointers, not IDs. This works as long as the static table hands out the same row
    // for the same ID, since both sides come from GetFleeTrade.
    mObjectSelect->SetActive(panel->Shown() == mOrder);
    mTextNeedTimeValue->SetText(Utils::GetTimeShort(panel->TimeOf(mOrder)));
}
void TradeSelectItem::ButtonClick() { object->GetAbove<FleetTradePanel>()->StartTrade(mOrder); }

// --- The ship

Order FleetTradePanel::Shown() const {
    auto& trade = Ship().tradeInfo;
    // A trade under way wins over the choice in the list. The result is null when there is
    // neither, so callers have to check it.
    return trade ? StaticDataInterface::FleetTrade->GetFleeTrade(trade->orderID) : mCurSelectTrade;
}

void FleetTradePanel::Init() {
    if (Ship().tradeInfo) mCurSelectTrade = nullptr;
    std::vector<Order> orders;
    // An ID without a row is logged and left out, so that no entry gets a null order:
    // TradeOrder::Show reads it without asking.
    for (auto& id : GameFunction::GetFleetTradeUnlockFormulaList(Ship().slotId))
        if (auto* order = StaticDataInterface::FleetTrade->GetFleeTrade(id))
            orders.push_back(order);
        else
            LogError("不存在的订单id" + id);
    mTradeList.highest = 630;  // two and a bit, so that a third one shows
    mTradeList.Show(std::move(orders));
    // The details are filled only here and in StartTrade. Refresh merely shows or hides them, so a
    // change of order has to pass through one of these two.
    if (auto* order = Shown()) mTrade->Show(order);
}

void FleetTradePanel::Refresh() {
    auto& trade = Ship().tradeInfo;
    auto* order = Shown();
    mObjectNoSelectTrade->SetActive(!order);
    mTrade->SetActive(order);
    mNeeds->SetActive(!trade);
    mImageTradiingValue->SetActive(trade.has_value());
    // Without an order -1 takes the place of the time. Leaving here also keeps the lines below
    // from reading a trade that doesn't exist.
    if (!trade) return mJob->ShowIdle(order ? TimeOf(order) : -1);
    if (trade->orderStatue == TaskStatus::Completed)
        mJob->ShowFinished();
    else
        mJob->ShowRunning(Ship(), trade->downTime);
    // downTime is what is left, so the bar grows as it falls: 30 left of 120 gives 0.75. A total
    // of zero shows a full bar instead of dividing by it.
    mImageTradiingValue->SetValue(trade->totalTime > 0 ? 1 - float(trade->downTime) / float(trade->totalTime) : 1);
}

void FleetTradePanel::StartTrade(Order order) {
    // The choice can't change during a trade, as the details would then show another order than
    // the one under way.
    if (Ship().tradeInfo) return ApiHelper::Tip("贸易进行中");
    mCurSelectTrade = order;
    mTrade->Show(order);
}

void FleetTradePanel::Begin() {
    // Asks for the choice itself and not for Shown, which would also return the order of a running
    // trade.
    if (!mCurSelectTrade) return ApiHelper::Tip("请先选择订单");
    ApiHelper::FleetStartTrade(Ship().slotId, mCurSelectTrade->OrderID, Begun("贸易开始"));
}

void FleetTradePanel::Skip() {
    // The first function reads the time left from the ship it is handed, and gives 0 once the
    // trade is gone. The second takes the slot by value, so it needs neither the panel nor the
    // ship when it is called.
    Hurry(
        Ship().slotId, [](auto& ship) { return ship.tradeInfo ? ship.tradeInfo->downTime : 0; },
        [id = Ship().slotId](int64_t count, const Callback& answer) {
            ApiHelper::FleetSkipTradeTime(id, count, answer);
        });
}
