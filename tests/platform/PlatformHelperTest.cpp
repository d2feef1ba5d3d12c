#include "platform/PlatformHelper.h"

#include <filesystem>
#include <fstream>

#include "EngineTest.h"

namespace {

TEST_F(EngineTest, TheHardwareAddressIsOneOfARealDevice) {
    std::vector<std::string> devices;  // without those that are only within this one
    for (auto& device : std::filesystem::directory_iterator("/sys/class/net")) {
        std::string address;
        std::ifstream(device.path() / "address") >> address;
        if (address.find_first_not_of("0:") != address.npos) devices.push_back(address);
    }
    if (devices.empty()) devices.push_back("");
    std::string address = PlatformHelper::GetMacAddress();
    EXPECT_EQ(std::ranges::count(devices, address), 1) << address;
}

}  // namespace
