#pragma once
// Work that waits somewhere on deck, under a bubble that shows how far it is. The player's taps and one sailor do it.

#include "BattleEffectObjectData.h"
#include "StaticData/ShipBuildType.h"

class BattleBubbleData : public BattleEffectObjectData {
  public:
    BattleBubbleData();
    virtual void EventClick();
    // Where a sailor stands to do it.
    Vec2 GetStandPos() const;
    bool IsWaitingForCrew() const { return mIsActive && !mIsFinishEvent && !mIsHaveCrewToFinish; }
    void Work(float charge);

    bool mIsFinishEvent = false;
    bool mIsHaveCrewToFinish = false;  // a sailor is on it
    Ref<Object> mStandObject;

  protected:
    void UpdateAI(float time) override;
    void ShowBubble();
    void HideBubble();
    virtual void EventTimeUp() { End(); }
    virtual void EventFinish() = 0;  // it is done

    float mEventTimer = 0, mEventDuration = 0;  // 0: it waits as long as it takes

  private:
    float curClickNum = 0;
};

// An incident: seaweed in the rudder, a leak, a burning fuse. Left alone too long, some of them hurt.
class BattleEffectEventData : public BattleBubbleData {
  public:
    void InitEvent(int id);
    int mEventId = 0;  // a row of the table Event

  protected:
    void UpdateAI(float time) override;
    void EventTimeUp() override;
    void EventFinish() override;

  private:
    bool IsSlowing() const { return mEventId == 3 || mEventId == 5; }
    float mEventEffectTimer = 0, mFinishEventTimer = 0;
};

// A cabin or gun that is being raised.
class BattleBuildingEventData : public BattleBubbleData {
  public:
    static bool IsUnderWay(ShipBuildType type);
    void InitEvent(ShipBuildType type);
    // At once, and without a show.
    void FinishSilently();

    ShipBuildType mShipBuildType{};

  protected:
    void EventFinish() override;

  private:
    bool Finish();  // false when it was refused after all
};
