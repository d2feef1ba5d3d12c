#pragma once
// A ship in the list of the fleet: her level, and by a mark whether she waits for the player.

#include "core/CustomBehaviour.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

struct FleetPlace {
    int slotId = 0;
    bool isChosen = false;
};

class ListOfFleetsItem : public CustomBehaviour {
  public:
    void Show(const FleetPlace& place);
    void Update() override;
    void ButtonClick();

    FIELDS(mShipIcon, mTextMsg, mChooseLightObj, mBuildingImage, mAchieveBuildImage, mCanBuildImage, mCanLevelUpImage,
           mClockImage, mLevelText)
    HANDLERS(ButtonClick)

  private:
    Ref<Image> mShipIcon;
    Ref<Text> mTextMsg;  // her name, or how long the work on her takes
    Ref<Object> mChooseLightObj;
    Ref<Object> mBuildingImage, mAchieveBuildImage, mCanBuildImage, mCanLevelUpImage, mClockImage;  // at most one shows
    Ref<Text> mLevelText;
    int mID = 0;
};
