#include "ShipBackgroundComponent.h"

#include "StaticData/StaticShipData.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Unlock.h"

COMPONENT(ShipBackgroundComponent)

void ShipBackgroundComponent::Init(int row) {
    auto* ship = StaticDataInterface::ShipData->GetShipData(UserModel::Instance().mShipStage);
    if (!ship) return;
    float fleet = (GameFunction::IsUnlockFunctionFleet(false) ? 10.f : 0.f) + 9 * float(row);
    Vec3 up = mUpObject->Position();
    mUpObject->SetPosition({up.x, ship->UpBackgroundPos + fleet, up.z});
    mDownObject->SetPosition({up.x, ship->DownBackgroundPos - fleet, up.z});
}
