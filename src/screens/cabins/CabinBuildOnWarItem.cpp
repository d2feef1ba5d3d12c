/*
 * Works out for one seat whether the cabin's level opens it and who sits there, and leaves the
 * drawing to the base class. Taps report the sailor or explain the lock.
 */
#include "CabinBuildOnWarItem.h"

#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/GoodsItem.h"

COMPONENT(CabinBuildOnWarItem)

using StaticDataInterface::ShipBuild;

void CabinBuildOnWarItem::Init(int seat, ShipBuildType shipBuildType, const Action<int64_t>& tapped) {
    mSlotIndex = seat;
    mShipBuildType = shipBuildType;
    mButtonClickAction = tapped;
    auto& player = UserModel::Instance();
    auto* cabin = player.mShipBuildInfos.Find(shipBuildType);
    // A cabin without a record has no row, so its seats are closed.
    auto* row = cabin ? ShipBuild->GetShipBuildData(shipBuildType, cabin->buildLevel) : nullptr;
    bool isOpen = row && row->HeroSlotCount >= seat;
    // Seats count from 1 but the list from 0: seat 2 reads heroUIDs[1]. Past its end the seat is
    // free, told by -1.
    mHeroUid = cabin && seat <= int(cabin->heroUIDs.size()) ? cabin->heroUIDs[seat - 1] : -1;
    ShowSeat(isOpen, player.mMyHeroInfos.Find(mHeroUid));
}

void CabinBuildOnWarItem::OnWarHero() { mButtonClickAction(mHeroUid); }

void CabinBuildOnWarItem::lockBtn() {
    auto* first = ShipBuild->GetShipBuildData(mShipBuildType, 1);
    if (first)
        ApiHelper::Tip(Translated(
            "{name}达到{level}级解锁",
            {{"name", Translated(first->Name)}, {"level", ShipBuild->GetUnlockLv(mShipBuildType, mSlotIndex, 0)}}));
}
