// Where privileges are sold: all of them, the two pairs side by side, and one that the game offers by itself.

#include "PrivilegeItem.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Gifts.h"
#include "actions/Shop.h"
#include "battle/BattleManager.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "screens/shop/OfferLook.h"
#include "ui/BaseDialog.h"
#include "ui/DialogWindow.h"
#include "ui/GoodsItem.h"

using StaticDataInterface::PayShop;

// Some privileges are pairs of others.
static std::vector<std::string> IncludedIn(const Static_PayShop_t& offer) {
    // A reward of this type is no goods at all: its id names another offer in the shop table.
    constexpr int anotherOffer = 4;
    std::vector<std::string> included;
    // The two lists run in parallel, so RewardIds needs an entry wherever RewardTypes holds this
    // type; at() throws if it is shorter.
    for (size_t i = 0; i < offer.RewardTypes.size(); ++i)
        if (offer.RewardTypes[i] == anotherOffer) included.push_back(offer.RewardIds.at(i));
    return included;
}

// --- All of them

class NewPrivacyDialog : public BaseDialog {};
COMPONENT(NewPrivacyDialog)

class NewVipPrefab : public PrivilegeItem {
  public:
    void Started() override;
    FIELDS(mVIPType)

  private:
    // Set for each prefab through FIELDS, it alone decides which offer the item shows.
    VipType mVIPType = VipType::None;
};
COMPONENT(NewVipPrefab)

void NewVipPrefab::Started() {
    std::string vipID = GameFunction::GetVipIDByVipType(mVIPType);
    Init(vipID);
    // The place is chosen only here and not in Refresh, so an item whose reward is taken while the
    // dialog is open does not jump away.
    if (GameFunction::IsVipDayRewardDue(vipID)) object->SetIndex(0);  // above what is still for sale
}

// --- The pairs

class PrivilegeDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(mPrivilegeItemList)

  private:
    std::vector<Ref<PrivilegeItem>> mPrivilegeItemList;
};
COMPONENT(PrivilegeDialog)

void PrivilegeDialog::Started() {
    // The configuration counts from 1: item 0 takes its gift from "VipGiftId1", item 1 from
    // "VipGiftId2". A longer list therefore needs more of these entries.
    for (size_t i = 0; i < mPrivilegeItemList.size(); ++i)
        mPrivilegeItemList[i]->Init(StaticDataInterface::Configs->GetDataById(fmt::format("VipGiftId{}", i + 1)));
    // Only the presence of this parameter matters, its value is not read. The gift reported is the
    // one in "giftID", or an empty id if there is none.
    if (!GetParameter("isNotifyPushGift").Empty())
        ApiHelper::AddGiftPushInfo(GetParameter("giftID").Get<std::string>(""));
}

// --- One that helps right now

class NewVipPushDialog : public BaseDialog {
  public:
    void Started() override;
    // Tied to destruction rather than to Close, so that the battle goes on whichever way the
    // dialog ends.
    void Destroyed() override { BattleManager::Instance().Resume(); }
    void Buy();

    FIELDS(mWindow, mVipIconRoots, mLook, mDes, mGoodsItemList, mObjectBuy, mObjectOwned)
    HANDLERS(Buy)

  private:
    void ShowOwned();
    void Collect(const std::string& vipID);

    Ref<DialogWindow> mWindow;
    std::vector<Ref<Object>> mVipIconRoots;  // a scene for each VipType
    Ref<OfferLook> mLook;
    std::vector<Ref<PrivilegeEffectItem>> mDes;
    std::vector<Ref<GoodsItem>> mGoodsItemList;
    Ref<Object> mObjectBuy, mObjectOwned;

    std::string mVipID;
    // Collect also uses this list to tell which offers it has already been through.
    std::vector<std::string> mShown;  // itself and those that it includes
    std::vector<std::string> mEffects;
    std::vector<GoodsInfo> mGoods;
};
COMPONENT(NewVipPushDialog)

void NewVipPushDialog::Started() {
    auto type = GetParameter("VIPType").Get<VipType>(VipType::None);
    mVipID = GameFunction::GetVipIDByVipType(type);
    auto* offer = PayShop->GetPayShop(mVipID);
    // Leaves before the battle is paused and before the type is used as an index below.
    if (!offer) return Close();
    // Whoever reads an offer in a fight isn't hit meanwhile.
    if (!BattleManager::Instance().mIsSail) BattleManager::Instance().Pause();

    for (size_t i = 0; i < mVipIconRoots.size(); ++i) mVipIconRoots[i]->SetActive(false);
    // The scenes follow the order of VipType with its values counted from 1: a type of value 2
    // lights mVipIconRoots[1]. A value without a scene makes at() throw, so a new type needs its
    // scene here.
    mVipIconRoots.at(size_t(type) - 1)->SetActive(true);
    mWindow->SetTitle(Translated(offer->Name));
    mLook->Show(*offer);
    // This has to come before the next two calls, since it fills the mEffects and mGoods that they
    // display.
    Collect(mVipID);
    ShowEffects(mDes, mEffects);
    ShowGoods(mGoodsItemList, mGoods);
    ShowOwned();
}

void NewVipPushDialog::ShowOwned() {
    mObjectBuy->SetActive(!GameFunction::IsBuyVip(mVipID));
    mObjectOwned->SetActive(GameFunction::IsBuyVip(mVipID));
}

// Walks from an offer to those it includes, depth first, adding up effects and goods. For a pair P
// of A and B the order is P, A, B, so the pair's own lines come first.
void NewVipPushDialog::Collect(const std::string& vipID) {
    auto* offer = PayShop->GetPayShop(vipID);
    // An offer met twice counts once, and offers that include each other cannot keep the recursion
    // going.
    if (!offer || std::ranges::count(mShown, vipID) > 0) return;
    mShown.push_back(vipID);
    std::ranges::copy(EffectsOf(*offer), std::back_inserter(mEffects));
    std::ranges::copy(OfferLook::GoodsOf(*offer), std::back_inserter(mGoods));
    for (auto& included : IncludedIn(*offer)) Collect(included);
}

void NewVipPushDialog::Buy() {
    // A fight waits until the player has seen what they have received.
    ApiHelper::PurchaseShopGoods(mVipID, On(this, [this](int error, const GoodsList& received) {
                                     if (error) return;
                                     if (received.empty()) return Close();
                                     ShowOwned();
                                     GameFunction::OpenRewardDialog(received, On(this, [this] { Close(); }));
                                 }));
}
