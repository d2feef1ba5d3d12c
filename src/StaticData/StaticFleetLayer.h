#pragma once
// The layers of technologies. A layer opens when the levels of all technologies together reach its UnlockLevel.

#include "Table.h"

struct Static_FleetLayer_t {
    int TechLayer = 0, UnlockLevel = 0;
    std::string Remark;
    FIELDS(TechLayer, UnlockLevel, Remark)
};

class StaticFleetLayer : public KeyedTable<"FleetLayer", &Static_FleetLayer_t::TechLayer> {
  public:
    const Static_FleetLayer_t* GetFleetLayer(int id) const { return Find(id); }
    const Static_FleetLayer_t* GetLeetLayer(int techLayer) const { return Find(techLayer); }
    // The last one first, as the screen shows them.
    std::vector<const Static_FleetLayer_t*> GetFleetLayerList() const { return {mRows.rbegin(), mRows.rend()}; }
    const auto& GetAllDatas() const { return mDatas; }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticFleetLayer> FleetLayer;
}
