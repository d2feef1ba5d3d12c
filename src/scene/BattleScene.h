#pragma once
// The scene of the treasure ship: the sea that passes by, its scenery, and the ship with her crew.

#include "core/CustomBehaviour.h"

class BattleScene : public CustomBehaviour, public SingleComponent<BattleScene> {
  public:
    void Started() override;
    void FrameTick() override;

    FIELDS(mSeaBackGroup1, mSeaBackGroup2, mSeaSceneObject, mShipNode)

  private:
    // A stretch of scenery, 15 units wide.
    struct SeaSceneObject {
        int mEventIndex;
        Ref<Object> mObj;
    };
    void UpdateBackground(float cx);
    void UpdateSceneObject();
    bool IsHaveSceneObject(int index) const;
    std::string GetSceneNameByType(int type) const;
    void CreateShip();

    Ref<Object> mSeaBackGroup1, mSeaBackGroup2;
    float mSeaBackGroupPox1 = 0, mSeaBackGroupPox2 = 29.2f;
    Ref<Object> mSeaSceneObject;  // the scenery hangs below it
    std::vector<SeaSceneObject> mSeaSceneObjectList;
    Ref<Object> mShipNode;
    float mDistance = 0;  // sailed so far
};
