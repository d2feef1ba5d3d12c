/*
 * Draws the entry for one kind of trial and opens the list behind it. Enabled does the whole
 * drawing and runs again when a new day is announced, so lock, red dot and counters follow the
 * player's state each time the entry appears. ShowEntries rewrites just the two counters, and
 * ButtonClick goes by the lock sign that Enabled has set.
 */
#include "DungeonsChooseItem.h"

#include "StaticData/StaticDungeonType.h"
#include "StaticData/StaticTranslationText.h"
#include "Trials.h"
#include "actions/Battles.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/BattleData.h"
#include "rules/Unlock.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

COMPONENT(DungeonsChooseItem)

using namespace StaticDataInterface;

void DungeonsChooseItem::Enabled() {
    auto* kind = DungeonType->GetDungeonTypeTypeData(int(mDungeonsType));
    // A kind without a row in the table hides its entry altogether.
    if (!kind) return SetActive(false);
    auto& player = UserModel::Instance();
    mNameTxt->SetText(Translated(kind->Name));
    UnityHelper::UpdateSprite("Dialog/DungeonsDialog/Res/" + kind->TitleSprite + ".png", mTitleImg);
    UnityHelper::UpdateSprite("Dialog/DungeonsDialog/Res/" + kind->BgSprite + ".png", mBgImg);

    // The required level has to be passed, not merely reached: with UnlockLevelID 5, a player at 5
    // is still locked and one at 6 is not.
    bool isLocked = kind->UnlockLevelID >= player.mUnlcokLevelID;
    mLockSignObj->SetActive(isLocked);
    mLockRemainTxt->SetText(UnlockedBy(GameFunction::GetLevelTitle(kind->UnlockLevelID)));
    mTypeSpecial1Obj->SetActive(!isLocked && mDungeonsType == DungeonsType::DemageType);
    mTypeSpecial2Obj->SetActive(!isLocked && mDungeonsType == DungeonsType::WavesType);
    if (mRedTip) mRedTip->SetActive(!isLocked && GameFunction::IsShowRedDungeons(mDungeonsType));
    ShowEntries();
}

void DungeonsChooseItem::Started() {
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY}, [this] { Enabled(); });
}

void DungeonsChooseItem::ShowEntries() {
    int type = int(mDungeonsType);
    auto* progress = UserModel::Instance().mDungeonInfos.Find(type);
    // Without a record there is nothing to count, and both texts keep what they had.
    if (!progress) return;
    mTypeSpecial1Txt->SetText(std::to_string(GameFunction::GetDungeonEntriesLeft(mDungeonsType)));
    mTypeSpecial2Txt->SetText(
        std::to_string(Dungeon->GetDungeonRewardByStage(type, progress->unlockDiff) + progress->maxWaveTimes));
}

void DungeonsChooseItem::ButtonClick() {
    // The tap asks the sign instead of working out the lock again, so it agrees with what the
    // player sees, and the tip repeats the text shown there.
    if (mLockSignObj->IsActive()) return ApiHelper::Tip(mLockRemainTxt->GetText());
    // Any kind other than DemageType leads to the wave list, so a third kind would need its own
    // branch here.
    DialogManager::Instance().CreateDialog(mDungeonsType == DungeonsType::DemageType ? Constant::DungeonsBossDialog
                                                                                     : Constant::DungeonsWaveDialog);
}

void DungeonsChooseItem::GMADDCOUNTCLICK() {
    ApiHelper::AddChallengeDungeonCount(mDungeonsType);
    ApiHelper::Tip("GM增加挑战次数");
    ShowEntries();
}
