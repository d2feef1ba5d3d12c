#pragma once
// A transport on the sea map: in her berth, or on her way to an island and home again, and the dots of that way. She
// herself lies over the islands, her dots beneath them.

#include "Prelude.h"
#include "engine/animation/RigData.h"
#include "engine/object/Object.h"

namespace engine {
class Prefab;
class Rig;
}  // namespace engine
struct FleetSlotInfo;

class FleetDispatchRouteItem : public Component {
  public:
    struct Body {
        enum Heading { Up, Down, Right, RightUp, RightDown } heading;
        bool isMirrored = false;
        bool operator==(const Body&) const = default;
    };
    // The figure for a heading in degrees.
    static Body GetBodyByAngle(float angle);
    // From the berth to an island that lies there, seen from the berth.
    static std::vector<Vec2> GetPoints(Vec2 way);

    // Follows the record each frame. The target is a place on the map; without an island it is her berth.
    void RefreshShip(const FleetSlotInfo& ship, Vec2 target, Object* roads);
    void SetSelectState(bool isChosen) { mImageSelect->SetActive(isChosen); }
    Vec2 Berth() const;
    void Select();
    void GetReward();
    void ChooseSailor();

    Action<int> mSelectFleetSlotInfoFunc;  // the ship that was tapped in her berth

    FIELDS(mObjectShip, mBody, mBodies, mObjectEvent, mObjectGetReward, mImageSelect, mPoint)
    HANDLERS(Select, GetReward, ChooseSailor)

  private:
    void ShowPoints(Object* roads);
    void Sail(float progress, int64_t totalTime);
    void SetBody(Body body);

    Ref<Object> mObjectShip;
    Ref<Rig> mBody;
    std::vector<std::shared_ptr<const RigData>> mBodies;  // by heading
    Ref<Object> mObjectEvent, mObjectGetReward;           // she waits for a sailor; she is back with goods
    Ref<Object> mImageSelect;
    std::shared_ptr<const Prefab> mPoint;
    std::vector<Ref<Object>> mObjectPointList;
    int mSlotId = 0;
    Vec2 mTargetPos;
    float mCurPct = -1;  // of the voyage, as it is shown; below 0: in her berth
};
