#pragma once
// What the game asks of the device it runs on.

#include "game.h"

namespace PlatformHelper {

// The part of the screen that no notch or rounded corner hides is lower than the screen.
bool IsNotch();
void SetNotch(bool notch);  // for screens without one
std::string SystemLanguage();  // "zh", "zh-TW", "en", …
void SetSystemLanguage(const std::string& language);
void CopyText(const std::string& text);  // to the clipboard
// The hardware address of the first network device that has one ("02:42:ac:11:00:02"), or "".
std::string GetMacAddress();
void OnAfterGameInited();

}  // namespace PlatformHelper
