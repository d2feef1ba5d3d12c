/*
 * Remembers the player's test group and turns it into the name of a table folder.
 */
#include "ABTestManager.h"

#include "GameSettings.h"

void ABTestManager::Init(ABTestGroup testGroup) {
    mABTestConfig = testGroup;
    LogInfo(fmt::format("【ABTestManager】初始化：{}", EnumName(testGroup)));
}

void ABTestManager::SetTestGroup(ABTestGroup testGroup) {
    if (!GameSettings::Instance().ABTestEnable) return LogInfo("AB测试未启用");
    mABTestConfig = testGroup;
    LogWarning(fmt::format("【ABTestManager】设置测试组：{}", EnumName(testGroup)));
}

std::string ABTestManager::GetStaticDataPath() const {
    // Default and values outside the range share the plain folder; Test_5 is the last with its
    // own, CSV_Test_5.
    if (mABTestConfig <= ABTestGroup::Default || mABTestConfig > ABTestGroup::Test_5) return "CSV";
    return fmt::format("CSV_{}", EnumName(mABTestConfig));
}
