// Places on which units line up: on the sea, and as designers write them down.

#include "GameTest.h"
#include "battle/BattleManager.h"
#include "engine/controls/InputField.h"
#include "scene/BattlePositionControllComponent.h"
#include "scene/BattlePositionGroupComponent.h"
#include "scene/BattleScene.h"

namespace {

class FormationTest : public GameTest {};

TEST_F(FormationTest, IsWrittenDown) {
    Start("FormationDemo");
    Run(0.5f);
    auto& grid = *Game::Find("FormationScene")->GetBelow<BattlePositionGroupComponent>();
    // Types into the field of one cell, which is found by its place in the grid and not by its
    // position on the screen.
    auto write = [&](float x, float y, const char* text) {
        grid.GetComByBasePos({x, y})->object->GetBelow<InputField>()->SetText(text);
    };
    auto* formation = Game::Find("formation")->Get<Text>();
    write(2, 1, "5");
    write(3, 0, "");
    Press("Create");
    // A filled cell is written as x&y&text, and cells are joined by a bar. The emptied cell at 3,
    // 0 leaves no trace.
    EXPECT_EQ(formation->GetText(), "2&1&5");
    write(0, 3, "12");
    Press("Create");
    EXPECT_EQ(formation->GetText(), "2&1&5|0&3&12");
    Press("Reset");
    Press("Create");
    EXPECT_EQ(formation->GetText(), "");
}

TEST_F(FormationTest, GridsHaveFiveSizes) {
    EnterGame();
    auto& grid = *BattleScene::Instance().mPlayerBattlePositionGroupComponent;
    auto& session = BattleManager::Instance();
    // The key gives the width and depth of the grid, so 4;3 has 12 places. The first free x fits a
    // grid centred in a width of six: (6 - 2) / 2 = 2, (6 - 4) / 2 = 1, and 0 for the full width.
    // 3;3 is not among the five sizes: no cell is active then, and the answer is -1, -1.
    static constexpr struct {
        const char* key;
        int places;
        Vec2 first;
    } cases[] = {{"2;2", 4, {2, 0}},  {"4;2", 8, {1, 0}},  {"4;3", 12, {1, 0}},
                 {"4;4", 16, {1, 0}}, {"6;4", 24, {0, 0}}, {"3;3", 0, {-1, -1}}};
    for (auto& [key, places, first] : cases) {
        grid.InitByBattleGrids(key);
        EXPECT_EQ(std::ranges::count_if(grid.mBattlePositionComponentList, [](auto& cell) { return cell->mIsActive; }),
                  places)
            << key;
        EXPECT_EQ(session.GetFreeFormationPos(), first) << key;
    }
}

TEST_F(FormationTest, AUnitIsDroppedOntoThePlaceBelowIt) {
    EnterGame();
    auto& scene = BattleScene::Instance();
    auto& session = BattleManager::Instance();
    scene.mPlayerBattlePositionGroupComponent->InitByBattleGrids("2;2");
    auto unit = session.New<BattleUnitObjectData>(BattleObjectCampType::PLAYER);
    auto* drag = Object::Make("drag")->Add<BattlePositionControllComponent>();
    drag->mBattleUnitObjectData = unit;
    // Kept aside, because the distances below are measured from this place and not from where the
    // unit happens to be.
    Vec2 place = scene.mPlayerBattlePositionGroupComponent->GetComByBasePos({2, 0})->GetWorldPos();

    unit->SetPosWithOutZ(place + Vec2(-0.9f, 0));
    drag->DragEnd({});
    EXPECT_NE(Vec2(unit->mPos), place) << "nobody has switched it on";
    drag->mCanControll = true;
    drag->DragEnd({});
    EXPECT_EQ(Vec2(unit->mPos), place);
    EXPECT_EQ(session.GetFormationBasePos(*unit), Vec3(2, 0, 0));

    // From 0.9 away the unit was still drawn onto the place, 1.01 is too far: it stays where it
    // was let go and stands on no place, which is told as -1, -1.
    Vec2 beside = place + Vec2(-1.01f, 0);
    unit->SetPosWithOutZ(beside);
    drag->DragEnd({});
    EXPECT_EQ(Vec2(unit->mPos), beside);
    EXPECT_EQ(session.GetFormationPos(*unit), Vec3(-1, -1, 0));
    unit->End();
}

}  // namespace
