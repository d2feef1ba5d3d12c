#include "SDKManager.h"

#include "SDKInterfaceDefault.h"
#include "SDKInterfaceKavo.h"
#include "engine/Engine.h"
#include "engine/object/Register.h"
#include "sdk/KavoSettings.h"

COMPONENT(SDKManager)

void SDKManager::Created() {
    if (KavoGameSDK_Core::KavoSettings::Instance().ServerUrl.empty())
        mSDKInterface = std::make_unique<SDKInterfaceDefault>();
    else
        mSDKInterface = std::make_unique<SDKInterfaceKavo>();
    mSDKInterface->OnGameAwake();
    KeepAlive(object);
}
