#pragma once
// Which features of the game are open to the player. Each is a row of the table Unlock, named by its key.

#include "Prelude.h"

namespace GameFunction {

// With isShow a toast tells the player what is missing. An unknown key is locked.
bool IsUnlockFunction(std::string_view key, bool isShow);
// What is missing, for screens that always show it; "" for an open feature.
std::string UnlockCondition(std::string_view key);
// What such texts call a fight of the story, "1-1 First Light"; "" for an unknown one.
std::string GetLevelTitle(int levelID);

inline bool IsUnlockCrew(bool isShow) { return IsUnlockFunction("FunctionCrew", isShow); }
inline bool IsUnlockShop(bool isShow) { return IsUnlockFunction("FunctionShop", isShow); }
inline bool IsUnlockFunctionDownWidget(bool isShow) { return IsUnlockFunction("FunctionDownWidget", isShow); }
inline bool IsUnlockFunctionTreasure(bool isShow) { return IsUnlockFunction("FunctionTreasure", isShow); }
inline bool IsUnlockFunctionCabinBuild(bool isShow) { return IsUnlockFunction("FunctionCabinBuild", isShow); }
inline bool IsUnlockFunctionGunTechnology(bool isShow) { return IsUnlockFunction("FunctionGunTechnology", isShow); }
inline bool IsUnlockSign(bool isShow) { return IsUnlockFunction("FunctionSignIn", isShow); }
inline bool IsUnlockFunctionWarehouse(bool isShow) { return IsUnlockFunction("FunctionWarehouse", isShow); }
inline bool IsUnlockDailyTask(bool isShow) { return IsUnlockFunction("FunctionSevenTask", isShow); }
inline bool IsUnlockFunctionMainTaskGuideHand(bool isShow) {
    return IsUnlockFunction("FunctionMainTaskGuideHand", isShow);
}
inline bool IsUnlockGun(bool isShow) { return IsUnlockFunction("FunctionGun", isShow); }
inline bool IsUnlockBuild(bool isShow) { return IsUnlockFunction("FunctionBuild", isShow); }
inline bool IsUnlockFunctionCompass(bool isShow) { return IsUnlockFunction("FunctionCompass", isShow); }
inline bool IsUnlockFunctionShipExpansion(bool isShow) { return IsUnlockFunction("FunctionShipExpansion", isShow); }
inline bool IsUnlockFunctionAutomaticSalvage(bool isShow) {
    return IsUnlockFunction("FunctionAutomaticSalvage", isShow);
}
inline bool IsUnlockFunctionEvent(bool isShow) { return IsUnlockFunction("FunctionEvent", isShow); }
inline bool IsUnlockFunctionBattleExit(bool isShow) { return IsUnlockFunction("FunctionBattleExit", isShow); }
inline bool IsUnlockFunctionBattleSkill(bool isShow) { return IsUnlockFunction("FunctionBattleSkill", isShow); }
inline bool IsUnlockFunctionGunChange(bool isShow) { return IsUnlockFunction("FunctionGunChange", isShow); }
inline bool IsUnlockFunctionAdsAssintance(bool isShow) { return IsUnlockFunction("FunctionAdsAssistance", isShow); }
inline bool IsUnlockFunctionWeather(bool isShow) { return IsUnlockFunction("FunctionWeather", isShow); }
inline bool IsUnlockFunctionDungeon(bool isShow) { return IsUnlockFunction("FunctionDungeon", isShow); }
inline bool IsUnlockFunctionFleet(bool isShow) { return IsUnlockFunction("Fleet", isShow); }
inline bool IsUnlockFunctionPreGame(bool isShow) { return IsUnlockFunction("FunctionPreGame_show", isShow); }
inline bool IsUnlockFunctionChapterReward(bool isShow) { return IsUnlockFunction("FunctionChapterReward", isShow); }
inline bool IsUnlockFunctionInvitationReward(bool /*isShow*/) { return false; }

inline bool IsUnlockFunctionPreferentialGift() { return IsUnlockFunction("PreferentialGift", false); }
inline bool IsUnlockFunctionBattlePass() { return IsUnlockFunction("BattlePass", false); }
inline bool IsUnlockFunctionVip() { return IsUnlockFunction("Vip", false); }
inline bool IsUnlockFunctionThreeDayGift() { return IsUnlockFunction("ThreeDayGift", false); }
inline bool IsUnlockFuntionPushTip() { return IsUnlockFunction("PayScroll", false); }

bool IsUnlockFunctionSeaMap(bool isShow);  // also by a rudder
bool IsUnlockShipPart(bool isShow);        // by the last stage of the ship; never shows a toast
// Privileges that are bought; with isShow the player is led to the offer.
bool IsUnlockFunctionAutoFight(bool isShow);
bool IsUnlockFunctionMultSpeed(bool isShow);

// Whether the button is there at all. Some show a feature that is still locked, and leave once it is open.
inline bool IsShowFunctionDungeon() { return IsUnlockFunction("FunctionDungeon_show", false); }
inline bool IsShowFunctionTreasure() { return IsUnlockFunction("FunctionTreasure_Show", false); }
bool IsShowFunctionFleet();
bool IsShowFunctionShipPart();
bool IsShowFunctionPreferentialGift();
bool IsShowFunctionThreeDayGift();

// As a function without arguments, for tables: Unlocked<IsUnlockShop>.
template <bool (*isOpen)(bool)>
bool Unlocked() {
    return isOpen(false);
}

// The last chapter is won. It begins again and again.
bool IsEverySeaCleared();
// Whether the chapter is explored far enough for this fight.
bool IsUnlockLevelID(int levelID, bool isShow);
int GetLevelIdRequireExplore(int levelID);
// Every gift for an opened feature has been taken.
bool IsGetAllPreGameReward();

}  // namespace GameFunction
