// Where to get what the player lacks. Gold, wood and food can also be had for an advertisement, a few times a day.

#include "GetFunctionItem.h"
#include "actions/Ads.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "platform/DataConstant.h"
#include "rules/Goods.h"
#include "rules/RewardAds.h"
#include "ui/BaseDialog.h"
#include "ui/GoodsItem.h"

// Offers ways to a resource that is short, and a pack of it for watching an advertisement. Started
// finds the table row for the wanted type, leaves out the ways that are closed and fills a fixed
// number of items with the rest. RefreshAdBuyItem sets up the advertisement part at the start, on
// a new day and after a receipt. ClickAdBuy tests the number left, shows the advertisement and
// then asks for the pack.
class GetFunctionDialog : public BaseDialog {
  public:
    void Started() override;
    void ClickAdBuy();

    FIELDS(mGetFunctionItems, mObjectAdBuyItem, mGoodsItemAdBuy, mTextAdBuyLeftNum, mAdBuyButton)
    HANDLERS(ClickAdBuy)

  private:
    void RefreshAdBuyItem();

    std::vector<Ref<GetFunctionItem>> mGetFunctionItems;
    Ref<Object> mObjectAdBuyItem;
    Ref<GoodsItem> mGoodsItemAdBuy;
    Ref<Text> mTextAdBuyLeftNum;
    Ref<Button> mAdBuyButton;
    GetPropType mCurGetPropType = GetPropType::None;
};
COMPONENT(GetFunctionDialog)

void GetFunctionDialog::Started() {
    mCurGetPropType = GetParameter("getPropType").Get<GetPropType>();
    std::string gift = GetParameter("giftId").Get<std::string>("");
    auto* row = StaticDataInterface::GetFunction->GetFunctionData(int(mCurGetPropType));
    // Without a row nothing below is set up, not even the listener for the new day.
    if (!row) return LogError(fmt::format("不存在的{}", int(mCurGetPropType)));

    // The two columns run in parallel. Types 1;5 with the single id 101 give an ExploreType way
    // with id 101 and a Shop way with id -1.
    auto types = Utils::ParseIntStrings(row->GetType, ';');
    auto ids = Utils::ParseStrings(row->GetTypeID, ';');
    std::vector<std::pair<GetFunctionType, std::string>> ways;
    for (size_t i = 0; i < types.size(); ++i) {
        auto type = GetFunctionType(types[i]);
        bool isGift = type == GetFunctionType::Gift;
        // A gift takes its id from the dialog's parameter, not from the table, and is dropped when
        // none was passed.
        if (GetFunctionItem::IsOpen(type) && (!isGift || !gift.empty()))
            ways.emplace_back(type, isGift ? gift : i < ids.size() ? ids[i] : "-1");
    }
    // The last ones are the best.
    if (ways.size() > mGetFunctionItems.size()) ways.erase(ways.begin(), ways.end() - mGetFunctionItems.size());
    // With 6 ways and 4 items the first two ways have been erased, so the items show the last
    // four. With 3 ways the fourth item is hidden.
    for (size_t i = 0; i < mGetFunctionItems.size(); ++i) {
        mGetFunctionItems[i]->SetActive(i < ways.size());
        if (i < ways.size()) mGetFunctionItems[i]->Init(ways[i].first, ways[i].second);
    }
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY}, [this] { RefreshAdBuyItem(); });
    RefreshAdBuyItem();
}

void GetFunctionDialog::RefreshAdBuyItem() {
    auto pack = ApiHelper::GetDailyAdResource(mCurGetPropType);
    // No pack for this type and a pack without goods both give an empty list, which hides the
    // whole part.
    auto goods = pack ? GameFunction::GetGoodsInfo(pack->type, pack->ID, pack->count) : std::vector<GoodsInfo>();
    mObjectAdBuyItem->SetActive(!goods.empty());
    if (goods.empty()) return;
    mGoodsItemAdBuy->Init(goods[0], true);
    int left = ApiHelper::DailyAdResourcesLeft();
    mTextAdBuyLeftNum->SetText(std::to_string(left));
    // The style is only a look; ClickAdBuy tests the number itself and answers with a tip.
    mAdBuyButton->SetStyle(left > 0 ? "blue" : "grey");
}

void GetFunctionDialog::ClickAdBuy() {
    if (ApiHelper::DailyAdResourcesLeft() <= 0) return ApiHelper::Tip("今日已达次数上限");
    auto received = GameFunction::ShowReceived(On(this, [this] { RefreshAdBuyItem(); }));
    // The type is captured by value instead of through this, so the purchase does not need the
    // dialog when the advertisement ends.
    GameFunction::ShowRewardAd(DataConstant::AdPosition_Common_Ads_Buy_Item, Always([type = mCurGetPropType, received] {
                                   ApiHelper::BuyDailyAdResource(type, received);
                               }));
}
