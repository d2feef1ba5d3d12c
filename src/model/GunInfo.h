#pragma once
// The player's guns, and the places on deck where they stand.

#include "Prelude.h"

struct GunInfo {
    int gunSlot = 0;
    int gunLevel = 0;
    std::string gunID;
    OrderedMap<std::string, bool> gunRedDic;  // by gun: this place shows a red dot for it
    FIELDS(gunSlot, gunLevel, gunID, gunRedDic)
};

struct GunBaseInfo {
    std::string gunId;
    int gunAptitude = 0;
    FIELDS(gunId, gunAptitude)
};

// With the best aptitude that was ever drawn.
struct MyGunInfo : GunBaseInfo {
    FIELDS(Base<GunBaseInfo>)
};

struct GunTechnologyInfo {
    std::string technologyID;
    int technologyLevel = 0;
    FIELDS(technologyID, technologyLevel)
};

struct GunRoomInfo {
    int roomID = 0;
    int refreshTimes = 0;
    std::vector<GunBaseInfo> offer;  // paid for, and one of them still to be taken
    FIELDS(roomID, refreshTimes, offer)
};
