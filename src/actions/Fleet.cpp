/*
 * Raises the fleet's level, builds its ships, mans them and collects what they produce. A ship is
 * built in stages: FleetStartUpLevelSlot takes the payment, time passes or is skipped with props,
 * and FleetEndUpLevelSlot takes over the finished ship. The slots in mFleetSlotInfos carry this
 * state, and upLevelStatus decides which step is allowed next. Conditions and prices come from the
 * table row of the slot. Changes go through UserModel, and most actions then tell the screens, the
 * tasks or the analytics.
 */
#include "Fleet.h"

#include "Goods.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetLevel.h"
#include "StaticData/StaticTask.h"
#include "StaticData/StaticTranslationText.h"
#include "TimeProps.h"
#include "core/Routes.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Fleet.h"
#include "rules/Heroes.h"
#include "rules/Tasks.h"

using namespace StaticDataInterface;

namespace ApiHelper {

// --- Levels

void FleetUpLevel(const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    if (FleetLevel->FleetLevelIsMax(player.mFleetLevel)) return Refuse(callBack, "舰队等级已达上限");
    // The row of the present level says what is paid for leaving it.
    auto* row = FleetLevel->GetFleetLevelData(player.mFleetLevel);
    if (!row) return Refuse(callBack, Translated("不存在的舰船等级{0}", {{"0", player.mFleetLevel}}));
    if (!GameFunction::FleetLevelTaskIsComplete()) return Refuse(callBack, "请先完成任务");
    // Goods are only gathered here and granted in one go below. Tasks already Received are left
    // out of the loop, or they would pay twice.
    GoodsList rewards = GoodsOf(row->RewardTypes, row->RewardIDs, row->RewardCounts);
    // Its tasks go with the level: what they pay is taken along.
    for (auto& [id, task] : player.mFleetLevelTaskInfos)
        if (auto* done = task.taskStatus == TaskStatus::Received ? nullptr : StaticDataInterface::Task->GetTask(id))
            Merge(rewards, GoodsOf(done->RewardTypes, done->RewardIDs, done->RewardCounts));
    // The level rises only after the rewards are gathered, since the row and the tasks belong to
    // the old level. The analytics call at the end reads the new one.
    player.FleetUpLevel();
    callBack(0, UpdateGoods(rewards, PropChannelType::None));
    GameFunction::ExecTaskEvent(TaskType::FleetLevel);
    DataAnalyticsManager::FleetLevelUp(player.mFleetLevel);
}

void FleetStartUpLevelSlot(int slotID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    // Asked before the slot is looked at. The true and the refusal without a text belong together
    // with the checks inside IsCanFleetBuild, not with this slot.
    if (!GameFunction::IsCanFleetBuild(true)) return Refuse(callBack);
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的槽位id:{0}", {{"0", slotID}}));
    auto* row = GameFunction::GetFleetSlotRow(slotID);
    // A missing row is no error at this point. It falls through to the next check, where it counts
    // as the highest level reached.
    if (row && player.mFleetLevel < row->UnlcokFleetLevel) return Refuse(callBack, "提升舰队等级可以继续升级");
    if (!row || FleetBuild->FleetSlotIsMaxLevel(slotID, slot->level)) return Refuse(callBack, "当前槽位已达最大等级");
    // Refused while building and also when the ship is finished but not yet taken over:
    // FleetEndUpLevelSlot has to come first.
    if (slot->upLevelStatus != FleetShipStatus::None) return Refuse(callBack, "请等待舰船建造完成");
    // The last check, because it takes the goods. A refusal after it would leave the player
    // without them.
    if (!CostProps(row->UseGoodsIDs, row->UseGoodsCounts, PropChannelType::None)) return Refuse(callBack);
    player.FleetStartUpLevelSlot(slotID);
    DataAnalyticsManager::FleetShipLevelUp(slotID, slot->level);
    callBack(0);
    Announce(Constant::MSG_NOTFY_REFRESH_BUILD_FLEET_COUNT);
}

void FleetEndUpLevelSlot(int slotID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的槽位id:{0}", {{"0", slotID}}));
    // Only a finished ship can be taken over, so a second call for the same one is refused once
    // the status has moved on.
    if (slot->upLevelStatus != FleetShipStatus::Complete) return Refuse(callBack, "请等待舰船建造完成");
    player.FleetEndUpLevelSlot(slotID);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    // A new ship level can matter to several tasks, so the event is raised for the type of each
    // fleet ship task.
    for (auto& task : GameFunction::GetFleetShipTasks()) GameFunction::ExecTaskEvent(task.taskType);
    callBack(0);
    Announce(Constant::MSG_NOTFY_REFRESH_BUILD_FLEET_COUNT);
}

void FleetQuicklyEndUpLevelSlot(int slotID, int64_t propCount, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的槽位id:{0}", {{"0", slotID}}));
    // Only a running timer can be shortened. A ship not yet begun or already finished costs no
    // props.
    if (slot->upLevelStatus != FleetShipStatus::Pending) return Refuse(callBack, "舰船没有建造中");
    // The first argument is what the remaining time would cost, the second what the player offers:
    // with 5 needed and 8 offered, 5 are used; with 3 offered, 3. This only moves the timer, and
    // the ship still has to be taken over with FleetEndUpLevelSlot.
    int64_t used = SkipTime(GameFunction::GetFleetUplevelRealCostPropCount(slotID), propCount,
                            [&](int64_t seconds) { player.FleetSkipUpLevelSlotDowmTime(slotID, seconds); });
    DataAnalyticsManager::FleetQuicklyEndLevelUp(slotID, used);
    callBack(0);
}

// --- Heroes

void FleetSlotOnWarHero(int slotID, int64_t heroUID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的槽位id:{0}", {{"0", slotID}}));
    auto* row = GameFunction::GetFleetSlotRow(slotID);
    if (!row)
        return Refuse(callBack,
                      Translated("不存在的槽位数据:槽位id:{0},槽位等级：{1}", {{"0", slotID}, {"1", slot->level}}));
    // A slot exists before its ship does. No room for a hero at its present level means that the
    // ship has yet to be built.
    if (row->HeroSlotCount < 1) return Refuse(callBack, "请先建造舰船");
    if (!player.mMyHeroInfos.contains(heroUID)) return Refuse(callBack, Translated("{0}英雄不存在", {{"0", heroUID}}));
    // A hero has one post at a time, in a cabin or on a ship, and must leave it before taking
    // another.
    if (GameFunction::HeroOnShipBuildType(heroUID) != ShipBuildType::None) return Refuse(callBack, "该船员已上阵");
    player.FleetSlotOnWarHero(slotID, heroUID);
    callBack(0);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    GameFunction::ExecTaskEvent(TaskType::FleetShipOnHeroCount);
}

void FleetSlotOffWarHero(int64_t heroUID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    if (!player.mMyHeroInfos.contains(heroUID)) return Refuse(callBack, Translated("{0}英雄不存在", {{"0", heroUID}}));
    // Heroes working in cabins are refused here. ShipBuildOffWarHero is the way to take those off.
    if (GameFunction::HeroOnShipBuildType(heroUID) != ShipBuildType::Fleet) return Refuse(callBack, "该船员不在舰船上");
    player.FleetSlotOffWarHero(heroUID);
    callBack(0);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
}

// --- Ships that produce by themselves

void FleetShipPauseWork(int slotID, int64_t pauseTime, const Callback& callBack) {
    UserModel::Writable().FleetShipPauseWork(slotID, pauseTime);
    callBack(0);
}

void FleetShipStartWork(int slotID, const Callback& callBack) {
    UserModel::Writable().FleetShipStartWork(slotID);
    callBack(0);
}

void FleetSkipWorkShip(int slotID, int64_t propCount, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return RefuseThenTip(callBack, Translated("不存在的槽位ID{0}", {{"0", slotID}}));
    // A full store can take nothing more, so the player is stopped before spending props on it.
    if (slot->produceCount >= GameFunction::GetFleetProduceMaxCount(slotID))
        return RefuseThenTip(callBack, "存储已达最大上限");
    // As when building, no more props go than the work still needs, and the model gets the time
    // they are worth in seconds.
    SkipTime(GameFunction::GetFleeWorkRealCostPropCount(slotID), propCount,
             [&](int64_t seconds) { player.FleetSkipWorkShip(slotID, seconds); });
    callBack(0);
}

void FleetWorkShipReceiveReward(int slotID, const GoodsCallback& callBack) {
    // The goods are worked out before the model is told of the collection, because they depend on
    // what the ship has produced up to now.
    auto goods = GameFunction::GetFleetShipPropuceReward(slotID);
    UserModel::Writable().FleetWorkShipReceiveReward(slotID);
    callBack(0, UpdateGoods(goods, PropChannelType::None));
    // An entry may have a count of 0. Counts of 0 and 5 advance the task, 0 and 0 do not, though
    // the caller is answered with 0 in both cases.
    bool hasGoods = std::ranges::any_of(goods, [](auto& info) { return info.count > 0; });
    if (hasGoods) GameFunction::ExecTaskEvent(TaskType::FleetWorkShipReceiveCount);
    DataAnalyticsManager::FleetWorkShipReceiveReward(slotID);
}

}  // namespace ApiHelper
