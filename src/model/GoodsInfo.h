#pragma once
// Something that can be granted, paid or shown as an icon: so many of this kind with this id.

#include "Prelude.h"

enum class GoodsType {
    None,
    Props,
    Hero,
    Treasure,
    Salvage,
    Collection,
    ShipPart,
    FleetSkin,
    FleetShip = 10,
    Other = 99
};
ENUM_NAMES(GoodsType, None, Props, Hero, Treasure, Salvage, Collection, ShipPart, FleetSkin, FleetShip, Other)

struct GoodsInfo {
    GoodsType type = GoodsType::None;
    std::string ID;     // in the table of its kind
    int64_t count = 0;  // the level of a collectible
    // "heroInfo": the std::shared_ptr<HeroBaseInfo> of a hero; "Attributes": the AttributeMap of a ship part.
    OrderedMap<std::string, Value> parameters;
    FIELDS(type, ID, count, parameters)
};
using GoodsList = std::vector<GoodsInfo>;

// How an action answers; see actions/Answers.h.
using Callback = Action<int>;
using GoodsCallback = Action<int, GoodsList>;  // and what the player has received
