// More uses of the compass, for an advertisement.

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Compass.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Time.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "ui/DialogManager.h"

// Offers extra uses of the compass for an advertisement, up to a number from the configuration.
// AdBtn checks that number, has the advertisement played and then asks for the uses; on success it
// tells the opener through its callback and closes. ShowOffer draws the count and the button, and
// a timer keeps the countdown going.
class CompassAdDialog : public BaseDialog {
  public:
    void Started() override;
    void AdBtn();

    FIELDS(mAdBtn, mDownTimeTxt, mAdCountTxt, mDes2Txt)
    HANDLERS(AdBtn)

  private:
    static int64_t AdsLeft() {
        // Worked out anew on each call, so the text, the button and the check in AdBtn follow the
        // model.
        return StaticDataInterface::Configs->GetIntDataById("CompassAdCount") -
               UserModel::Instance().mShipCompassAdCount;
    }
    static int Uses() { return StaticDataInterface::Configs->GetIntDataById("CompassAdRecoveryCount"); }
    void ShowOffer();
    void ShowTime() { mDownTimeTxt->SetText(Utils::GetTimeHMS(UserModel::Instance().mShipCompassRecoveTime)); }

    Ref<Button> mAdBtn;
    Ref<Text> mDownTimeTxt, mAdCountTxt, mDes2Txt;
};
COMPONENT(CompassAdDialog)

void CompassAdDialog::Started() {
    // The day can change while the dialog is open, and the count and the button are then drawn
    // again.
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY}, [this] { ShowOffer(); });
    ShowOffer();
    ShowTime();
    Every(1, [this] { ShowTime(); });
}

void CompassAdDialog::ShowOffer() {
    mAdCountTxt->SetText(
        fmt::format("{}/{}", AdsLeft(), StaticDataInterface::Configs->GetIntDataById("CompassAdCount")));
    // If a price in diamonds is set, the text leaves out the watching and names only the gain.
    bool isPaid = GameFunction::GetFunctionDayAdsCostDiamond(int(FunctionDayAdsType::Explore_Event)) > 0;
    mDes2Txt->SetText(
        Translated(isPaid ? "探索次数+{count}" : "观看广告立即获得{count}次探索机会", {{"count", Uses()}}));
    mAdBtn->SetStyle(AdsLeft() <= 0 ? "grey" : "blue");
}

void CompassAdDialog::AdBtn() {
    // Before the advertisement, so that none is watched for nothing.
    if (AdsLeft() <= 0) return ApiHelper::Tip("今日次数已上限");
    Callback added = On(this, [this](int error) {
        // After an error the dialog stays open and the opener isn't told.
        if (error) return;
        ApiHelper::Tip(Translated("探索次数+{count}", {{"count", Uses()}}));
        // Must come before DestroyDialog, because the callback is read from this dialog's
        // parameters.
        GetParameter("callback").Get<Action<>>({})();
        DialogManager::Instance().DestroyDialog(this);
    });
    GameFunction::StartPlayFunctionDayAds(FunctionDayAdsType::Explore_Event, DataConstant::AdPosition_GetCompassAdCount,
                                          Always([added] { ApiHelper::AddShipCompassCountByAd(added); }));
}
