#pragma once
// A gun on deck. Its shells are its "rage": it fires as long as it has some, and a sailor brings powder for more.

#include "battle/unit/BattleUnitObjectData.h"

class BattleCrewObjectData;
class ShipPosComponent;
class ShipTurretComponent;

class BattleTurretObjectData : public BattleUnitObjectData {
  public:
    BattleTurretObjectData() { mBattleUnitType = BattleUnitType::TURRET, mIsInvincible = true; }
    void InitAttribute() override;
    void InitByGunBattleData(const GunBattleData& data);  // for a fight
    void SetPlace(ShipPosComponent& place);
    void ResetInitialAngle();

    int GetCurBulletNum() const { return int(Ability(AttributeType::CurRage)); }
    int GetMaxBulletNum() const { return int(Ability(AttributeType::MaxRage)); }
    float GetAmmoPct() const;
    void ReoladAmmo(float powder);
    Vec2 GetReloadPos() const;

    int mSlot = 0;  // its place, from 1
    BattleObjectDirectionType mTurretDir = BattleObjectDirectionType::UP;
    Ref<ShipTurretComponent> mShipTurretComponent;
    std::weak_ptr<BattleCrewObjectData> mCurControllCrewData;  // who reloads it

  protected:
    void UpdateAI(float time) override;

  private:
    UnitPtr FindTarget() const;
    void Aim(float time);
    bool IsNeedShoot() const;
    void Fire();

    std::string mAiType;  // Common turns its barrel, NotAim fires straight on, Auto needs no target
    float mCurTurretGunDir = 90, mTarTurretGunDir = 90;
    Ref<Object> mWaitPosObject;
};
