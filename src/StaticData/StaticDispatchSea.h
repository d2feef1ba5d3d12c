/*
 * Looks up seas by their ID and logs every lookup made through GetDispatchSea.
 */
#pragma once
// The seas to which the fleet sends its transports.

#include "Table.h"

struct Static_DispatchSea_t {
    int ID = 0;
    std::string Name;
    int Unlock = 0;
    FIELDS(ID, Name, Unlock)
};

class StaticDispatchSea : public KeyedTable<"DispatchSea", &Static_DispatchSea_t::ID> {
  public:
    const Static_DispatchSea_t* GetDispatchSea(int seaID) const {
        // Logged before the search, so an ID without a row shows up in the log as well.
        LogInfo(fmt::format("GetDispatchSea seaID = {}", seaID));
        return Find(seaID);
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticDispatchSea> DispatchSea;
}
