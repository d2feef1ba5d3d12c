// The trials against a boss, who is fought for damage: a path that leads from one to the next.

#include "StaticData/StaticDungeon.h"
#include "StaticData/StaticTranslationText.h"
#include "Trials.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "rules/Numbers.h"
#include "ui/BaseDialog.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"
#include "ui/UnityHelper.h"

// Lists the boss trials as rows whose two halves swap sides from one row to the next, joined by a
// dotted path. The dialog hands each row its trial through Show, which derives side, path, lock
// and rewards from the trial's place in the list and the player's unlocked difficulty. The rows
// keep no progress of their own, so after a change the dialog's Refresh runs Show on them again.
// The click handlers use the trial stored by Show, which therefore has to come first.
class DungenosBoosChooseItem : public Component {
  public:
    void Started() override;
    void Show(const Static_Dungeon_t* trial);
    void ButtonClick();
    void GMBTNCLICK();

    FIELDS(mBossTran, mShowRewardTran, mDianObjs, mBossImg, mNameTxt, mNoLockObjs, mLockObjs, mLockRemainTxt,
           mRePowerTxt, mGoodItems, mFightBtn)
    HANDLERS(ButtonClick, GMBTNCLICK)

  private:
    const Static_Dungeon_t* mTrial = nullptr;
    Ref<Object> mBossTran, mShowRewardTran;  // on the left and on the right, and the other way round in the next row
    std::vector<Ref<Object>> mDianObjs;      // the path from the left to the right, and back
    Ref<Image> mBossImg;
    Ref<Text> mNameTxt;
    std::vector<Ref<Object>> mNoLockObjs, mLockObjs;
    Ref<Text> mLockRemainTxt, mRePowerTxt;
    std::vector<Ref<GoodsItem>> mGoodItems;
    Ref<Button> mFightBtn;
};
COMPONENT(DungenosBoosChooseItem)

class DungeonsBossDialog : public BaseDialog {
  public:
    void Started() override {
        // A new day can change the entries left, which are shown in the dialog's counter and also
        // on each row's fight button.
        MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY}, [this] { Refresh(); });
        Refresh();
    }
    void Refresh();
    FIELDS(mCanChangeCountTxt, mTrials)

  private:
    Ref<Text> mCanChangeCountTxt;
    RowList<DungenosBoosChooseItem> mTrials;
};
COMPONENT(DungeonsBossDialog)

using namespace StaticDataInterface;

void DungeonsBossDialog::Refresh() {
    ShowEntries(*mCanChangeCountTxt, DungeonsType::DemageType);
    mTrials.Show(Dungeon->GetAllDungeonDataByType(DungeonsType::DemageType));
}

void DungenosBoosChooseItem::Started() {
    // The row starts out invisible and the picture at size zero; the sequence brings the picture
    // to full size in 0.25 seconds and then fades the row in over 0.2.
    mBossImg->object->SetScale(0);
    object->AsPanel()->alpha = 0;
    Tween::Sequence().Append(Tween::Scale(mBossImg, 1, 0.25f)).Append(Tween::Fade(this, 1, 0.2f)).SetTarget(this);
}

void DungenosBoosChooseItem::Show(const Static_Dungeon_t* trial) {
    mTrial = trial;
    auto all = Dungeon->GetAllDungeonDataByType(DungeonsType(trial->Type));
    // The search compares pointers, not ids, so the trial has to be the very entry that the static
    // table hands out.
    size_t index = std::ranges::find(all, trial) - all.begin();
    bool isRight = index % 2 == 1;
    for (auto& [part, isLeft] : {std::pair(mBossTran, !isRight), std::pair(mShowRewardTran, isRight)}) {
        // Taking the absolute value first makes this repeatable: whether x is 120 or -120, the
        // left side gives -120 and the right side 120. Simply flipping the sign would swap the
        // halves on every Refresh.
        Vec3 place = part->Position();
        part->SetPosition({isLeft ? -std::abs(place.x) : std::abs(place.x), place.y});
    }
    // Even rows show the first path and odd rows the second. The last trial shows neither, as
    // nothing follows it.
    for (size_t i = 0; i < mDianObjs.size(); ++i) mDianObjs[i]->SetActive(i == size_t(isRight) && trial != all.back());

    auto* progress = UserModel::Instance().mDungeonInfos.Find(trial->Type);
    // With unlockDiff at 3, difficulties up to 3 are open and 4 is locked. Without a record of
    // this kind everything is locked.
    bool isLocked = !progress || progress->unlockDiff < trial->Difficult;
    for (auto& part : mNoLockObjs) part->SetActive(!isLocked);
    for (auto& part : mLockObjs) part->SetActive(isLocked);
    mBossImg->colour = isLocked ? Colour{0x2E, 0x44, 0x80, 0xFF} : Colour();
    UnityHelper::UpdateSprite("Dialog/DungeonsDialog/Res/" + trial->BossIcon + ".png", mBossImg);
    mNameTxt->SetText(Translated(trial->BossName));
    ShowWayIn(*mFightBtn, DungeonsType::DemageType);
    mRePowerTxt->SetText(FromTo(trial->RecommendFightPower, GameFunction::GetScienceNumber));
    ShowGoods(mGoodItems,
              GameFunction::GetGoodsInfo(trial->ShowRewardTypes, trial->ShowRewardIDs, trial->ShowRewardCounts));
    // The first trial has none before it, so its lock text is left untouched.
    if (auto* before = Dungeon->GetUpDungeonData(trial->ID))
        mLockRemainTxt->SetText(UnlockedBy(Translated(before->BossName)));
}

void DungenosBoosChooseItem::ButtonClick() { StartTrial(mTrial->ID); }

void DungenosBoosChooseItem::GMBTNCLICK() {
    // The whole list is refreshed, not just this row, because passing a trial can unlock the next
    // one and change the entries left.
    PassTrial(mTrial->ID, On(this, [this] { object->GetAbove<DungeonsBossDialog>()->Refresh(); }));
}
