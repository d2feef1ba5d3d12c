/*
 * Turns the player's collected ships into cells and counts them against the whole table; a tap
 * opens the dialog about that ship.
 */
#include "FleetShipListComponent.h"

#include "StaticData/StaticFleetShip.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Dialogs.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "ui/DialogManager.h"

COMPONENT(FleetShipListComponent)

void FleetShipListComponent::Refresh() {
    auto& table = *StaticDataInterface::FleetShip;
    std::vector<FleetShipCell> ships;
    // Ids that the table doesn't know are left out, from the list and from the count.
    for (auto& [id, ship] : UserModel::Instance().mFleetShipInfos)
        if (auto* row = table.GetFleetShip(id))
            ships.push_back({id, Translated(row->Name), GameFunction::FleetShipIsOnWar(id) ? Translated("舰队") : "",
                             false, On(this, [this](std::string shipId) { SelectShip(shipId); })});
    // Has to come before the next line, which moves the cells away.
    mCount->SetText(fmt::format("{}/{}", ships.size(), table.GetCount()));
    mShips.Show(std::move(ships));
}

void FleetShipListComponent::SelectShip(const std::string& shipId) {
    DialogManager::Instance().CreateDialog(Constant::FleetHandBookMsgDialog, {{"FleetShipId", shipId}});
}
