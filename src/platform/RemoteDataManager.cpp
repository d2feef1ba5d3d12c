#include "RemoteDataManager.h"

#include "SDKManager.h"
#include "core/Constant.h"
#include "core/PlayerPrefsEx.h"
#include "engine/Engine.h"
#include "engine/object/Register.h"

COMPONENT(RemoteDataManager)

void RemoteDataManager::Created() { KeepAlive(object); }

void RemoteDataManager::TakeOverAccount() {
    PlayerPrefsEx::SetString(Constant::KEY_LAST_LOGIN_USER_ID, SDKManager::Instance().GetAccount());
}
