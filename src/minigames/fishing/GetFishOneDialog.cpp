// What a cast has brought. The player has it already; an advertisement brings it once more.

#include "actions/Activities.h"
#include "core/AudioManager.h"
#include "engine/object/Register.h"
#include "platform/DataConstant.h"
#include "rules/Goods.h"
#include "rules/RewardAds.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"

// Shows the goods of a cast, handed over as the "Goods" parameter, and fetches them once more
// after an advertisement. Double passes copies into the advertisement's callback, which may run
// after the dialog has closed, and Show then redraws with what came. Closing hands control back to
// the lagoon through the "FishOver" action.
class GetFishOneDialog : public BaseDialog {
  public:
    void Started() override {
        AudioManager::Instance().PlaySound("Sound/GetFloater.mp3", true, 1);
        Show(GetParameter("Goods").Get<GoodsList>());
    }
    void Double();
    void Close() override;

    FIELDS(mGoodItems, mMuitBtnObj)
    HANDLERS(Double)

  private:
    void Show(const GoodsList& goods) {
        ShowGoods(mGoodItems, goods);
        // The button is hidden if there is nothing to double. After Double the flag is set, so the
        // redraw hides it as well.
        mMuitBtnObj->SetActive(!goods.empty() && !*mIsDoubled);
    }

    std::vector<Ref<GoodsItem>> mGoodItems;
    Ref<Object> mMuitBtnObj;
    // Outlives the dialog: an advertisement may be over later.
    std::shared_ptr<bool> mIsDoubled = std::make_shared<bool>(false);
};
COMPONENT(GetFishOneDialog)

void GetFishOneDialog::Double() {
    // Copied now, as the parameters may be gone with the dialog when the advertisement ends.
    auto goods = GetParameter("Goods").Get<GoodsList>();
    GameFunction::ShowRewardAd(DataConstant::MuiltGet_FishReward_Ads,
                               Always([goods, isDoubled = mIsDoubled, self = Ref<GetFishOneDialog>(this)] {
                                   // The exchange sets the flag and returns its old value: the
                                   // first run gets false and goes on, a later one gets true and
                                   // stops. So two taps cannot double the catch twice.
                                   if (std::exchange(*isDoubled, true)) return;
                                   ApiHelper::ReceiveFishReward(2, goods, Always([&](int, const GoodsList& received) {
                                                                    if (self && !self->GetDestroy())
                                                                        return self->Show(received);
                                                                    GameFunction::OpenRewardDialog(goods);
                                                                }));
                               }));
}

void GetFishOneDialog::Close() {
    // A second call stops here, so "FishOver" runs once.
    if (GetDestroy()) return;
    DialogManager::Instance().DestroyDialog(this);
    // Without this call the cast button, hidden by Cast, would not come back.
    GetParameter("FishOver").Get<Action<>>({})();
}
