#pragma once
// The places of a ship, as her template marks them: where cabins and guns are, where sailors work at them, where fire
// breaks out.

#include "StaticData/ShipBuildType.h"
#include "battle/object/BattleTypes.h"
#include "core/CustomBehaviour.h"
#include "engine/animation/Rig.h"
#include "engine/object/Prefab.h"

struct FleetSlotInfo;
class BattleTurretObjectData;

// Where a cabin stands. The salvage gun has a place to stand for each of its hooks.
class ShipCabinComponent : public CustomBehaviour {
  public:
    std::vector<ShipBuildType> mCabins;  // a place may serve several, one on each kind of ship
    std::vector<Ref<Object>> mStandObject;
    FIELDS(mCabins, mStandObject)
};

// Where a gun stands, and the sailor who reloads it.
class ShipPosComponent : public CustomBehaviour {
  public:
    int mId = 0;
    BattleObjectDirectionType mBattleObjectDirectionType = BattleObjectDirectionType::UP;
    Ref<Object> mWaitPosObject;
    FIELDS(mId, mBattleObjectDirectionType, mWaitPosObject)
};

// Where the bubble of an upgrade hangs. From 1001 the gun of that place.
class ShipBuildingEventComponent : public CustomBehaviour {
  public:
    int mId = 0;
    Ref<Object> mStandPos;
    FIELDS(mId, mStandPos)
};

class ShipFireComponent : public CustomBehaviour {
  public:
    int mBrokenState = 1;  // how bad it must be
    FIELDS(mBrokenState)
};

// The hammer that leads to what can be built next.
class ShipBuildComponent : public CustomBehaviour {
  public:
    void Started() override;
    void Click();
    Ref<Object> mObjectBuildLight;
    FIELDS(mObjectBuildLight)
    HANDLERS(Click)
};

// The barrel and the shells of a gun.
class ShipTurretComponent : public CustomBehaviour {
  public:
    void Init(BattleTurretObjectData& gun);
    void Turn(float degrees) {
        if (mBarrel) mBarrel->SetTurn("turn", degrees);
    }
    void ShowBulletMsg(bool isShown) { mTurretBulletObject->SetActive(isShown); }
    void UseBullet(int number);
    void ReloadBullet(int number);

    Ref<Rig> mBarrel;
    Ref<Object> mTurretBulletObject;
    std::shared_ptr<const Prefab> mBullet;
    FIELDS(mBarrel, mTurretBulletObject, mBullet)
    OPTIONAL(mBarrel)  // some only fire straight on

  private:
    std::vector<Ref<Object>> mBulletObjectList;
};

class ShipComponent : public CustomBehaviour {
  public:
    Ref<Object> GetCabin(ShipBuildType cabin) const;  // false when she has no place for it
    Vec2 GetCabinPos(ShipBuildType cabin) const;
    Vec2 GetStandPos(ShipBuildType cabin, int number = 0) const;
    ShipPosComponent* GetShipPosComponentById(int id) const;
    ShipBuildingEventComponent* GetShipBuildingEventComponentByKey(int key) const;
    void ShowFleetButton(bool isShown, bool isFleetMode);
    void OnClick(const std::string& key);

    std::vector<Ref<ShipCabinComponent>> mShipCabinComponentList;
    std::vector<Ref<ShipPosComponent>> mShipPosComponentList;
    std::vector<Ref<ShipBuildingEventComponent>> mShipBuildingEventComponentList;
    std::vector<Ref<ShipFireComponent>> mShipFireComponentList;
    std::vector<Ref<Object>> mShipEventPosList, mShipEventStandPosList;  // of incidents, from 1
    Ref<ShipBuildComponent> mShipBuildComponent;
    Ref<Object> mSalvageStartObject;  // where the line begins
    Ref<Object> mShipOffsetObject;    // what stands on her deck counts from here
    Ref<Object> mJiaSuObject;         // seen while she hurries
    Ref<Object> mFleetObject, mImageFleetCameraUp, mImageFleetCameraDown;
    int mSlotId = 0;  // of a fleet ship

    FIELDS(mShipCabinComponentList, mShipPosComponentList, mShipBuildingEventComponentList, mShipFireComponentList,
           mShipEventPosList, mShipEventStandPosList, mShipBuildComponent, mSalvageStartObject, mShipOffsetObject,
           mJiaSuObject, mFleetObject, mImageFleetCameraUp, mImageFleetCameraDown)
    OPTIONAL(mShipPosComponentList, mShipBuildingEventComponentList, mShipFireComponentList, mShipEventPosList,
             mShipEventStandPosList, mShipBuildComponent, mSalvageStartObject, mFleetObject, mImageFleetCameraUp,
             mImageFleetCameraDown)
    HANDLERS(OnClick)
};
