// A sign beside something that a privilege makes better. It leads to the offer.

#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Gifts.h"
#include "rules/Unlock.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

class PushTipWidget : public Component {
  public:
    void Started() override {
        // A purchase can be made elsewhere while the sign is on screen, and this message makes it
        // switch from buying to active.
        MessageManager::Hear(this, {Constant::MSG_NOTIFY_PAY_VIP}, [this] { Refresh(); });
        Refresh();
    }
    // Only the type is passed on. NewVipPushDialog turns it into an offer with the same
    // GetVipIDByVipType as Refresh, so sign and dialog agree.
    void ButtonClick() { DialogManager::Instance().CreateDialog(Constant::NewVipPushDialog, {{"VIPType", mVipType}}); }
    FIELDS(mVipType, mIcon, mDes, mBuyRoot, mActiveRoot)
    HANDLERS(ButtonClick)

  private:
    void Refresh();

    VipType mVipType = VipType::None;
    Ref<Image> mIcon;
    Ref<Text> mDes;
    Ref<Object> mBuyRoot, mActiveRoot;  // it can be bought, or is owned
};
COMPONENT(PushTipWidget)

void PushTipWidget::Refresh() {
    std::string vipID = GameFunction::GetVipIDByVipType(mVipType);
    auto* offer = StaticDataInterface::PayShop->GetPayShop(vipID);
    // The offer is tested first, as IsOfferShown needs a row to look at. This line also stands
    // before the error exit, so that a sign without an offer is hidden and not merely left
    // unfilled.
    SetActive(offer && GameFunction::IsUnlockFuntionPushTip() && GameFunction::IsOfferShown(*offer));
    if (!offer) return LogError("不存在的特权" + vipID);
    UnityHelper::UpdateSprite("Common/ImageRes/Shop/" + offer->RewardIcon + ".png", mIcon);
    mDes->SetText(Translated(offer->ShorthandDescribe));
    // Exactly one of the two roots shows, since both ask the same question. An owned privilege
    // keeps its sign as long as IsOfferShown allows it.
    mBuyRoot->SetActive(!GameFunction::IsBuyVip(vipID));
    mActiveRoot->SetActive(GameFunction::IsBuyVip(vipID));
}
