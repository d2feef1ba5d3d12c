#pragma once
// How far the player has come with a treasure. Its shards are the prop with its id.

#include <algorithm>
#include <string>

struct TreasureProgress {
    explicit TreasureProgress(const std::string& treasureID);
    int level = 0;                   // 0: not found yet
    int64_t shards = 0, needed = 0;  // for the next level
    bool isMax = false;

    bool CanUpLevel() const { return !isMax && shards >= needed; }
    float Share() const { return isMax || needed <= 0 ? 1 : std::min(float(shards) / float(needed), 1.f); }
    std::string Text() const;  // "3/8"
};
