#pragma once
// One sailor in the crew list: aboard, still to come, or an empty frame.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class HeroStarCost;
struct Static_Hero_t;

struct CrewEntry {
    const Static_Hero_t* row = nullptr;  // with the stars reached, else the first of the kind; null: nobody
    int64_t uid = -1;                    // -1: not aboard
    int level = 1;
    bool isChosen = false;
    std::string bonus;  // what he would bring to the ship of the fleet that looks for somebody
    bool IsOwned() const { return uid != -1; }
};

class HeroUIItem : public Component {
  public:
    void Created() override;
    void Show(const CrewEntry& entry);
    void ButtonClick();

    FIELDS(mEmptyObj, mQualityBgImg, mHeroIcon, mLvTxt, mStarTxt, mStarCost, mBonusTxt, mCarrerTxt, mHaveMsgObj,
           mNoHaveMsgObj, mChooseLightObj, mUpStarObj, mUpRedObj)
    HANDLERS(ButtonClick)

  private:
    void RefreshRed();

    Ref<Object> mEmptyObj;  // nobody's frame
    Ref<Image> mQualityBgImg, mHeroIcon;
    Ref<Text> mLvTxt, mStarTxt;
    Ref<HeroStarCost> mStarCost;
    Ref<Text> mBonusTxt;                     // in its place; shown and hidden with the object around it
    Ref<Text> mCarrerTxt;                    // where the sailor works
    Ref<Object> mHaveMsgObj, mNoHaveMsgObj;  // what shows only of those aboard, and of the others
    Ref<Object> mChooseLightObj;
    Ref<Object> mUpStarObj;  // there are enough cards for the next star
    Ref<Object> mUpRedObj;
    CrewEntry mEntry;
};
