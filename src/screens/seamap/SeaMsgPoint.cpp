/*
 * Fills the marker of one fight on the sea map: its label, a boss portrait or an icon for its
 * state, and whether its button answers.
 */
#include "SeaMsgPoint.h"

#include "StaticData/StaticChapter.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "ui/UnityHelper.h"

COMPONENT(SeaMsgPoint)

void SeaMsgPoint::Init(const Static_Chapter_t& chapter, int index, State state, bool isBoss) {
    // The index counts from 0: index 4 of chapter 3 reads "3-5".
    mChapterTxt->SetText(fmt::format("{}-{}", chapter.Id, index + 1));
    mBossObj->SetActive(isBoss);
    mPointIcon->SetActive(!isBoss);
    mBossPassedObj->SetActive(state == State::Passed);
    object->Get<Button>()->interactable = state == State::Current;
    // A boss has one portrait for all states; other fights take the picture at the state's number,
    // and at() throws if the list is too short.
    if (isBoss)
        UnityHelper::UpdateSprite("Common/ImageRes/Boss/" + chapter.BossAvatar + ".png", mBossIcon);
    else
        mPointIcon->SetPicture(mPointIcons.at(size_t(state)));
}
