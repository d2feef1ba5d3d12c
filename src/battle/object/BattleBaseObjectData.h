#pragma once
// The root of everything in the sea: what it is and where. It knows the rules and can do without any picture; its view,
// a BattleBaseObjectUnit, shows it. Others keep it alive as long as they hold it, so a shot may still ask where its
// target was when that is long gone.

#include <memory>

#include "BattleTypes.h"
#include "engine/object/Object.h"

class BattleBaseObjectData;
class BattleBaseObjectUnit;

// Where it can be hit.
struct BattleBodyComponent {
    BattleBodyType mBattleBodyType = BattleBodyType::Point;
    Vec2 mCenter;      // from its place
    float mRange = 0;  // of a circular one
    float mWidth = 0, mHeight = 0;
};

class BattleBaseObjectData : public Mortal, public std::enable_shared_from_this<BattleBaseObjectData> {
  public:
    virtual void Init() {}
    virtual void BattleUpdate(float /*time*/) {}
    virtual float GetMoveSpeed() { return 0.3f; }
    // Keeps it within the battlefield, if it has to stay there.
    virtual void CheckPosBoundary() {}
    // The session has dropped it: whatever it holds of others is let go, so that nothing holds each other for ever.
    virtual void Release() {}

    void SetPos(Vec3 pos) { mPos = pos, CheckPosBoundary(); }
    void SetPosWithOutZ(Vec2 pos) { mPos = {pos, mPos.z}, CheckPosBoundary(); }
    void ChangePosWithOutZ(Vec2 change) { SetPosWithOutZ(Vec2(mPos) + change); }
    void SetOffsetObject(Object* anchor) { mOffsetObject = anchor, mIsOffsetObject = true; }
    // Looks left for 90 to 270 degrees.
    void ChangeDirectionByAngle(float angle);
    Vec2 BodyPos() const { return Vec2(mPos) + mBattleBodyComponent.mCenter; }
    // It is over: the session drops it, and its view goes.
    void End();

    template <class T>
    std::shared_ptr<T> Shared(T*) {
        return std::static_pointer_cast<T>(shared_from_this());
    }

    Vec3 mPos;  // smaller z is nearer; the session sets it each frame
    BattleBaseObjectType mBaseType{};
    BattleObjectCampType mCampType{};
    int mUniqueKey = 0;  // no other has it in this session
    bool mIsActive = true;
    bool mIsHide = false;  // can't be seen, hit or act
    bool mIsInvincible = false;
    bool mIsStatic = false;  // frozen
    Ref<BattleBaseObjectUnit> mBattleBaseObjectUnit;
    BattleObjectDirectionType mCurDirection = BattleObjectDirectionType::RIGHT;
    BattleObjectHierarchyType mBattleObjectHierarchyType = BattleObjectHierarchyType::DEFAULT;
    bool mNeedDestory = true;  // its object goes with its view
    float mAdditionalPosZ = 0;
    // Its place counts from this object's, on whose deck it stands.
    bool mIsOffsetObject = false;
    Ref<Object> mOffsetObject;
    BattleBodyComponent mBattleBodyComponent;  // as its view's template has it
};
using BattleObjectPtr = std::shared_ptr<BattleBaseObjectData>;

// Between the edges of two bodies: 0 where they touch, negative inside.
float GetDisByBodyComponent(const BattleBaseObjectData& a, const BattleBaseObjectData& b);
