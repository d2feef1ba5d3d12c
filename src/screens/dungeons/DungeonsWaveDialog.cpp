// The trials of waves, one below the other. A cleared one gives its reward every day, the next is open to be fought.

#include "StaticData/StaticDungeon.h"
#include "StaticData/StaticTranslationText.h"
#include "Trials.h"
#include "actions/Battles.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "rules/Goods.h"
#include "rules/Numbers.h"
#include "ui/BaseDialog.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"

namespace {

constexpr Colour kMissed{0x3B, 0x24, 0x14, 0x40};  // leaves the outline of a lamp that isn't lit yet

// Today's reward waits, or it is the one to be fought.
bool HasSomethingToDo(const Static_Dungeon_t* trial) {
    auto& player = UserModel::Instance();
    auto* progress = player.mDungeonInfos.Find(trial->Type);
    auto* isThere = player.mDungeonRewardInfos.Find(trial->ID);
    // A reward entry has three states: missing means none is due yet, true means it waits and
    // false means it was taken. Hence both the pointer and its value are tested.
    return (isThere && *isThere) || (progress && progress->unlockDiff == trial->Difficult);
}

}  // namespace

// Shows one wave trial as locked, open or passed. Show decides this by comparing the trial's
// difficulty with the player's unlocked one, then hands over to ShowNormal for the first two
// states or ShowPassed for the third, each filling its own half of the row. Claiming a reward only
// needs ShowPassed again, while anything that moves the unlocked difficulty needs the dialog's
// Refresh, as other rows change with it.
class DungonsWaveChooseItem : public Component {
  public:
    void Show(const Static_Dungeon_t* trial);
    void ButtonClick(std::string key);
    void GMPASSBTNCLICK();

    FIELDS(mNameTxt, mNormalWaveTxt, mFrames, mFrame, mIcon, mNormalStateObj, mOpenObj, mRePowerTxt, mFightBtn,
           mStageImgs, mStageTxt, mLockObj, mLockRemainTxt, mPassObj, mGoodItems, mGetRewardBtns, mPassSignObj,
           mPassTextObj)
    HANDLERS(ButtonClick, GMPASSBTNCLICK)

  private:
    void ShowNormal(const DungeonInfo& progress);
    void ShowPassed();

    const Static_Dungeon_t* mTrial = nullptr;
    Ref<Text> mNameTxt, mNormalWaveTxt;
    std::vector<std::shared_ptr<const Picture>> mFrames;  // locked, open, passed
    Ref<Image> mFrame, mIcon;

    Ref<Object> mNormalStateObj;  // not cleared yet
    Ref<Object> mOpenObj;
    Ref<Text> mRePowerTxt;
    Ref<Button> mFightBtn;
    std::vector<Ref<Image>> mStageImgs;
    Ref<Text> mStageTxt;
    Ref<Object> mLockObj;
    Ref<Text> mLockRemainTxt;

    Ref<Object> mPassObj;
    std::vector<Ref<GoodsItem>> mGoodItems;
    Ref<Object> mGetRewardBtns, mPassSignObj;  // today's reward waits, or is taken
    Ref<Object> mPassTextObj;                  // it comes from tomorrow on
};
COMPONENT(DungonsWaveChooseItem)

class DungeonsWaveDialog : public BaseDialog {
  public:
    void Started() override {
        MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY}, [this] { Refresh(); });
        Refresh();
        // The rows have to exist before the list can scroll to one. This is done on opening only,
        // so a refresh on a new day doesn't pull the list away from where the player is.
        mTrials.ScrollToFirst(HasSomethingToDo);
    }
    void Refresh();
    FIELDS(mCanChangeCountTxt, mTrials)

  private:
    Ref<Text> mCanChangeCountTxt;
    RowList<DungonsWaveChooseItem> mTrials;
};
COMPONENT(DungeonsWaveDialog)

void DungeonsWaveDialog::Refresh() {
    ShowEntries(*mCanChangeCountTxt, DungeonsType::WavesType);
    mTrials.Show(StaticDataInterface::Dungeon->GetAllDungeonDataByType(DungeonsType::WavesType));
}

void DungonsWaveChooseItem::Show(const Static_Dungeon_t* trial) {
    mTrial = trial;
    auto& player = UserModel::Instance();
    auto* progress = player.mDungeonInfos.Find(trial->Type);
    // Without a record the state can't be told, so the row is left as it was, apart from its
    // stored trial.
    if (!progress) return LogError(fmt::format("no record of trials of kind {}", trial->Type));
    mNameTxt->SetText(Translated(trial->Name));
    mNormalWaveTxt->SetText(Translated("波次") + FromTo(trial->WaveIndex, [](int wave) { return wave; }));
    // With unlockDiff at 4, difficulty 3 is passed, 4 is open and 5 is locked.
    bool isPassed = trial->Difficult < progress->unlockDiff, isOpen = trial->Difficult == progress->unlockDiff;
    // The numbers follow the order of mFrames, which needs at least three pictures or at() throws.
    mFrame->SetPicture(mFrames.at(isPassed ? 2 : isOpen ? 1 : 0));
    mIcon->colour = isPassed || isOpen ? Colour() : Colour{0x8E, 0x99, 0xAB, 0xFF};
    mNormalStateObj->SetActive(!isPassed);
    mPassObj->SetActive(isPassed);
    // Only the active half is filled; the other is hidden and may hold old content.
    if (isPassed)
        ShowPassed();
    else
        ShowNormal(*progress);
}

void DungonsWaveChooseItem::ShowNormal(const DungeonInfo& progress) {
    // Passed trials never get here, so whatever isn't open is locked.
    bool isOpen = progress.unlockDiff == mTrial->Difficult;
    mOpenObj->SetActive(isOpen);
    mLockObj->SetActive(!isOpen);
    // The first trial has no predecessor, and its lock text stays as it is.
    if (auto* before = StaticDataInterface::Dungeon->GetUpDungeonData(mTrial->ID))
        mLockRemainTxt->SetText(UnlockedBy(Translated(before->Name)));
    ShowWayIn(*mFightBtn, DungeonsType::WavesType);
    mRePowerTxt->SetText(FromTo(mTrial->RecommendFightPower, GameFunction::GetScienceNumber));
    // With waveTimes at 3 and ten lamps, lamps 0 to 2 keep their full colour, the other seven get
    // kMissed, and the text reads 3/10. The total comes from the number of lamps, so the two can't
    // disagree.
    for (size_t i = 0; i < mStageImgs.size(); ++i)
        mStageImgs[i]->colour = int(i) < progress.waveTimes ? Colour() : kMissed;
    mStageTxt->SetText(fmt::format("{}/{}", progress.waveTimes, mStageImgs.size()));
}

void DungonsWaveChooseItem::ShowPassed() {
    ShowGoods(mGoodItems, StaticDataInterface::Dungeon->GetRewardInfos(mTrial->ID));
    auto* isThere = UserModel::Instance().mDungeonRewardInfos.Find(mTrial->ID);
    // Exactly one of these three is active: the buttons while the reward waits, the sign once it
    // is taken, and the text while there is no entry yet.
    mGetRewardBtns->SetActive(isThere && *isThere);
    mPassSignObj->SetActive(isThere && !*isThere);
    mPassTextObj->SetActive(!isThere);
}

void DungonsWaveChooseItem::ButtonClick(std::string key) {
    // Id and callback are captured by value because the doubled claim runs later, from the
    // callback of the ad, when this function has long returned.
    auto receive = [trial = mTrial->ID, received = GameFunction::ShowReceived(On(this, [this] { ShowPassed(); }))](
                       int multiplier) { ApiHelper::ReceiveDungeonReward(trial, multiplier, received); };
    // The key tells which button was pressed. A plain claim pays once at once, the multiplied one
    // pays twice and only through the ad's callback; an unknown key does nothing.
    if (key == "ChallengeBtn")
        StartTrial(mTrial->ID);
    else if (key == "OneGetReward")
        receive(1);
    else if (key == "MultGetReward")
        GameFunction::StartPlayFunctionDayAds(FunctionDayAdsType::HSKCBattle,
                                              DataConstant::AdPosition_MultReward_OnDungeons,
                                              Always([receive] { receive(2); }));
}

void DungonsWaveChooseItem::GMPASSBTNCLICK() {
    // The next trial may have opened, so the dialog redraws all rows.
    PassTrial(mTrial->ID, On(this, [this] { object->GetAbove<DungeonsWaveDialog>()->Refresh(); }));
}
