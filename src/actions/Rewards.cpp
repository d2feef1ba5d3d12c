/*
 * Hands out rewards for chapters, functions, time away and invited friends. Each method checks the
 * claim where it has conditions, marks it as received in the player's record, and only then grants
 * the goods and answers with what UpdateGoods returned. Marking first means that a second claim
 * made during the grant is already turned down.
 */
#include "Rewards.h"

#include "Goods.h"
#include "StaticData/StaticChapterProgressReward.h"
#include "StaticData/StaticPreFunctionReward.h"
#include "StaticData/StaticShareReward.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Routes.h"
#include "core/helpers/Counts.h"
#include "model/UserModel.h"
#include "rules/OffLine.h"
#include "rules/Unlock.h"

using namespace StaticDataInterface;

namespace ApiHelper {

void ReceiveChapterReward(int chapterRewardID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    auto* row = ChapterProgressReward->GetChapterReward(chapterRewardID);
    // An unknown reward and one already received are refused alike, without a message.
    if (!row || std::ranges::count(player.mChapterProcessRewardIDs, chapterRewardID) > 0) return Refuse(callBack);
    player.ReceiveChapterReward(chapterRewardID);
    callBack(0,
             UpdateGoods(row->RewardTypes, row->RewardIDs, row->RewardCounts, PropChannelType::ReceiveChapterReward));
}

void ReceivePreFunctionReward(int functionID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    if (std::ranges::count(player.mPreFunctionRewardIDs, functionID) > 0) return Refuse(callBack, "该奖励已领取");
    auto* row = PreFunctionReward->GetFunctionData(functionID);
    if (!row) return Refuse(callBack, Translated("不存在的功能奖励id：{0}", {{"0", functionID}}));
    // Checked before the claim is marked, so a player who comes too early can still claim it
    // later.
    if (!GameFunction::IsUnlockFunction(row->UnlockKey, false)) return RefuseThenTip(callBack, "请先解锁该功能");
    player.ReceivePreFunctionReward(functionID);
    auto received =
        UpdateGoods(row->RewardTypes, row->RewardIDs, row->RewardCounts, PropChannelType::ReceivePreFunctionReward);
    Announce(Constant::MSG_UPDATE_PROPS);
    callBack(0, received);
}

void ReceiveOffLineReward(int multiplier, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    // Worked out from the stored time, so this has to happen before the record notes the reward as
    // received.
    auto rewards = GameFunction::GetOffLineRewards(player.mOffLineRewardTime);
    // Multiplies before the grant: 30 wood with a multiplier of 2 is granted as 60.
    for (auto& goods : rewards) goods.count = Counts::Times(goods.count, multiplier);
    player.ReceiveOffLineReward();
    callBack(0, UpdateGoods(rewards, PropChannelType::OffLineReward));
}

void ReceiveShareInviteReward(int rewardID, int friends, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    auto* row = ShareReward->GetShareReward(rewardID);
    // ShareID serves as the number of friends needed: at 3, two friends are refused and three are
    // enough.
    if (!row || friends < row->ShareID) return Refuse(callBack);
    if (std::ranges::count(player.mShareInviteRewardIDs, rewardID) > 0) return Refuse(callBack, "该奖励已领取");
    player.ReceiveShareInviteReward(rewardID);
    callBack(0, UpdateGoods(row->RewardTypes, row->RewardIDs, row->RewardsCount, PropChannelType::None));
}

}  // namespace ApiHelper
