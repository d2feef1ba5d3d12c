/*
 * Reads a sailor's name, quality and star from the Hero table at each call; the save keeps none of
 * them.
 */
#include "model/HeroBaseInfo.h"

#include "StaticData/StaticHero.h"
#include "engine/store/Archive.h"

SAVED_RECORD(HeroBaseInfo)
SAVED_RECORD(MyHeroInfo)

std::optional<HeroProperty> HeroBaseInfo::GetRealData() const {
    auto* row = StaticDataInterface::Hero->GetData(heroID);
    if (!row) return std::nullopt;
    return HeroProperty{row->Name, row->Quality, row->Star};
}
