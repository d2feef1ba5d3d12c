/*
 * Places the two parts of a stretch of scenery at heights from the present ship's data, farther
 * apart with each row and once the fleet is unlocked. Only in that case are their children
 * scattered too.
 */
#include "ShipBackgroundComponent.h"

#include "StaticData/StaticShipData.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Unlock.h"

COMPONENT(ShipBackgroundComponent)

namespace {

// Seen from afar, what lies side by side would stand in a row.
void Scatter(Object& isle, float away) {
    // With away at 1 or -1, an isle moves between 0.5 towards the lane and 6 away from it.
    Vec3 place = isle.Position();
    isle.SetPosition({place.x, place.y + away * RandomHelper::RandomRange(-0.5f, 6.f), place.z});
    isle.SetScale(isle.Scale().x * RandomHelper::RandomRange(0.9f, 2.f));
}

}  // namespace

void ShipBackgroundComponent::Init(int row) {
    auto* ship = StaticDataInterface::ShipData->GetShipData(UserModel::Instance().mShipStage);
    if (!ship) return;
    bool isFar = GameFunction::IsUnlockFunctionFleet(false);
    // Row 2 with the fleet unlocked gives 10 + 18 = 28, added above and subtracted below.
    float fleet = (isFar ? 10.f : 0.f) + 9 * float(row);
    Vec3 up = mUpObject->Position();
    mUpObject->SetPosition({up.x, ship->UpBackgroundPos + fleet, up.z});
    mDownObject->SetPosition({up.x, ship->DownBackgroundPos - fleet, up.z});
    if (!isFar) return;
    for (auto [part, away] : {std::pair(mUpObject, 1.f), std::pair(mDownObject, -1.f)})
        for (auto* isle : part->Children()) Scatter(*isle, away);
}
