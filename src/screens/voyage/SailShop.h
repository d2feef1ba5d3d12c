#pragma once
// What stalls and pubs show, content/Dialog/EventDialog/SailShop.prefab: a few offers, each to be had once, and new
// ones for an advertisement.

#include "engine/object/Component.h"
#include "game.h"

class GoodsItem;
class PropCosts;
namespace engine {
class Text;
}

class SailGoodsItem : public Component {
  public:
    void Init(const std::string& name, const std::string& costID, int64_t costCount, bool isBuy, Action<> click);
    void ButtonClick();

    Ref<GoodsItem> mGoodsItem;  // for the dialog to fill

    FIELDS(mGoodsItem, mNameTxt, mCost, mBuyObj, mNoBuyObj)
    HANDLERS(ButtonClick)

  private:
    Ref<Text> mNameTxt;
    Ref<PropCosts> mCost;
    Ref<Object> mBuyObj, mNoBuyObj;  // its price, and what is there once it is bought
    Action<> mClick;
};

class SailShop : public Component {
  public:
    // So many of them; there may be fewer offers than places.
    void ShowItems(size_t offers, int refreshTimes);
    void Register(Action<> change) { mChange = std::move(change); }
    void Change();
    void NoChange();

    std::vector<Ref<SailGoodsItem>> mGoodsItems;

    FIELDS(mGoodsItems, mRefreshObj1, mRefreshObj2)
    HANDLERS(Change, NoChange)

  private:
    Ref<Object> mRefreshObj1, mRefreshObj2;  // as long as the offers can change, and after that
    Action<> mChange;
};
