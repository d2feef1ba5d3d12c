/*
 * Turns sea maps into offers of treasure, and a treasure's own props into levels. OpenSeaMap pays,
 * draws and stores the offers in the record; TakeTreasure later gives one of them by its position
 * in that list. UpLevelTreasure spends what AddTreasure brings in, since a treasure is booked as a
 * prop under its ID.
 */
#include "Treasures.h"

#include "Goods.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticSeaMap.h"
#include "StaticData/StaticTranslationText.h"
#include "StaticData/StaticTreasureUpLevel.h"
#include "core/Goods.h"
#include "core/Routes.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Goods.h"
#include "rules/Heroes.h"
#include "rules/Tasks.h"

using namespace StaticDataInterface;

namespace ApiHelper {

// --- Sea maps

void OpenSeaMap(const GoodsCallback& callBack) {
    int64_t price = Configs->GetIntDataById("SeaMapFragmentCount");
    // The price is asked about as a change, just as it is made below: a price of 10 is -10 both
    // times.
    if (!PropsIsEnough(Constant::SeaMap_ID, -price, false)) return Refuse(callBack, "数量不足");
    auto& player = UserModel::Writable();
    UpdateProps(Constant::SeaMap_ID, -price);

    auto amounts = Configs->GetIntArrayDataById("TreasureShardCount");
    auto weights = Configs->GetIntArrayDataById("TreasureShardCountWeight");
    GoodsList offers;
    for (auto& id : GameFunction::DrawSeaMaps(3)) {
        auto* map = SeaMap->GetSeaMapData(id);
        if (!map) continue;
        for (auto& goods :
             GameFunction::GetGoodsInfo(map->RewardGoodsTypes, map->RewardGoodsIDs, map->RewardGoodsCounts)) {
            // The count in the map's row gives way to one drawn from the configured amounts.
            goods.count = RandomHelper::RandomItemByWeights(amounts, weights);
            offers.push_back(goods);
        }
    }
    // Stored before the answer, so the positions that the player sees are those that TakeTreasure
    // looks up.
    player.OfferTreasures(offers);
    callBack(0, offers);
    GameFunction::ExecTaskEvent(TaskType::SeaMapOpenOnce);
    if (!offers.empty()) DataAnalyticsManager::OpenBaoTu(offers[0].type);
}

void TakeTreasure(size_t index, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    if (index >= player.mTreasureOffer.size()) return Refuse(callBack, "未选择");
    // A copy, because the next line empties the list it comes from. With the list empty, a second
    // take is refused at any index.
    GoodsInfo chosen = player.mTreasureOffer[index];
    player.OfferTreasures({});
    callBack(0, UpdateProps(chosen.ID, chosen.count, PropChannelType::None, ShowRewardEffectType::None));
}

void AdGetSeaMap(const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    if (player.mSeaMapAdCount >= Configs->GetIntDataById("SeaMapAdCount")) return Refuse(callBack, "广告次数不足");
    player.UpdateSeaMapAdCount(1);
    callBack(0, UpdateProps(Constant::SeaMap_ID, Configs->GetLongDataById("AdSeaMapGetCount"), PropChannelType::None,
                            ShowRewardEffectType::None));
}

// --- Treasures

GoodsList AddTreasure(const std::string& treasureID) { return UpdateProps(treasureID, 1); }

void UpLevelTreasure(const std::string& treasureID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* treasure = player.mTreasureInfos.Find(treasureID);
    // A treasure without an entry counts as level 0 and is raised from row 0.
    int level = treasure ? treasure->level : 0;
    if (TreasureUpLevel->IsMaxLevel(level)) return Refuse(callBack, "已达最大等级");
    auto* row = TreasureUpLevel->GetData(level);
    if (!row) return Refuse(callBack, Translated("不存在的宝藏等级:{0}", {{"0", level}}));
    // The price is paid in the treasure's own prop: an Exp of 5 takes five of treasureID.
    if (!CostProps(treasureID, row->Exp, PropChannelType::None)) return Refuse(callBack);
    player.UpLevelTreasure(treasureID);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    GameFunction::ExecTaskEvent(TaskType::TreasureIdUpStarID, 1, treasureID);
    callBack(0);
}

}  // namespace ApiHelper
