/*
 * Keeps text values by key in memory and writes the whole map to the preferences at each
 * SetString. CkeckReflash compares the time it stored on its last pass with the present one, and
 * ResetData empties both copies once the day has moved on. Numbers and flags are stored as text
 * too.
 */
#include "ReflashDataManager.h"

#include "CommonEventType.h"
#include "Constant.h"
#include "MessageManager.h"
#include "PlayerPrefsEx.h"
#include "Utils/Time.h"
#include "WorldTimeManager.h"
#include "engine/Engine.h"
#include "engine/object/Register.h"

COMPONENT(ReflashDataManager)

void ReflashDataManager::Created() { KeepAlive(object); }

void ReflashDataManager::Init() {
    Every(60, [this] { CkeckReflash(); });
    datas = PlayerPrefsEx::GetObject<decltype(datas)>(Constant::KEY_DAY_REFLASH_DATA).value_or(decltype(datas)());
    CkeckReflash();
}

void ReflashDataManager::CkeckReflash() {
    // Nothing is stored on this way out, so the comparison with the old time is still to be made
    // when the clock can be trusted.
    if (!WorldTimeManager::IsWorldTimeSafe()) return;
    int64_t now = WorldTimeManager::TimestampNow();
    std::string last = PlayerPrefsEx::GetString(Constant::KEY_LASH_LOGIN_TIME_KYE, "");
    // A first run has no stored time; it resets nothing and just records one.
    if (!last.empty() && Utils::GetLocalDaysInterval(now, std::stoll(last)) > 0) ResetData();
    PlayerPrefsEx::SetString(Constant::KEY_LASH_LOGIN_TIME_KYE, std::to_string(now));
}

void ReflashDataManager::ResetData() {
    datas.clear();
    PlayerPrefsEx::DeleteKey(Constant::KEY_DAY_REFLASH_DATA);
    // Sent after both copies are gone, so a hearer that reads a value now finds none.
    MessageManager::Instance().EmitMessage(CommonEventType::COMMON_EVENT_REFLASH_DATA);
    LogInfo("清除昨日数据");
}

void ReflashDataManager::SaveData() { PlayerPrefsEx::SetObject(Constant::KEY_DAY_REFLASH_DATA, datas); }

std::optional<std::string> ReflashDataManager::GetString(const std::string& key) const {
    if (auto* value = datas.Find(key)) return *value;
    return std::nullopt;
}

void ReflashDataManager::SetString(const std::string& key, const std::string& value) {
    datas[key] = value;
    SaveData();
}

int ReflashDataManager::GetInt(const std::string& key) const {
    auto value = GetString(key);
    // The text must begin with a number, as SetInt writes it, because std::stoi throws otherwise.
    return value ? std::stoi(*value) : 0;
}
