#pragma once
// The language in which the game writes its texts at the moment.

#include "SettingsEnums.h"

struct TextLanguage : Singleton<TextLanguage> {
    TQ::Settings::LANGUAGE language = TQ::Settings::LANGUAGE::TW;
};

inline bool ChineseTexts() {
    auto language = TextLanguage::Instance().language;
    return language == TQ::Settings::LANGUAGE::CN || language == TQ::Settings::LANGUAGE::TW;
}
