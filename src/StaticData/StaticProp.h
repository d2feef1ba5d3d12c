#pragma once
// Everything that is counted in the hold: currencies, shards, vouchers, boxes, bonus cards.

#include "Table.h"

// Behind each: what Parameter and Parameter2 hold.
enum class PropType {
    None = 0,
    Prop = 1,
    Ticket = 2,
    TimeGold = 101,  // 101 to 106: for how long the goods of the current chapter's income are given
    TimeWood = 102,
    TimeFood = 103,
    TimeDiamond = 104,
    TimeTechnology = 105,
    TimePinion = 106,
    HeroSuiPian = 300,
    TreasureSuiPian = 301,
    Cargo = 302,
    ResearchMaterials = 303,
    Attribute = 401,              // attribute types; their values
    GunTechnology = 501,          // the gun
    CollectionBoxByAnimal = 601,  // 601 to 603: the BoxType of the collectibles inside
    CollectionBoxByPlant = 602,
    CollectionBoxByTreasure = 603,
    ShipPart = 701,  // its quality
    ShipPart2 = 702,
    RandomHero = 801,  // their quality; hero kinds that never come
    FleetShip = 802,   // the ship
};
ENUM_NAMES(PropType, None, Prop, Ticket, TimeGold, TimeWood, TimeFood, TimeDiamond, TimeTechnology, TimePinion,
           HeroSuiPian, TreasureSuiPian, Cargo, ResearchMaterials, Attribute, GunTechnology, CollectionBoxByAnimal,
           CollectionBoxByPlant, CollectionBoxByTreasure, ShipPart, ShipPart2, RandomHero, FleetShip)

struct Static_Prop_t {
    std::string Id, Name;
    int Type = 0;           // PropType
    int GetFunctionID = 0;  // the row of GetFunction that tells where to find more
    int Quality = 0, Star = 0;
    std::string Parameter, Parameter2;
    int DiamondPrice = 0;
    int IsShowReward = 0;  // 0: is shown among rewards; 1: isn't
    std::string SmallIcon, BigIcon, Des, Remark;
    FIELDS(Id, Name, Type, GetFunctionID, Quality, Star, Parameter, Parameter2, DiamondPrice, IsShowReward, SmallIcon,
           BigIcon, Des, Remark)
};

class StaticProp : public KeyedTable<"Prop", &Static_Prop_t::Id> {
  public:
    const Static_Prop_t* GetProps(std::string_view propsID) const { return Find(propsID); }
    std::vector<const Static_Prop_t*> GetAllDatasByType(PropType type) const {
        return Where([&](auto& row) { return row.Type == int(type); });
    }
    std::vector<const Static_Prop_t*> GetPropsByTypeAndQuality(PropType type, int quality) const {
        return Where([&](auto& row) { return row.Type == int(type) && row.Quality == quality; });
    }
    const auto& GetAllDatas() const { return mDatas; }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticProp> Props;
}
