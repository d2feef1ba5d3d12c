#pragma once
// Rewards that leap out of something, lie in the sea for a while, and fly to the ship.

#include "BattleEffectObjectData.h"

class BattleEffectRewardData : public BattleEffectObjectData {
  public:
    // Leaps to a place nearby.
    void StartAnim(Vec2 startPos);

    bool mIsNeedReturn = false;  // lies there until all are called
    bool mIsReturning = false;   // it has been called

  protected:
    void UpdateAI(float time) override;
    // It has lain there for long enough.
    virtual bool IsDue();
    bool IsNearShip() const { return Vec2(mPos).Length() < 2; }

    Vec2 mTargetPos;
    float mFlySpeed = 20;

  private:
    enum class State { Leaps, Lies, Returns } mState = State::Leaps;
};

class BattleEffectMysticalTreasureData : public BattleEffectRewardData {
  protected:
    bool IsDue() override;
};

class BattleEffectBoxData : public BattleEffectRewardData {
  public:
    bool mIsNeedGet = false;  // comes at once if it is near the ship

  protected:
    bool IsDue() override { return (mIsNeedGet && IsNearShip()) || BattleEffectRewardData::IsDue(); }
};

// Comes only when it is near the ship, or called.
class BattleEffectExpData : public BattleEffectRewardData {
  public:
    BattleEffectExpData() { mFlySpeed = 10; }

  protected:
    bool IsDue() override { return mIsNeedReturn ? BattleEffectRewardData::IsDue() : IsNearShip(); }
};

// Flies to whoever shall eat it.
class BattleEffectFoodData : public BattleEffectRewardData {
  public:
    BattleEffectFoodData() { mFlySpeed = 10; }
    void FlyTo(Vec2 startPos, Vec2 targetPos) { mPos = Vec3(startPos), mTargetPos = targetPos; }
    bool mIsEat = false;

  protected:
    void UpdateAI(float time) override;
    bool IsDue() override { return false; }
};

// Stays where it is, until its time is up or the ship has it.
class BattleEffectItemData : public BattleEffectRewardData {
  public:
    float mCanExistTime = 0;

  protected:
    void UpdateAI(float time) override;
};
