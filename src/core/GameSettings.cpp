/*
 * Reads the switches of the build and applies those that concern the whole game. The constructor
 * fills the fields on first use of the singleton, and Init then passes them on to the engine, the
 * input, the log and the A/B tests.
 */
#include "GameSettings.h"

#include "ABTestManager.h"
#include "PlayerPrefsEx.h"
#include "Utils/Parse.h"
#include "Utils/Time.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/object/FieldInput.h"
#include "ui/DialogManager.h"

GameSettings::GameSettings() {
    // The first record that can be read wins. With neither, the fields keep the defaults of the
    // header, except for the two developer switches turned off below.
    if (ReadRecord(GameSetingsObjectNameAndroid, *this)) return;
    if (ReadRecord(GameSetingsObjectName, *this))
        LogWarning("使用默认配置文件");
    else {
        LogError("游戏设置文件不存在");
        GM_TOOL_ENBALE = DEBUGGER_ENALE = false;  // it may be a player's game
    }
}

void GameSettings::Init() {
    // The screen stays on by itself: SDL keeps it so while a window is open.
    Engine::Instance().targetFrameRate = GAME_FRAME;
    Input::Instance().multiTouch = false;
    SetLogLevel(LOG_ENALE, LogLevel(LOG_TYPE));
    if (GM_TOOL_ENBALE) CheckGM();
    auto show = [](const char* holder) {
        // Only the holder's first child is switched on; a holder that is missing or empty is
        // passed over.
        if (Object* info = Engine::Instance().Kept().Find(holder); info && !info->Children().empty())
            info->Children().front()->SetActive(true);
    };
    if (DEBUGGER_ENALE) show("Debugger");
    if (SHOW_FPS) show("DebugInfo");
    ABTestManager::Instance().Init(DefaultABTestGroup);
}

void GameSettings::CheckGM() {
    static constexpr char kLastLoginTime[] = "GM_TOOL_Last_Login_Time";
    auto tell = [](const std::string& text) { DialogManager::Instance().AddPopDialog(text, nullptr, nullptr); };
    if (GM_TOOL_CLEAR_TIME <= 0) return tell("当前版本为内部测试版本，<color=red>不可作为上线版本!!!</color>");
    int64_t now = Utils::TimestampNow(), last = Utils::LongParseByString(PlayerPrefsEx::GetString(kLastLoginTime, ""));
    // Hours become milliseconds: 24 gives 86,400,000. The product is taken in 64 bits because from
    // 597 hours on it would not fit an int.
    if (last > 0 && now - last > int64_t(GM_TOOL_CLEAR_TIME) * 3600000) {
        PlayerPrefsEx::DeleteAll();
        tell(
            "当前版本为内部测试版本，<color=red>不可作为上线版本</color>!!!已达清档时间，<color=red>存档已被清除</color>)");
    } else {
        tell(fmt::format(
            "当前版本为内部测试版本，<color=red>不可作为上线版本!!!</color>({}小时<color=red>定时清档</color>)",
            GM_TOOL_CLEAR_TIME));
    }
    // Written after the wipe, which would otherwise take it along. The hours therefore count from
    // the last start that got here.
    PlayerPrefsEx::SetString(kLastLoginTime, std::to_string(now));
}

bool GameSettings::IsPlatfromEnable(TQ::Settings::PLATFORM flags) {
    return int(flags) & int(TQ::Settings::PLATFORM::ANDROID);
}
