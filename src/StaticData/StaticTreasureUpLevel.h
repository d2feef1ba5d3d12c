#pragma once
// The levels of treasures, from 0. A row holds the shards that the next level needs.

#include "Table.h"

struct Static_TreasureUpLevel_t {
    int LevelID = 0;
    int64_t Exp = 0;
    std::string Remark;
    FIELDS(LevelID, Exp, Remark)
};

class StaticTreasureUpLevel : public KeyedTable<"TreasureUpLevel", &Static_TreasureUpLevel_t::LevelID> {
  public:
    const Static_TreasureUpLevel_t* GetData(int level) const { return Find(level); }
    bool IsMaxLevel(int level) const { return level >= LastKey(); }
    const auto& GetAllDatas() const { return mDatas; }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticTreasureUpLevel> TreasureUpLevel;
}
