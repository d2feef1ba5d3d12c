#include "PlatformHelper.h"

#include <SDL.h>

namespace PlatformHelper {
namespace {
struct Device : Singleton<Device> {
    bool notch = false;
    std::string language = "en";
};
}  // namespace

bool IsNotch() { return Device::Instance().notch; }
void SetNotch(bool notch) { Device::Instance().notch = notch; }
std::string SystemLanguage() { return Device::Instance().language; }
void SetSystemLanguage(const std::string& language) { Device::Instance().language = language; }
void CopyText(const std::string& text) {
    if (SDL_SetClipboardText(text.c_str()) != 0) LogWarning(std::string("the clipboard: ") + SDL_GetError());
}
void OnAfterGameInited() {}

}  // namespace PlatformHelper
