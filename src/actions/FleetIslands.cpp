/*
 * Sends scouts out to find islands and transports out to fetch goods from them, as actions on the
 * player's fleet slots. Each action looks its slot up in the writable UserModel, refuses through
 * the callback when a condition fails, and only then changes the model. A dispatch joins two
 * slots: the ship that sails, and the scout whose reconnaissanceIslands says which island lies at
 * a position. FleetStartDispatch comes first, FleetSkipDispatchDownTime may shorten the wait while
 * the ship is Pending, and FleetEndDispatch pays out once she is Complete.
 */
#include "Fleet.h"
#include "Goods.h"
#include "StaticData/StaticDispatchLand.h"
#include "StaticData/StaticTranslationText.h"
#include "TimeProps.h"
#include "core/helpers/Counts.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Fleet.h"
#include "rules/Tasks.h"

namespace ApiHelper {

// --- Scouts

void FleetStartReconnaissance(int slotID, const Action<int, OrderedMap<int, int>>& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的槽位id:{0}", {{"0", slotID}}));
    if (slot->produceCount <= 0) return Refuse(callBack, "请先制作侦察器");
    // The model changes before the callback is entered, and the callback gets the map that this
    // change returns.
    callBack(0, player.FleetStartReconnaissance(slotID));
    GameFunction::ExecTaskEvent(TaskType::FleetReconnaissanceCount);
    DataAnalyticsManager::FleetStartReconnaissance(slotID);
}

void FleetSkipReconnaissance(int slotID, int64_t propCount, const Callback& callBack) {
    auto& player = UserModel::Writable();
    if (!player.mFleetSlotInfos.contains(slotID))
        return RefuseThenTip(callBack, Translated("不存在的槽位ID{0}", {{"0", slotID}}));
    int64_t used = SkipTime(GameFunction::GetFleeReconnaissanceRealCostPropCount(slotID), propCount,
                            [&](int64_t seconds) { player.FleetSkipReconnaissance(slotID, seconds); });
    DataAnalyticsManager::FleetQuicklyEndReconnaissance(slotID, used);
    callBack(0);
}

// --- Transports

void FleetStartDispatch(int slotID, int scoutSlotID, int islandPositionID, int guideIndex, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的槽位{0}", {{"0", slotID}}));
    if (slot->dispatchInfo) return Refuse(callBack, Translated("舰船槽位已经在派遣中:{0}", {{"0", slotID}}));
    // A position means something only within one scout's islands, so the scout's slot must exist
    // too.
    auto* scout = player.mFleetSlotInfos.Find(scoutSlotID);
    if (!scout) return Refuse(callBack, Translated("不存在的槽位{0}", {{"0", scoutSlotID}}));
    // From a place without an island no ship would ever return.
    if (!scout->reconnaissanceIslands.contains(islandPositionID))
        return Refuse(callBack, Translated("不存在的岛屿{0}", {{"0", islandPositionID}}));
    // One island takes one ship at a time, and scout slot and position together name the island.
    if (GameFunction::GetIslandIsDispatching(scoutSlotID, islandPositionID)) return Refuse(callBack, "岛屿已被派遣");
    player.FleetStartDispatch(slotID, scoutSlotID, islandPositionID, guideIndex);
    DataAnalyticsManager::FleetStartDispatch(slotID);
    callBack(0);
}

void FleetEndDispatch(int slotID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot || !slot->dispatchInfo) return Refuse(callBack, "不存在的派遣");
    if (slot->dispatchInfo->dispatchStatus != FleetShipStatus::Complete) return Refuse(callBack, "请等待派遣结束");
    // Scout, island and static row are looked up in a chain. A missing link leaves land null
    // instead of refusing, so the ship can still be brought home.
    auto* scout = player.mFleetSlotInfos.Find(slot->dispatchInfo->fleetSlotId);
    auto* landID = scout ? scout->reconnaissanceIslands.Find(slot->dispatchInfo->islandPositionID) : nullptr;
    auto* land = landID ? StaticDataInterface::DispatchLand->GetDispatchLand(*landID) : nullptr;

    // From an island that is gone she comes home empty.
    GoodsList goods;
    if (land) goods = GoodsOf(land->RewardTypes, land->RewardIDs, land->RewardCounts);
    float bonus = GameFunction::GetFleetTransportRewardAddittion(slotID);
    // The bonus is a fraction added on top: at 0.25 a reward of 200 becomes 200 + 50 = 250.
    for (auto& reward : goods) reward.count = Counts::Plus(reward.count, ToLong(bonus * float(reward.count)));
    // The island is found through dispatchInfo, so it has to be read before this call ends the
    // dispatch.
    player.FleetEndDispatch(slotID);
    callBack(0, UpdateGoods(goods, PropChannelType::None));
    GameFunction::ExecTaskEvent(TaskType::FleetShipDispatchOnce);
}

void FleetSkipDispatchDownTime(int slotID, int64_t propCount, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot || !slot->dispatchInfo) return Refuse(callBack, "不存在的派遣");
    // A ship that has already finished has no time left to skip and waits for FleetEndDispatch.
    if (slot->dispatchInfo->dispatchStatus != FleetShipStatus::Pending) return Refuse(callBack, "舰船不在派遣中");
    int64_t used = SkipTime(GameFunction::GetFleeDispatchRealCostPropCount(slotID), propCount,
                            [&](int64_t seconds) { player.FleetSkipDispatchDownTime(slotID, seconds); });
    DataAnalyticsManager::FleetQuicklyEndDispatch(slotID, used);
    callBack(0);
}

}  // namespace ApiHelper
