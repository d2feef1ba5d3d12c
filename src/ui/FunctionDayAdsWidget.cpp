// On a button that costs an advertisement: how many are left today, then the price in diamonds.

#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "rules/Ads.h"

class FunctionDayAdsWidget : public Component {
  public:
    void Started() override {
        MessageManager::Hear(this, {Constant::MSG_NOTIFY_UPDATE_FUNCTION_DAY_ADS}, [this](const Value& type) {
            if (type.Get<FunctionDayAdsType>() == mAdType) Refresh();
        });
        MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY}, [this] { Refresh(); });
        Refresh();
    }
    FIELDS(mAdType, mAdsTimes, mDiamondCount)

  private:
    void Refresh();

    FunctionDayAdsType mAdType = FunctionDayAdsType::None;
    Ref<Text> mAdsTimes, mDiamondCount;  // each is shown and hidden with the object around it
};
COMPONENT(FunctionDayAdsWidget)

void FunctionDayAdsWidget::Refresh() {
    int type = int(mAdType), price = GameFunction::GetFunctionDayAdsCostDiamond(type);
    if (price == GameFunction::kUnlimitedAds) return SetActive(false);
    auto* row = StaticDataInterface::AdsCount->GetAdsData(type);
    mAdsTimes->SetText(
        std::to_string(std::max<int64_t>(row->MaxCount - GameFunction::GetFunctionDayAdsTimes(type), 0)));
    mDiamondCount->SetText(std::to_string(price));
    mAdsTimes->object->Parent()->SetActive(price <= 0);
    mDiamondCount->object->Parent()->SetActive(price > 0);
}
