#pragma once
// The crew: sailors join, rise, and find their place on deck.

#include "Answers.h"
#include "model/HeroBaseInfo.h"

namespace ApiHelper {

// A sailor whose kind is aboard already becomes a card of that kind. Nothing for an unknown one.
GoodsList AddMyHero(const std::string& heroTypeID);
GoodsList AddMyHero(const HeroBaseInfo& hero);
// Gives the sailor a free place on deck; with -1 any sailor who has none yet.
void CheckAutoOnWarHero(int64_t heroUID);

// Whether the next level or star is open and the player can pay for it.
bool HeroCanUpLevel(const HeroBaseInfo& hero);
bool HeroCanUpStar(const HeroBaseInfo& hero);
void ChangeHeroIsNotNew(int64_t heroUID);
void UpLevelHero(int64_t heroUID, const Callback& callBack = nullptr);
void UpStarHero(int64_t heroUID, const GoodsCallback& callBack = nullptr);
// Back to level 1; the price of the levels is paid back.
void ReBronMyhero(int64_t heroUID, const GoodsCallback& callBack = nullptr);

}  // namespace ApiHelper
