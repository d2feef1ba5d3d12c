/*
 * Takes a snapshot of level, shards and cost from UserModel and the level table; after a change,
 * build a new one.
 */
#include "TreasureProgress.h"

#include "StaticData/StaticTranslationText.h"
#include "StaticData/StaticTreasureUpLevel.h"
#include "model/UserModel.h"

TreasureProgress::TreasureProgress(const std::string& treasureID) {
    auto& player = UserModel::Instance();
    auto* own = player.mTreasureInfos.Find(treasureID);
    level = own ? own->level : 0;
    shards = player.PropCount(treasureID);
    // The row of the present level holds the cost of the next, so level 0 gives the cost of
    // unlocking.
    auto* row = StaticDataInterface::TreasureUpLevel->GetData(level);
    needed = row ? row->Exp : 0;
    isMax = StaticDataInterface::TreasureUpLevel->IsMaxLevel(level);
}

std::string TreasureProgress::Text() const {
    return isMax ? Translated("已满级") : fmt::format("{}/{}", shards, needed);
}
