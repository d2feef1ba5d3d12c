/*
 * Wraps the system services the game uses: clipboard, links, cache folder and network devices.
 * Device holds what the setters were given for the whole run; until then there is no notch, the
 * language is "en" and the cache folder is empty.
 */
#include "PlatformHelper.h"

#include <SDL.h>
#include <net/if.h>

#include <filesystem>
#include <fstream>

#include "ScreenNotch.h"
#include "core/GameSettings.h"
#include "core/helpers/FileHelper.h"

namespace PlatformHelper {
namespace {
struct Device : Singleton<Device> {
    bool notch = false;
    std::string language = "en";
    std::string cacheFolder;
};
}  // namespace

// SetNotch can add a notch but not hide one that the screen reports.
bool IsNotch() { return Device::Instance().notch || ScreenHasNotch(); }
void SetNotch(bool notch) { Device::Instance().notch = notch; }
std::string SystemLanguage() { return Device::Instance().language; }
void SetSystemLanguage(const std::string& language) { Device::Instance().language = language; }
void CopyText(const std::string& text) {
    if (SDL_SetClipboardText(text.c_str()) != 0) LogWarning(std::string("the clipboard: ") + SDL_GetError());
}
void GotoOtherApp(const std::string& url) {
    if (!url.empty() && SDL_OpenURL(url.c_str()) != 0) LogWarning(url + ": " + SDL_GetError());
}
void AddQQClub(const std::string& key) {
    auto& group = GameSettings::Instance().QQGroupUrl;
    if (!group.empty()) GotoOtherApp(group + key);
}
void GotoAppPermissionSettings() {
    // The string_view makes this compare the text; two plain C strings would compare addresses.
    if (SDL_GetPlatform() == std::string_view("iOS"))
        GotoOtherApp("app-settings:");
    else
        LogInfo("当前平台不支持：权限设置");
}

void SetCacheFolder(const std::string& folder) { Device::Instance().cacheFolder = folder; }
void ClearAdCache() {
    auto& folder = Device::Instance().cacheFolder;
    // An empty or missing folder is no directory, so nothing happens before SetCacheFolder.
    if (std::filesystem::is_directory(folder)) FileHelper::DeleteFile(folder, ".apk");
}

std::string GetMacAddress() {
    struct if_nameindex* devices = if_nameindex();
    std::string address;
    // The list ends with an entry whose name is null, and the list itself is null on failure.
    for (auto* device = devices; device && device->if_name && address.empty(); ++device) {
        LogInfo(device->if_name);
        std::ifstream("/sys/class/net/" + std::string(device->if_name) + "/address") >> address;
        // The search ends at en0 even if no address was read there.
        if (device->if_name == std::string_view("en0")) break;
        // Loopback reads "00:00:00:00:00:00", nothing but zeros and colons, so it is dropped and
        // the search goes on.
        if (address.find_first_not_of("0:") == address.npos) address.clear();  // a device within this device
    }
    if_freenameindex(devices);
    return address;
}

void OnAfterGameInited() {}

}  // namespace PlatformHelper
