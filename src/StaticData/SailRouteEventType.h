/*
 * Numbers what can happen on the route from None, 0, to ChapterFinish, 22, without gaps.
 */
#pragma once
// What a ship can meet on its route.

#include "Prelude.h"

// The numbers come from the order alone, so a kind put in the middle renumbers those after it.
enum class SailRouteEventType {
    None,
    Battle,
    EliteBattle,
    Pub,
    Trade,
    Market,
    Tribe,
    Island,
    Altar,
    BattleBoss,
    BoxIsland,
    ReceiveSalvageReward,
    DriftingGroup,
    SanXianGuiDong,
    HuangJinKuangGong,
    FoodField,
    DiamondField,
    WoodField,
    PuzzleSeaMap,
    RescueBoat,
    CatchAnimal,
    CutGrass,
    ChapterFinish
};
// A second list, kept by hand in step with the enum.
ENUM_NAMES(SailRouteEventType, None, Battle, EliteBattle, Pub, Trade, Market, Tribe, Island, Altar, BattleBoss,
           BoxIsland, ReceiveSalvageReward, DriftingGroup, SanXianGuiDong, HuangJinKuangGong, FoodField, DiamondField,
           WoodField, PuzzleSeaMap, RescueBoat, CatchAnimal, CutGrass, ChapterFinish)
