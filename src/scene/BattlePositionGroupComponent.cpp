/*
 * Builds the 24 places once and afterwards only switches them on and off, so a grid of another
 * size needs no new objects. Lookups walk the whole list and compare either column and row or the
 * distance in the world. The text fields, where there are any, are gathered into a formation
 * string.
 */
#include "BattlePositionGroupComponent.h"

#include "battle/object/BattleTypes.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"

COMPONENT(BattlePositionComponent)
COMPONENT(BattlePositionGroupComponent)

void BattlePositionComponent::SetActive(bool active) {
    mIsActive = active;
    object->SetActive(active);
}

Vec3 BattlePositionComponent::GetWorldPos() const {
    Vec3 place = object->WorldPosition();
    return {place.x, place.y, 0};
}

// GetFormationMsg treats "0" like an empty field, so a reset place drops out of the formation.
void BattlePositionComponent::ResetEditText() {
    if (mInputField) mInputField->SetText("0");
}

void BattlePositionGroupComponent::Created() {
    constexpr int columns = 6, rows = 4;
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x) {
            auto* cell = Instantiate(mCell, object)->Get<BattlePositionComponent>();
            cell->mPosX = x;
            cell->mPosY = y;
            // Columns are centred on the parent and rows grow upwards from it. With a spacing of 2
            // the columns stand at -5, -3, -1, 1, 3 and 5. Without spacing the positions are left
            // alone.
            if (mSpacing != Vec2())
                cell->object->SetPosition({(float(x) - (columns - 1) / 2.f) * mSpacing.x, float(y) * mSpacing.y, 0});
            mBattlePositionComponentList.push_back(cell);
        }
}

// The comparison is exact, so pos must hold whole numbers; 2.5 finds nothing.
BattlePositionComponent* BattlePositionGroupComponent::GetComByBasePos(Vec2 pos) const {
    BattlePositionComponent* found = nullptr;
    for (auto& cell : mBattlePositionComponentList)
        if (float(cell->mPosX) == pos.x && float(cell->mPosY) == pos.y) found = cell.get();
    return found;
}

BattlePositionComponent* BattlePositionGroupComponent::GetComByWorldPos(Vec2 point) const {
    BattlePositionComponent* found = nullptr;
    for (auto& cell : mBattlePositionComponentList)
        if (cell->mIsActive && Distance(Vec2(cell->GetWorldPos()), point) < 1) found = cell.get();
    return found;
}

void BattlePositionGroupComponent::InitByBattleGrids(const std::string& key) {
    static constexpr struct {
        std::string_view key;
        int left, right, rows;  // the first column, the one behind the last, and how many rows
    } kGrids[] = {{"2;2", 2, 4, 2}, {"4;2", 1, 5, 2}, {"4;3", 1, 5, 3}, {"4;4", 1, 5, 4}, {"6;4", 0, 6, 4}};
    // All places go off first, so nothing remains from a larger grid, and an unknown key leaves
    // none in use. "4;2" then takes columns 1 to 4 of rows 0 and 1, which keeps narrow grids in
    // the middle.
    for (auto& cell : mBattlePositionComponentList) cell->SetActive(false);
    for (auto& grid : kGrids)
        for (int y = 0; grid.key == key && y < grid.rows; ++y)
            for (int x = grid.left; x < grid.right; ++x)
                if (auto* cell = GetComByBasePos({float(x), float(y)})) cell->SetActive(true);
}

void BattlePositionGroupComponent::ResetAllEditText() {
    for (auto& cell : mBattlePositionComponentList) cell->ResetEditText();
}

std::string BattlePositionGroupComponent::GetFormationMsg() const {
    std::string formation;
    for (auto& cell : mBattlePositionComponentList) {
        std::string text = cell->GetEditText();
        if (text.empty() || text == "0") continue;
        // The separator comes before every entry but the first, so skipped places leave no stray
        // bars.
        if (!formation.empty()) formation += '|';
        formation += fmt::format("{}&{}&{}", cell->mPosX, cell->mPosY, text);
    }
    return formation;
}
