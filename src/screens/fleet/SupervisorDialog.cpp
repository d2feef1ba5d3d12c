// The overseer: whoever cheers her on has the whole fleet work harder for a while, and her rise for good.

#include "FleetShipWindow.h"
#include "actions/Fleet.h"
#include "core/Utils/Time.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "rules/Fleet.h"

// Shows the supervisor of one ship. Init fills in what depends on her experience, at the start and
// after each successful cheer; Update switches what depends on the task and its time left. Both
// read through Slot(), so no copy of her state is kept here that could grow stale.
class SupervisorDialog : public FleetShipWindow {
  public:
    void Started() override;
    void Update() override;
    void ButtonClick(const std::string& name);

    FIELDS(mTextLevel, mImageExp, mTextExp, mTextAdd, mTextNextAdd, mObjectStart, mObjectEffect, mTextTime, mTextMsg,
           mObjectSkeletonGraphic, mTextNormalExpNum, mTextNormalTime, mTextAdExpNum, mTextAdTime)
    HANDLERS(ButtonClick)

  private:
    enum { kNormal = 1, kAdvertisement = 2 };
    void Init();
    // Without supervisorInfo this and IsMaxLevel are both false, so the dialog then offers the two
    // buttons.
    bool IsWorking() const { return Slot().supervisorInfo && Slot().supervisorInfo->execTask == TaskStatus::Pending; }
    bool IsMaxLevel() const {
        return Slot().supervisorInfo && GameFunction::FleetSuperbisorIsMaxLevel(Slot().supervisorInfo->totalExp);
    }

    Ref<Text> mTextLevel;
    Ref<Slider> mImageExp;
    Ref<Text> mTextExp;
    Ref<Text> mTextAdd, mTextNextAdd;  // to the fleet's output, now and at the next level
    Ref<Object> mObjectStart;          // the two buttons
    Ref<Object> mObjectEffect;         // in their place while she is at it
    Ref<Text> mTextTime;
    Ref<Text> mTextMsg;  // at the highest level it never ends
    Ref<Rig> mObjectSkeletonGraphic;
    Ref<Text> mTextNormalExpNum, mTextNormalTime, mTextAdExpNum, mTextAdTime;
};
COMPONENT(SupervisorDialog)

void SupervisorDialog::Started() {
    FleetShipWindow::Started();
    Init();
}

void SupervisorDialog::Init() {
    auto* row = GameFunction::GetFleetSupervisorData(Slot().slotId);
    if (!row) return;
    // Takes the first row with a greater ID, which is the next level only as long as the table
    // stands in rising order. At the last level it is null, and the label's parent is hidden.
    auto* next = StaticDataInterface::FleetSupervisorLevel->FirstWhere([=](auto& other) { return other.ID > row->ID; });
    // Rounds to a tenth of a percent: 0.1234 becomes 123.4, then 123, and shows as "+12.3%".
    auto percent = [](float share) { return fmt::format("+{:g}%", std::round(share * 1000) / 10); };
    mTextLevel->SetText(std::to_string(row->ID));
    mTextAdd->SetText(percent(row->Bonus));
    mTextNextAdd->object->Parent()->SetActive(next);
    if (next) mTextNextAdd->SetText(percent(next->Bonus));
    int64_t exp = GameFunction::GetFleetSupervisorCurExp(Slot().slotId);
    mTextExp->object->Parent()->SetActive(!IsMaxLevel());
    mTextExp->SetText(fmt::format("{}/{}", exp, row->LevelUpExp));
    // The bar is full at the highest level, and also where LevelUpExp is 0, which must not be
    // divided by. Otherwise 30 of 120 gives 0.25.
    mImageExp->SetValue(IsMaxLevel() || row->LevelUpExp <= 0 ? 1 : float(exp) / float(row->LevelUpExp));
    mTextNormalExpNum->SetText(fmt::format("+{}", row->InspiritExp));
    mTextNormalTime->SetText(Utils::GetTimeShort(row->InspiritTime));
    mTextAdExpNum->SetText(fmt::format("+{}", row->ADExp));
    mTextAdTime->SetText(Utils::GetTimeShort(row->ADTime));
    Update();
}

// One of three states shows: the message at the highest level, the running effect while she works,
// or else the start buttons.
void SupervisorDialog::Update() {
    const char* clip = IsMaxLevel() || IsWorking() ? "animation" : "idle";
    // Play is called only when the clip changes, not at each Update.
    if (mObjectSkeletonGraphic->Current().name != clip) mObjectSkeletonGraphic->Play(clip);
    mTextMsg->SetActive(IsMaxLevel());
    mObjectStart->SetActive(!IsMaxLevel() && !IsWorking());
    mObjectEffect->SetActive(!IsMaxLevel() && IsWorking());
    // IsWorking has made sure that supervisorInfo is there before its time is read.
    if (IsWorking()) mTextTime->SetText(Utils::GetTimeShort(Slot().supervisorInfo->time));
}

void SupervisorDialog::ButtonClick(const std::string& name) {
    Callback cheered = On(this, [this](int error) {
        if (error) return;
        ApiHelper::Tip("激励成功");
        Init();
    });
    // The slot id is copied at the click, so an advertisement that ends later still counts for the
    // ship it was started for.
    auto cheer = [slot = Slot().slotId, cheered](int type) { ApiHelper::StartSupervisor(slot, type, cheered); };
    // Any name other than "Normal" goes on to the advertisement.
    if (name == "Normal") return cheer(kNormal);
    // Nobody watches or pays for a refusal.
    if (IsWorking()) return ApiHelper::Tip("已经处于激励状态");
    GameFunction::StartPlayFunctionDayAds(FunctionDayAdsType::Fleet, DataConstant::Super_Supervisor_Ads,
                                          Always([cheer] { cheer(kAdvertisement); }));
}
