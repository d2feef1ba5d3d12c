#include "rules/TaskJump.h"

#include "RulesTest.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticTask.h"
#include "StaticData/StaticUnlock.h"
#include "core/Dialogs.h"
#include "ui/DialogManager.h"

namespace {

class TaskJumpTest : public RulesTest {
  protected:
    TaskJumpTest()
        : RulesTest({{"CSV/Task.csv", TableText<Static_Task_t>({"ID|TaskType|CompleteCondition", "task|0|"})},
                     {"CSV/Unlock.csv",
                      TableText<Static_Unlock_t>({"Key|Type|Parameter", "FunctionCrew|1|0", "FunctionDownWidget|1|0"})},
                     {"CSV/ShipBuild.csv",
                      TableText<Static_ShipBuild_t>({"BuildTypeId|Level|BuildPageType", "1|1|1", "2001|1|2"})},
                     {"CSV/FleetBuild.csv",
                      TableText<Static_FleetBuild_t>({"SlotId|Level|BuildType", "4|0|3", "4|1|3", "8|0|8", "8|1|8"})}},
                    StaticDataInterface::Unlock, StaticDataInterface::ShipBuild, StaticDataInterface::FleetBuild) {}
};

TEST_F(TaskJumpTest, LeadsToWhereTheTaskIsDone) {
    constexpr int kLater = -1;
    struct {
        int type;
        const char* condition;
        bool open;  // what is open from level 1 on, and the fleet's ships are built
        const char* dialog;
        int answer;
    } cases[] = {
        {1, "-1", true, nullptr, 10},  // no sea map
        {3, "-1", false, Constant::ShopDialog, 0},
        {5, "Gold", false, nullptr, 0},
        {7, "-1", false, nullptr, 10},
        {12, "Ann", true, Constant::MyHerosDialog, kLater},
        {14, "1", true, Constant::BuildShipDialog, kLater},
        {14, "2001", true, Constant::CabinBuildOneDialog, kLater},
        {14, "1", false, Constant::QuickBuildDialog, 0},
        {14, "1", true, Constant::QuickBuildDialog, 0},  // without a screen of its own
        {21, "1", true, Constant::GunDialog, kLater},
        {21, "1", true, Constant::QuickBuildDialog, 0},
        {25, "-1", true, nullptr, kLater},
        {10001, "-1", true, Constant::FleetLevelDialog, kLater},
        {10121, "2", true, Constant::ListOfFleetsDialog, 0},
        {10302, "-1", true, Constant::FleetShipQuickDialog, 0},
        {10302, "-1", false, Constant::ListOfFleetsDialog, 0},  // she has to be built first
        {10802, "-1", true, Constant::FleetAlchemyDialog, 0},
        {10502, "-1", true, nullptr, 10},  // no such ship
    };
    for (auto& c : cases) {
        TestPackage task({{"CSV/Task.csv", TableText<Static_Task_t>({"ID|TaskType|CompleteCondition",
                                                                     fmt::format("task|{}|{}", c.type, c.condition)})},
                          {c.dialog ? c.dialog : "no dialog", ""}});
        StaticDataInterface::Task->Init();
        User().mUnlcokLevelID = c.open ? 1 : 0;
        for (int ship : {4, 8}) {
            User().mFleetSlotInfos[ship].slotId = ship;
            User().mFleetSlotInfos[ship].level = c.open;
        }
        int answer = kLater;
        GameFunction::TaskJump("task", Always([&](int code) { answer = code; }));
        EXPECT_EQ(answer, c.answer) << c.type;
        auto& dialogs = DialogManager::Instance();
        EXPECT_EQ(dialogs.IsDialogExist(), c.dialog != nullptr) << c.type;
        if (c.dialog) {
            EXPECT_TRUE(dialogs.DestroyDialog(c.dialog)) << c.type;
        }
    }
    ExpectError("不存在的nonsense");
    GameFunction::TaskJump("nonsense", nullptr);
}

}  // namespace
