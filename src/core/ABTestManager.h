#pragma once
// The player's test group, which decides the folder that the tables come from.

#include "Prelude.h"
#include "SettingsEnums.h"

class ABTestManager : public Singleton<ABTestManager> {
  public:
    void Init(ABTestGroup testGroup);
    void SetTestGroup(ABTestGroup testGroup);
    std::string GetStaticDataPath() const;

  private:
    ABTestGroup mABTestConfig = ABTestGroup::Default;
};
