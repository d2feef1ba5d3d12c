#pragma once
// The settings of the animal hunt.

#include "Table.h"

struct Static_MiniGameAnimalCatch_t {
    int GameID = 0;
    int Time = 0;  // seconds
    int MaxEnergy = 0;
    float ReceiveEnergy = 0, UseEnergy = 0, BulletHurt = 0, BulletSpeed = 0, BulletHurtRange = 0;
    std::string Buf0;   // seconds between two bombs
    float BufHurt = 0;  // of a bomb
    std::string Buf1;   // a frenzy begins when so many seconds are left
    std::string Buf1KeepTime, AnimalCreateTime;
    std::string Buf2;  // a rush of animals begins when so many seconds are left
    std::string Buf2KeepTime;
    int TotalAnimalCount = 0;
    std::string RewardTerms;  // the share of the boss's health at which the middle reward is earned
    FIELDS(GameID, Time, MaxEnergy, ReceiveEnergy, UseEnergy, BulletHurt, BulletSpeed, BulletHurtRange, Buf0, BufHurt,
           Buf1, Buf1KeepTime, AnimalCreateTime, Buf2, Buf2KeepTime, TotalAnimalCount, RewardTerms)
};

class StaticMiniGameAnimalCatch : public ListTable<"MiniGameAnimalCatch", Static_MiniGameAnimalCatch_t> {
  public:
    // The last with that id counts.
    const Row* GetCatchAnimalData(int id) const {
        return LastWhere([&](auto& row) { return row.GameID == id; });
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticMiniGameAnimalCatch> StaticMiniGameAnimalCatch_t;
}
