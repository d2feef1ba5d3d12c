#pragma once
// What sailors are worth and where they work, and the draws through which new ones come.

#include "StaticData/HeroJobType.h"
#include "StaticData/ShipBuildType.h"
#include "model/GoodsInfo.h"
#include "model/HeroBaseInfo.h"

struct Static_DrawCard_t;
struct Static_Hero_t;

namespace GameFunction {

// --- Abilities. heroID is a row of the table Hero: a kind of sailor at one star.
float GetHeroGunnery(std::string_view heroID, int heroLv);
float GetHeroCraft(std::string_view heroID, int heroLv);
float GetHeroIntelligence(std::string_view heroID, int heroLv);
float GetHeroBaseAttribute(std::string_view heroID, int heroLv, JobNeedAttrType jobType);
// What an ability brings in a job; AverageValue asks for the job's gain from all three together.
float GetHeroEffectAttribute(std::string_view heroID, int heroLv, HeroJobType jobType, JobNeedAttrType needJbType);
float GetHeroPower(std::string_view heroID, int lv);
float GetHeroPower(const HeroBaseInfo& hero);
std::string GetHeroAttackSpeedDes(int attackSpeed);  // coloured
Colour GetJobTypeColor32(HeroJobType job);

// --- Places. In a cabin or at the head of a fleet ship.
bool HeroIsOnShipBuild(int64_t uid);
std::vector<int64_t> GetHeroNotOnShipBuild();
ShipBuildType HeroOnShipBuildType(int64_t uid);  // Fleet for a fleet ship
std::vector<int64_t> GetShipBuildOnWarHeroUIDs(ShipBuildType buildType);
// How well they fit a cabin: first by their skill, then by the ability that its job needs. The higher, the better.
int HeroSkillIsAbountShipBuild(int64_t uid, ShipBuildType buildType);
float HeroAttrIsAboutShipBuild(int64_t uid, ShipBuildType buildType);

// --- Kinds of sailors (heroTypeID)
bool HeroIsMaxStar(std::string_view heroTypeID);
// Another copy of those who are turns into badges.
bool IsHeroComplete(std::string_view heroTypeID);
// What an offer brings: the sailor's name, or how many badges.
std::string GetHeroOfferName(const Static_Hero_t& row);
// Owned ones of a quality that badges can buy, drawn without repeats; a count of -1 stands for all.
std::vector<std::string> GetHeroIDOnMyHerosByQuality(int quality, int count);
// A new offer for the badge exchange, of sailors who are not complete while there are any.
std::vector<std::string> GetHeroBadgeShopInfos();

// --- Draws. "" when nothing can come out.
std::string GetHeroDropIDOnShopBox();  // a key of the table HeroCard
int GetSeaMapDropIDScore();
std::string GetSeaMapDropIDOnShopBox();
std::vector<std::string> DrawSeaMaps(size_t count);  // different ones while there are enough

// What a draw may bring in the player's chapter: 1 is the shop's group, 2 that of the fleet.
std::vector<const Static_DrawCard_t*> GetDrawCards(int group);
enum class ShopDrowBoxType { None, Share, Fleet };
// One draw from the hero box; its caller counts it. Goods of the type None when nothing can come out.
GoodsInfo GetDrawCardHeroID(ShopDrowBoxType drawType);

}  // namespace GameFunction
