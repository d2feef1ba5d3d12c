#include "PlatformHelper.h"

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
void OnAfterGameInited() {}

}  // namespace PlatformHelper
