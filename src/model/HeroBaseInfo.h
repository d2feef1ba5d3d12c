#pragma once
// One sailor, as the player's record and rewards keep them.

#include <optional>

#include "Prelude.h"

// What screens show of a sailor's row in the table.
struct HeroProperty {
    std::string name;
    int quality = 0;
    int star = 0;
};

struct HeroBaseInfo {
    int64_t uid = 0;
    std::string heroID;  // a row of the table Hero: the kind of sailor at one star
    int level = 0;
    FIELDS(uid, heroID, level)

    // Nothing when the table has no such row.
    std::optional<HeroProperty> GetRealData() const;
};

struct MyHeroInfo : HeroBaseInfo {
    bool isNew = false;  // not looked at yet
    FIELDS(Base<HeroBaseInfo>, isNew)
};
