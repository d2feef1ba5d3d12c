/*
 * Turns a total of experience into a level and the experience gathered within it. Both come from
 * the same walk through the rows in Reach, so they fit together. The sum of all costs, set by
 * Derive, serves the test for the maximum.
 */
#pragma once
// The levels of supervisors. Their experience is kept as one total, from which the level follows.

#include "Table.h"

struct Static_FleetOverwatchLevel_t {
    int ID = 0;
    float Bonus = 0;
    int64_t LevelUpExp = 0;
    int InspiritTime = 0;
    int64_t InspiritExp = 0;
    int ADTime = 0;
    int64_t ADExp = 0;
    std::string Remarks;
    FIELDS(ID, Bonus, LevelUpExp, InspiritTime, InspiritExp, ADTime, ADExp, Remarks)
};

class StaticFleetOverwatchLevel : public KeyedTable<"FleetOverwatchLevel", &Static_FleetOverwatchLevel_t::ID> {
  public:
    const Static_FleetOverwatchLevel_t* GetFleetSupervisor(int levelID) const { return Find(levelID); }
    const Static_FleetOverwatchLevel_t* GetFirtFleetSupervisorData() const { return FirstRow(); }

    // Beyond the last level's cost the last row still answers; null comes only from a table
    // without rows.
    const Static_FleetOverwatchLevel_t* GetFleetSupervisorLevel(int64_t totalExp) const {
        return Reach(totalExp).level;
    }
    int GetFleetSupervisorLevelByExp(int64_t totalExp) const;
    // What has been gathered since that level was reached.
    int64_t GetFleetSupervisorCurExp(int64_t totalExp) const { return Reach(totalExp).exp; }
    // The last level's own cost must be paid too: with costs 100 and 200, the second level begins
    // at 100, but this turns true at 300.
    bool FleetSuperbisorIsMaxLevel(int64_t totalExp) const { return totalExp >= mSupervisorTotalExp; }
    int64_t GetTotalExp() const { return mSupervisorTotalExp; }  // of all levels

  protected:
    void Derive() override;

  private:
    struct Reached {
        const Static_FleetOverwatchLevel_t* level;
        // What remains after the costs of the levels passed; beyond the last level, all that
        // exceeds the sum of costs.
        int64_t exp;
    };
    Reached Reach(int64_t totalExp) const;

    int64_t mSupervisorTotalExp = 0;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticFleetOverwatchLevel> FleetSupervisorLevel;
}
