/*
 * Pays out the limited activities. A claim first passes its checks, then is marked in the player's
 * record, and only then are the goods granted and handed to the callback, so a refusal leaves
 * before anything has changed. Task claims share GrantTask, while chests are measured by the
 * points the player holds. Fishing runs in steps: StartGoFish takes the rod, GetGoFishReward draws
 * and grants the catch, and ReceiveFishReward grants the further copies of a multiplied one.
 */
#include "Activities.h"

#include "Goods.h"
#include "StaticData/StaticActivityShop.h"
#include "StaticData/StaticFishTaskPointReward.h"
#include "StaticData/StaticFishing.h"
#include "StaticData/StaticOnlinePointTaskReward.h"
#include "StaticData/StaticTask.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"

using namespace StaticDataInterface;

namespace ApiHelper {

namespace {

// The manager answers with a number, of which 0 still counts as running; only a negative one means
// closed.
bool IsRunning(const char* activity) { return RunningManager::Instance().IsDuringLimitActive(activity) >= 0; }

// Grants without checking or marking anything, so a caller must have done both before.
GoodsList GrantTask(const Static_Task_t& task, PropChannelType channel) {
    return UpdateGoods(task.RewardTypes, task.RewardIDs, task.RewardCounts, channel);
}

}  // namespace

// --- Time online

void ReceiveActiveDayOnLineTaskReward(const std::string& taskID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    if (!IsRunning(Constant::Active_Online)) return RefuseThenTip(callBack, "请等待活动开启");
    // The list of claimed IDs is what stops a second payment, so this test must come before any
    // grant.
    if (std::ranges::count(player.mReceiveActiveDayOnLineTaskReward, taskID) > 0)
        return RefuseThenTip(callBack, "该奖励已领取");
    auto* task = StaticDataInterface::Task->GetTask(taskID);
    if (!task) return RefuseThenTip(callBack, Translated("不存在的任务:") + taskID);
    // The online time is in seconds. A CompleteNumber of 30 needs 1800, so 1799 is refused and
    // 1800 passes. The cast comes before the multiplication to keep large numbers from overflowing
    // an int.
    if (player.mActiveDayOnLineTime < int64_t(task->CompleteNumber) * 60)  // minutes
        return RefuseThenTip(callBack, "请保持在线即可领取奖励");
    // Marked before the grant, so the callback already finds the claim in the player's record.
    player.ReceiveActioveDayOnLineTaskReward(taskID);
    callBack(0, GrantTask(*task, PropChannelType::ReceiveActiveDayOnLineTaskReward));
}

void ReceiveActiveDayOnLinePointReward(const std::string& pointID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    if (!IsRunning(Constant::Active_Online)) return RefuseThenTip(callBack, "请等待活动开启");
    if (std::ranges::count(player.mReceiveActiveDayOnLinePointReward, pointID) > 0)
        return RefuseThenTip(callBack, "该奖励已领取");
    auto* chest = OnlinePointTaskReward->GetOnLinePointReward(pointID);
    if (!chest) return RefuseThenTip(callBack, Translated("不存在的在线奖励:") + pointID);
    // The requirement is passed as a negative count, the way a cost is: a chest for 40 points asks
    // about -40. This line only asks and takes nothing.
    if (!PropsIsEnough(Constant::OnlineTimePoint, -chest->RequirePoint, false))
        return RefuseThenTip(callBack, "请保持在线即可领取奖励");
    player.ReceiveActioveDayOnLinePointReward(pointID);
    callBack(0, UpdateGoods(chest->RewardType, chest->RewardId, chest->RewardNum,
                            PropChannelType::ReceiveActiveDayOnLinePointReward));
}

// --- Fishing

void StartGoFish(const Callback& callBack) {
    // Tested before either update, so a refused throw costs no rod and earns no point.
    if (!PropsIsEnough(Constant::FishingRod, -1, false)) return Refuse(callBack, "鱼竿不足");
    UpdateProps(Constant::FishingRod, -1);
    // Every throw earns a point, whatever bites later. ReceiveActiveGoFishingPointReward measures
    // its chests by these points.
    UpdateProps(Constant::GoFishingTaskPoint, 1);
    callBack(0);
}

void GetGoFishReward(const std::string& fishID, const GoodsCallback& callBack) {
    auto* fish = Fishing->GetFishReward(fishID);
    if (!fish) return RefuseThenTip(callBack, Translated("不存在的钓鱼id:") + fishID);
    // Weights, IDs and counts are parallel lists split at semicolons. With weights 10;30;60, a
    // drawn index of 1 grants the second ID with the second count.
    size_t drawn = RandomHelper::RandomWeightsIndex(Utils::ParseIntStrings(fish->PropWeight, ';'));
    auto ids = Utils::ParseStrings(fish->PropId, ';');
    auto counts = Utils::ParseLongStrings(fish->PropValue, ';');
    // An index beyond the shorter list grants nothing, but the call still answers 0, with an empty
    // list.
    callBack(0, drawn < std::min(ids.size(), counts.size())
                    ? UpdateProps(ids[drawn], counts[drawn], PropChannelType::Fish, ShowRewardEffectType::None)
                    : GoodsList{});
}

void ReceiveFishReward(int multiplier, const GoodsList& rewards, const GoodsCallback& callBack) {
    // The rewards passed in count as already granted, as GetGoFishReward does it, so the loop
    // starts at 1. A multiplier of 3 grants twice more and reports all three; 1 or less grants
    // nothing further.
    GoodsList received = rewards;
    for (int i = 1; i < multiplier; ++i) Append(received, GrantAgain(rewards, PropChannelType::Fish));
    callBack(0, received);
}

void ReceiveActiveGoFishingTaskReward(const std::string& taskID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    // A task needs both the player's progress and its table row: the first tells whether it is
    // done, the second what it pays.
    auto* progress = player.mGoFishingTaskInfos.Find(taskID);
    if (!progress) return RefuseThenTip(callBack, "不存在的任务");
    auto* task = StaticDataInterface::Task->GetTask(taskID);
    if (!task) return RefuseThenTip(callBack, Translated("不存在的任务:") + taskID);
    // Exactly Completed is asked for, so a task in any other state is refused.
    if (progress->taskStatus != TaskStatus::Completed) return RefuseThenTip(callBack, "完成任务可领取奖励");
    player.ReceiveActioveGoFishingTaskReward(taskID);
    callBack(0, GrantTask(*task, PropChannelType::ReceiveActiveGoFishingTaskReward));
}

void ReceiveActiveGoFishingPointReward(const std::string& pointID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    if (!IsRunning(Constant::Active_GoFishing)) return RefuseThenTip(callBack, "请等待活动开启");
    if (std::ranges::count(player.mReceiveActiveGoFishingPointReward, pointID) > 0)
        return RefuseThenTip(callBack, "该奖励已领取");
    auto* chest = FishTaskPointReward->GetGoFishingPointReward(pointID);
    if (!chest) return RefuseThenTip(callBack, Translated("不存在的在线奖励:") + pointID);
    // The same kind of test as for the online chests, but against the points that throws bring in.
    if (!PropsIsEnough(Constant::GoFishingTaskPoint, -chest->RequirePoint, false))
        return RefuseThenTip(callBack, "继续完成任务既可以领取奖励");
    player.ReceiveActiveGoFishPointReward(pointID);
    callBack(0, UpdateGoods(chest->RewardType, chest->RewardId, chest->RewardNum,
                            PropChannelType::ReceiveActiveGoFishingPointReward));
}

void ReceiveActiveGoFishingAchievement(const std::string& taskID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    if (!IsRunning(Constant::Active_GoFishing)) return Refuse(callBack, "请等待活动开启");
    auto* progress = player.mActiveGoFishingAchievementTaskInfos.Find(taskID);
    auto* task = StaticDataInterface::Task->GetTask(taskID);
    // Either lookup may fail, and both are tested before progress is read. Refuse shows its toast
    // before the callback here, unlike RefuseThenTip in the claims above.
    if (!progress || !task) return Refuse(callBack, Translated("不存在的任务id:") + taskID);
    if (progress->taskStatus != TaskStatus::Completed) return Refuse(callBack, "请先完成任务");
    player.ReceiveActiveGoFishingAchievementTask(taskID);
    callBack(0, GrantTask(*task, PropChannelType::ReceiveActiveGoFishingPointReward));
}

// --- The call for sailors

void ReceiveActiveHeroTaskReward(const std::string& taskID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    if (!IsRunning(Constant::Active_HeroScore)) return RefuseThenTip(callBack, "请等待活动开启");
    auto* progress = player.mActiveHeroTaskInfos.Find(taskID);
    if (!progress) return Refuse(callBack, Translated("不存在的任务id:") + taskID);
    // The status is read before the claim is marked below; afterwards it could no longer decide
    // whether to pay.
    if (progress->taskStatus != TaskStatus::Completed) return Refuse(callBack, "完成任务即可领取奖励");
    auto* task = StaticDataInterface::Task->GetTask(taskID);
    if (!task) return Refuse(callBack, Translated("不存在的任务数据:") + taskID);
    player.ReceiveActiveHeroTaskReward(taskID);
    callBack(0, GrantTask(*task, PropChannelType::ActiveHeroReward));
}

void ActiveHeroBuy(int shopID, const GoodsCallback& callBack) {
    auto* offer = ActivityShop->GetActiveShop(shopID);
    if (!offer) return RefuseThenTip(callBack, Translated("不存在的商品id:{0}", {{"0", shopID}}));
    // The price must be paid before the goods are granted. When that fails, the callback gets its
    // refusal and no toast is added here.
    if (!CostProps(offer->CostPropsID, offer->CostPropsCount, PropChannelType::None)) return Refuse(callBack);
    callBack(0, UpdateGoods(GoodsType(offer->GoodsType), offer->GoodsID, offer->GoodsCount,
                            PropChannelType::ActiveHeroReward));
}

}  // namespace ApiHelper
