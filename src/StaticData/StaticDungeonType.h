#pragma once
// The kinds of trials.

#include "Table.h"

struct Static_DungeonType_t {
    int Type = 0;           // DungeonsType
    int EntryTimes = 0;     // a day; 0: as often as one likes
    int UnlockLevelID = 0;  // the level that must be passed
    std::string TitleSprite, BgSprite, SmallIcon, Name, Remarks;
    FIELDS(Type, EntryTimes, UnlockLevelID, TitleSprite, BgSprite, SmallIcon, Name, Remarks)
};

class StaticDungeonType : public KeyedTable<"DungeonType", &Static_DungeonType_t::Type> {
  public:
    const Row* GetDungeonTypeTypeData(int type) const { return Find(type); }
    const OrderedMap<int, Row>& GetAllData() const { return All(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticDungeonType> DungeonType;
}
