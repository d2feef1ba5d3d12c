#pragma once
// Lets a unit be dragged to a place of its camp's grid.

#include "battle/unit/BattleUnitObjectData.h"
#include "engine/input/Input.h"

class BattlePositionControllComponent : public Component, public PointerTarget {
  public:
    bool TakesDrags() const override { return mCanControll; }
    void Drag(const PointerEvent& event) override;
    void DragEnd(const PointerEvent& event) override;

    bool mCanControll = false;
    UnitPtr mBattleUnitObjectData;
};
