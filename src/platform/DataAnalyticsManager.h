#pragma once
// Reports what happens in the game, so that its makers see where players get stuck.

#include "model/GoodsInfo.h"
#include "model/PropChannelType.h"

enum class DataGameInitSetp {
    SDKInit = 1,
    FinsihedLoadRes = 3,
    LoadStaticData = 4,
    Login = 5,
    LoadSaveData = 7,
    InitUserData = 8,
    EnterMain = 10
};
ENUM_NAMES(DataGameInitSetp, SDKInit, FinsihedLoadRes, LoadStaticData, Login, LoadSaveData, InitUserData, EnterMain)

namespace DataAnalyticsManager {

void OnGameInit(DataGameInitSetp step, int64_t duration);  // milliseconds
void OnLoginEvent();
void OnGuideEvent(int groupId, int index, const std::string& desc);  // a step of a lesson is done
void OnRewardVideoButtonClick(const std::string& adPosition);
void DiamondChange(const std::string& changePosition, int64_t changeNum, int64_t curNum);
void TaskMainThread(const std::string& taskID, const std::string& description);  // a main task is done

// What the player owns and does. Of props only the resources are reported.
void UpdateProps(const std::string& propsID, int64_t count, PropChannelType channel);
void HeroGet(const std::string& heroTypeID, bool isNew, PropChannelType channel);
void HeroUpgrade(const std::string& heroTypeID, int level);
void HeroUpgradeStar(const std::string& heroTypeID, int star);
void DrawCard(int times);
void GetGun(const std::string& gunID, int aptitude, int quality, int aptitudeScore);
void DrawGun(int roomID, bool isAdRefresh);
void CannonUpgrade(int slotIndex, int level);
void GetCollection(const std::string& collectionID, int level);
void CabinBuildStartProuction(const std::string& collectionID, int level);
void OpenBaoTu(GoodsType rewardType);
void ShipPromotion(int stage);
void StartBattle(int levelID, int64_t fightPower);
void EndBattle(int levelID, int64_t fightPower, bool isWin);
void StartChallageBattle(int levelID, int64_t fightPower);
void SelectIsLand(const std::string& eventName);  // where the compass leads
void PopEvent(int eventID, bool isAccepted);      // a chance event on board

// The fleet. pcount is how many time props were used.
void FleetLevelUp(int level);
void FleetShipLevelUp(int slot, int level);
void FleetQuicklyEndLevelUp(int slot, int64_t pcount);
void FleetStartReconnaissance(int slot);
void FleetQuicklyEndReconnaissance(int slot, int64_t pcount);
void FleetStartDispatch(int slot);
void FleetQuicklyEndDispatch(int slot, int64_t pcount);
void FleetWorkShipReceiveReward(int slot);
void FleetStartMake(int slot, const std::string& formulasID);
void FleetStartTech(int slot, const std::string& technologyID);
void FleetQuicklyEndTech(const std::string& technologyID, int64_t pcount);
void FleetStartRecruit(int slot);
void FleetQuicklyEndRecruit(int slot, int64_t pcount);
void FleetStartAlchemy(int slot);
void FleetStartTrade(int slot, const std::string& orderID);
void FleetQuicklyEndTrade(int slot, int64_t pcount);
void FleetStartSupervisor(int slot);

}  // namespace DataAnalyticsManager
