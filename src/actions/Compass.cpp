/*
 * Spends compass turns on a choice of sail events and sets the ship moving again afterwards.
 * StartShipCompass takes the turn, adds progress in exploration and answers the event IDs that
 * SailEventsToOffer puts together. Turns come back through advertisements or a shortened wait.
 * GoOnSail closes the event the ship had stopped for.
 */
#include "Compass.h"

#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticSailEventGroup.h"
#include "StaticData/StaticShipCompassList.h"
#include "battle/BattleManager.h"
#include "core/GameSettings.h"
#include "core/Routes.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/SailRoute.h"

using namespace StaticDataInterface;

namespace ApiHelper {

namespace {

// The first offers are written down. What can't be played yet makes room for another event of its group.
std::vector<int> SailEventsToOffer() {
    auto& player = UserModel::Instance();
    auto closed = GameFunction::GetClosedSailEvents();
    // Without salvaged goods there is nothing to receive, so that event is closed too.
    if (player.mSalvageGoodsIDs.empty()) closed.push_back(int(SailRouteEventType::ReceiveSalvageReward));
    auto events = ShipCompassList->GetShipCompassEventList(player.mShipCompassExecTimes);
    // Where the table has no list for this number of uses, events are drawn at random for the
    // chapter reached.
    if (events.empty()) return Chapter->GetRandomSailEventType(player.mUnlockChapterID, closed);
    for (int& event : events) {
        if (std::ranges::count(closed, event) == 0) continue;
        // The substitute may be neither closed nor on offer already. With 4, 7, 9 and 7 closed,
        // all three are excluded along with the closed ones; if 8 comes instead, a later draw
        // excludes 8 as well.
        auto except = closed;
        except.insert(except.end(), events.begin(), events.end());
        event = SailEventGroup->DrawInsteadOf(event, except);
    }
    // A 0 is no event and is dropped, so fewer may be offered than the table lists.
    std::erase(events, 0);
    return events;
}

}  // namespace

void StartShipCompass(const Action<int, std::vector<int>>& callBack) {
    auto& player = UserModel::Writable();
    if (player.mShipCompassTimes <= 0) return Refuse(callBack, "没有罗盘次数");
    // The turn is spent before the events are chosen, so the list goes by mShipCompassExecTimes as
    // it stands after this call.
    player.StartShipCompass();
    if (auto* chapter = Chapter->GetChapter(player.mUnlockChapterID))
        player.AddSaileExplore(float(chapter->SailEventProgress));
    auto events = SailEventsToOffer();

    // A reference, so that the exchange below clears the wish in RunningManager itself.
    int& wanted = RunningManager::Instance().GMNextSailEventID;
    if (GameSettings::Instance().GM_TOOL_ENBALE && wanted != 0 && std::ranges::count(events, wanted) == 0) {
        // The wanted event takes the place of the first, which keeps the number of offers: 4, 7, 9
        // with 12 wanted becomes 7, 9, 12.
        if (!events.empty()) events.erase(events.begin());
        events.push_back(std::exchange(wanted, 0));
    }
    callBack(0, events);
}

void AddShipCompassCountByAd(const Callback& callBack) {
    auto& player = UserModel::Writable();
    if (player.mShipCompassAdCount >= Configs->GetIntDataById("CompassAdCount"))
        return Refuse(callBack, "今日次数已上限");
    player.AddShipCompassCountByAd(Configs->GetIntDataById("CompassAdRecoveryCount"));
    callBack(0);
}

void ReduceShipCompassCD(int64_t seconds, const Callback& callBack) {
    auto& player = UserModel::Writable();
    // With all turns in store there is no wait to shorten.
    if (player.mShipCompassTimes >= Configs->GetLongDataById("ShipCompassMaxTimes")) return Refuse(callBack);
    player.ReduceShipCompassCD(seconds);
    callBack(0);
}

void GoOnSail() {
    // The event is ended before the ship starts, and the screens hear of it when both are done.
    RunningManager::Instance().EndSailRouteEvent(nullptr);
    BattleManager::Instance().SailStart();
    Announce(Constant::MSG_NOTIFY_REFRESH_TOCONTINUESAIL);
}

}  // namespace ApiHelper
