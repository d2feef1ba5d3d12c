/*
 * Hands out a reward after an advertisement, or at once to owners of VipAdsFree. Either way the
 * click is reported and input paused first, and CountAdvertisement follows the callback.
 */
#include "rules/RewardAds.h"

#include "actions/Ads.h"
#include "engine/input/Input.h"
#include "model/UserModel.h"
#include "platform/AdManager.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Tasks.h"
#include "ui/DialogManager.h"

namespace {

// Runs once for each reward, after it has been given.
void CountAdvertisement() {
    GameFunction::ExecTaskEvent(TaskType::PlayAdsOnce);
    ApiHelper::AddAdsAssistanceTimes();
    UserModel::Writable().AddAdsTotalTimes();
}

}  // namespace

namespace GameFunction {

void ShowRewardAd(const std::string& adPosition, const Action<>& callBack) {
    DataAnalyticsManager::OnRewardVideoButtonClick(adPosition);
    Input::Instance().Pause();
    if (!IsBuyFreeAdsVip()) {
        AdManager::Instance().ShowRewardAd(adPosition, Always([callBack](AdCloseType outcome) {
                                               // Any outcome but FINISHED gives no reward and
                                               // leaves the counts as they are.
                                               if (outcome != AdCloseType::FINISHED) return;
                                               callBack();
                                               CountAdvertisement();
                                           }));
        return;
    }
    callBack();
    // Only this branch raises the day's count itself.
    ApiHelper::AddDayAdsTimes(1);
    CountAdvertisement();
    DialogManager::Instance().AddTipDialog("已购买特权，跳过广告");
}

bool IsBuyFreeAdsVip() { return UserModel::Instance().mProps.contains("VipAdsFree"); }

}  // namespace GameFunction
