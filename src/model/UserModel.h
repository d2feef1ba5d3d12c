#pragma once
// The player's record and the only code that changes it. These operations look no further than the entry that they
// touch: costs, limits and what the player is told belong to the actions. Each marks the record as changed when it
// changes something; it is then saved with the next MSG_SAVE_DATA.

#include <algorithm>

#include "DataModel.h"
#include "core/IdGenerater.h"
#include "core/MessageManager.h"
#include "core/helpers/Counts.h"

struct Static_Task_t;

class UserModel : public DataModel, public IMessageHandler {
  public:
    // Loads the saved record when first asked for, or makes a new player's. Throws a StoreFailure if there is one that
    // this game can't read: there is no UserModel then, and so nothing is saved over it.
    static const UserModel& Instance();
    // The same, for whoever calls an operation that changes it.
    static UserModel& Writable();
    static bool Exists();

    // --- Life: UserModel.cpp
    // Once, when the tables are there: repairs, the day, and the time away.
    void Init();
    void SaveData();
    // It goes to the cloud of another account, which has no copy of it.
    void ForgetCopies() { Change(mCloudTimestamps) = {0}; }
    void MessageCallbackHandler(const std::string& route, const Value& msg) override;

    // --- The day: UserModelDay.cpp
    void CkeckDayData();
    void AddDayData(const std::string& key, Value value = true);
    void RefreshHeroBadgeShop();
    void InitGoFishingDayTask();
    void ClearActiveDayOnLineTime();

    // --- Props, crew, guns, treasures, draws, fights: UserModelGoods.cpp
    void UpdateProps(const std::string& propsID, int64_t count);
    int64_t AddMyHero(const std::string& heroID);
    int64_t AddMyHero(const HeroBaseInfo& heroInfo);
    void ChangeHeroIsNotNew(int64_t heroUID);
    void RemoveMyHero(int64_t uid);
    void UpLevelHero(int64_t uid, int addLevel);
    void UpStarHero(int64_t uid, const std::string& nextStarHeroID);
    void ReBronMyhero(int64_t heroUID);
    void AddMyGunInfo(const std::string& gunID, int aptitude);
    void UpLevelGunSlot(int slot);
    void SetGunRedDic(int slotIndex, const std::string& gunId, bool isRed);
    void ChangeGun(int slot, const std::string& gunID);
    std::vector<int> ExchangeGunRack();
    void ClearGunRoomFloorTimes(int roomID);
    void AddGunRoomFloorTimes(int roomID);
    void OfferGuns(int roomID, const std::vector<GunBaseInfo>& guns);  // none: the offer is over
    void AddPlayUnlockGunAnim(int gunCardID);
    void ClearNewGunRed(const std::string& gunID);
    void OfferTreasures(const GoodsList& treasures) { Change(mTreasureOffer) = treasures; }
    void AddTreasure(const std::string& treasureID);
    void UpLevelTreasure(const std::string& treasureID);
    void AddTreasureExp(const std::string& treasureID, int addExp);
    void OpenShopBox(ShopBoxType boxType, int times);
    void RefillShopBoxes();
    void InitShopSeaMapBox();
    void DrawCardHeroOnce();
    void DrawCardHeroMantisOnce(int quality);
    void ClearDrawCardHeroMantisTimes(int quality);
    void TenDrawCardTimes();
    void AddShopHeroShareTimes(int times);
    void StartEntryHeroBadgeShop();
    void BuyHeroBadgeShop(int slotIndex);
    void UpdateSeaMapAdCount(int count);
    void UpdateSeaMapDrop(const std::string& seaMapDropID);
    void KeepFightResult(const FightResult& result) { Change(mFightResult) = result; }  // {}: it is paid
    void MultiplyFightReward(int multiplier) { Change(mFightResult).rewardMultiplier = multiplier; }
    void NoteStoryEndSeen() { Change(mIsStoryEndSeen) = true; }
    void EndBattle(bool isWin);
    void EndBattleState();
    void StartDungeon(int type);
    void AddChallengeDungeon(int type);
    void EndDungeon(int type, int diff);
    void UpdateDuneonWaveTimes(int type, int stage);
    void ReceiveDungeonReward(int dungeonID);

    // --- Ship, cabins, collectibles, hold, compass, chance events, ship parts: UserModelShip.cpp
    void ShipBuildOnWarHero(ShipBuildType buildTypeID, int64_t myHeroUID);
    void ShipBuildOffWarHero(int64_t myHeroUID);
    void FleetSlotOffWarHero(int64_t myHeroUID);
    void CheckOffWarHeroByFunction(int64_t heroUID);
    void StartUpLevelShipBuild(ShipBuildType buildTypeID);
    void UpLevelShipBuild(ShipBuildType buildTypeID);
    void ShipUpStage();
    void ActivateShipBuildBuf(ShipBuildType buildType);
    void UpdateCabinBuildMultSpeedAdCount(int count);
    int64_t AddCollections(const std::string& collectionID, int collectionLevel);
    void SellCollection(int64_t collectionUID);
    void ShipBuildOnWearCollection(ShipBuildType buildTypeID, int collectSlotIndex, int64_t collectUID);
    void ShipBuildOffWearCollection(ShipBuildType buildTypeID, int collectSlotIndex);
    void ShipBuildCollectiblesStartMake(ShipBuildType buildTypeID, int collectSlotIndex);
    void ShipBuildCollectiblesEndMake(ShipBuildType buildTypeID, int collectSlotIndex);
    void ShipBuildCollectiblesAddSpeedMake(ShipBuildType buildTypeID, int collectSlotIndex, int64_t downTime);
    void AddSalvageGoods(const std::string& goodsID);
    std::string RemoveSalvageGoods(int listIndex);
    std::vector<std::string> KeepSalvageGoods(int keepCount);
    void ReceiveSalvageGoods();
    void NoteFindsOnDeck(const std::vector<std::string>& finds);
    void StowFindsOnDeck();  // into the hold
    void UpdateDealGoods(const std::string& goodsID, int64_t count);
    void ChangeAutoSalvage();
    void UpdateShipAttribute(AttributeType type, float value);
    void AddShipCompassCountByAd(int recoveryCount);
    void AddShipCompassCoun(int64_t times);
    void StartShipCompass();
    void ReduceShipCompassCD(int64_t time);
    void AddSaileExplore(float addExplore);
    void AddTrainEvent();
    void UpdateTrainPoint(int value);
    void RemoveTrainEvent(int64_t eventID);
    void AddTrainEventAdsTimes(int times);
    void UpLevelShipPart(const std::string& shipPartID);
    void WearShipPart(const std::string& shipPartID);
    void UnWearShipPart(ShipPartType shipPartType);
    void HideShipPartEffect(ShipPartType shipPartType, bool isHide);

    // --- Lessons and tasks: UserModelTasks.cpp
    void UpdateGuide(int groupID, int guideIndx);
    void AddFinishedGuideGroupID(int groupID);
    void UpdateMainTaskByTimes(int taskType, const std::string& condition, int64_t addNumber);
    void UpdateMainTaskByCount(int taskType, const std::string& condition, int64_t number);
    void UpdateMainTaskByGamelevel(int taskType, int gameLevel);
    void ReceiveMainTaskReward();
    void UpdateChallengeTaskInfoByTimes(int taskType, const std::string& condition, int64_t number);
    void UpdateChallengeTaskInfoByCount(int taskType, const std::string& condition, int64_t count);
    void ReceiveChallengeTaskReward(const std::string& taskID);
    void ReceiveChallengeTaskRoundReward(const std::string& taskRewardID);
    void UpdateShipStageTaskByGamelevel(int taskType);
    void UpdateShipStageTaskByShipBuild(int taskType);
    void InitFleetLevelTask();
    void UpdateFleetTaskByTimes(int taskType, const std::string& condition, int64_t number);
    void UpdateFleetTaskByCount(int taskType, const std::string& condition, int64_t count);

    // --- Activities: UserModelActivities.cpp
    void InitActiveInfo();
    void InitActiveGoFishingTask();
    void ClearActiveGoFishingData();
    void UpdateActioveGoFishingTask(int taskType);
    void UpdateActiveGoFishingAchievementTask(int taskType);
    void InitGoFishingAchievementTaskInfo();
    void ReceiveActioveGoFishingTaskReward(const std::string& taskID);
    void ReceiveActiveGoFishingAchievementTask(const std::string& taskID);
    void ReceiveActiveGoFishPointReward(const std::string& pointID);
    void UpdateActiveOnLineTime();
    void ClearActiveOnLineData();
    void UpdateActiveOnLineTimeByGM(int64_t offTime);
    void ReceiveActioveDayOnLineTaskReward(const std::string& taskID);
    void ReceiveActioveDayOnLinePointReward(const std::string& pointID);
    void InitActiveHeroTaskInfo();
    void SeeHeroFestival();
    void UpdateActiveHeroTaskInfo();
    void AddActiveHeroTaskPoint(int64_t point);
    void ReceiveActiveHeroTaskReward(const std::string& taskID);

    // --- Sign-in, shop, gifts, one-off rewards, advertisement counters: UserModelShop.cpp
    void SignIn();
    void OpenFiveStar();
    void ShowFiveStar();
    void CreateShortcut();
    void ReceiveSideBarReward();
    void PurchaseShopGoods(const std::string& shopGoodsId);
    void FirstBuyShopGoods(const std::string& shopGoodsID);
    void BuyThreeDayGift(const std::string& giftID);
    void ReceiveThreeDayGift(const std::string& giftID);
    void ReceiveVipDayReward(const std::string& giftID);
    void AddGiftPushInfo(const std::string& giftID);
    void ReceiveBattlePassReward(int chapterID, bool isFree);
    void BuyDailyAdResource(int times);
    void ReceiveShareInviteReward(int rewardID);
    void ReceivePreFunctionReward(int functionID);
    void ReceiveChapterReward(int processRewardID);
    void ReceiveOffLineReward();
    void AddAdsTotalTimes();
    void AddDayAdsTimes(int times);
    void UpdateFunctionDayAdTimes(int adsKey, int addTimes);
    void AddAdsAssistanceTimes();
    void ReceiveAdsAssistanceReward(int adsID);

    // --- The fleet: UserModelFleet.cpp
    void FleetUpLevel();
    void UpdateFleetSlot();
    void FleetStartUpLevelSlot(int slotID);
    void FleetEndUpLevelSlot(int slotID);
    void FleetSkipUpLevelSlotDowmTime(int slotID, int64_t skipTime);
    void FleetSlotOnWarHero(int slotID, int64_t heroUID);
    void FleetShipPauseWork(int fleetSlotId, int64_t pauseTime);
    void FleetShipStartWork(int fleetSlotId);
    void FleetWorkShipReceiveReward(int fleetSlotId);
    void FleetSkipWorkShip(int fleetSlot, int64_t skipTime);
    OrderedMap<int, int> FleetStartReconnaissance(int fleetSlotId);
    void FleetSkipReconnaissance(int fleetSlotID, int64_t skipTime);
    void FleetStartDispatch(int fleetSlot, int dispatchSlot, int islandPositionID, int guideIndex);
    void FleetSkipDispatchDownTime(int slotID, int64_t skipTime);
    void FleetEndDispatch(int fleetSlotID);
    void FleetShipStarMake(int fleetSlotId, const std::string& formulasID);
    void FleetShipReceiveMakeReward(int fleetSlotId, int index);
    void FleetMakeSkipDownTime(int fleetSlotId, int index, int64_t skipTime);
    void FleetShipStartUpLevelTechnology(int fleetSlotId, const std::string& technologyID);
    void FleetShipEndUpLevelTechnology(int fleetSlotId, const std::string& technologyID);
    void FleetSkipTecDevelopDownTime(int slotID, const std::string& tecID, int64_t skipTime);
    void FleetStartRecruit(int fleetSlot);
    void FleetSkipRecruitTime(int fleetSlot, int64_t skipTime);
    void FleetEndRecruit(int fleetSlot);
    void FleetStartTrade(int fleetSlotID, const std::string& orderID);
    void FleetSkipTradeTime(int fleetSlotID, int64_t skipTime);
    void FleetEndTrade(int fleetSlotID);
    void FleetStartAlchemy(int fleetSlotID);
    void FleetSkipAlchemyTime(int fleetSlot, int64_t skipTime);
    void FleetClearAlchemy();
    void StartSupervisor(int fleetSlotID, int type);
    void FleetSupervisorDownTime(int fleetSlotID, int64_t downTime);
    void AddFleetShip(const std::string& fleetShipID);
    void AddFleetSkin(const std::string& fleetSkinID);
    void WearFleetSkin(const std::string& fleetSkinID, int fleetSlotID);
    void WearOffFleetSkin(int fleetSlotID);

    // --- Time: UserModelTimers.cpp
    // What the record dates in the future begins now: the clock was ahead then and has been set right.
    void FixFutureTimes();
    // One second of play, and whole seconds away. The session calls them while the clock can be trusted.
    void UpdateSecond();
    void UpdateOffLineData(int64_t offTime);
    // Idle income alone.
    void UpdateOffLineTime(int64_t offTime);
    // Since it was last saved nothing has happened to the record but that time went by.
    bool IsOnlyOlder() const { return mIsOnlyOlder; }
    // The player may have gone on with another phone, and hasn't touched this one since. Until that is known, what the
    // ship earns by herself is no voyage of its own.
    bool isUnattended = false;
    template <class F>
    void Sail(F&& work) {
        isUnattended ? Age(work) : work();
    }

  private:
    bool mIsOnlyOlder = false;

    // --- Every change goes through one of these, which mark the record as changed.
    // Change(mIsSignIn) = true
    template <class T>
    T& Change(T& field) {
        mDataIsChanged = true;
        mIsOnlyOlder = false;
        return field;
    }
    // if (auto* hero = Change(mMyHeroInfos.Find(uid))) hero->isNew = false
    template <class T>
    T* Change(T* found) {
        if (found) Change(*found);
        return found;
    }
    // Age([&] { mSailExplore += 1 }) is for what comes by itself, without the player.
    template <class F>
    void Age(F&& change) {
        bool isOnlyOlder = mIsOnlyOlder;
        change();
        mDataIsChanged = true;
        mIsOnlyOlder = isOnlyOlder;
    }
    // A count stops at the ends of its range; it never wraps round.
    template <class T>
    void Add(T& count, std::type_identity_t<int64_t> more) {
        using Range = std::numeric_limits<T>;
        Change(count) = T(std::clamp<int64_t>(Counts::Plus(count, more), Range::min(), Range::max()));
    }
    template <class T>
    void AddOnce(std::vector<T>& list, const T& item) {
        if (std::ranges::find(list, item) == list.end()) Change(list).push_back(item);
    }
    // Since the device's clock was set back, an id may be one that the record has.
    template <class T>
    static int64_t NewId(const OrderedMap<int64_t, T>& things) {
        int64_t id = IdGenerater::GenerateId();
        while (things.contains(id)) id = IdGenerater::GenerateId();
        return id;
    }
    // Back to none, for a prop that the player has had.
    void ClearProps(const std::string& propsID);

    // --- UserModel.cpp
    friend struct TheRecord;
    static UserModel Load();
    void LoadInitData();
    void CheckSafeData();
    void InitGunInfo();
    void InitShipBuildInfo();
    void InitShopInfo();
    void InitDungeonInfo();
    void FixNextFight();
    void FixTreasureData();
    void FixShipPartData();
    void CheckTrainEventInfos();
    void FixVip();
    void FixOldDayData();
    void FixShipBuildFunction();
    void FreeFleetLeaders();
    void InitFleetFunction();
    bool IsOpeningGuideOver() const;

    // --- UserModelDay.cpp
    void ClearDayData();
    void RefreshChallengeDayIndex();
    void InitChallengeTaskData();
    void InitDungeonRewardInfo();
    void ClearPurchaseShopGoodsData();

    // --- UserModelTasks.cpp
    using TaskInfos = OrderedMap<std::string, TaskInfo>;
    void AddTasks(TaskInfos& tasks, const std::vector<const Static_Task_t*>& rows);
    void ReceiveTask(TaskInfos& tasks, const std::string& taskID);
    void FinishMainTask(const Static_Task_t& task);
    void MeasureChallengeTasks();

    // --- UserModelActivities.cpp
    // One step, however much the event was worth.
    void CountFishingEvent(TaskInfos& tasks, int taskType);

    // --- UserModelShip.cpp
    CollectiblesSlotInfo* FindCollectiblesSlot(ShipBuildType buildTypeID, int collectSlotIndex);

    // --- UserModelFleet.cpp
    OrderedMap<int, int> PlaceIslands(FleetSlotInfo& slot, const std::vector<int>& lands);
    void PlaceFleetShips();

    // --- UserModelTimers.cpp
    // One second or many: what the ticks do one by one, a return after days does at once, with the same result.
    void MoveTimers(int64_t seconds);
    void MoveCompass(int64_t seconds);
    void MoveTrainEvents(int64_t seconds);
    void MoveCollectibles(int64_t seconds);
    void MoveGiftPushes(int64_t seconds);
    void MoveFleet(int64_t seconds);
    void MoveFleetSlot(FleetSlotInfo& slot, int64_t seconds);
    void MoveProduction(FleetSlotInfo& slot, int64_t seconds);
};
