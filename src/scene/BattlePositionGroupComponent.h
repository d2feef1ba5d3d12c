#pragma once
// A grid of 6 x 4 places on which units can be lined up. The sea has one for each camp; developers fill another one
// with numbers to write down a formation.

#include "Prelude.h"
#include "engine/controls/InputField.h"
#include "engine/object/Component.h"

namespace engine {
class Prefab;
}

class BattlePositionComponent : public Component {
  public:
    void SetActive(bool active);  // whether it is in use
    Vec3 GetWorldPos() const;
    std::string GetEditText() const { return mInputField ? mInputField->GetText() : ""; }
    void ResetEditText();

    int mPosX = 0, mPosY = 0;  // column and row
    bool mIsActive = false;
    FIELDS(mPosX, mPosY, mInputField)
    OPTIONAL(mInputField)

  private:
    Ref<InputField> mInputField;  // only developers see one
};

class BattlePositionGroupComponent : public Component {
  public:
    void Created() override;
    // The last one there; null when there is none.
    BattlePositionComponent* GetComByBasePos(Vec2 pos) const;
    // The last one in use whose middle is less than 1 away.
    BattlePositionComponent* GetComByWorldPos(Vec2 point) const;
    // Takes the places of "2;2", "4;2", "4;3", "4;4" or "6;4" into use, and no others.
    void InitByBattleGrids(const std::string& key);
    void ResetAllEditText();
    // Column, row and number of each place that has one: "2&1&5|3&1&7"
    std::string GetFormationMsg() const;
    void ChangeAllSprite(bool) {}  // the places look alike in every fight

    std::vector<Ref<BattlePositionComponent>> mBattlePositionComponentList;
    FIELDS(mCell, mSpacing)

  private:
    std::shared_ptr<const Prefab> mCell;
    Vec2 mSpacing;  // from one place to the next, unless a container lays them out
};
