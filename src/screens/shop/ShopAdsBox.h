#pragma once
// A box of the shop that costs an advertisement, so many times a day. Once opened it takes its time to fill again.

#include "Prelude.h"
#include "StaticData/StaticAdsCount.h"
#include "engine/object/Component.h"
#include "model/ShopInfo.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

class ShopAdsBox : public Component {
  public:
    void Refresh();
    void ShowReward(const std::string& propID, int64_t count);

    FIELDS(type, mTimesConfig, mRewardIcon, mRewardCount, mButton, mButtonIcon, mDownTime, mTimes)

  private:
    ShopBoxType type = ShopBoxType::None;
    std::string mTimesConfig;  // says how often a day
    Ref<Image> mRewardIcon;
    Ref<Text> mRewardCount;
    Ref<Button> mButton;
    Ref<Object> mButtonIcon;  // what it costs, while it can be opened
    Ref<Text> mDownTime;      // shown and hidden with the object around it
    Ref<Text> mTimes;
};
