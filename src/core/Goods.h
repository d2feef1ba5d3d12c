/*
 * Gives the ids used in code as compile-time strings, so that a misspelt name fails to compile
 * instead of finding nothing at run time.
 */
#pragma once
// The goods, offers and activities that code names directly.

#include <array>
#include <string_view>

namespace Constant {

// Turns the name itself into the text: SAME(TaskPoint) defines TaskPoint as "TaskPoint". Renaming
// such a constant therefore changes the id too.
#define SAME(name) inline constexpr char name[] = #name

inline constexpr char Food_ID[] = "Food";
inline constexpr char Wood_ID[] = "Wood";
inline constexpr char Gold_ID[] = "Gold";
inline constexpr char Diamond_ID[] = "Diamond";
// The views point into the arrays above and copy nothing. The size must go along with the list: a
// larger one would leave empty views at the end.
inline constexpr std::array<std::string_view, 3> AdsVip4IncludePropPct = {Food_ID, Wood_ID, Gold_ID};
inline constexpr char SeaMap_ID[] = "SeaMap";
inline constexpr char ChallengeTaskRewardPoint[] = "ChallengeRewardPoint";
SAME(TaskPoint);
SAME(ShipCompassTicket);
SAME(TechnologyPoint);
SAME(Pinion);
SAME(OnlineTimePoint);
SAME(FishingRod);
SAME(GoFishingTaskPoint);
inline constexpr char MinTimeProp_ID[] = "MinTimeProp";
inline constexpr char HeroBadge_ID[] = "HeroBadge";
inline constexpr char Pinion_ID[] = "Pinion";
inline constexpr char Active_Online[] = "OnLine";
inline constexpr char Active_GoFishing[] = "GoFishing";
inline constexpr char Active_HeroScore[] = "HeroScore";
inline constexpr char OrangeHeroVoucher_ID[] = "OrangeHeroVoucher";
inline constexpr char RedHeroVoucher_ID[] = "RedHeroVoucher";
inline constexpr char GachaPoints_ID[] = "GachaPoints";
inline constexpr char OptionalSkin_ID[] = "OptionalSkin";
// The same text as GachaPoints_ID, under a second name; a change of the id has to be made in both.
SAME(GachaPoints);
SAME(AdsVip1);
SAME(AdsVip2);
SAME(FreeGift);
inline constexpr char AdsSkipTimes[] = "AdsSkip";
inline constexpr char BattlePassVIP[] = "BattlePass";

#undef SAME

}  // namespace Constant
