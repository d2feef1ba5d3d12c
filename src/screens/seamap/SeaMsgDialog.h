#pragma once
// The panel over the sea map that describes the next fight and starts it.

#include "ui/BaseDialog.h"

namespace engine {
class Button;
class Image;
class Slider;
class Text;
}  // namespace engine
class GoodsItem;
struct Static_Level_t;

class SeaMsgDialog : public BaseDialog {
  public:
    void Init();
    void Close() override;
    void Challenge();
    void GMPASSCHAPTERLEVEL();

    FIELDS(mLevelTxt, mLevelNameTxt, mExploreValueTxt, mExploreNeededTxt, mExploreBar, mUnlockContentTxt, mGoodsItems,
           mAttributeValueTxt, mFightPowerTxt, mLevelDifficultyImg, mAllPass, mNotAllPass, mChallengeBtn)
    HANDLERS(Challenge, GMPASSCHAPTERLEVEL)

  private:
    void ShowLevel(const Static_Level_t& level);

    Ref<Text> mLevelTxt, mLevelNameTxt;
    Ref<Text> mExploreValueTxt, mExploreNeededTxt;  // what is known of the sea, and what the fight asks for
    Ref<Slider> mExploreBar;
    Ref<Text> mUnlockContentTxt;  // what the chapter's end brings
    std::vector<Ref<GoodsItem>> mGoodsItems;
    Ref<Text> mAttributeValueTxt, mFightPowerTxt;  // the power that is advised, and the player's
    Ref<Image> mLevelDifficultyImg;
    Ref<Object> mAllPass, mNotAllPass;
    Ref<Button> mChallengeBtn;
};
