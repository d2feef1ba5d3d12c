// What the ship has fished out by herself while the player was away, and still does.

#include "StaticData/StaticTranslationText.h"
#include "actions/Goods.h"
#include "actions/Rewards.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Time.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "rules/Goods.h"
#include "rules/Numbers.h"
#include "rules/OffLine.h"
#include "ui/BaseDialog.h"
#include "ui/GoodsItem.h"

// Refresh draws the whole dialog from the player's mOffLineRewardTime, RefreshTime only the clock.
// Collecting starts in ButtonClick, whose callback leads back to Refresh, so that time, goods and
// buttons agree again.
class OffLineDialog : public BaseDialog {
  public:
    void Started() override;
    void ButtonClick(std::string key);

    FIELDS(mGoldValue, mWoodValue, mFoodValue, mFullRoot, mNoFullRoot, mOffLineTime, mOffLineMaxTime, mGoodsItems,
           mOnceBtn, mTripleBtn)
    HANDLERS(ButtonClick)

  private:
    void Refresh();
    void RefreshTime();

    Ref<Text> mGoldValue, mWoodValue, mFoodValue;  // an hour
    Ref<Object> mFullRoot, mNoFullRoot;            // no more goes in, or it does
    Ref<Text> mOffLineTime, mOffLineMaxTime;
    std::vector<Ref<GoodsItem>> mGoodsItems;
    Ref<Button> mOnceBtn, mTripleBtn;
    bool mIsEmpty = true;  // it shows nothing to collect
};
COMPONENT(OffLineDialog)

void OffLineDialog::Started() {
    Refresh();
    // Only the clock moves each second. Goods, button colours and mIsEmpty stay as the last
    // Refresh left them.
    Every(1, [this] { RefreshTime(); });
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_PAY_VIP}, [this] { Refresh(); });
}

void OffLineDialog::Refresh() {
    RefreshTime();
    // All of it with what a privilege adds.
    auto showIncome = [](Text& value, const char* id, int type) {
        // The yield of 3600 seconds is one hour's income; the bonus is put on top of it
        // afterwards.
        auto income = ApiHelper::WithBonus(id, ToLong(GameFunction::GetOnceRewardByOffLine(type, 3600)));
        value.SetText(GameFunction::GetScienceNumberNormalFont(income) + "/" + Translated("小时"));
    };
    showIncome(*mGoldValue, Constant::Gold_ID, 1);
    showIncome(*mWoodValue, Constant::Wood_ID, 2);
    showIncome(*mFoodValue, Constant::Food_ID, 3);
    int64_t time = UserModel::Instance().mOffLineRewardTime, most = GameFunction::GetMaxOffLineTime();
    auto rewards = GameFunction::GetOffLineRewards(time);
    // The bonus is added here as well, so the goods shown match the hourly figures above.
    for (auto& goods : rewards) goods.count = ApiHelper::WithBonus(goods.ID, goods.count);
    ShowGoods(mGoodsItems, rewards);
    mIsEmpty = rewards.empty();
    mOnceBtn->SetStyle(mIsEmpty ? "grey" : "green");
    mTripleBtn->SetStyle(mIsEmpty ? "grey" : "blue");
    // The time is in seconds and the limit in hours: a limit of 8 is reached at 28800 seconds. The
    // two conditions are opposites, so exactly one of the roots is visible.
    mNoFullRoot->SetActive(time < most * 3600);
    mFullRoot->SetActive(time >= most * 3600);
    mOffLineMaxTime->SetText(Translated("*最长打捞{maxTime}小时*", {{"maxTime", most}}));
}

void OffLineDialog::RefreshTime() {
    mOffLineTime->SetText(Utils::GetTimeHMS(UserModel::Instance().mOffLineRewardTime));
}

void OffLineDialog::ButtonClick(std::string key) {
    if (mIsEmpty) {
        Refresh();  // what has come since is shown before anybody spends an advertisement on it
        if (mIsEmpty) ApiHelper::Tip("还什么都没捞到");
        return;
    }
    // The callback is captured by value, because with an advertisement this lambda runs only after
    // ButtonClick has returned.
    auto receive = [received = GameFunction::ShowReceived(On(this, [this] { Refresh(); }))](int multiplier) {
        ApiHelper::ReceiveOffLineReward(multiplier, received);
    };
    // "reward1" collects at once with multiplier 1. "reward3" hands the collecting to the
    // advertisement's callback, with multiplier 3.
    if (key == "reward1") receive(1);
    if (key == "reward3")
        GameFunction::StartPlayFunctionDayAds(FunctionDayAdsType::OffLine, DataConstant::OffLine_Reward_Ads,
                                              Always([receive] { receive(3); }));
}
