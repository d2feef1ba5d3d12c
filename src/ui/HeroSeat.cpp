/*
 * Shows a seat by switching three signs and filling its goods cell; a locked seat looks empty even
 * if a hero is given.
 */
#include "HeroSeat.h"

#include "GoodsItem.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"

COMPONENT(HeroSeat)

void HeroSeat::ShowSeat(bool isOpen, const HeroBaseInfo* hero) {
    mLockSignObj->SetActive(!isOpen);
    mEmptySignObj->SetActive(isOpen && !hero);
    mChangeSignObj->SetActive(isOpen && hero);
    if (isOpen && hero) {
        // The cell keeps shared ownership, so it gets a copy and does not depend on the caller's
        // hero.
        mGoodItem->InitRole(std::make_shared<HeroBaseInfo>(*hero), false);
        mGoodItem->HeroShowStarObj(false);
    } else {
        mGoodItem->SetNoGood();
        // Must come after SetNoGood, which hides the outline.
        mGoodItem->SetHaveHeroState(false);
    }
}
