#pragma once
// The fights that wait on the route, by chapter.

#include "Table.h"

struct Static_SailEventLevel_t {
    int Id = 0;  // the chapter
    std::string BattleLevelID, EliteBattleLevelID;
    FIELDS(Id, BattleLevelID, EliteBattleLevelID)
};

class StaticSailEventLevel : public KeyedTable<"SailEventLevel", &Static_SailEventLevel_t::Id> {
  public:
    // One at random for that chapter; 0 when there is none. Battle type 1 is a common fight, any other an elite one.
    int GetBattleLevel(int chapterID, int battleType) const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticSailEventLevel> SailEventLevel;
}
