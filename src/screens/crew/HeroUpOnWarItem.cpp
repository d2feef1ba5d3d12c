/*
 * Decides from the seat number, the open seats and the crew whether the place is locked, free or
 * taken, and shows the matching object. The taps rely on what Init stored: the uid of the sailor
 * in the seat and the callback for when he is sent off.
 */
#include "HeroUpOnWarItem.h"

#include "CrewDuty.h"
#include "MyHerosDialog.h"
#include "StaticData/StaticHero.h"
#include "actions/Answers.h"
#include "engine/controls/Image.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Heroes.h"
#include "ui/HeroUISkeletonCtr.h"
#include "ui/UnityHelper.h"

COMPONENT(HeroUpOnWarItem)

void HeroUpOnWarItem::Init(int seat, ShipBuildType place, const Action<>& changed) {
    mChanged = changed;
    auto crew = GameFunction::GetShipBuildOnWarHeroUIDs(place);
    // With 3 seats and a crew of 2, seats 0 and 1 are taken, 2 is free and 3 is locked.
    bool isOpen = seat < CrewDuty::Seats(place), isTaken = isOpen && seat < int(crew.size());
    mLockStateObj->SetActive(!isOpen);
    mEmetyStateObj->SetActive(isOpen && !isTaken);
    mHaveState->SetActive(isTaken);
    // Counts all sailors who are not in this place, including those with a post elsewhere.
    mCanTakeObj->SetActive(crew.size() < UserModel::Instance().mMyHeroInfos.size());
    if (!isTaken) return;
    // Set for taken seats only; SailorClick and DownWarClick act on this uid.
    mHeroUid = crew[seat];
    auto* hero = UserModel::Instance().mMyHeroInfos.Find(mHeroUid);
    if (!hero) return LogError(fmt::format("不存在的英雄{}", mHeroUid));
    auto* row = StaticDataInterface::Hero->GetData(hero->heroID);
    if (!row) return LogError("不存在的" + hero->heroID);
    UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/QualityImages/img_tongyong_pinzhiguang{}.png", row->Quality),
                              mQualityLightImg);
    mHeroSkeletonCtr->Init(row->SpineIndex);
}

void HeroUpOnWarItem::ButtonClick() { ApiHelper::Tip("扩大船的规模可上阵更多船员"); }

void HeroUpOnWarItem::FreeClick() { object->GetAbove<MyHerosDialog>()->Suggest(); }

void HeroUpOnWarItem::SailorClick() { object->GetAbove<MyHerosDialog>()->ShowHeroMsgPanel(mHeroUid); }

// The callback runs only if the sailor was really relieved, not after an error.
void HeroUpOnWarItem::DownWarClick() { CrewDuty::TakeOff(mHeroUid, mChanged); }
