/*
 * Picks collectibles by kind, or draws one at random from those that a box may hold.
 */
#include "StaticCollectibles.h"

#include "core/helpers/RandomHelper.h"

std::vector<const Static_Collectibles_t*> StaticCollectibles::GetCollectibles(CollectType collectType) const {
    return Where([&](auto& row) { return row.CollectType == int(collectType); });
}

std::string StaticCollectibles::GetRewardCollectibles(int collectType, int rewardLevel, int chapterID) const {
    auto rows = Where([&](auto& row) {
        return row.CollectType == collectType && row.BoxType == rewardLevel && row.UnlockChapter <= chapterID;
    });
    // Both columns come from the same rows in the same order, so each weight meets its id.
    return RandomHelper::RandomItemByWeights(Column(rows, &Row::CollectionID), Column(rows, &Row::Weight));
}
