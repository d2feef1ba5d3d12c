#include "RunningManager.h"

#include "core/Constant.h"
#include "core/MessageManager.h"
#include "core/PlayerPrefsEx.h"
#include "core/TextLanguage.h"
#include "engine/Engine.h"
#include "engine/object/Register.h"

COMPONENT(RunningManager)

void RunningManager::Created() { KeepAlive(object); }
void RunningManager::Init() { mIsInit = true; }

RunningManager::LANGUAGE RunningManager::VersionLanguage() { return TextLanguage::Instance().language; }

void RunningManager::SetVersionLanguage(LANGUAGE language) {
    if (language == VersionLanguage()) return;
    LogWarning(fmt::format("设置语言：{}", EnumName(language)));
    TextLanguage::Instance().language = language;
    MessageManager::Instance().EmitMessage(Constant::MSG_CHANGE_LANGUAGE);
    PlayerPrefsEx::SetString(Constant::KEY_VERSION_LANGUARE, std::string(EnumName(language)));
}

std::string RunningManager::LanguageString() {
    return VersionLanguage() == LANGUAGE::Default ? "TW" : std::string(EnumName(VersionLanguage()));
}
