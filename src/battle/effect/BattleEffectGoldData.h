#pragma once
// Goods that drift past the ship, and the line that brings them in.

#include "BattleEffectObjectData.h"

class GoldComponent;
class ShipSalvageComponent;

class BattleEffectGoldData : public BattleEffectObjectData {
  public:
    // A hook has caught it: the line goes out.
    void Pick();
    // It is aboard.
    void Get();

    std::string mDriftId;    // a row of the table Drift
    bool mIsSelect = false;  // a hook is aimed at it
    bool mIsPick = false;
    Ref<GoldComponent> mGoldComponent;

  protected:
    void UpdateAI(float time) override;
};

class BattleEffectLineData : public BattleEffectObjectData {
  public:
    void Release() override { mTargetFloaterData = nullptr; }

    Ref<ShipSalvageComponent> mShipSalvageComponent;
    std::shared_ptr<BattleEffectGoldData> mTargetFloaterData;
    Vec2 mCurPos;  // of the hook

  protected:
    void UpdateAI(float time) override;

  private:
    bool MoveHook(Vec2 to, float time);  // true on arrival
};
