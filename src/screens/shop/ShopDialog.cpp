// The shop. One page has new sailors, boxes for an advertisement and supplies for diamonds; the other one has gifts.

#include "ShopAdsBox.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDrawCard.h"
#include "StaticData/StaticShop.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Goods.h"
#include "actions/ShopBoxes.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "rules/Heroes.h"
#include "rules/Numbers.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/PropCosts.h"
#include "ui/Tabs.h"

// A button that costs diamonds; grey for who hasn't enough.
class DiamondButton : public Component {
  public:
    // The result tells only whether the diamonds suffice, not whether the button is open. The red
    // marks of the draws depend on it.
    bool Show(int64_t price, bool isOpen = true) {
        bool isEnough = mCost->Show({Constant::Diamond_ID}, {price});
        object->Get<Button>()->SetStyle(isEnough && isOpen ? look : "grey");
        return isEnough;
    }
    // Call it after Show, which styles the button by its price: a free one gets its colour back
    // even when the diamonds don't suffice. If it isn't free, the style from Show stays.
    void SetFree(bool isFree) {
        mCost->SetActive(!isFree);
        mFree->SetActive(isFree);
        if (isFree) object->Get<Button>()->SetStyle(look);
    }
    FIELDS(look, mCost, mFree)
    OPTIONAL(mFree)

  private:
    std::string look = "gold";
    Ref<PropCosts> mCost;
    Ref<Object> mFree;  // stands in place of the price
};
COMPONENT(DiamondButton)

class ShopDialog : public BaseDialog {
  public:
    void Started() override;
    void ButtonClick(const std::string& name);
    void GMButtonClick(const std::string& name);
    void StartGuideEvent(const std::string& parameter);

    FIELDS(mBg, mIcon, mOrnament, mTabs, mScrollRectComponent2, mRedGift, mFloorTimes, mHero1Button, mHero10Button,
           mRedOne, mRedTen, mSeaMapAds, mGoldAds, mWoodRewardCount, mSliverRewardCount, mFoodRewardCount, mWoodButton,
           mSliverButton, mFoodButton, mMaxTimes)
    HANDLERS(ButtonClick, GMButtonClick, StartGuideEvent)

  private:
    void OpenAnimator();
    void UpdateShopInfo();
    void UpdateStores();
    void UpdateDownTime();
    void DrawHeroes(int times);
    // Both boxes for an advertisement go through here; they differ in the type, the advertisement
    // and the request that opens them.
    void OpenAdsBox(ShopBoxType type, FunctionDayAdsType ads, const char* position, void (*open)(const GoodsCallback&));
    GoodsCallback ShowReceived();

    Ref<Object> mBg;                 // slides in
    std::vector<Ref<Object>> mIcon;  // and then these pop up
    Ref<Object> mOrnament;
    Ref<TabWightItems> mTabs;
    Ref<ScrollView> mScrollRectComponent2;  // the gifts
    Ref<Object> mRedGift;

    Ref<Text> mFloorTimes;  // so many draws until a rare sailor comes for certain
    Ref<DiamondButton> mHero1Button, mHero10Button;
    Ref<Object> mRedOne, mRedTen;

    Ref<ShopAdsBox> mSeaMapAds, mGoldAds;

    Ref<Text> mWoodRewardCount, mSliverRewardCount, mFoodRewardCount;
    Ref<DiamondButton> mWoodButton, mSliverButton, mFoodButton;
    Ref<Text> mMaxTimes;
};
COMPONENT(ShopDialog)

using namespace StaticDataInterface;

// Everything is filled once at the start. Later the messages bring a full update, while the timer
// touches just the boxes that count down.
void ShopDialog::Started() {
    OpenAnimator();
    UpdateShopInfo();
    MessageManager::Hear(this,
                         {Constant::MSG_UPDATE_PROPS, Constant::MSG_NOTIFY_REFRESH_SHOP, Constant::MSG_NOTIFY_NEW_DAY},
                         [this] { UpdateShopInfo(); });
    Every(1, [this] { UpdateDownTime(); });

    if (!GetParameter("IsGift").Empty()) {
        mTabs->RefreshButton(1);
        // The diamonds come last. The gifts have no length yet.
        After(0, [this] { mScrollRectComponent2->SetNormalisedPosition({0, 0}); });
    }
    // Comes after IsGift and so wins if both are given. Page 1 is the first tab, and any other
    // number leads to the gifts.
    if (auto page = GetParameter("pageIndex"); !page.Empty()) mTabs->RefreshButton(page.Get<int>() == 1 ? 0 : 1);
    DataAnalyticsManager::OpenStroe();
}

// The background moves during the first quarter of a second. The icons start after it, all at the
// same moment, along with the ornament, which takes twice as long to fade in.
void ShopDialog::OpenAnimator() {
    auto icons = Tween::Sequence().SetTarget(this).Interval(0.25f);
    for (auto& icon : mIcon) {
        // Set at once, or the icons would be seen at full size before their turn comes.
        icon->SetScale(0);
        icons.Insert(0.25f, Tween::Scale(icon, 1, 0.25f));
    }
    icons.Insert(0.25f, Tween::Fade(mOrnament, 1, 0.5f).SetEase(Ease::Linear));
    Tween::MoveAnchored(mBg, {0, 0}, 0.25f).SetEase(Ease::OutCirc);
}

// --- What it shows

void ShopDialog::UpdateShopInfo() {
    auto& player = UserModel::Instance();
    constexpr int rareSailor = 3, rareQuality = 103;
    // With floors of 10 and 3 draws counted, 7 are left. A player without a count has the full 10
    // ahead.
    if (auto* row = DrawCard->GetDrawData(rareSailor)) {
        auto* drawn = player.mDrawCardHeroTimes.Find(rareQuality);
        mFloorTimes->SetText(Translated("{count}次内必得稀有船员", {{"count", row->Floors - (drawn ? *drawn : 0)}}));
    }
    // The red mark appears when the player has diamonds enough for the draw.
    mRedOne->SetActive(mHero1Button->Show(Configs->GetLongDataById("ShopHeroBoxGold1")));
    mRedTen->SetActive(mHero10Button->Show(Configs->GetLongDataById("ShopHeroBoxGold10")));
    // Has to follow the Show above, which has just coloured the button by its price.
    mHero10Button->SetFree(player.mTenDrawCardTimes <= 0);
    mRedGift->SetActive(GameFunction::IsHaveFreGift());
    UpdateStores();
    UpdateDownTime();
}

void ShopDialog::UpdateStores() {
    auto& player = UserModel::Instance();
    // Prices and amounts depend on the chapter that the player has reached. Without a row for it
    // the supplies keep what they showed before.
    auto* prices = Shop->GetShopData(player.mUnlockChapterID);
    if (!prices) return;
    auto show = [&](ShopBoxType type, const Ref<Text>& text, int64_t count, const Ref<DiamondButton>& button) {
        auto* box = player.mShopBoxInfos.Find(type);
        text->SetText(GameFunction::GetScienceNumber(count));
        // A box never opened has no record and is open. With MaxTimes 3 it is still open after 2
        // times and grey after 3.
        button->Show(prices->UseGoldCount, !box || box->times < prices->MaxTimes);
    };
    show(ShopBoxType::Wood, mWoodRewardCount, prices->WoodCount, mWoodButton);
    show(ShopBoxType::Sliver, mSliverRewardCount, prices->SliverCount, mSliverButton);
    show(ShopBoxType::Food, mFoodRewardCount, prices->FoodCount, mFoodButton);
    mMaxTimes->SetText(Translated("每样每日{count}次", {{"count", prices->MaxTimes}}));
}

// Runs every second as well as in each full update, so it should stay cheap.
void ShopDialog::UpdateDownTime() {
    mSeaMapAds->Refresh();
    mGoldAds->Refresh();
    mGoldAds->ShowReward(Constant::Diamond_ID, Configs->GetLongDataById("ShopGoldAdsBoxReward"));
    auto* chart = UserModel::Instance().mShopBoxInfos.Find(ShopBoxType::SeaMap);
    // The reward of this box stands in the player's own record, unlike that of the gold box, which
    // comes from the configuration. Until there is a record with a prop in it, the picture and the
    // count stay as they are.
    if (chart && chart->rewardType == GoodsType::Props) mSeaMapAds->ShowReward(chart->rewardID, chart->rewardCount);
}

// --- What it sells

void ShopDialog::DrawHeroes(int times) {
    // The results are shown only after the answer has come, and then the prices, marks and
    // remaining draws are read again.
    ApiHelper::OpenShopHeroBoxByGold(
        times, GameFunction::ShopDrowBoxType::None, On(this, [this](int error, const GoodsList& drawn, int64_t badges) {
            // After an error nothing was drawn, so there is neither a dialog nor an update.
            if (error) return;
            DialogManager::Instance().CreateDialog(Constant::TenLotteriesDialog,
                                                   {{"goodlist", drawn}, {"badgeCount", badges}});
            UpdateShopInfo();
        }));
}

// What was earned comes even if the player has left the shop in the meantime.
void ShopDialog::OpenAdsBox(ShopBoxType type, FunctionDayAdsType ads, const char* position,
                            void (*open)(const GoodsCallback&)) {
    auto* box = UserModel::Instance().mShopBoxInfos.Find(type);
    // Asked before the advertisement starts, so that nobody watches one for a box that is still
    // filling.
    if (box && box->downTime > 0) return ApiHelper::Tip("宝箱收集中");
    // The callback is made now, while the dialog surely exists, and travels along by value. Made
    // after the advertisement, it would need a dialog that may be gone.
    GameFunction::StartPlayFunctionDayAds(ads, position, Always([open, show = ShowReceived()] { open(show); }));
}

// Shared by the boxes and the supplies. Once the goods are shown, the shop updates itself and then
// tells the others who show the number of treasures.
GoodsCallback ShopDialog::ShowReceived() {
    return GameFunction::ShowReceived(On(this, [this] {
        UpdateShopInfo();
        ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_TREASURECOUNT);
    }));
}

// The names come from the buttons of the template. One that isn't listed here does nothing.
void ShopDialog::ButtonClick(const std::string& name) {
    if (name == "hero1") DrawHeroes(1);
    if (name == "hero10") DrawHeroes(10);
    if (name == "seaMap")
        OpenAdsBox(ShopBoxType::SeaMap, FunctionDayAdsType::Shop_Develop, DataConstant::AdPosition_Shop_SeaMap_Ads_Box,
                   ApiHelper::OpenShopSeaMapBoxByAds);
    if (name == "GoldAds")
        OpenAdsBox(ShopBoxType::Gold, FunctionDayAdsType::Shop_Diamond, DataConstant::AdPosition_Shop_Gold_Ads_Box,
                   ApiHelper::OpenShopGoldBoxByAds);
    // Supplies cost diamonds instead of an advertisement, so the request goes out directly.
    if (name == "wood") ApiHelper::OpenShopWoodBoxByGold(ShowReceived());
    if (name == "sliver") ApiHelper::OpenShopSliverBoxByGold(ShowReceived());
    if (name == "food") ApiHelper::OpenShopFoodBoxByGold(ShowReceived());
    if (name == "ExchangeBtn") DialogManager::Instance().CreateDialog(Constant::ExChangeHeroDialog);
    if (name == "Probability") DialogManager::Instance().CreateDialog(Constant::ProbabilityDialog);
}

void ShopDialog::StartGuideEvent(const std::string& parameter) {
    // The guide starts on the page with the sailors, whichever tab was open.
    if (parameter == "firstEntry") mTabs->RefreshButton(0);
}

void ShopDialog::GMButtonClick(const std::string& name) {
    // The tools for testers do nothing unless the setting allows them.
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    if (name == "AddBadge") {
        ApiHelper::Tip("GM获得徽章");
        ApiHelper::UpdateProps(Constant::HeroBadge_ID, 100, PropChannelType::None, ShowRewardEffectType::Fly);
        return;
    }
    // Every name other than "AddBadge" ends up here and refills the boxes.
    ApiHelper::Tip("GM功能：已恢复次数");
    UserModel::Writable().RefillShopBoxes();
    // Redraws at once, so that the counts and the colours of the buttons match the refilled boxes.
    UpdateShopInfo();
}
