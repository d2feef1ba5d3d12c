/*
 * Shows only the ways that are already unlocked, and turns a tap into a dialog name with its
 * parameters for the registered action. Register has to come before the first tap, since
 * ButtonClick calls mJumpAction directly.
 */
#include "UpMySelf.h"

#include "core/Dialogs.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/EntryType.h"
#include "rules/Unlock.h"

COMPONENT(UpMySelf)

void UpMySelf::Started() {
    mGunUpObj->SetActive(GameFunction::IsUnlockGun(false));
    mShipBuildObj->SetActive(GameFunction::IsUnlockBuild(false));
    mHero->SetActive(GameFunction::IsUnlockCrew(false));
    mTreasure->SetActive(GameFunction::IsUnlockFunctionTreasure(false));
    mGunFind->SetActive(GameFunction::IsUnlockFunctionGunTechnology(false));
    mShipPart->SetActive(GameFunction::IsUnlockShipPart(false));
}

void UpMySelf::ButtonClick(std::string key) {
    if (key == "GunUp") mJumpAction(Constant::GunDialog, {});
    if (key == "ShipBuild") mJumpAction(Constant::BuildShipDialog, {});
    if (key == "Hero") mJumpAction(Constant::MyHerosDialog, {{"Type", EntryType::Normal}});
    if (key == "Treasure") mJumpAction(Constant::TreasureDialog, {});
    // Opens the same dialog as ShipBuild; the shipPart parameter tells the two apart.
    if (key == "ShipPart") mJumpAction(Constant::BuildShipDialog, {{"shipPart", true}});
    if (key == "GunFind") mJumpAction(Constant::BuyGunDialog, {});
}
