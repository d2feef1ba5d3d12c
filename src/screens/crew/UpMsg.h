#pragma once
// The page of one sailor in the crew list, to train, reset, and send to work or to rest. Arrows lead to the next.

#include "CrewDuty.h"
#include "Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Prefab;
class Text;
}  // namespace engine
class HeroAttributes;
class HeroStarCost;
class PropCosts;
struct MyHeroInfo;
struct Static_Hero_t;

class UpMsg : public Component {
  public:
    void Created() override;
    // post: where the sailor is sent. Calls back after each change, and with the one last shown when the player is
    // done.
    void Init(CrewDuty::Post post, std::vector<int64_t> crew, int64_t uid, const Action<>& changed,
              const Action<int64_t>& close);
    void ButtonClick(std::string button);

    FIELDS(mPinFenTxt, mJobTxt, mLvTxt, mRemainLvText, mHeroAttributes, mStarCost, mCosts, mUpLvBtn, mUpStarBtn,
           mMaxLvObj, mMaxStarObj, mLvRedObj, mStarRedObj, mUpOnWarObj, mDownOnWarObj, mRestRedObj, mGM,
           mUpSkeleGParent, mUpLvSkeletonGPrefab)
    HANDLERS(ButtonClick)

  private:
    int64_t Uid() const { return mCrew[mIndex]; }
    const MyHeroInfo& Sailor() const;
    void Refresh();
    void ShowPrices();
    void ShowLevel(int level);
    void ShowStar(const Static_Hero_t& row);
    void Changed();
    void LevelChanged();
    void UpLv();
    void UpLvAnim();
    void UpStar();
    void Reborn();
    void UpToMaxLevel();

    Ref<Text> mPinFenTxt, mLvTxt;
    Ref<Text> mJobTxt;        // where the sailor works
    Ref<Text> mRemainLvText;  // which chapter opens the next level
    Ref<HeroAttributes> mHeroAttributes;
    Ref<HeroStarCost> mStarCost;
    Ref<PropCosts> mCosts;  // of the next level
    Ref<Button> mUpLvBtn, mUpStarBtn;
    Ref<Object> mMaxLvObj, mMaxStarObj;
    Ref<Object> mLvRedObj, mStarRedObj;  // as on the card in the list, only for those who have a post
    Ref<Object> mUpOnWarObj, mDownOnWarObj;
    Ref<Object> mRestRedObj;  // a ship of the fleet waits, and nobody is free
    Ref<Object> mGM;
    Ref<Object> mUpSkeleGParent;
    std::shared_ptr<const Prefab> mUpLvSkeletonGPrefab;
    CrewDuty::Post mPost;
    std::vector<int64_t> mCrew;
    size_t mIndex = 0;  // of the one shown
    Action<> mChanged;
    Action<int64_t> mClose;
};
