// A gift that the game shows by itself: when something runs short, or a chapter is done.

#include "OfferLook.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Shop.h"
#include "core/Routes.h"
#include "engine/object/Register.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/DialogWindow.h"

class CommonPushGiftDialog : public BaseDialog {
  public:
    void Started() override;
    void Buy();

    FIELDS(mWindow, mLook)
    HANDLERS(Buy)

  private:
    Ref<DialogWindow> mWindow;
    Ref<OfferLook> mLook;
    std::string mGiftId;
};
COMPONENT(CommonPushGiftDialog)

void CommonPushGiftDialog::Started() {
    mGiftId = GetParameter("GiftId").Get<std::string>("");
    auto* offer = StaticDataInterface::PayShop->GetPayShop(mGiftId);
    // It may have been bought while it waited for a quiet moment. Then nobody sees it.
    if (!offer || GameFunction::IsSoldOut(*offer) || GameFunction::HasOwnedContent(*offer)) {
        SetActive(false);
        return Close();
    }
    mWindow->SetTitle(Translated(offer->ShorthandDescribe));
    mLook->Show(*offer);
}

void CommonPushGiftDialog::Buy() {
    ApiHelper::PurchaseShopGoods(mGiftId, GameFunction::ShowReceived(On(this, [this] {
                                     Close();
                                     ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_SHOP);
                                 })));
}
