#pragma once
// A privilege on sale: what it does, its price, and once it is the player's what it brings each day.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Text;
}
class GoodsItem;
class OfferLook;
struct GoodsInfo;
struct Static_PayShop_t;

// A line that says one thing it does.
class PrivilegeEffectItem : public Component {
  public:
    void Init(const std::string& text);
    FIELDS(mTextString)

  private:
    Ref<Text> mTextString;
};

std::vector<std::string> EffectsOf(const Static_PayShop_t& privilege);
void ShowEffects(const std::vector<Ref<PrivilegeEffectItem>>& lines, const std::vector<std::string>& texts);

// One kind of goods that it brings.
class VipGoodsItem : public Component {
  public:
    void Init(const GoodsInfo& goods, bool isLit, bool isReceived);
    FIELDS(mGoodsItemCtrl, mReceived)

  private:
    Ref<GoodsItem> mGoodsItemCtrl;
    Ref<Object> mReceived;
};

class PrivilegeItem : public Component {
  public:
    void Init(const std::string& giftID);
    void Buy();
    void Get();

    FIELDS(mLook, mPrivilegeEffectItemList, mRewardTittle, mVipGoodsItems, mObjectBuy, mObjectGet, mObjectAlreadyGet)
    HANDLERS(Buy, Get)

  private:
    void Refresh();

    std::string mGiftId;
    Ref<OfferLook> mLook;
    std::vector<Ref<PrivilegeEffectItem>> mPrivilegeEffectItemList;
    Ref<Text> mRewardTittle;
    std::vector<Ref<VipGoodsItem>> mVipGoodsItems;
    Ref<Object> mObjectBuy, mObjectGet, mObjectAlreadyGet;  // one of them shows
};
