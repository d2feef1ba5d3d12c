#pragma once
// The shop's page of gifts: the one of the chapter, those of good value with a free one in front, and diamonds.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Prefab;
class Text;
}  // namespace engine
class OfferLook;
struct Static_PayShop_t;

class GiftItem : public Component {
  public:
    void Started() override;
    void Init(const std::string& giftID);  // "": nothing shows
    void Buy();

    FIELDS(mLook)
    HANDLERS(Buy)

  protected:
    virtual void Show(const Static_PayShop_t& offer);
    // What is offered here once this is bought.
    virtual std::string NextGift() const { return mGiftId; }
    static int TimesLeft(const Static_PayShop_t& offer);

    Ref<OfferLook> mLook;

  private:
    std::string mGiftId;
};

class ShopGifts : public Component {
  public:
    void Started() override;

    FIELDS(mChapterGiftItem, mSuperValueGiftGroup, mSuperValueGiftItem, mDiamondGiftGroup, mDiamondGiftItem)

  private:
    Ref<GiftItem> mChapterGiftItem;
    Ref<Object> mSuperValueGiftGroup, mDiamondGiftGroup;
    std::shared_ptr<const Prefab> mSuperValueGiftItem, mDiamondGiftItem;
};
