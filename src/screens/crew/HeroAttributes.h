#pragma once
// A sailor's gunnery, craft and wisdom as three gauges, with a line from dot to dot that shows at a glance what they
// are good at.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Panel;
class Slider;
class Text;
}  // namespace engine
struct Static_Hero_t;

class HeroAttrItem : public Component {
  public:
    // index: 0 gunnery, 1 craft, 2 wisdom
    void SetDefaultValue(const Static_Hero_t& row, int level, int index);
    void SetLight(bool isShown);
    // Where the bar ends, seen from what holds the gauge.
    Vec2 GetCirclePos() const;

    FIELDS(mLightObj, mAttrText, mBar, mQualityBgImg, mQualityLabelTxt)

  private:
    Ref<Object> mLightObj;  // the job at hand needs it
    Ref<Text> mAttrText, mQualityLabelTxt;
    Ref<Slider> mBar;          // full at what the sailor is best at, on the highest level
    Ref<Image> mQualityBgImg;  // how fast it grows
};

class HeroAttributes : public Component {
  public:
    void Show(const Static_Hero_t& row, int level, const std::vector<int>& needed = {});

    FIELDS(mHeroAttrItems, mLines, mCircles)

  private:
    std::vector<Ref<HeroAttrItem>> mHeroAttrItems;
    std::vector<Ref<Panel>> mLines;
    std::vector<Ref<Object>> mCircles;
};
