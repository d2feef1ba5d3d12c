/*
 * Keeps the ships by their text ID and hands them out one at a time, by quality or all together.
 */
#pragma once
// The fleet ships to collect, as the handbook shows them.

#include "Table.h"

struct Static_FleetShip_t {
    std::string ID;
    int Quality = 0;
    std::string Name, Module, SmallIcon, BigIcon;
    int Score = 0;
    std::string Skill, Sources, Remarks;
    FIELDS(ID, Quality, Name, Module, SmallIcon, BigIcon, Score, Skill, Sources, Remarks)
};

class StaticFleetShip : public KeyedTable<"FleetShip", &Static_FleetShip_t::ID> {
  public:
    const Static_FleetShip_t* GetFleetShip(std::string_view fleetShipID) const { return Find(fleetShipID); }
    // Gives pointers to rows, not copies, so the caller doesn't own them. A quality that no ship
    // has gives an empty list.
    std::vector<const Static_FleetShip_t*> GetFleetShipByQuality(int quality) const {
        return Where([&](auto& row) { return row.Quality == quality; });
    }
    const auto& GetAllDatas() const { return mDatas; }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticFleetShip> FleetShip;
}
