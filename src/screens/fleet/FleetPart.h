#pragma once
// A part of a screen that shows one ship of the fleet. It follows her record by itself, whoever changes that.

#include "Prelude.h"
#include "StaticData/StaticFleetBuild.h"
#include "engine/object/Component.h"
#include "model/FleetInfo.h"
#include "rules/Fleet.h"

class FleetPart : public Component {
  public:
    // The record itself (mFleetSlotInfos.Share(id)). Also called when something about her has changed.
    void Show(std::shared_ptr<FleetSlotInfo> ship) {
        mShip = std::move(ship);
        if (!Row()) return;
        Init();
        Refresh();
    }
    void FrameTick() override {
        if (Row()) Refresh();
    }

  protected:
    virtual void Init() {}
    virtual void Refresh() {}  // each frame

    const FleetSlotInfo& Ship() const { return *mShip; }
    // What she is at her level. Without a row nothing of her is shown.
    const Static_FleetBuild_t* Row() const { return mShip ? GameFunction::GetFleetSlotRow(mShip->slotId) : nullptr; }

  private:
    std::shared_ptr<FleetSlotInfo> mShip;
};
