#pragma once
// What all screens of an offer show: its picture, name and prices, and what it holds. Lies around what the template
// binds to it; a screen binds only what it has.

#include "Prelude.h"
#include "engine/object/Component.h"
#include "model/GoodsInfo.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class GoodsItem;
struct Static_PayShop_t;

class OfferLook : public Component {
  public:
    // Rewards before the first one are shown elsewhere.
    void Show(const Static_PayShop_t& offer, size_t firstReward = 0);
    static std::string Dollars(int cents);
    // Those that cells can show.
    static std::vector<GoodsInfo> GoodsOf(const Static_PayShop_t& offer, size_t firstReward = 0);

    // Screens may write other names and marks.
    Ref<Text> mTextName, mTextRatio;

    FIELDS(mImageIcon, mTextName, mDiscount, mTextRatio, mTextBuy, mTextOriginalPrice, mGoodsItemList)
    OPTIONAL(mImageIcon, mTextName, mDiscount, mTextRatio, mGoodsItemList)

  private:
    Ref<Image> mImageIcon;
    Ref<Object> mDiscount;  // mTextRatio and its minus
    Ref<Text> mTextBuy, mTextOriginalPrice;
    std::vector<Ref<GoodsItem>> mGoodsItemList;
};
