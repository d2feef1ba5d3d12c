// Rats have been in the hold. For an advertisement something of what they took comes back.

#include "actions/Salvage.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "platform/DataConstant.h"
#include "rules/Goods.h"
#include "rules/RewardAds.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"

class RatInfestationDialog : public BaseDialog {
  public:
    void Started() override;
    void Ads();

    FIELDS(mLostGoodsItems, mAdsBtns)
    HANDLERS(Ads)

  private:
    std::vector<Ref<GoodsItem>> mLostGoodsItems;
    Ref<Object> mAdsBtns;
    std::vector<std::string> mLost;
};
COMPONENT(RatInfestationDialog)

void RatInfestationDialog::Started() {
    // Without the parameter the list is empty and the dialog opens with no goods.
    mLost = GetParameter("goodIds").Get<std::vector<std::string>>({});
    std::vector<GoodsInfo> goods;
    // Each id becomes one piece, so an id that is listed twice takes two places.
    for (auto& id : mLost) goods.push_back({GoodsType::Salvage, id, 1});
    ShowGoods(mLostGoodsItems, goods);
    // Ads takes the last entry of the list, so the button must not be there when the list is
    // empty.
    mAdsBtns->SetActive(!mLost.empty());
}

void RatInfestationDialog::Ads() {
    // The dialog is closed by the callback given to ShowReceived, not when the advertisement is
    // started.
    auto received = GameFunction::ShowReceived(On(this, [this] { DialogManager::Instance().DestroyDialog(this); }));
    // Just one thing comes back, the last in the list: of three lost goods, the third. It is
    // copied into the callback, which therefore does not need the dialog's list.
    GameFunction::ShowRewardAd(DataConstant::AdPosition_Event_Tribe_Ads_Buy,
                               Always([lost = mLost.back(), received] { ApiHelper::AddSalvageGoods(lost, received); }));
}
