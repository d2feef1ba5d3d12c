#pragma once
// What the publisher's server learns of the device.

#include <memory>

#include "Prelude.h"

namespace KavoGameSDK_Core {

namespace Platforms {
bool isAndroid();
bool isIos();
}  // namespace Platforms

// A build for phones brings one along that asks the system.
struct IAndroidWrapper {
    virtual ~IAndroidWrapper() = default;
    virtual void init() = 0;
    virtual std::string getUid() = 0;
    virtual std::string getCountryCode() = 0;
    virtual std::string getOSVerison() = 0;
    virtual std::string getUserAgent() = 0;
};
struct IIOSWrapper : IAndroidWrapper {};

class DeviceInfo : public Singleton<DeviceInfo> {
  public:
    static constexpr char kUidKey[] = "KEY_DEVICE_UID";  // where this device keeps an id of its own
    void init();
    // Guests are known by it, so it is neither shown nor logged.
    std::string getUid() const;
    std::string getCountryCode() const;
    std::string getOSVerison() const;
    std::string getUserAgent() const;

    std::unique_ptr<IAndroidWrapper> androidWrapper;
    std::unique_ptr<IIOSWrapper> iosWrapper;

  private:
    IAndroidWrapper* Wrapper() const { return androidWrapper ? androidWrapper.get() : iosWrapper.get(); }
};

}  // namespace KavoGameSDK_Core
