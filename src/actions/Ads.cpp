/*
 * Counts watched advertisements and pays for them in two ways. On the ladder,
 * AddAdsAssistanceTimes raises the total and ReceiveAdsAssistanceTimes pays the next rung once the
 * total reaches it; both then announce that the red mark needs a new check. The daily packs of
 * gold, wood or food come from the configuration and are limited by a count in the player's
 * record.
 */
#include "Ads.h"

#include "Goods.h"
#include "StaticData/StaticAdsAssistance.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "model/UserModel.h"

using namespace StaticDataInterface;

namespace ApiHelper {

void AddDayAdsTimes(int count) { UserModel::Writable().AddDayAdsTimes(count); }

void UpdateFunctionDayAdTimes(FunctionDayAdsType adsType, const Callback& callBack) {
    UserModel::Writable().UpdateFunctionDayAdTimes(int(adsType), 1);
    callBack(0);
}

void AddAdsAssistanceTimes() {
    UserModel::Writable().AddAdsAssistanceTimes();
    Announce(Constant::MSG_NOTIFY_CHECK_ADS_ASSISTANCE_RED);
}

void ReceiveAdsAssistanceTimes(const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    int taken = player.mReceiveAdsAsstanceTimes;
    auto* next = AdsAssistance->GetNextTimesReward(taken);
    if (!next) return RefuseThenTip(callBack, Translated("不存在的奖励id:{0}", {{"0", taken}}));
    // AdsID is both the rung's key and the number of advertisements it needs. For rung 10, 7
    // watched leaves 3 missing and is refused, while 10 or more passes.
    int missing = next->AdsID - player.mAdsAsstanceTimes;
    if (missing > 0) return RefuseThenTip(callBack, Translated("继续观看{0}次广告可领取奖励", {{"0", missing}}));
    player.ReceiveAdsAssistanceReward(next->AdsID);
    callBack(0, UpdateGoods(next->RewardTypes, next->RewardIDs, next->RewardsCount,
                            PropChannelType::ReceiveAdsAssistanceTimes));
    // Comes after the claim is marked, as the check must see the new state.
    Announce(Constant::MSG_NOTIFY_CHECK_ADS_ASSISTANCE_RED);
}

std::optional<GoodsInfo> GetDailyAdResource(GetPropType propType) {
    const char* key = propType == GetPropType::Gold   ? "AdBuyGold"
                      : propType == GetPropType::Wood ? "AdBuyWood"
                      : propType == GetPropType::Food ? "AdBuyFood"
                                                      : "";
    auto pack = Configs->GetStringArrayDataById(key);  // a prop and its count
    // A pack needs both parts, and without them there is no offer, which BuyDailyAdResource
    // refuses.
    if (pack.size() < 2) return std::nullopt;
    return GoodsInfo{GoodsType::Props, pack[0], Utils::LongParseByString(pack[1])};
}

int DailyAdResourcesLeft() {
    return Configs->GetIntDataById("AdBuyResourceMaxTimes") - UserModel::Instance().mDailyAdResourcreBuyTimes;
}

void BuyDailyAdResource(GetPropType propType, const GoodsCallback& callBack) {
    if (DailyAdResourcesLeft() <= 0) return Refuse(callBack, "今日已达次数上限");
    auto pack = GetDailyAdResource(propType);
    // Limit and pack are both tested before the purchase is counted, so a refused one uses up no
    // turn.
    if (!pack) return Refuse(callBack);
    UserModel::Writable().BuyDailyAdResource(1);
    callBack(0, UpdateGoods(pack->type, pack->ID, pack->count, PropChannelType::None));
}

}  // namespace ApiHelper
