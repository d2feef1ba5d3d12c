#include "StaticHeroUpLevel.h"

#include <algorithm>

int StaticHeroUpLevel::GetCurMaxLv(int chapterID) const {
    // A hero may reach the first closed level, but not leave it.
    auto* closed = FirstWhere([&](auto& row) { return row.UnlcokChapterID > chapterID; });
    if (closed) return closed->LevelID;
    return mRows.empty() ? 1 : GetMaxLv();
}

std::vector<const Static_HeroUpLevel_t*> StaticHeroUpLevel::GetHeroDataByBeforeLevel(int level) const {
    return {mRows.begin(), std::ranges::find_if(mRows, [&](auto* row) { return row->LevelID >= level; })};
}
