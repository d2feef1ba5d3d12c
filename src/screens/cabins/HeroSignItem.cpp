/*
 * Marks one seat of a cabin as free, or as opening with the next level. Init works out the state
 * from the cabin's level and crew, and keeps mOpensNext for ButtonClick, which opens either the
 * quick build window or the cabin.
 */
#include "HeroSignItem.h"

#include "CabinBuildCommonMsg.h"
#include "StaticData/StaticShipBuild.h"
#include "core/Dialogs.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Cabins.h"
#include "ui/DialogManager.h"

COMPONENT(HeroSignItem)

void HeroSignItem::Init(ShipBuildType shipBuildType, int seat) {
    mShipBuildType = shipBuildType;
    auto* cabin = UserModel::Instance().mShipBuildInfos.Find(shipBuildType);
    // Before it is built, the room itself tells what to do.
    int level = cabin ? cabin->buildLevel : 0;
    // -1 stands for a cabin not yet built and makes both tests below fail, so `cabin` is not read
    // when it is null.
    int needed = level > 0 ? StaticDataInterface::ShipBuild->GetUnlockLv(shipBuildType, seat, 0) : -1;
    mOpensNext = needed > 0 && needed == level + 1;
    bool canRaise = mOpensNext && GameFunction::CabinBuildIsCanUpLv(shipBuildType, true);
    // The crew fills seats from the first: with one hero aboard, seat 1 is taken and seat 2 is
    // free once its level is reached.
    bool isFree = needed >= 0 && level >= needed && int(cabin->heroUIDs.size()) < seat;
    mChuiSignObj->SetActive(canRaise);
    mLockObj->SetActive(mOpensNext && !canRaise);
    mAddHeroSignObj->SetActive(isFree);
    // Taken seats, and those that open later than the next level, show no sign at all.
    SetActive(mOpensNext || isFree);
}

void HeroSignItem::ButtonClick() {
    auto* row = StaticDataInterface::ShipBuild->GetDefaultShipBuildData(mShipBuildType);
    if (mOpensNext && row && row->BuildPageType == int(BuildPageType::Cabin))
        return DialogManager::Instance().CreateDialog(Constant::QuickBuildDialog, {{"buildType", mShipBuildType}});
    OpenCabin({mShipBuildType});
}
