#pragma once
// Building a ship of the fleet and raising her: the price and the button, the work under way, or what keeps her from
// it.

#include "FleetHurry.h"
#include "FleetPart.h"
#include "ui/PropCosts.h"

namespace engine {
class Slider;
}

class FleetUpgrade : public FleetPart {
  public:
    void Accelerate();

    FIELDS(mObjectBuildStart, mObjectBuilding, mObjectBuildFinish, mObjectBuildLock, mObjectMaxLevel, mTextNextLevels,
           mCosts, mTextBuildNeedTime, mImageBuildTime, mTextBuildTime, mAccelerate, mTextBuildLock, mTextUpLv)
    OPTIONAL(mTextUpLv)
    HANDLERS(UpLv, Accelerate)

  private:
    void Refresh() override;
    void UpLv();

    Ref<Object> mObjectBuildStart, mObjectBuilding, mObjectBuildFinish, mObjectBuildLock, mObjectMaxLevel;  // one shows
    std::vector<Ref<Text>> mTextNextLevels;
    Ref<PropCosts> mCosts;
    Ref<Text> mTextBuildNeedTime;
    Ref<Slider> mImageBuildTime;
    Ref<Text> mTextBuildTime;
    Ref<FleetHurryButton> mAccelerate;
    Ref<Text> mTextBuildLock;
    Ref<Text> mTextUpLv;  // "Build" or "Upgrade"
};
