/*
 * Raises the ship's stage and the level of its parts, and wears parts, takes them off or hides
 * their effect. The methods look things up in the player's record and the static tables, and
 * refuse through callBack before anything changes. Where there is a price it is taken next, then
 * the record is updated, and callBack(0) and the announcements follow. Keep that order: whoever
 * hears an announcement should find the new state in the record.
 */
#include "Ship.h"

#include "Goods.h"
#include "Heroes.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticShipPartUpLevel.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Gifts.h"
#include "rules/Ship.h"
#include "rules/Tasks.h"

using namespace StaticDataInterface;

namespace ApiHelper {

void ShipUpStage(const Callback& callBack) {
    auto& player = UserModel::Writable();
    // row is that of the stage the ship is about to leave, so it is looked up before the raise; no
    // row means that there is no further stage.
    auto* row = ShipData->GetShipData(player.mShipStage);
    if (!row) return Refuse(callBack, "已达最大船阶");
    if (!GameFunction::ShipCanUpStage()) return RefuseThenTip(callBack, "未达到升阶条件");
    auto props = Utils::ParseStrings(row->UseGoodsIDs, ';');
    auto counts = Utils::ParseLongStrings(row->UseGoodsCounts, ';');
    // CostProps is reached only if ShipWorkIsPayable agrees, so a refusal by the first leaves the
    // props untouched.
    if (!GameFunction::ShipWorkIsPayable(props, counts, true) ||
        !CostProps(props, counts, PropChannelType::ShipUpStage))
        return Refuse(callBack);

    player.ShipUpStage();
    CheckAutoOnWarHero(-1);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    Announce(Constant::MSG_NOTIFY_EVOLUTION_SHIP);
    GameFunction::ExecTaskEvent(TaskType::ShipStage);
    callBack(0);
    RunningManager::Instance().ShowFiveStarDialog();
    DataAnalyticsManager::ShipPromotion(player.mShipStage);
    GameFunction::NotifyGiftPush(GiftPushType::Gift_Unlock,
                                 {{UnlockFunticonType::ShipUpStage, std::to_string(player.mShipStage)}});
}

// --- Parts. Raising one takes copies of it.

void UpLevelShipPart(const std::string& shipPartID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* part = player.mNewShipPartInfos.Find(shipPartID);
    // A part without an entry counts as level 0, so its first raise uses row 0 and goes the same
    // way as later ones.
    int level = part ? part->qualityLevel : 0;
    if (ShipPartUpLevel->IsMaxLevel(level)) return Refuse(callBack, "已达最大等级");
    auto* row = ShipPartUpLevel->GetLevelData(level);
    if (!row) return Refuse(callBack, Translated("不存在的部件等级:{0}", {{"0", level}}));
    if (!CostProps(shipPartID, row->Exp, PropChannelType::None)) return Refuse(callBack);
    player.UpLevelShipPart(shipPartID);
    callBack(0);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
}

void WearShipPart(const std::string& shipPartID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    if (!player.mNewShipPartInfos.contains(shipPartID)) return Refuse(callBack, "不存在的部件");
    player.WearShipPart(shipPartID);
    callBack(0);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
}

void UnWearShipPart(ShipPartType shipPartType, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* worn = player.mNewWearShipPartInfos.Find(shipPartType);
    // An entry whose part is not owned counts as an empty slot here.
    if (!worn || !player.mNewShipPartInfos.contains(worn->partID)) return Refuse(callBack, "当前没有装备");
    player.UnWearShipPart(shipPartType);
    callBack(0);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
}

void HideShipPartEffect(ShipPartType shipPartType, bool isHide, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* worn = player.mNewWearShipPartInfos.Find(shipPartType);
    if (!worn || worn->partID.empty()) return Refuse(callBack, "当前没有装备");
    player.HideShipPartEffect(shipPartType, isHide);
    callBack(0);
}

}  // namespace ApiHelper
