/*
 * Searches the hero cards by kind or by quality and chapter. The badge count goes through the kind
 * lookup, so it comes from the first card of that kind.
 */
#include "StaticHeroCard.h"

#include "core/helpers/RandomHelper.h"

const Static_HeroCard_t* StaticHeroCard::GetHeroCardDataByHeroType(std::string_view heroTypeID) const {
    return FirstWhere([&](auto& row) { return row.HeroTypeID == heroTypeID; });
}

const Static_HeroCard_t* StaticHeroCard::GetRandomHeroCardDataByQuality(int quality, int unlockChapter) const {
    return RandomHelper::RandomItem(
        Where([&](auto& row) { return row.HeroQuality == quality && row.UnlockChapter <= unlockChapter; }));
}

int64_t StaticHeroCard::GetHeroBadgeCountByHeroTypeID(std::string_view heroTypeID) const {
    auto* card = GetHeroCardDataByHeroType(heroTypeID);
    // A kind without a card gives 0.
    return card ? card->BreakHeroBadgeCount : 0;
}
