/*
 * Tests the window that lists ways to come by something the player lacks: which ways show at which
 * level, where they lead, and how often an advertisement may be watched. Most tests use the
 * fixture's Open, which clears the screen first. The one about the window beneath needs two
 * windows at once and goes through GameTest::Open instead.
 */
#include "GameTest.h"
#include "StaticData/StaticGetFunction.h"
#include "core/Dialogs.h"
#include "engine/controls/Text.h"
#include "engine/draw/Camera.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

namespace {

class GetFunctionTest : public GameTest {
  protected:
    GetFunctionTest() { EnterGame(); }

    static void Open(GetPropType type, Parameters parameters = {}) {
        parameters["getPropType"] = type;
        DialogManager::Instance().DestroyAllDialog();
        // Gives the old windows time to go, so that paths find only the new one.
        Run(0.7f);
        DialogManager::Instance().CreateDialog(Constant::GetFunctionDialog, parameters);
        Run(0.7f);
    }
    // Joins the visible titles in the order of the tree, each followed by a semicolon. Hidden rows
    // are left out, so the result checks both choice and order.
    static std::string Ways() {
        std::string ways;
        for (auto* text : Game::Find("GetFunctionDialog")->GetAllBelow<Text>())
            if (text->object->name == "mTitleNameTxt" && text->object->IsActiveInTree()) ways += text->GetText() + ";";
        return ways;
    }
};

TEST_F(GetFunctionTest, OnlyWaysThatAreOpenShow) {
    const struct {
        int level;
        GetPropType type;
        const char* ways;
    } cases[] = {{100101, GetPropType::Gold, "Troublemakers at sea;Main task;"},
                 {100301, GetPropType::Gold, "Troublemakers at sea;Fog Lamp Trial;Main task;"},
                 {100101, GetPropType::Food, "Fruit Shore;Salvage;"}};
    for (auto& one : cases) {
        // The level is set before the window opens, as the list depends on it.
        UserModel::Writable().mUnlcokLevelID = one.level;
        Open(one.type);
        EXPECT_EQ(Ways(), one.ways);
    }
}

TEST_F(GetFunctionTest, AWayLeadsThere) {
    UserModel::Writable().mUnlcokLevelID = 100201;
    Open(GetPropType::SeaMap);  // the bosses are still locked
    Press("GetFunctionDialog/go");
    Run(0.7f);
    EXPECT_FALSE(IsShown("DungeonsChooseDialog"));
    // The window stays open while the level rises, so the lock has to be checked at each press.
    UserModel::Writable().mUnlcokLevelID = 100301;
    Press("GetFunctionDialog/go");
    Run(0.7f);
    EXPECT_TRUE(IsShown("DungeonsChooseDialog"));
    EXPECT_FALSE(IsShown("GetFunctionDialog"));
}

TEST_F(GetFunctionTest, TheWindowBeneathGetsItsViewBack) {
    Player().mUnlcokLevelID = 100400;
    Player().mFleetLevel = 3;
    Player().UpdateFleetSlot();
    auto ship = [](int slot) {
        Player().mFleetSlotInfos[slot].level = 1;
        return Parameters{{"FleetSlotInfo", Player().mFleetSlotInfos.Share(slot)}};
    };
    const std::pair<const char*, Parameters> windows[] = {{Constant::BuildShipDialog, {}},
                                                          {Constant::FleetShipQuickDialog, ship(10101)},
                                                          {Constant::SupervisorDialog, ship(11101)}};
    auto view = [] { return Vec2(engine::Camera::Instance().object->WorldPosition()); };
    for (auto& [window, parameters] : windows) {
        // The fixture's own Open would destroy the window whose view is being tested.
        GameTest::Open(window, parameters);
        // The place of the camera while this window has it; it must be exactly the same after the
        // trip to the bosses.
        Vec2 own = view();
        GameTest::Open(Constant::GetFunctionDialog, {{"getPropType", GetPropType::SeaMap}});
        Tap("GetFunctionDialog/go");
        Tap("DungeonsChooseDialog/close");
        EXPECT_EQ(view(), own) << window;
        DialogManager::Instance().DestroyAllDialog();
        Run(0.7f);
    }
}

TEST_F(GetFunctionTest, AdvertisementsBringResourcesAFewTimesADay) {
    Open(GetPropType::Gold);
    for (int left = 3; left > 0; --left) {
        EXPECT_EQ(Game::Find("GetFunctionDialog/mTextAdBuyLeftNum")->Get<Text>()->GetText(), std::to_string(left));
        Press("GetFunctionDialog/buy");
        Run(1);
        // Removes the reward so that the button can be pressed again.
        DialogManager::Instance().DestroyDialog(Constant::ShowRewardPropsDialog);
        Run(0.7f);
    }
    // The fourth press of the day must not be counted: the number stays at 3.
    Press("GetFunctionDialog/buy");
    EXPECT_EQ(UserModel::Instance().mDailyAdResourcreBuyTimes, 3);
}

}  // namespace
