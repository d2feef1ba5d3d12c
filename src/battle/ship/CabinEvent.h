#pragma once
// Work that comes up at a cabin of the ship, again and again: steering, cooking, fishing, taking things apart. The
// player's taps and one sailor charge it until it is done.

#include <memory>
#include <string>

class BattleCrewObjectData;

struct CabinEvent {
    bool mIsNeed = false;
    float mCurClickNum = 0, mNeedClickNum = 100;
    float mTimer = 0;  // until it comes up again
    std::string mId;   // what is worked on, a row of the table Drift
    std::weak_ptr<BattleCrewObjectData> mCrew;
    bool IsFree() const { return mIsNeed && mCrew.expired(); }
};
