// How much of one kind of goods to buy or sell. With an advertisement it costs half, or brings in twice as much.

#include "TradeGoodsWidget.h"
#include "actions/Goods.h"
#include "core/Goods.h"
#include "core/helpers/Counts.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "platform/DataConstant.h"
#include "rules/Goods.h"
#include "rules/Numbers.h"
#include "rules/RewardAds.h"
#include "rules/Ship.h"
#include "ui/DialogManager.h"

// Lets the player choose an amount with a slider and then trades it, plainly or through an
// advertisement. SliderChanged turns the slider's share into a count, ShowCount keeps that count
// and shows its full price, and ButtonClick sends it to RunningManager. When the received goods
// have been shown, the opener's callback runs and the dialog closes.
class TradeDealDialog : public BaseDialog {
  public:
    void Started() override;
    void ButtonClick(std::string key);
    void SliderChanged(float value);

    FIELDS(mSellRoot, mBuyRoot, mGoods, mDealCount, mDealPrice)
    HANDLERS(ButtonClick, SliderChanged)

  private:
    void ShowCount(int64_t count);
    bool CanBuyForHalf() const;

    Ref<Object> mSellRoot, mBuyRoot;
    Ref<TradeGoodsWidget> mGoods;
    Ref<Text> mDealCount, mDealPrice;
    TradeGoodsInfo mTradeGoodsInfo;
    TradeDealType mDealType = TradeDealType::None;
    int64_t mCurDealCount = 1;
};
COMPONENT(TradeDealDialog)

void TradeDealDialog::Started() {
    mDealType = GetParameter("dealType").Get<TradeDealType>(TradeDealType::None);
    mTradeGoodsInfo = GetParameter("tradeGoodsInfo").Get<TradeGoodsInfo>({});
    mBuyRoot->SetActive(mDealType == TradeDealType::Buy);
    // Anything but Buy, the default None included, is shown as a sale; ButtonClick picks between
    // buying and selling by the same test.
    mSellRoot->SetActive(mDealType != TradeDealType::Buy);
    mGoods->Show(mTradeGoodsInfo);
    ShowCount(1);
}

void TradeDealDialog::ShowCount(int64_t count) {
    mCurDealCount = count;
    mDealCount->SetText(std::to_string(count));
    mDealPrice->SetText(GameFunction::GetScienceNumber(Counts::Times(count, mTradeGoodsInfo.price)));
}

void TradeDealDialog::SliderChanged(float value) {
    // The full slider means the free room in the hold when buying, and all that is held when
    // selling. With room for 40 and 24 taken, a quarter of the slider gives 16 * 0.25 = 4. The
    // lower bound of 1 holds even at the slider's zero or with no room left.
    int64_t most = mDealType == TradeDealType::Buy ? GameFunction::GetMaxCapacity() - GameFunction::GetCurCapacity()
                                                   : TradeGoodsHeld(mTradeGoodsInfo.propsID);
    ShowCount(std::max<int64_t>(ToLong(float(most) * value), 1));
}

void TradeDealDialog::ButtonClick(std::string key) {
    if (GetDestroy()) return;
    // The callback is read from this dialog's own parameters, so it has to run before the dialog
    // is destroyed.
    auto received = GameFunction::ShowReceived(On(this, [this] {
        GetParameter("callback").Get<Action<>>({})();
        DialogManager::Instance().DestroyDialog(this);
    }));
    // Goods, count and direction are copied here, so moving the slider while an advertisement runs
    // doesn't change the deal that follows it.
    auto deal = [isBuying = mDealType == TradeDealType::Buy, goods = mTradeGoodsInfo.propsID, count = mCurDealCount,
                 received](bool isAds) {
        auto& session = RunningManager::Instance();
        if (isBuying)
            session.BuySailRouteTrade(goods, count, isAds, received);
        else
            session.SellSailRouteTrade(goods, count, isAds, received);
    };
    if (key == "buy" || key == "sell") deal(false);
    // Before the advertisement, so that none is watched for nothing.
    if ((key == "buyAds" || key == "sellAds") && mTradeGoodsInfo.isAdUsed) return ApiHelper::Tip("广告次数已用完");
    // Room and gold are checked before the advertisement starts. A sale has no such check, as its
    // slider is already bounded by what is held.
    if (key == "buyAds" && CanBuyForHalf())
        GameFunction::ShowRewardAd(DataConstant::AdPosition_Event_Trade_Ads_Buy, Always([deal] { deal(true); }));
    if (key == "sellAds")
        GameFunction::ShowRewardAd(DataConstant::AdPosition_Event_Trade_Ads_Sell, Always([deal] { deal(true); }));
}

bool TradeDealDialog::CanBuyForHalf() const {
    if (TradeGoodsHeld(mTradeGoodsInfo.propsID) + mCurDealCount > GameFunction::GetMaxCapacity()) {
        ApiHelper::Tip("购入数量过多");
        return false;
    }
    // The cost is passed as a negative change of gold: 5 pieces at 30 make 150, so the half price
    // is asked for as -75.
    return ApiHelper::PropsIsEnough(Constant::Gold_ID, -Counts::Times(mCurDealCount, mTradeGoodsInfo.price) / 2, true);
}
