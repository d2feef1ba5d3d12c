// Offers what the player has run out of for an advertisement. The screen that asked hands it out.

#include "StaticData/StaticConfig.h"
#include "actions/Answers.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "rules/RewardAds.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/UnityHelper.h"

// Serves two kinds of offer. The sea map has a daily number of advertisements, which is shown and
// checked here; the speed-up for cabins goes through the function-day ads instead and skips that
// check.
class CommonAdGetRewardDialog : public BaseDialog {
  public:
    void Started() override;
    void AdBtn();
    FIELDS(mHIcon, mGoodItem, mAdCountTxt, mAdBtn)
    HANDLERS(AdBtn)

  private:
    // The configured number less those already watched: with 5 allowed and 2 watched, 3 are left
    // and the text reads "3/5". It counts sea map advertisements, whichever kind of offer is open.
    int AdsLeft() const {
        return StaticDataInterface::Configs->GetIntDataById("SeaMapAdCount") - UserModel::Instance().mSeaMapAdCount;
    }

    void ShowAdsLeft();

    Ref<Image> mHIcon;
    Ref<GoodsItem> mGoodItem;
    Ref<Text> mAdCountTxt;  // how many are left today
    Ref<Button> mAdBtn;
    CommonAdType mCommonAdType = CommonAdType::None;
};
COMPONENT(CommonAdGetRewardDialog)

void CommonAdGetRewardDialog::Started() {
    // An opener that names no type gets the sea map. This has to be set before ShowAdsLeft, which
    // chooses the button's colour by it.
    mCommonAdType = GetParameter("adType").Get<CommonAdType>(CommonAdType::SeaMap);
    bool isSeaMap = mCommonAdType == CommonAdType::SeaMap;
    UnityHelper::UpdateSprite(
        isSeaMap ? "Dialog/Common/Res/img_shijian_gght.png" : "Dialog/Common/Res/img_shijian_jssc.png", mHIcon);
    auto& configs = *StaticDataInterface::Configs;
    mGoodItem->InitProp(isSeaMap ? Constant::SeaMap_ID : Constant::MinTimeProp_ID,
                        configs.GetIntDataById(isSeaMap ? "AdSeaMapGetCount" : "AdCabinBuildMultSpeedCount"), true);
    mAdCountTxt->SetActive(isSeaMap);
    // The dialog may stay open past midnight, so the number left is read again when a new day is
    // announced.
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY}, [this] { ShowAdsLeft(); });
    ShowAdsLeft();
}

void CommonAdGetRewardDialog::ShowAdsLeft() {
    mAdCountTxt->SetText(
        fmt::format("{}/{}", AdsLeft(), StaticDataInterface::Configs->GetIntDataById("SeaMapAdCount")));
    // Grey is only a look: the button can still be tapped, and AdBtn then answers with a tip.
    mAdBtn->SetStyle(mCommonAdType == CommonAdType::SeaMap && AdsLeft() <= 0 ? "grey" : "blue");
}

void CommonAdGetRewardDialog::AdBtn() {
    if (GetDestroy()) return;
    // Taken from the parameters before the advertisement starts and copied into the lambda below,
    // so handing out does not have to look into the dialog afterwards. The goods are handed out
    // first, then the dialog closes.
    Action<> handOut = GetParameter("callback").Get<Action<>>({});
    Action<> close = On(this, [this] { DialogManager::Instance().DestroyDialog(this); });
    auto done = Always([handOut, close] {
        handOut();
        close();
    });
    // Returns before the check of AdsLeft, so a used-up sea map count does not block the speed-up.
    if (mCommonAdType == CommonAdType::MultSpeed)
        return GameFunction::StartPlayFunctionDayAds(FunctionDayAdsType::PropTimeNotEnough,
                                                     DataConstant::AdPosition_MultSpeed_OnCabinBuild, done);
    if (AdsLeft() <= 0) return ApiHelper::Tip("广告次数不足");
    GameFunction::ShowRewardAd(DataConstant::AdPosition_SeaMap_OnTreasure, done);
}
