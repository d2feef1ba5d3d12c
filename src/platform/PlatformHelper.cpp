#include "PlatformHelper.h"

#include <SDL.h>
#include <net/if.h>

#include <fstream>

#include "ScreenNotch.h"

namespace PlatformHelper {
namespace {
struct Device : Singleton<Device> {
    bool notch = false;
    std::string language = "en";
};
}  // namespace

bool IsNotch() { return Device::Instance().notch || ScreenHasNotch(); }
void SetNotch(bool notch) { Device::Instance().notch = notch; }
std::string SystemLanguage() { return Device::Instance().language; }
void SetSystemLanguage(const std::string& language) { Device::Instance().language = language; }
void CopyText(const std::string& text) {
    if (SDL_SetClipboardText(text.c_str()) != 0) LogWarning(std::string("the clipboard: ") + SDL_GetError());
}
std::string GetMacAddress() {
    struct if_nameindex* devices = if_nameindex();
    std::string address;
    for (auto* device = devices; device && device->if_name && address.empty(); ++device) {
        LogInfo(device->if_name);
        std::ifstream("/sys/class/net/" + std::string(device->if_name) + "/address") >> address;
        if (device->if_name == std::string_view("en0")) break;
        if (address.find_first_not_of("0:") == address.npos) address.clear();  // a device within this device
    }
    if_freenameindex(devices);
    return address;
}

void OnAfterGameInited() {}

}  // namespace PlatformHelper
