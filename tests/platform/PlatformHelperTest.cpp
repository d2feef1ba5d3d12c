/*
 * Checks two helpers against the real system: the hardware address is compared with those that
 * Linux lists, and clearing the advertisement cache is tried on a folder made for it.
 */
#include "platform/PlatformHelper.h"

#include <filesystem>
#include <fstream>

#include "EngineTest.h"
#include "TempFolder.h"

namespace {

TEST_F(EngineTest, TheHardwareAddressIsOneOfARealDevice) {
    std::vector<std::string> devices;  // without those that are only within this one
    for (auto& device : std::filesystem::directory_iterator("/sys/class/net")) {
        std::string address;
        std::ifstream(device.path() / "address") >> address;
        // Skips addresses made up of zeros and colons, such as the loopback's, and empty ones.
        if (address.find_first_not_of("0:") != address.npos) devices.push_back(address);
    }
    // Without a real device the helper has to return an empty text.
    if (devices.empty()) devices.push_back("");
    std::string address = PlatformHelper::GetMacAddress();
    EXPECT_EQ(std::ranges::count(devices, address), 1) << address;
}

TEST_F(EngineTest, OnlyThePackagesOfAdvertisementsAreDeleted) {
    TempFolder folder;
    PlatformHelper::SetCacheFolder(folder.path + "/cache");
    PlatformHelper::ClearAdCache();  // nothing was kept so far
    std::filesystem::create_directories(folder.path + "/cache/a/b");
    // One package deep within the cache, one file that merely has ".apk" inside its name, and one
    // package outside the cache: just the first may go.
    for (auto* name : {"/cache/a/b/ad.apk", "/cache/a/ad.apk.bak", "/other.apk"}) std::ofstream(folder.path + name);
    PlatformHelper::ClearAdCache();
    EXPECT_FALSE(std::filesystem::exists(folder.path + "/cache/a/b/ad.apk"));
    EXPECT_TRUE(std::filesystem::exists(folder.path + "/cache/a/ad.apk.bak"));
    EXPECT_TRUE(std::filesystem::exists(folder.path + "/other.apk"));
}

}  // namespace
