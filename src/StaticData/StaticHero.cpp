/*
 * Answers questions about a hero kind by collecting its rows and then picking, converting or
 * summing them. GetDataByHeroID does the collecting for most of the others, while GetNextHeroData
 * follows NextID from a single row.
 */
#include "StaticHero.h"

#include <algorithm>

const Static_Hero_t* StaticHero::GetNextHeroData(std::string_view heroID) const {
    auto* row = Find(heroID);
    return row ? Find(row->NextID) : nullptr;
}

std::vector<const Static_Hero_t*> StaticHero::GetDataByHeroID(std::string_view heroTypeID) const {
    return Where([&](auto& row) { return row.HeroTypeID == heroTypeID; });
}

std::vector<std::string> StaticHero::GetDataIDByHeroID(std::string_view heroTypeID) const {
    return Column(GetDataByHeroID(heroTypeID), &Row::ID);
}

std::vector<std::string> StaticHero::GetHeroStarAttrs(std::string_view heroTypeID) const {
    return Column(GetDataByHeroID(heroTypeID), &Row::StarText);
}

const Static_Hero_t* StaticHero::GetDataByTypeID(std::string_view heroTypeID) const {
    return FirstWhere([&](auto& row) { return row.HeroTypeID == heroTypeID; });
}

const Static_Hero_t* StaticHero::GetMinStarDataByHeroID(std::string_view heroTypeID) const {
    auto rows = GetDataByHeroID(heroTypeID);
    // The empty check must come first: min_element returns the end of an empty vector, which can't
    // be dereferenced.
    return rows.empty() ? nullptr : *std::ranges::min_element(rows, {}, &Row::Star);
}

const Static_Hero_t* StaticHero::GetCurLastHero(std::string_view heroTypeID) const {
    auto rows = GetDataByHeroID(heroTypeID);
    return rows.empty() ? nullptr : *std::ranges::max_element(rows, {}, &Row::Star);
}

int StaticHero::GetHeroMaxStarByHeroTypeID(std::string_view heroTypeID) const {
    auto* row = GetCurLastHero(heroTypeID);
    // A kind without rows gives 1, and so does one whose highest star is 0.
    return row ? std::max(row->Star, 1) : 1;
}

int64_t StaticHero::GetHeroUpMaxStarUsePropCount(std::string_view heroTypeID, int startStar) const {
    int64_t count = 0;
    // The row of startStar counts too, as it holds the price of the next star: with 10, 20 and 30
    // at stars 1, 2 and 3, a start of 2 gives 50.
    for (auto* row : GetDataByHeroID(heroTypeID))
        if (row->Star >= startStar) count += Utils::LongParseByString(row->UsePropCounts);
    return count;
}

std::vector<const Static_Hero_t*> StaticHero::GetAllDatas() const {
    // Compares addresses, so a row stays only if it is the very one that the lookup finds first
    // for its kind.
    return Where([&](auto& row) { return GetDataByTypeID(row.HeroTypeID) == &row; });
}
