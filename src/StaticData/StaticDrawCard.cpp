/*
 * Answers questions about the box entries by filtering the rows, with goods told apart from heroes
 * by kGoods.
 */
#include "StaticDrawCard.h"

#include "core/helpers/RandomHelper.h"

// The group plays no part here, so an entry from any group can be the answer.
const Static_DrawCard_t* StaticDrawCard::GetDrawDataByType(int type) const {
    return FirstWhere([&](auto& row) { return row.Type == type; });
}

std::vector<const Static_DrawCard_t*> StaticDrawCard::GetAllDatas(int group) const {
    return Where([&](auto& row) { return row.Group == group; });
}

const Static_DrawCard_t* StaticDrawCard::GetRandomPropList(int chapterID, int group) const {
    // Weight isn't handed to the draw. An entry with AppearStartChapterID 5 can come from chapter
    // 5 on.
    return RandomHelper::RandomItem(Where(
        [&](auto& row) { return row.Type == kGoods && row.Group == group && row.AppearStartChapterID <= chapterID; }));
}

std::vector<const Static_DrawCard_t*> StaticDrawCard::GetFloorDatas() const {
    return Where([](auto& row) { return row.Floors > 0; });
}

OrderedMap<int, int> StaticDrawCard::GetAllHeroDatas() const {
    OrderedMap<int, int> counts;
    // Goods are left out because their Type, 99, is no hero quality.
    for (auto* row : mRows)
        if (row->Type != kGoods) counts.Add(row->Type, row->BadgeHeroQualityCount);
    return counts;
}
