#pragma once
// Makes gains visible where they count, above everything else: icons fly to their counters, numbers rise from the sea,
// and a banner rolls the ship's fight power to its new value.

#include <vector>

#include "actions/Goods.h"
#include "core/CustomBehaviour.h"

namespace engine {
class Text;
}

// An icon like that one bursts out there, then swings over to its counter; i counts those that go together.
Object* SwingToCounter(const Object& like, Vec3 from, Vec3 end, int i);

class ShowRewardComponent : public CustomBehaviour, public SingleComponent<ShowRewardComponent> {
  public:
    // Props that the player has just received.
    void ShowRewardEffect(const std::string& propsID, int64_t count, ShowRewardEffectType effect, Vec3 worldPosition);
    // The number moves on to the counter of the mini-game, if one is open.
    void ShowRewardPropNumber(const std::string& propsID, int64_t count, Vec3 worldPosition);
    void ShowEffectByFightPower(float oldFightPower, float newFightPower);
    // Some icon hasn't reached its counter yet.
    bool IsFlying() const { return !mFlying.empty(); }

    void Update() override;

    FIELDS(mGoldImage, mDiamondImage, mWoodImage, mFoodImg, mGoldDefaultEndPosition, mDiamondDefaultEndPosition,
           mWoodDefaultEndPosition, mFoodDefaultEndPosition, mMiniGamePropEndPosition, mRewardNumberPrefab,
           mFightPowerBanner, mFightPowerUpFlag, mFightPowerDownFlag, mFightPowerValue, mChangeFightPowerValue)

  private:
    void ShowGoldGet(int64_t count);
    void ShowIconsGet(const Object& icon, const Object& end, int64_t count);
    Object* MakeNumber(const std::string& propsID, int64_t count, Vec3 worldPosition);
    void MakeRoom();
    void RollFightPower(float step, float goal);

    Ref<Object> mGoldImage, mDiamondImage, mWoodImage, mFoodImg;  // the icons that fly are made like these
    Ref<Object> mGoldDefaultEndPosition, mDiamondDefaultEndPosition, mWoodDefaultEndPosition, mFoodDefaultEndPosition;
    std::vector<Ref<Object>> mFlying;
    Ref<Object> mMiniGamePropEndPosition;
    Ref<Object> mRewardNumberPrefab;
    std::vector<Ref<Object>> mRewardNumberPrefabObjects;  // those that rise, the oldest first

    Ref<Object> mFightPowerBanner, mFightPowerUpFlag, mFightPowerDownFlag;
    Ref<Text> mFightPowerValue, mChangeFightPowerValue;
    float mShownFightPower = 0;
    int64_t mFightPowerScheduleID = -1, mFightPowerScheduleOnceID = -1;  // the roll, then the end of the banner
};
