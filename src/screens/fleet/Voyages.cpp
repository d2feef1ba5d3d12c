/*
 * Answers which islands the reconnaissance ship has found and which of them are still free, and
 * unloads a ship that is back. Each lookup fetches the scout's data anew and takes missing data as
 * nothing found.
 */
#include "Voyages.h"

#include "actions/Fleet.h"
#include "battle/BattleManager.h"
#include "core/Routes.h"
#include "rules/Fleet.h"
#include "rules/Goods.h"

namespace Voyages {

const int* FindLand(int place) {
    auto* scout = BattleManager::Instance().GetReconnaissanceShipInfo();
    return scout ? scout->reconnaissanceIslands.Find(place) : nullptr;
}

bool IsTaken(int place) {
    auto* scout = BattleManager::Instance().GetReconnaissanceShipInfo();
    return scout && GameFunction::GetIslandIsDispatching(scout->slotId, place);
}

// The first free place in the order of the container wins.
int FreePlace() {
    auto* scout = BattleManager::Instance().GetReconnaissanceShipInfo();
    if (scout)
        for (auto& [place, land] : scout->reconnaissanceIslands)
            if (!IsTaken(place)) return place;
    return -1;
}

// The refresh message goes out from the callback given to ShowReceived, not when the request is
// sent.
void End(int slotId) {
    ApiHelper::FleetEndDispatch(slotId, GameFunction::ShowReceived(Always([] {
                                    ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_FLEET_DISPATCH_DIALOG,
                                                        Parameters{});
                                    ApiHelper::Tip("派遣完成");
                                })));
}

}  // namespace Voyages
