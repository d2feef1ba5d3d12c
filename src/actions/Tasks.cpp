/*
 * Notes the progress of lessons in the player's record and hands out the rewards for signing in
 * and for tasks. The reward methods share one path: find the table row, check the record, mark the
 * reward as taken, then give the goods and answer with them. Marking comes before giving, and the
 * checks rest on those marks. The lesson methods write their numbers without a check and answer 0.
 */
#include "Tasks.h"

#include "Goods.h"
#include "StaticData/StaticSevenDayTaskReward.h"
#include "StaticData/StaticSignIn.h"
#include "StaticData/StaticTask.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Goods.h"
#include "model/UserModel.h"

namespace ApiHelper {

// --- Lessons

void RefreshGuide(int groupID, int stepIndex, const Callback& callBack) {
    UserModel::Writable().UpdateGuide(groupID, stepIndex);
    callBack(0);
}

void AddFinishedGuideGroupID(int groupID, const Callback& callBack) {
    UserModel::Writable().AddFinishedGuideGroupID(groupID);
    callBack(0);
}

// --- Rewards

void SignIn(const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    if (player.mIsSignIn) return Refuse(callBack, "今日已签到");
    // day is picked by the index as it stands before player.SignIn(), so the reward is today's
    // even if the index moves on.
    auto* day = StaticDataInterface::SignIn->GetSignInData(player.mSignInDayIndex);
    if (!day) return Refuse(callBack, "签到已结束");
    player.SignIn();
    callBack(0, UpdateGoods(GoodsType(day->GoodsType), day->GoodsID, day->GoodsCount, PropChannelType::SignIn));
}

void ReceiveGuideTaskReward(const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    // Held from here on, so the reward stays that of the finished task even if
    // ReceiveMainTaskReward moves mMainTaskID on.
    auto* task = StaticDataInterface::Task->GetTask(player.mMainTaskID);
    if (!task) return Refuse(callBack, "当前任务不存在");
    if (player.mMainTaskStatus != TaskStatus::Completed) return Refuse(callBack, "请完成任务后领取奖励");
    player.ReceiveMainTaskReward();
    callBack(0, UpdateGoods(task->RewardTypes, task->RewardIDs, task->RewardCounts,
                            PropChannelType::ReceiveGuideTaskReward));
}

void ReceiveChallengeTaskReward(const std::string& taskID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    auto* task = StaticDataInterface::Task->GetTask(taskID);
    if (!task) return Refuse(callBack, Translated("任务不存在:") + taskID);
    auto* progress = player.mAllChallengeTaskInfos.Find(taskID);
    if (!progress) progress = player.mFleetLevelTaskInfos.Find(taskID);
    if (!progress) return Refuse(callBack, Translated("挑战任务没有记录:") + taskID);
    if (progress->times < task->CompleteNumber) return Refuse(callBack, "任务未完成");
    if (progress->taskStatus == TaskStatus::Received) return Refuse(callBack, "任务已领取");
    player.ReceiveChallengeTaskReward(taskID);
    // UpdateGoods books the points too; they are taken out of the answer alone, along with goods
    // whose count is 0.
    auto received = UpdateGoods(task->RewardTypes, task->RewardIDs, task->RewardCounts,
                                PropChannelType::ReceiveChallengeTaskReward);
    // The points show in the challenge's own bar.
    std::erase_if(received,
                  [](auto& goods) { return goods.ID == Constant::ChallengeTaskRewardPoint || goods.count == 0; });
    callBack(0, received);
}

void ReceiveChallengeTaskRoundReward(const std::string& roundRewardID, const GoodsCallback& callBack) {
    auto* reward = StaticDataInterface::SevenDayTaskReward->GetSevenTaskReward(roundRewardID);
    if (!reward) return Refuse(callBack, Translated("不存在的任务奖励") + roundRewardID);
    // The entry is a flag: no entry means that this reward is not on offer, false that it waits,
    // true that it is taken.
    auto* isTaken = UserModel::Instance().mChallengeTaskRoundRewards.Find(roundRewardID);
    if (!isTaken) return Refuse(callBack, Translated("不存在的任务奖励") + roundRewardID);
    if (*isTaken) return Refuse(callBack, "该奖励已领取");
    // The points are compared, not spent: a player with 60 takes a reward at 50 and still has 60
    // towards the next.
    if (!PropsIsEnough(Constant::ChallengeTaskRewardPoint, -reward->RequirePoint, false))
        return Refuse(callBack, "完成足够多的任务即可领取");
    UserModel::Writable().ReceiveChallengeTaskRoundReward(roundRewardID);
    callBack(0, UpdateGoods(reward->RewardType, reward->RewardId, reward->RewardNum,
                            PropChannelType::ReceiveChallengeTaskRoundReward));
}

}  // namespace ApiHelper
