#pragma once
// The time that the player cannot move: the device's clock, corrected by what time servers on the network say. Whoever
// grants something for time that has passed asks first whether it is safe.

#include <memory>

#include "CustomBehaviour.h"

class WorldTimeManager : public CustomBehaviour, public SingleComponent<WorldTimeManager> {
  public:
    // Milliseconds since 1970 UTC; the device's own time while nothing better is known.
    static int64_t TimestampNow();
    // A phone without power for long begins at 1970. No record is as old as that.
    static bool IsPlausible(int64_t time) { return time >= 1'577'836'800'000; }  // from 2020 on
    // False from each return to the game until a server has answered again, and while the clock can't be right.
    static bool IsWorldTimeSafe();

    // Seconds by which the developer panel has moved the time on.
    void AddGMOffLineTime(int offLine);
    int GetGMOffLineTime() const { return _addGMOffLineTime; }

    // Asks all servers at once and takes the first answer. The corrected time, or 0 when none came.
    engine::Task<int64_t> GetWorldTime();
    // Asks until there is an answer; after each failure the player confirms that it should go on.
    engine::Task<> UpdateWorldTime();

    void Created() override;
    void Started() override;

  private:
    struct Cycle;
    engine::Task<> Query(std::string server, std::shared_ptr<Cycle> cycle);

    std::shared_ptr<Cycle> mCycle;  // the queries under way, or null
    bool mWorldTimeValid = false;
    int64_t mOffsetTime = 0;  // network time minus device time, milliseconds
    int _addGMOffLineTime = 0;
};
