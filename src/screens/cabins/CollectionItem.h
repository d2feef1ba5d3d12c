#pragma once
// One of the player's collectibles in their list: what it yields, and a button to sell it or a tap to choose it.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Text;
}  // namespace engine
class CollectionYield;
class GoodsItem;

struct CollectionEntry {
    int64_t uid = -1;
    bool isChosen = false;
    bool isBetter = false;  // than the one that it would replace
    Action<> chosen;        // none: the list sells
    Action<> sold;
};

class CollectionItem : public Component {
  public:
    void Show(const CollectionEntry& entry);
    void ButtonClick();
    void SellBtnClick();

    FIELDS(mCanChangeSignObj, mOnBuildSignObj, mSellObj, mClickObj, mLightObj, mNameTxt, mGoodItem, mYield)
    HANDLERS(ButtonClick, SellBtnClick)

  private:
    Ref<Object> mCanChangeSignObj, mOnBuildSignObj, mClickObj, mLightObj;
    Ref<Button> mSellObj;
    Ref<Text> mNameTxt;
    Ref<GoodsItem> mGoodItem;
    Ref<CollectionYield> mYield;
    CollectionEntry mEntry;
};
