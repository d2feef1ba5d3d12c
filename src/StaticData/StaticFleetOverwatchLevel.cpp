/*
 * Finds a supervisor's level by paying for one row after another out of the total experience, and
 * sums the same costs in Derive.
 */
#include "StaticFleetOverwatchLevel.h"

#include "core/helpers/Counts.h"

int StaticFleetOverwatchLevel::GetFleetSupervisorLevelByExp(int64_t totalExp) const {
    auto* level = GetFleetSupervisorLevel(totalExp);
    return level ? level->ID : 0;
}

void StaticFleetOverwatchLevel::Derive() {
    mSupervisorTotalExp = 0;
    for (auto* row : mRows) mSupervisorTotalExp = Counts::Plus(mSupervisorTotalExp, row->LevelUpExp);
}

StaticFleetOverwatchLevel::Reached StaticFleetOverwatchLevel::Reach(int64_t totalExp) const {
    for (auto* row : mRows) {
        // With costs 100 and 200, a total of 150 gives the second row and 50 left over; exactly
        // 100 gives the second row and 0.
        if (totalExp < row->LevelUpExp) return {row, totalExp};
        totalExp -= row->LevelUpExp;
    }
    return {LastRow(), totalExp};
}
