/*
 * Draws one crew entry in one of three states, and sends a tap to the sailor's page or to a dialog
 * about the kind. Show keeps a copy of the entry, which the red dot and the tap use later. When
 * the player's goods change, only the dot is worked out again; the rest waits for the next Show.
 */
#include "HeroUIItem.h"

#include "CrewDuty.h"
#include "HeroStarCost.h"
#include "MyHerosDialog.h"
#include "StaticData/StaticHero.h"
#include "actions/Heroes.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Heroes.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

COMPONENT(HeroUIItem)

using namespace StaticDataInterface;

void HeroUIItem::Created() {
    MessageManager::Hear(this, {Constant::MSG_UPDATE_PROPS}, [this] { RefreshRed(); });
}

void HeroUIItem::Show(const CrewEntry& entry) {
    // Stored before anything else, since RefreshRed reads the uid from it.
    mEntry = entry;
    auto* row = entry.row;
    object->name = row ? row->HeroTypeID : "";
    mHaveMsgObj->SetActive(entry.IsOwned());
    mNoHaveMsgObj->SetActive(row && !entry.IsOwned());
    mChooseLightObj->SetActive(entry.isChosen);
    mHeroIcon->SetActive(row != nullptr);
    RefreshRed();
    mEmptyObj->SetActive(!row);
    mQualityBgImg->SetActive(row != nullptr);
    // The parts that depend on the state are switched by now, so an empty frame can stop here; all
    // that follows reads the row.
    if (!row) return;
    UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/QualityImages/img_tongyong_daojudi{}.png", row->Quality),
                              mQualityBgImg);
    UnityHelper::UpdateSprite("Common/ImageRes/HeroIcon/" + row->Icon + ".png", mHeroIcon);
    mHeroIcon->colour = entry.IsOwned() ? Colour() : Colour{0x7A, 0x74, 0x88};
    if (!entry.IsOwned()) return;
    mLvTxt->SetText(fmt::format("Lv.{}", entry.level));
    mStarTxt->SetText(std::to_string(row->Star));
    bool hasBonus = !entry.bonus.empty();
    // The call stands first in the condition so that the bar is filled even when a bonus hides it.
    mUpStarObj->SetActive(mStarCost->Show(*row) && !hasBonus);
    mStarCost->SetActive(!hasBonus);
    mBonusTxt->object->Parent()->SetActive(hasBonus);
    mBonusTxt->SetText(entry.bonus);
    CrewDuty::ShowJob(entry.uid, *mCarrerTxt);
}

// A sailor who rests may wait for the next level without a dot.
void HeroUIItem::RefreshRed() {
    auto* hero = UserModel::Instance().mMyHeroInfos.Find(mEntry.uid);
    // Being new is enough for a dot, even at rest. Otherwise the sailor needs a post and a level
    // or star within reach; if no sailor is found under the uid, there is no dot.
    mUpRedObj->SetActive(hero &&
                         (hero->isNew || (GameFunction::HeroIsOnShipBuild(hero->uid) &&
                                          (ApiHelper::HeroCanUpLevel(*hero) || ApiHelper::HeroCanUpStar(*hero)))));
}

void HeroUIItem::ButtonClick() {
    if (!mEntry.row) return;
    if (mEntry.IsOwned()) return object->GetAbove<MyHerosDialog>()->ShowHeroMsgPanel(mEntry.uid);
    // Shown with two stars, as a glimpse of what the sailor can become.
    auto rows = Hero->GetDataByHeroID(mEntry.row->HeroTypeID);
    // Takes the second row of the kind, or the first if it has just one. The entry is made up for
    // the dialog and does not join the player's crew.
    auto shown = std::make_shared<HeroBaseInfo>(HeroBaseInfo{0, rows[std::min<size_t>(1, rows.size() - 1)]->ID, 1});
    DialogManager::Instance().CreateDialog(Constant::HeroMsgDialog, {{"heroBaseInfo", shown}});
}
