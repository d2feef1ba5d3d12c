#pragma once
// A chapter of the pass: its goods for everybody, and more for who holds the pass.

#include "Prelude.h"
#include "engine/object/Component.h"
#include "model/GoodsInfo.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class GoodsItem;
struct Static_BattlePass_t;

// One of its goods. A tap takes it, or explains it.
class BattlePassGoodsItem : public Component {
  public:
    enum class State { AvailableForCollection, Claimed, NotUnlocked, NotPurchased };

    void Show(int chapterID, const GoodsInfo& goods, bool isFree, bool isLight);
    bool IsAvailable() const { return mState == State::AvailableForCollection; }
    void ButtonClick();

    FIELDS(mGoodsItem, mAvailableImage, mClaimedImage, mNotUnlockedImage, mNotPurchasedImage)
    HANDLERS(ButtonClick)

  private:
    Ref<GoodsItem> mGoodsItem;
    Ref<Object> mAvailableImage, mClaimedImage, mNotUnlockedImage, mNotPurchasedImage;  // one for each state
    int mChapterID = 0;
    bool mIsFree = true;
    State mState = State::NotUnlocked;
};

class BattlePassItem : public Component {
  public:
    void Show(const Static_BattlePass_t* row);
    void Refresh() { Show(mRow); }

    FIELDS(mUnClockText, mAvailableObj, mUpLineImage, mDownLineImage, mUpLightImage, mDownLightImage, mMiddleLineImage,
           mFreeGoodsItems, mVipGoodsItems)

  private:
    const Static_BattlePass_t* mRow = nullptr;
    Ref<Text> mUnClockText;
    Ref<Object> mAvailableObj;  // something of it can be taken
    // A line leads from chapter to chapter; it is lit as far as the player has come.
    Ref<Image> mUpLineImage, mDownLineImage;
    Ref<Object> mUpLightImage, mDownLightImage, mMiddleLineImage;
    std::vector<Ref<BattlePassGoodsItem>> mFreeGoodsItems, mVipGoodsItems;
};
