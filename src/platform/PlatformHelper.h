#pragma once
// What the game asks of the device it runs on.

#include "Prelude.h"

namespace PlatformHelper {

// The part of the screen that no notch or rounded corner hides is lower than the screen.
bool IsNotch();
void SetNotch(bool notch);     // for screens without one
std::string SystemLanguage();  // "zh", "zh-TW", "en", …
void SetSystemLanguage(const std::string& language);
void CopyText(const std::string& text);  // to the clipboard
// Opens what another app, or the browser, has registered for: the link goes to the system as it is. "": nothing.
void GotoOtherApp(const std::string& url);
void AddQQClub(const std::string& key);          // leads to the players' group
void GotoAppPermissionSettings();                // where the system has a page for them that an app may open
void SetCacheFolder(const std::string& folder);  // the game's own; it may not exist
void ClearAdCache();                             // deletes the packages that advertisements have left there
// The hardware address of the first network device that has one ("02:42:ac:11:00:02"), or "".
std::string GetMacAddress();
void OnAfterGameInited();

}  // namespace PlatformHelper
