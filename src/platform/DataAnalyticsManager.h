#pragma once
// Reports what happens in the game, so that its makers see where players get stuck. What the reports are called and how
// they name their values is agreed with those who read them, spelling mistakes included.

#include "AdInterface.h"
#include "EventData.h"
#include "model/GoodsInfo.h"

enum class DataGameInitSetp {
    SDKInit = 1,
    InitTime = 2,
    FinsihedLoadRes = 3,
    LoadStaticData = 4,
    Login = 5,
    LoadSaveData = 7,
    InitUserData = 8,
    EnterMain = 10
};

namespace DataAnalyticsManager {

// All of the reports below go this way. It adds what each of them tells: the time played and the advertisements
// watched.
void Report(const std::string& eventName, EventData fields = {});

void OnGameInit(DataGameInitSetp step, int64_t duration);  // milliseconds
void OnLoginEvent();
void Login(const std::string& loginType, const std::string& step, const std::string& errMsg);  // "开始", "成功", "失败"
void RequestGameData(const std::string& step, const std::string& errMsg);  // the copy of the save in the cloud
void RealName();
void OnGuideEvent(int groupId, int index, const std::string& desc);  // a step of a lesson is done
void DiamondChange(const std::string& changePosition, int64_t changeNum, int64_t curNum);
void TaskMainThread(const std::string& taskID, const std::string& description);  // a main task is done
void TaskDaliy(const std::string& taskID, const std::string& description);

// Advertisements
void OnRewardVideoRequest();
void OnRewardVideoSend(const std::string& errCode, bool isSuccess);
void OnRewardVideoButtonShow(const std::string& adPosition);
void OnRewardVideoButtonClick(const std::string& adPosition);
void OnRewardVideoShow(const std::string& adPosition);
void OnRewardVideoShowEnd(const std::string& adPosition, AdCloseType closeType, double revenue);
std::string GetPositionType(const std::string& adPosition);
std::string GetRitSceneDescribe(const std::string& adPositionType);

// What the player owns and does. Of props only the resources are reported.
void UpdateProps(const std::string& propsID, int64_t count, PropChannelType channel);
void HeroGet(const std::string& heroTypeID, bool isNew, PropChannelType channel);
void HeroUpgrade(const std::string& heroTypeID, int level);
void HeroUpgradeStar(const std::string& heroTypeID, int star);
void DrawCard(int times);
void GetGun(const std::string& gunID, int aptitude, int quality, int aptitudeScore);
void DrawGun(int roomID, bool isAdRefresh);
void CannonUpgrade(int slotIndex, int level);
void CannonTechUpgrade(const std::string& gunType, int level);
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

// What the services of others are told directly, most of it only once for each installation. One that isn't there, or
// not ready, is passed by, and hears of it the next time.
void ReportEventFacebook(const std::string& eventName, bool onlyReportFirst, const EventData& data = {});
void ReportEventFirebase(const std::string& eventName, bool onlyReportFirst, const EventData& data = {});
void ReportEventAppsflyer(const std::string& eventName, bool onlyReportFirst, const EventData& data = {});
void FirstOpen();
void FirstOpenFirebase();
void FirstOpenAppsflyer();
void TutorialCompletion();
void CompleteRegistration();
void Launch();
void OpenStroe();
void AdImpressiom(double revenue);  // US dollars

}  // namespace DataAnalyticsManager
