#include "Compass.h"

#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticShipCompassList.h"
#include "core/GameSettings.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"

using namespace StaticDataInterface;

namespace ApiHelper {

void StartShipCompass(const Action<int, std::vector<int>>& callBack) {
    auto& player = UserModel::Instance();
    if (player.mShipCompassTimes <= 0) return Refuse(callBack, "没有罗盘次数");
    player.StartShipCompass();
    if (auto* chapter = Chapter->GetChapter(player.mUnlockChapterID))
        player.AddSaileExplore(float(chapter->SailEventProgress));
    auto events = ShipCompassList->GetShipCompassEventList(player.mShipCompassExecTimes);
    if (events.empty()) events = Chapter->GetRandomSailEventType(player.mUnlockChapterID);

    int& wanted = RunningManager::Instance().GMNextSailEventID;
    if (GameSettings::Instance().GM_TOOL_ENBALE && wanted != 0 && std::ranges::count(events, wanted) == 0) {
        if (!events.empty()) events.erase(events.begin());
        events.push_back(std::exchange(wanted, 0));
    }
    callBack(0, events);
}

void AddShipCompassCountByAd(const Callback& callBack) {
    auto& player = UserModel::Instance();
    if (player.mShipCompassAdCount >= Configs->GetIntDataById("CompassAdCount"))
        return Refuse(callBack, "今日次数已上限");
    player.AddShipCompassCountByAd(Configs->GetIntDataById("CompassAdRecoveryCount"));
    callBack(0);
}

void ReduceShipCompassCD(int64_t seconds, const Callback& callBack) {
    auto& player = UserModel::Instance();
    if (player.mShipCompassTimes >= Configs->GetLongDataById("ShipCompassMaxTimes")) return Refuse(callBack);
    player.ReduceShipCompassCD(seconds);
    callBack(0);
}

}  // namespace ApiHelper
