/*
 * Answers questions about trials from their rows, by ID or by kind. An unknown ID is no error: it
 * gives null or an empty list.
 */
#include "StaticDungeon.h"

#include "rules/Goods.h"

std::vector<int> StaticDungeon::GetDungeonIDsByTypeAndDiff(int type, int unlockDiff) const {
    // The limit itself is excluded: with unlockDiff 3, difficulties 1 and 2 count but 3 doesn't.
    return Column(Where([&](auto& row) { return row.Type == type && row.Difficult < unlockDiff; }), &Row::ID);
}

int StaticDungeon::GetDungeonRewardByStage(int dungeonTypeID, int unlockDiff) const {
    int stages = 0;
    // Find needs no null check, since these IDs come from the table's own rows. A RewardStage of
    // "1;5;9" adds 3.
    for (int id : GetDungeonIDsByTypeAndDiff(dungeonTypeID, unlockDiff))
        stages += int(Split(Find(id)->RewardStage, ';').size());
    return stages;
}

const Static_Dungeon_t* StaticDungeon::GetUpDungeonData(int id) const {
    auto* row = Find(id);
    const Row* before = nullptr;
    // The order of the rows decides what comes before, not Difficult. For an unknown id row is
    // null, so the loop runs out and gives null.
    for (auto* other : Rows()) {
        if (other == row) return before;
        if (row && other->Type == row->Type) before = other;
    }
    return nullptr;
}

const std::vector<int64_t>& StaticDungeon::GetDungenoRePower(int id) const {
    // Static, because the method returns a reference that must outlive the call.
    static const std::vector<int64_t> none;
    auto* row = Find(id);
    return row ? row->RecommendFightPower : none;
}

const std::vector<int>& StaticDungeon::GetDungenoWaveIndexs(int id) const {
    static const std::vector<int> none;
    auto* row = Find(id);
    return row ? row->WaveIndex : none;
}

std::vector<GoodsInfo> StaticDungeon::GetRewardInfos(int id) const {
    auto* row = Find(id);
    if (!row) return {};
    return GameFunction::GetGoodsInfo(row->SkipRewardTypes, row->SkipRewardIDs, row->SkipRewardCounts);
}
