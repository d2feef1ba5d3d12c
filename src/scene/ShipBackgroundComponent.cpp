#include "ShipBackgroundComponent.h"

#include "engine/object/Object.h"
#include "engine/object/Register.h"

COMPONENT(ShipBackgroundComponent)

void ShipBackgroundComponent::Init() {
    constexpr float UpBackgroundPos = 3, DownBackgroundPos = -3;  // of the first ship
    if (!mUpObject) return;
    Vec3 up = mUpObject->Position();
    mUpObject->SetPosition({up.x, UpBackgroundPos, up.z});
    mDownObject->SetPosition({up.x, DownBackgroundPos, up.z});
}
