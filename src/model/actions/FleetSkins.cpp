/*
 * Adds a skin to the player's record, announces the refresh and then answers 0, but refuses an id
 * without static data before anything changes.
 */
#include "FleetSkins.h"

#include "StaticData/StaticFleetSkin.h"
#include "core/Constant.h"
#include "model/UserModel.h"

namespace ApiHelper {

void AddFleetSkin(const std::string& fleetSkinID, const Callback& callBack) {
    if (!StaticDataInterface::FleetSkin->GetFleetSkin(fleetSkinID))
        return Refuse(callBack, "不存在的皮肤id:" + fleetSkinID);
    UserModel::Instance().AddFleetSkin(fleetSkinID);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    callBack(0);
}

}  // namespace ApiHelper
