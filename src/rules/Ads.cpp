/*
 * Prices the next use of a daily extra and carries it through, by advertisement or by diamonds.
 * The price follows from today's count and the table row; StartPlayFunctionDayAds acts on it, runs
 * the caller's okCallBack and records the use with CountUse, which also sends a message about it.
 * A use that isn't paid for isn't counted.
 */
#include "rules/Ads.h"

#include "StaticData/StaticTranslationText.h"
#include "actions/Ads.h"
#include "actions/Goods.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Text.h"
#include "model/UserModel.h"
#include "rules/RewardAds.h"
#include "ui/DialogManager.h"

namespace {

void CountUse(FunctionDayAdsType adsType) {
    ApiHelper::UpdateFunctionDayAdTimes(adsType);
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_UPDATE_FUNCTION_DAY_ADS, adsType);
}

}  // namespace

namespace GameFunction {

int64_t GetFunctionDayAdsTimes(int adsKey) {
    auto* used = UserModel::Instance().mFunctionDayAds.Find(adsKey);
    return used ? *used : 0;
}

int GetFunctionDayAdsCostDiamond(int adsKey) {
    auto* row = StaticDataInterface::AdsCount->GetAdsData(adsKey);
    if (!row || row->MaxCount <= 0) return kUnlimitedAds;
    // With a MaxCount of 3 and prices 20 and 50, the first three uses cost an advertisement, the
    // fourth costs 20, and the fifth and later ones 50, as the last price repeats.
    int64_t paid = GetFunctionDayAdsTimes(adsKey) - row->MaxCount;
    if (paid < 0) return kAdvertisement;
    if (row->Price.empty()) return kNoMoreAdsToday;
    return row->Price[std::min(size_t(paid), row->Price.size() - 1)];
}

void StartPlayFunctionDayAds(FunctionDayAdsType adsType, const std::string& adPosition, const Action<>& okCallBack,
                             const Action<>& cancleCallBack) {
    auto& dialogs = DialogManager::Instance();
    auto* row = StaticDataInterface::AdsCount->GetAdsData(int(adsType));
    // Needed although the price function copes with a missing row: it would answer kUnlimitedAds,
    // and an advertisement would be shown.
    if (!row) return cancleCallBack();
    int cost = GetFunctionDayAdsCostDiamond(int(adsType));
    if (cost == kNoMoreAdsToday) {
        cancleCallBack();
        return dialogs.AddTipDialog("今日次数已耗尽");
    }
    // Both kUnlimitedAds and kAdvertisement land here. kNoMoreAdsToday is negative as well, so it
    // has to be sorted out before.
    if (cost <= 0)
        return ShowRewardAd(adPosition, Always([=] {
                                okCallBack();
                                CountUse(adsType);
                            }));
    if (!ApiHelper::PropsIsEnough(Constant::Diamond_ID, -cost, true)) return cancleCallBack();
    dialogs.AddPopDialog(Utils::Replace(Translated(row->PromptDescription), "<Price>", std::to_string(cost)),
                         Always([=] {
                             // A question that stays open overnight asks for what is free again.
                             if (GetFunctionDayAdsCostDiamond(int(adsType)) != cost)
                                 return StartPlayFunctionDayAds(adsType, adPosition, okCallBack, cancleCallBack);
                             // The diamonds may have gone while the question was open, so the
                             // payment itself decides, not the check made before asking.
                             if (!ApiHelper::CostProps(Constant::Diamond_ID, cost, PropChannelType::None))
                                 return cancleCallBack();
                             CountUse(adsType);
                             okCallBack();
                         }),
                         Always([=] { cancleCallBack(); }));  // there is always a "no"
}

}  // namespace GameFunction
