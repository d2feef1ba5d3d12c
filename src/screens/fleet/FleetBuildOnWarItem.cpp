/*
 * Draws the seat of one ship's sailor and keeps it in step with the record. Show takes the shared
 * record of the ship and draws it; from then on FrameTick compares a few values with those last
 * drawn and calls Refresh only when one differs. Until Show has been called there is no ship, and
 * ticks and taps do nothing. A tap runs the action given to OnTap, or else opens the crew list for
 * this ship.
 */
#include "FleetBuildOnWarItem.h"

#include "FleetShipValues.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "core/Dialogs.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/EntryType.h"
#include "rules/Fleet.h"
#include "rules/Heroes.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"

COMPONENT(FleetBuildOnWarItem)

void FleetBuildOnWarItem::Show(std::shared_ptr<FleetSlotInfo> ship) {
    mShip = std::move(ship);
    Refresh();
}

void FleetBuildOnWarItem::FrameTick() {
    if (!mShip) return;
    auto* hero = UserModel::Instance().mMyHeroInfos.Find(mShip->heroUId);
    // Must be put together just as in Refresh, or the seat would be redrawn every frame. No sailor
    // counts as an empty ID and level 0.
    if (mShown != std::tuple(mShip->level, hero ? hero->heroID : "", hero ? hero->level : 0)) Refresh();
    // Outside the comparison, because sailors elsewhere can become free while nothing about this
    // ship changes.
    mCanTakeObj->SetActive(mIsFree && !GameFunction::GetHeroNotOnShipBuild().empty());
}

void FleetBuildOnWarItem::Refresh() {
    auto* row = GameFunction::GetFleetSlotRow(mShip->slotId);
    auto* hero = UserModel::Instance().mMyHeroInfos.Find(mShip->heroUId);
    mShown = {mShip->level, hero ? hero->heroID : "", hero ? hero->level : 0};
    bool isOpen = row && row->HeroSlotCount > 0;
    mIsFree = isOpen && !hero;
    ShowSeat(isOpen, hero);
    auto* look = row ? GetFleetKindLook(*row) : nullptr;
    mTextCrewTitle->SetText(Translated(look ? look->crewCaption : ""));
    // The share becomes a percentage with one decimal: 0.125 reads "+12.5%".
    mTextCrewAdd->SetText(fmt::format("+{:.1f}%", GameFunction::GetFleetShipScorePctByHero(mShip->slotId) * 100));
}

void FleetBuildOnWarItem::OnTap(Action<> tapped) {
    mTapped = std::move(tapped);
    mChangeSignObj->GetBelow<Image>()->SetPicture(FindPicture("ui/icon-info"));
}

void FleetBuildOnWarItem::OnWarHero() {
    if (!mShip) return;
    auto* row = GameFunction::GetFleetSlotRow(mShip->slotId);
    // Asked before mTapped, so a seat that is still locked gives the hint whatever action was set.
    if (!row || row->HeroSlotCount == 0) return ApiHelper::Tip("未解锁");
    if (mTapped) return mTapped();
    DialogManager::Instance().CreateDialog(Constant::MyHerosDialog,
                                           {{"Type", EntryType::Fleet_Hero}, {"FleetSlotInfo", mShip}});
}
