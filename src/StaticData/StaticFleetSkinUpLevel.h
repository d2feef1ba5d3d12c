#pragma once
// The levels of skins, from 0. A row holds the experience that the next level needs.

#include "Table.h"

struct Static_FleetSkinUpLevel_t {
    int LevelID = 0;
    int64_t Exp = 0;
    int EquipCount = 0;
    std::string Remark;
    FIELDS(LevelID, Exp, EquipCount, Remark)
};

class StaticFleetSkinUpLevel : public KeyedTable<"FleetSkinUpLevel", &Static_FleetSkinUpLevel_t::LevelID> {
  public:
    const Static_FleetSkinUpLevel_t* GetFleetSkinLevel(int level) const { return Find(level); }
    int GetFleetSkinMaxLevel() const { return LastKey(); }
    bool FleetSkinIsMaxLevel(int level) const { return level >= LastKey(); }
    const std::vector<const Static_FleetSkinUpLevel_t*>& GetAllData() const { return mRows; }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticFleetSkinUpLevel> FleetSkinUpLevel;
}
