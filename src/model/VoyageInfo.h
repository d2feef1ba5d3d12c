#pragma once
// What the player finds on the way: treasures, chance events, dungeons.

#include "Prelude.h"

enum class ChapterState { None, WaitEnd };
ENUM_NAMES(ChapterState, None, WaitEnd)

struct TreasureInfo {
    std::string ID;
    int level = 0;
    int64_t exp = 0;
    FIELDS(ID, level, exp)
};

struct TrainEventInfo {
    int64_t eventUID = 0;
    int eventID = 0;
    int rewardType = 0;
    FIELDS(eventUID, eventID, rewardType)
};

struct DungeonInfo {
    int typeID = 0;
    int unlockDiff = 0;                   // the hardest that is open, from 1
    int entryTimes = 0;                   // today
    int waveTimes = 0, maxWaveTimes = 0;  // the best at this difficulty
    FIELDS(typeID, unlockDiff, entryTimes, waveTimes, maxWaveTimes)
};
