/*
 * Draws a chapter's sign by comparing its Id with the player's chapter, and answers taps on it.
 * Init has to come first, as it stores the number, lock and callback that ButtonClick needs. Cover
 * marks the chapter as just opened, and PlayUnlock takes the clouds away but leaves that mark.
 */
#include "MapItem.h"

#include <algorithm>

#include "StaticData/StaticChapter.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"

COMPONENT(MapItem)

void MapItem::Init(const Static_Chapter_t& chapter, Action<> open) {
    int playerChapter = UserModel::Instance().mUnlockChapterID;
    mChapterIndex = chapter.Id;
    mCallBack = std::move(open);
    mIslock = chapter.Id > playerChapter;
    // With the player in chapter 5, chapter 6 gets picture 0, chapter 4 picture 1 and chapter 5
    // picture 2.
    mMapIcon->SetPicture(mMapIcons.at(mIslock ? 0 : chapter.Id < playerChapter ? 1 : 2));
    mLockTxt->SetText(Translated(chapter.Name));
    mIndex->SetText(std::to_string(chapter.Id));
    mUnlockContentTxt->SetText(Translated(chapter.UnlockContent));
    mUnlockImg->SetActive(chapter.Id == playerChapter + 1 && !chapter.UnlockContent.empty());
}

void MapItem::Cover() {
    mIsCanClickLand = true;
    mUnlockSk->SetActive(true);
}

void MapItem::PlayUnlock() {
    mUnlockSk->timeScale = 1.25f;
    mUnlockSk->Play(0, "animation", false, On(this, [this] { mUnlockSk->SetActive(false); }));
}

void MapItem::ButtonClick() {
    int last = StaticDataInterface::Chapter->GetLastChapter()->Id;  // begins again when every sea is cleared
    // If the player's number is 21 and the last chapter 20, the limit is 20, so chapter 20 still
    // reaches the callback.
    if (mChapterIndex < std::min(UserModel::Instance().mUnlockChapterID, last)) return ApiHelper::Tip("关卡已完成");
    if (mIslock) {
        mUnlockImg->SetActive(!mUnlockImg->IsActive() && !mUnlockContentTxt->GetText().empty());
        return ApiHelper::Tip("请完成前置关卡");
    }
    if (mIsCanClickLand) return ApiHelper::Tip("请前往新海域");
    mCallBack();
}
