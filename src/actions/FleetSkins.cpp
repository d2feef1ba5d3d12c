/*
 * Gives the player ship skins and puts them on or takes them off the ships in the fleet slots.
 * Each action checks its ids, changes UserModel and announces a refresh.
 */
#include "FleetSkins.h"

#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticFleetSkinUpLevel.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Routes.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"

using namespace StaticDataInterface;

namespace ApiHelper {

void AddFleetSkin(const std::string& fleetSkinID, const Callback& callBack) {
    // The id is checked against the static table first, so an unknown one never reaches the model.
    if (!FleetSkin->GetFleetSkin(fleetSkinID)) return Refuse(callBack, Translated("不存在的皮肤id:") + fleetSkinID);
    UserModel::Writable().AddFleetSkin(fleetSkinID);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    callBack(0);
}

void WearFleetSkin(const std::string& fleetSkinID, int slotID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* skin = player.mFleetSkinInfo.Find(fleetSkinID);
    if (!skin) return RefuseThenTip(callBack, "请先解锁该皮肤");
    if (!player.mFleetSlotInfos.contains(slotID)) return RefuseThenTip(callBack, "请先解锁该舰船");
    auto* level = FleetSkinUpLevel->GetFleetSkinLevel(skin->level);
    // The skin's level sets the limit: with an EquipCount of 2 and two ships wearing it, the next
    // is refused. A level without a row allows none.
    if (!level || GameFunction::GetFleetSkinWearCount(fleetSkinID) >= level->EquipCount)
        return RefuseThenTip(callBack, "皮肤的穿戴数量已达上限");
    player.WearFleetSkin(fleetSkinID, slotID);
    callBack(0);
    Announce(Constant::MSG_NOTIFY_REFRESH_FLEET, Parameters{});
}

void WearOffFleetSkin(int slotID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    if (!player.mFleetSlotInfos.contains(slotID)) return RefuseThenTip(callBack, "请先解锁该舰船");
    player.WearOffFleetSkin(slotID);
    callBack(0);
    Announce(Constant::MSG_NOTIFY_REFRESH_FLEET, Parameters{});
}

}  // namespace ApiHelper
