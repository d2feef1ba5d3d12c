// How long an activity or an offer still lasts, on its button. What is over hides.

#include "core/CustomBehaviour.h"
#include "core/Goods.h"
#include "core/Utils/Time.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"

// Refresh has a case for each of these, so a new value needs one there as well as its name in the
// list below.
enum class TimeType { None, OnlineReward, GoFish, ThreeDayGift, PreferentialGift, HeroRecruit };
ENUM_NAMES(TimeType, None, OnlineReward, GoFish, ThreeDayGift, PreferentialGift, HeroRecruit)

class TimeItem : public CustomBehaviour {
  public:
    void Enabled() override { Refresh(); }  // also after hours out of sight
    void Started() override {
        // The repeated call moves the countdown on and also hides the item once its time is over.
        Every(1, [this] { Refresh(); });
    }
    FIELDS(mTimeType, mTimeTxt)

  private:
    void Refresh();
    void ShowActivity(const char* activeID);
    void Show(bool isShown, const std::string& time = "");
    static int64_t PushedGiftTime();

    // With None, Refresh touches neither the text nor the object around it.
    TimeType mTimeType = TimeType::None;
    Ref<Text> mTimeTxt;  // the object around it is shown and hidden with it
};
COMPONENT(TimeItem)

void TimeItem::Refresh() {
    switch (mTimeType) {
        case TimeType::None:
            return;
        case TimeType::OnlineReward:
            return ShowActivity(Constant::Active_Online);
        case TimeType::GoFish:
            return ShowActivity(Constant::Active_GoFishing);
        case TimeType::HeroRecruit:
            return ShowActivity(Constant::Active_HeroScore);
        case TimeType::ThreeDayGift:
            // Shows while at least one gift is still unbought. For an empty list all_of is true,
            // so without gifts the item hides too.
            return Show(!std::ranges::all_of(GameFunction::GetThreeDayGifts(), GameFunction::IsBuyThreeDayGift),
                        Utils::GetTimeHMS(UserModel::Instance().mThreeDayGiftDownTime));
        case TimeType::PreferentialGift:
            // The time is worked out even when there is no offer; the start value that then comes
            // back is not seen, because the item is hidden.
            return Show(!GameFunction::GetPreferentialGifts().empty(), Utils::GetTimeHMS(PushedGiftTime()));
    }
}

void TimeItem::ShowActivity(const char* activeID) {
    // Zero counts as running; only a negative result means that the activity is off, and then no
    // time is asked for.
    bool isOn = RunningManager::Instance().IsDuringLimitActive(activeID) >= 0;
    Show(isOn, isOn ? GameFunction::GetActiveDuringDownTime(activeID) : "");
}

void TimeItem::Show(bool isShown, const std::string& time) {
    mTimeTxt->object->Parent()->SetActive(isShown);
    mTimeTxt->SetText(time);
}

// Of the offer that ends first.
int64_t TimeItem::PushedGiftTime() {
    // Only a start value for the minimum: offers with 5400 and 1200 left give 1200.
    int64_t least = 999999999;
    // Each listed offer must have an entry in mGiftPushInfos, as at() throws for a key it doesn't
    // find.
    for (auto& id : GameFunction::GetPreferentialGifts())
        least = std::min(least, UserModel::Instance().mGiftPushInfos.at(id).limitTime);
    return least;
}
