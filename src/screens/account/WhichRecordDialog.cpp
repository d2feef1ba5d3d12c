// Phone and cloud hold different voyages: the player says which one goes on. Who asks also closes it.

#include "StaticData/StaticChapter.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Utils/Time.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/DataModel.h"
#include "platform/RemoteData.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/LoadingComponent.h"
#include "ui/UnityHelper.h"

// The dialog fills one card with the phone's record and one with the cloud's, and the timestamps
// decide which is marked as newer. A tap on a card runs the action it got in Show, which leads to
// Ask. Only a yes there reaches Choose, which hands the chosen Lead to the opener's callback.
class WhichRecordCard : public Component {
  public:
    void Show(const DataModel& record, bool isNewer, Action<> chosen);
    // Show has to run first, since it sets mChosen.
    void Choose() { mChosen(); }
    // Reads back the texts that Show has set, so the question in Ask describes the voyage in the
    // same words as the card.
    std::string Voyage() const {
        return fmt::format("{}\n{}\n{}", mShipName->GetText(), mSea->GetText(), mDate->GetText());
    }

    FIELDS(mNewer, mShip, mShipName, mSea, mDate, mOlder)
    HANDLERS(Choose)

  private:
    std::vector<Ref<Object>> mNewer;  // what only the later record shows
    Ref<Object> mOlder;
    Ref<Image> mShip;
    Ref<Text> mShipName, mSea, mDate;
    Action<> mChosen;
};
COMPONENT(WhichRecordCard)

void WhichRecordCard::Show(const DataModel& record, bool isNewer, Action<> chosen) {
    mChosen = std::move(chosen);
    for (auto& part : mNewer) part->SetActive(isNewer);
    mOlder->SetActive(!isNewer);
    // A ship stage without a row leaves picture and name as they were; the same goes for the sea
    // below.
    if (auto* ship = StaticDataInterface::ShipData->GetShipData(record.mShipStage)) {
        UnityHelper::UpdateSprite("Common/ImageRes/CabinOutShipBuild/" + ship->Icon + ".png", mShip);
        mShipName->SetText(Translated(ship->Name));
    }
    if (auto* sea = StaticDataInterface::Chapter->GetChapter(record.mUnlockChapterID))
        mSea->SetText(Translated(sea->Name));
    mDate->SetText(Utils::DateTimeFormat("yyyy-MM-dd HH:mm", record.mSaveDataTimestamp));
}

class WhichRecordDialog : public BaseDialog {
  public:
    void Started() override;
    void Destroyed() override;

    FIELDS(mPhone, mCloud)

  private:
    void Ask(Lead lead);
    void Choose(Lead lead);

    Ref<WhichRecordCard> mPhone, mCloud;
};
COMPONENT(WhichRecordDialog)

void WhichRecordDialog::Started() {
    LoadingComponent::Instance().HideProgress();
    auto phone = GetParameter("phone").Get<std::shared_ptr<DataModel>>();
    auto cloud = GetParameter("cloud").Get<std::shared_ptr<DataModel>>();
    // With equal timestamps the cloud counts as the newer one, so exactly one card is marked in
    // either case.
    bool isPhoneNewer = phone->mSaveDataTimestamp > cloud->mSaveDataTimestamp;
    mPhone->Show(*phone, isPhoneNewer, On(this, [this] { Ask(Lead::Phone); }));
    mCloud->Show(*cloud, !isPhoneNewer, On(this, [this] { Ask(Lead::Cloud); }));
}

// Who asks wants to know when it was closed without an answer. After one, this says nothing new.
void WhichRecordDialog::Destroyed() {
    if (GetDestroy()) GetParameter("callback").Get<Action<Lead>>({})(Lead::None);
}

// The other one ends here.
void WhichRecordDialog::Ask(Lead lead) {
    // For Lead::Phone the question names the cloud and takes its text from mCloud, the record to
    // be given up.
    bool isPhone = lead == Lead::Phone;
    std::string question =
        fmt::format("{}\n\n{}\n{}", Translated("放弃这段航程？"), Translated(isPhone ? "云端" : "这部手机"),
                    (isPhone ? mCloud : mPhone)->Voyage());
    DialogManager::Instance().AddPopDialog(question, On(this, [=, this] { Choose(lead); }), Always([] {}), true);
}

void WhichRecordDialog::Choose(Lead lead) {
    // Started hid the progress display to make way for the cards; it returns while the opener acts
    // on the answer.
    LoadingComponent::Instance().ShowProgress(true);
    GetParameter("callback").Get<Action<Lead>>()(lead);
}
