/*
 * Handles collectibles from the find to the sale, and the goods they produce in cabins. A place
 * goes round in a circle: a collectible is put in while makeStatus is None, production is started,
 * and once it is Completed the goods are taken out. Time props can cut short a place that is
 * Pending. The actions for all cabins at once walk the places and call the single-place actions or
 * the model for each that qualifies. State lives in UserModel, in mCollectInfos and in the slots
 * of mShipBuildInfos, which refer to collectibles by UID.
 */
#include "Collectibles.h"

#include "Goods.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Goods.h"
#include "core/Routes.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Cabins.h"
#include "rules/Tasks.h"

namespace ApiHelper {

namespace {

// The cabins that keep collectibles; those on deck have no places for them.
template <class F>
void ForEachCabin(F&& visit) {
    // The visitor gets the cabin's own map of places, not a copy, so it sees changes made through
    // the model during the walk. A cabin whose level has no row is passed over as well.
    for (auto& [type, cabin] : UserModel::Instance().mShipBuildInfos) {
        auto* row = StaticDataInterface::ShipBuild->GetShipBuildData(type, cabin.buildLevel);
        if (row && row->BuildPageType != int(BuildPageType::Deck)) visit(type, cabin.collectiblesSlotInfos);
    }
}

}  // namespace

// --- Finds

void AddCollections(const std::string& collectionID, int level, const Action<int, int64_t>& callBack) {
    int64_t uid = UserModel::Writable().AddCollections(collectionID, level);
    callBack(0, uid);
    DataAnalyticsManager::GetCollection(collectionID, level);
}

void ReceiveSmallGameCollections(int collectType, int rewardLevel, const GoodsCallback& callBack) {
    // A box is found by its type and reward level together. Without a match nothing is granted,
    // and the player gets a tip with both numbers.
    if (auto found = GameFunction::GetCollectionBox(collectType, rewardLevel))
        return callBack(0, UpdateGoods(*found, PropChannelType::None));
    RefuseThenTip(callBack, Translated("找不到宝箱：类型{0}，奖励等级{1}", {{"0", collectType}, {"1", rewardLevel}}));
}

void SellCollection(const std::vector<int64_t>& collectionUIDs, const GoodsCallback& callBack) {
    if (collectionUIDs.empty()) return Refuse(callBack, "请选择出售的收藏品");
    auto isSold = [&](int64_t uid) { return std::ranges::count(collectionUIDs, uid) > 0; };
    // All or nothing: one collectible in use refuses the whole sale before anything is sold.
    if (std::ranges::any_of(GameFunction::CollectionIsOnBuild(), isSold))
        return Refuse(callBack, "正在使用的收藏品不能出售");

    auto& player = UserModel::Writable();
    GoodsList received;
    for (int64_t uid : collectionUIDs) {
        auto* item = player.mCollectInfos.Find(uid);
        // A UID that the player doesn't hold is skipped and doesn't stop the sale of the others.
        if (!item) continue;
        // The income is worked out before the sale, because item points into the collection that
        // SellCollection is about to change.
        auto income = GameFunction::GetSellCollectionOutPutIncome(item->collectID, item->collectLv);
        player.SellCollection(uid);
        Merge(received, UpdateGoods(income, PropChannelType::SellCollection));
    }
    Announce(Constant::MSG_NOTIFY_CHANGE_CABINSHIPBUILD);
    callBack(0, received);
}

// --- One place in a cabin

void ShipBuildOnWearCollectibles(ShipBuildType buildType, int slotIndex, int64_t collectionUID,
                                 const Callback& callBack) {
    auto& player = UserModel::Writable();
    if (!player.mShipBuildInfos.contains(buildType)) return Refuse(callBack, "该设施暂未解锁");
    if (!player.mCollectInfos.contains(collectionUID)) return Refuse(callBack, "该收藏品暂无获得");
    // A collectible can lie in only one place, in whatever cabin. To move it, it has to be taken
    // out first.
    if (std::ranges::count(GameFunction::CollectionIsOnBuild(), collectionUID) > 0)
        return Refuse(callBack, "该收藏品已被占用");
    // What is finished there belongs to the one who made it.
    auto* place = player.mShipBuildInfos.at(buildType).collectiblesSlotInfos.Find(slotIndex);
    // A place is closed only while its collectible still exists and production has begun or
    // finished. One that merely rests there, with makeStatus None, gives way to the new one.
    if (place && player.mCollectInfos.contains(place->collectUID) && place->makeStatus != TaskStatus::None)
        return Refuse(callBack, "该槽位已处于生产状态");
    player.ShipBuildOnWearCollection(buildType, slotIndex, collectionUID);
    Announce(Constant::MSG_NOTIFY_CHANGE_CABINSHIPBUILD);
    callBack(0);
}

void ShipBuildCollectiblesStartMake(ShipBuildType buildType, int slotIndex, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* cabin = player.mShipBuildInfos.Find(buildType);
    if (!cabin) return Refuse(callBack, "该设施暂未解锁");
    auto* place = cabin->collectiblesSlotInfos.Find(slotIndex);
    if (!place) return Refuse(callBack, "该槽位未设置收藏品");
    // A place may be known and yet hold nothing, so its UID is looked up in the collection as
    // well.
    auto* item = player.mCollectInfos.Find(place->collectUID);
    if (!item) return Refuse(callBack, "请先放置收藏品");
    // None is the only state to start from: Pending is still at work, and Completed has goods
    // waiting that must be taken out first.
    if (place->makeStatus != TaskStatus::None) return Refuse(callBack, "该槽位已处于生产状态");
    player.ShipBuildCollectiblesStartMake(buildType, slotIndex);
    Announce(Constant::MSG_NOTIFY_CABINE_BUILD_REFRESH);
    callBack(0);
    DataAnalyticsManager::CabinBuildStartProuction(item->collectID, item->collectLv);
}

void ShipBuildCollectiblesEndMake(ShipBuildType buildType, int slotIndex, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    auto* cabin = player.mShipBuildInfos.Find(buildType);
    if (!cabin) return Refuse(callBack, "该设施暂不存在");
    auto* place = cabin->collectiblesSlotInfos.Find(slotIndex);
    auto* item = place ? player.mCollectInfos.Find(place->collectUID) : nullptr;
    // The item can be found only through the place, so past this check place is not null either.
    if (!item) return Refuse(callBack, "该槽位未放置收藏品");
    if (place->makeStatus != TaskStatus::Completed) return Refuse(callBack, "该槽位未处于收获状态");
    // The income depends on the cabin as well as on the collectible's ID and level. It is fixed
    // before the model closes this round of production.
    auto income = GameFunction::GetReceiveCollectionOutPutIncome(buildType, item->collectID, item->collectLv);
    player.ShipBuildCollectiblesEndMake(buildType, slotIndex);
    auto received = UpdateGoods(income, PropChannelType::ShipBuildCollectiblesEndMake);
    Announce(Constant::MSG_NOTIFY_CABINE_BUILD_REFRESH);
    Announce(Constant::MSG_NOTIFY_REFRESH_ONEKEYBTNS);
    callBack(0, received);
    // The task counts one harvest and gets the cabin type as a number in text, so that tasks can
    // ask for a particular cabin.
    GameFunction::ExecTaskEvent(TaskType::ReceiveShipBuildRewardOnce, 1, std::to_string(int(buildType)));
}

void ShipBuildCollectiblesAddSpeedMake(ShipBuildType buildType, int slotIndex, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* cabin = player.mShipBuildInfos.Find(buildType);
    if (!cabin) return Refuse(callBack, "该设施暂未解锁");
    auto* place = cabin->collectiblesSlotInfos.Find(slotIndex);
    if (!place) return Refuse(callBack, "该槽位未设置收藏品");
    if (place->makeStatus != TaskStatus::Pending) return Refuse(callBack, "该槽位未处于制造状态");
    // Rounded up to whole minutes: 60 seconds cost (60 + 59) / 60 = 1 prop, 61 seconds cost 2.
    int64_t minutes = (place->downTime + 59) / 60;
    // Both calls take the change in stock, hence the minus sign. Nothing is taken unless the whole
    // remaining time can be paid for; there is no shortening by a part.
    if (!PropsIsEnough(Constant::MinTimeProp_ID, -minutes, false)) return Refuse(callBack, "加速道具不足");
    UpdateProps(Constant::MinTimeProp_ID, -minutes);
    player.ShipBuildCollectiblesAddSpeedMake(buildType, slotIndex, 0);
    Announce(Constant::MSG_NOTIFY_CABINE_BUILD_REFRESH);
    Announce(Constant::MSG_NOTIFY_REFRESH_ONEKEYBTNS);
    callBack(0);
}

void ShipBuildCollectionAdAddSpeedProp(const Callback& callBack) {
    UserModel::Writable().UpdateCabinBuildMultSpeedAdCount(1);
    // The number of props for one advertisement is configured. They come without a reward effect
    // on the screen.
    UpdateProps(Constant::MinTimeProp_ID, StaticDataInterface::Configs->GetLongDataById("AdCabinBuildMultSpeedCount"),
                PropChannelType::None, ShowRewardEffectType::None);
    callBack(0);
}

// --- All cabins at once

void OneKeyReceiveCabinAllReward(const GoodsCallback& callBack) {
    // ShipBuildCollectiblesEndMake answers before it returns, so the lambda may hold received by
    // reference, and the list is complete when the walk ends. Places it would refuse are filtered
    // out beforehand. With nothing to harvest the answer is still 0, with an empty list.
    GoodsList received;
    ForEachCabin([&](ShipBuildType type, auto& places) {
        for (auto& [index, place] : places)
            if (place.makeStatus == TaskStatus::Completed &&
                UserModel::Instance().mCollectInfos.contains(place.collectUID))
                ShipBuildCollectiblesEndMake(type, index,
                                             Always([&](int, GoodsList goods) { Append(received, std::move(goods)); }));
    });
    Announce(Constant::MSG_NOTIFY_REFRESH_ONEKEYBTNS);
    callBack(0, received);
}

void ClearCanbinOnBuildGood() {
    // Only places with makeStatus None are emptied. What is being made or waits to be harvested
    // stays where it is.
    ForEachCabin([](ShipBuildType type, auto& places) {
        for (auto& [index, place] : places)
            if (place.makeStatus == TaskStatus::None) UserModel::Writable().ShipBuildOffWearCollection(type, index);
    });
}

void OneKeyCanbinPlant(const GoodsCallback& callBack) {
    // Resting collectibles are taken out first, since ShipBuildOnWearCollectibles refuses one that
    // already lies somewhere. That way they can be handed out again.
    ClearCanbinOnBuildGood();
    ForEachCabin([](ShipBuildType type, auto& places) {
        // The candidates are fetched for each cabin in turn, after the cabins before it have been
        // filled.
        auto spare = GameFunction::GetOneTypeCollectSortUIDs(type);
        auto next = spare.begin();
        for (auto& [index, place] : places) {
            // A busy place uses up no candidate: with places None, Pending, None and two
            // candidates, the first goes to the first place and the second to the third.
            if (place.makeStatus != TaskStatus::None) continue;
            if (next == spare.end()) break;
            // The order matters: production can't start in a place without a collectible.
            ShipBuildOnWearCollectibles(type, index, *next++);
            ShipBuildCollectiblesStartMake(type, index);
        }
    });
    callBack(0, {});
}

}  // namespace ApiHelper
