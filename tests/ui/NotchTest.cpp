#include "GameTest.h"
#include "engine/controls/Panel.h"
#include "engine/draw/View.h"

namespace {

// The upper edge of a control, in pixels from that of the window.
float Top(const std::string& path) {
    Object* control = Game::Find(path);
    if (!control) {
        ADD_FAILURE() << "there is no " << path;
        return 0;
    }
    Rect area = control->AsPanel()->Area();
    return (View::ToWindow(*control) * Vec2{area.x, area.y + area.height}).y;
}

class NotchTest : public GameTest {};

TEST_F(NotchTest, OnlyWhatLiesBehindAScreenReachesUnderIt) {
    hasNotch = true;
    EnterGame();
    EXPECT_GE(Top("MainDialog/setting"), 100);
    Press("setting");
    Run(1);
    EXPECT_LE(Top("SettingDialog/mask"), 0);
    Press("SettingDialog/close");
    Run(1);
    Press("SeaMap");
    Run(1);
    EXPECT_GE(Top("SeaMapDialog/Close"), 100);
    Press("SeaMapDialog/challenge");
    Run(7);  // the bars have come in
    EXPECT_GE(Top("mHud/Health"), 100);
}

}  // namespace
