/*
 * Finds a puzzle by its ID or draws one by weight.
 */
#pragma once
// The torn sea maps to put together.

#include "Table.h"
#include "core/helpers/RandomHelper.h"

struct Static_Puzzle_t {
    std::string ID;
    int Column = 0, Row = 0;
    std::string FinishRewardTypes, FinishRewardID, FinishRewardCounts;
    int DisruptedCount = 0, Weight = 0;
    FIELDS(ID, Column, Row, FinishRewardTypes, FinishRewardID, FinishRewardCounts, DisruptedCount, Weight)
};

class StaticPuzzle : public KeyedTable<"Puzzle", &Static_Puzzle_t::ID> {
  public:
    const Row* GetPuzzleData(std::string_view puzzleID) const { return Find(puzzleID); }
    const Row* GetRandomPuzzle() const {
        // Column and Row mean the table's helper and row type here, not the puzzle's fields of the
        // same names. Both arguments follow the order of Rows(), so each weight meets its own
        // puzzle.
        return RandomHelper::RandomItemByWeights(Rows(), Column(Rows(), &Row::Weight));
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticPuzzle> Puzzle;
}
