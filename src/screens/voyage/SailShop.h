#pragma once
// What stalls and pubs show, content/Dialog/EventDialog/SailShop.prefab: a few offers, each to be had once, and new
// ones for an advertisement.

#include "SailEventDialog.h"
#include "engine/object/Object.h"

class GoodsItem;
class PropCosts;
namespace engine {
class Text;
}

class SailGoodsItem : public Component {
  public:
    void Init(const std::string& name, const std::string& costID, int64_t costCount, bool isBuy, Action<> click);
    void ShowSailor(const std::string& heroTypeID, const std::string& costID, int64_t costCount, bool isHired,
                    const Action<>& hire);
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
    // There may be fewer offers than places. show(item, offer) fills one.
    template <class Offer>
    void Show(const std::vector<Offer>& offers, int refreshTimes, auto&& show) {
        mRefreshObj1->SetActive(refreshTimes <= 0);
        mRefreshObj2->SetActive(refreshTimes > 0);
        for (size_t i = 0; i < mGoodsItems.size(); ++i) {
            mGoodsItems[i]->SetActive(i < offers.size());
            if (i < offers.size()) show(*mGoodsItems[i], offers[i]);
        }
    }
    void Change();
    void NoChange();

    FIELDS(mGoodsItems, mRefreshObj1, mRefreshObj2)
    HANDLERS(Change, NoChange)

  private:
    std::vector<Ref<SailGoodsItem>> mGoodsItems;
    Ref<Object> mRefreshObj1, mRefreshObj2;  // as long as the offers can change, and after that
};

class SailShopDialog : public SailEventDialog {
  public:
    virtual void Change() {}  // brings other offers for an advertisement
    FIELDS(mShop)

  protected:
    Ref<SailShop> mShop;
};
