/*
 * Hands out what the player can claim from VIP privileges, the three-day gift and the battle pass.
 * A claim is first checked against the rules in GameFunction, then recorded as taken in UserModel,
 * and only then granted through UpdateGoods, whose list goes to the callback. Claiming one battle
 * pass reward and claiming all of them share TakeBattlePassReward.
 */
#include "Gifts.h"

#include "Goods.h"
#include "StaticData/StaticBattlePass.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticThreeDayGift.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Routes.h"
#include "model/UserModel.h"
#include "platform/DataConstant.h"
#include "rules/Gifts.h"

using namespace StaticDataInterface;

namespace ApiHelper {

void AddGiftPushInfo(const std::string& giftID) { UserModel::Writable().AddGiftPushInfo(giftID); }

void ReceiveVipDayReward(const std::string& vipID, const GoodsCallback& callBack) {
    auto* vip = PayShop->GetPayShop(vipID);
    // The row may be null in here, so the message falls back to an empty name. Past this point vip
    // is never null.
    if (!vip || !GameFunction::IsBuyVip(vipID))
        return Refuse(callBack, Translated("购买{name}领取", {{"name", Translated(vip ? vip->Name : "")}}));
    if (GameFunction::IsGetDayVipGift(vipID)) return Refuse(callBack, "今日已领取");
    UserModel::Writable().ReceiveVipDayReward(vipID);
    GoodsList received;
    // The daily reward is described by another row of the same table. If that row is missing, the
    // day still counts as taken and the answer is 0 with an empty list.
    if (auto* daily = PayShop->GetPayShop(vip->DayRewardGiftID))
        received =
            UpdateGoods(GoodsOf(daily->RewardTypes, daily->RewardIds, daily->RewardCounts), PropChannelType::None);
    callBack(0, received);
}

void ThreeDayGiftSignIn(const std::string& giftID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    if (!GameFunction::IsBuyThreeDayGift(giftID)) return Refuse(callBack, "激活三日豪礼可以领取奖励");
    auto* gift = player.mThreeDayGiftInfos.Find(giftID);
    if (gift && gift->isSigin) return Refuse(callBack, "今日已领取");
    // A gift that has no record, or whose day index has no row left, counts as ended.
    auto* day = gift ? ThreeDayGift->GetThreeDayGift(giftID, gift->dayIndex) : nullptr;
    if (!day) return Refuse(callBack, "三日豪礼已结束");
    player.ReceiveThreeDayGift(giftID);
    auto received = UpdateGoods(GoodsOf(day->GoodsType, day->GoodsID, day->GoodsCount), PropChannelType::None);
    // The diamonds are reported from what was received, so this has to follow the grant.
    GameFunction::DataAnalyticsByDiamond(received, DataConstant::DiamondChange_ThreeDayGift);
    Announce(Constant::MSG_NOTIFY_REFRESH_THREEDAY_GIFT_RED);
    callBack(0, received);
}

// --- Battle pass

static GoodsList TakeBattlePassReward(const Static_BattlePass_t& row, bool isFree) {
    // The reward is marked as taken before it is granted. Nothing is checked here, so callers ask
    // IsCanReceivedBattlePassReward first.
    UserModel::Writable().ReceiveBattlePassReward(row.Chapter, isFree);
    return isFree ? UpdateGoods(row.FreeRewardTypes, row.FreeRewardIDs, row.FreeRewardsCount, PropChannelType::None)
                  : UpdateGoods(row.VipRewardTypes, row.VipRewardIDs, row.VipRewardsCount, PropChannelType::None);
}

void ReciveBattlePassReward(int chapterID, bool isFree, const GoodsCallback& callBack) {
    if (!GameFunction::IsCanReceivedBattlePassReward(chapterID, isFree, true)) return Refuse(callBack);
    auto* row = BattlePass->GetBattlePass(chapterID);
    if (!row) return Refuse(callBack, Translated("不存在的战令奖励{0}", {{"0", chapterID}}));
    callBack(0, TakeBattlePassReward(*row, isFree));
}

void ReceiveBattlePassReward(const GoodsCallback& callBack) {
    if (!GameFunction::IsHaveAvailableForCollection()) return RefuseThenTip(callBack, "奖励已全部领取");
    GoodsList received;
    // The check above says only that something is left, so each chapter is asked twice, for its
    // free reward and then for its paid one.
    for (auto* row : BattlePass->Rows())
        for (bool isFree : {true, false})
            if (GameFunction::IsCanReceivedBattlePassReward(row->Chapter, isFree, false))
                Append(received, TakeBattlePassReward(*row, isFree));
    callBack(0, received);
}

}  // namespace ApiHelper
