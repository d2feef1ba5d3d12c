#pragma once
// Where to get what is missing.

#include "Table.h"

enum class GetPropType {
    None,
    ShipPart,
    RareAnimals,
    Qizhen,
    Botany,
    SeaMap,
    Gold,
    Wood,
    Food,
    TelechonPoint,
    HeroPart,
    HeroBadge
};
ENUM_NAMES(GetPropType, None, ShipPart, RareAnimals, Qizhen, Botany, SeaMap, Gold, Wood, Food, TelechonPoint, HeroPart,
           HeroBadge)

struct Static_GetFunction_t {
    int Id = 0;             // GetPropType
    std::string GetType;    // kinds of sources, 1 to 9
    std::string GetTypeID;  // the place in each source
    FIELDS(Id, GetType, GetTypeID)
};

class StaticGetFunction : public KeyedTable<"GetFunction", &Static_GetFunction_t::Id> {
  public:
    const Row* GetFunctionData(int functionID) const { return Find(functionID); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticGetFunction> GetFunction;
}
