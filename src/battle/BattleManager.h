#pragma once
// The session in which the ship sails and fights. It holds everything that is in the sea, in the order in which it came,
// and moves all of it on each frame. The scene asks it for that, and shows what there is.

#include "BattleWaveData.h"
#include "StaticData/FleetShipKind.h"
#include "StaticData/ShipBuildType.h"
#include "StaticData/StaticLevel.h"
#include "battle/effect/BattlefieldEffectData.h"
#include "battle/unit/BattleUnitObjectData.h"
#include "battle/unit/MapMsg.h"
#include "model/FleetInfo.h"

class BattleCrewObjectData;
class BattleBuildingObjectData;
class BattleBuildingEventData;
class BattleEffectEventData;
class BattleEffectGoldData;
class BattleShipObjectData;
class BattleTurretObjectData;

enum class BattleState { COMMON = 1, BATTLE_START = 6, BATTLE_OVER, BATTLE_WIN, BATTLE_LOSE };
enum class SailState { COMMON = 1, STOP };  // it sails on, or lies still for an event or a fight

struct BattleStatisticsData {
    float mUseNum = 0;  // how often it was used
    float mNum = 0;     // what damage it did
};

class BattleManager : public Singleton<BattleManager> {
  public:
    ~BattleManager();

    // --- The session: BattleManager.cpp
    void OpenBattleScene();
    void Init();  // for a scene that has just begun
    void BattleUpdate(float time);
    void StartFight();
    void FinishBattleStart() { mBattleState = BattleState::COMMON; }
    // Ends the fight, once, and shows how it went.
    void GameFinish(bool isFlee);
    // Of the fight whose reward the player had not collected when they left the game. False when there is none.
    bool ShowKeptResult();
    void SailStart();  // on along the route, after a stop or a fight
    void SailEnd();
    void Pause();
    void Resume();
    // How fast the time of this scene runs.
    float TimeScale() const;

    // --- Who is there: BattleManagerObjects.cpp
    // Makes a thing of that class, ready for its view: New<BattleTurretObjectData>(BattleObjectCampType::PLAYER)
    template <class T>
    std::shared_ptr<T> New(BattleObjectCampType camp) {
        auto made = std::make_shared<T>();
        made->mCampType = camp;
        made->Init();
        AddBattleObjectData(made);
        return made;
    }
    void AddBattleObjectData(const BattleObjectPtr& object);
    void ClearAllEnemy();
    void ClearAllBullet();
    void ClearAllPlayerSummon();

    // All units of a camp, in the order in which they came, also those that are hidden or dead.
    const std::vector<BattleUnitObjectData*>& GetAppointCampUnitList(BattleObjectCampType camp) const {
        return mUnits[camp == BattleObjectCampType::ENEMY];
    }
    const std::vector<BattleUnitObjectData*>& GetHostileUnitList(BattleObjectCampType camp) const {
        return GetAppointCampUnitList(GetEnemyCampType(camp));
    }
    // Calls with each active unit. Those who appear during the walk have their turn as well.
    template <class F>
    void ForEachUnit(F&& call) {
        for (size_t i = 0; i < mBattleObjectList.size(); ++i) {
            auto object = mBattleObjectList[i];
            if (object->mBaseType == BattleBaseObjectType::UNIT && object->mIsActive)
                call(static_cast<BattleUnitObjectData&>(*object));
        }
    }
    // All of that class, or the last one for which the test holds.
    template <class T>
    std::vector<T*> GetAll() const {
        std::vector<T*> all;
        for (auto& object : mBattleObjectList)
            if (auto* found = dynamic_cast<T*>(object.get())) all.push_back(found);
        return all;
    }
    template <class T, class F>
    T* GetLast(F&& fits) const {
        for (size_t i = mBattleObjectList.size(); i-- > 0;)
            if (auto* found = dynamic_cast<T*>(mBattleObjectList[i].get()); found && fits(*found)) return found;
        return nullptr;
    }
    // The one of that class on that ship of the fleet.
    template <class T>
    T* GetFromFleet(int slotId) const {
        return GetLast<T>([=](auto& unit) { return unit.mIsActive && unit.mFleetSlotId == slotId; });
    }
    int GetBattleEnemyNum() const;  // active ones
    // The nearest that can be attacked; of equals the one that came first. Null when there is none.
    BattleUnitObjectData* GetOneNearestEnemyByPos(Vec2 pos, BattleObjectCampType camp) const;
    // Only above, or only below that place.
    BattleUnitObjectData* GetOneNearestEnemyByPosAndDir(Vec2 pos, BattleObjectCampType camp,
                                                        BattleObjectDirectionType dir) const;
    std::vector<BattleUnitObjectData*> GetCanAttackBattleEnemyListInRange(Vec2 pos, float range,
                                                                          BattleObjectCampType camp) const;
    BattleTurretObjectData* GetTurretDataBySlot(int slot) const;
    std::vector<BattleTurretObjectData*> GetTurretData() const;
    BattleBuildingObjectData* GetBuildingDataByType(ShipBuildType type) const;
    // The crew of the player's own ship.
    BattleCrewObjectData* GetCrewDataByUid(int64_t uid) const;
    std::vector<BattleCrewObjectData*> GetCrewData() const;
    void ResetAllTurretAngle();
    Vec2 KeepInBoundary(Vec2 pos) const;

    // --- Who comes, and how strong: BattleManagerWaves.cpp
    void InitBattleProcessData();
    void BattleProcessUpdate(float time);
    // The fight's row of Level, for a trial the one that the trial names.
    const Static_Level_t* CurrentLevel() const;
    float GetCurDifficultyAttackCoefficient() const;
    float GetCurDifficultyHpCoefficient() const;
    float GetCurDifficultySpeedCoefficient() const;
    float GetCurDifficultyCreateSpeedCoefficient() const;
    float GetCurDifficultyWaveSpeedPowerCoefficient() const;
    // An enemy, or with a creator somebody who fights on its side.
    UnitPtr CreateEnemyUnit(const std::string& enemyId, Vec2 pos, const BattleUnitObjectData* creater = nullptr);

    // --- The life between fights: BattleManagerSailing.cpp
    void UpdateFloater(float time);
    BattleEffectGoldData* GetNearFloater(float range) const;  // that nobody has aimed at
    bool IsNeedTipsClickFloater() const;
    void CleanAllFloater();
    void RecoverAllReward();  // calls those that wait for it to the ship
    void UpdateEvent(float time);
    // Waits for somebody to see to it.
    BattleEffectEventData* GetRandomEventData() const;
    BattleBuildingEventData* GetRandomBuildingData() const;
    void CleanAllEvent();
    void CleanAllBuildingEvent();
    void EndAllCrewAct();
    void StopShipAllAct();
    void StartSalvage();
    void EndSalvage();
    void StartWaitFightStart();
    void EndWaitFightStart();

    // --- What skills do to many, and what is counted: BattleManagerEffects.cpp
    void AddBattlefieldEffect(const BattlefieldEffectData& effect);
    std::vector<UnitPtr> GetEffectTargetList(const AttributeBuffData& buff, const TriggerData& data) const;
    void DealAttributeBuffEffect(const std::vector<UnitPtr>& targets, const AttributeBuffData& buff, int level,
                                 const TriggerData& data);
    void AddSkillUse(const std::string& skillId, BattleObjectCampType camp);
    void AddSkillDamage(const std::string& skillId, int64_t damage, BattleObjectCampType camp);
    // In some trials, what counts is the damage done to the boss. Each stage asks for more.
    bool IsDamageMode() const;
    int GetMaxDamageState() const;
    int GetCurDamageState() const;
    bool IsMaxDamageState() const { return GetCurDamageState() >= GetMaxDamageState(); }
    int64_t GetCurDamageNum() const;  // within the stage
    int64_t GetMaxDamageNum() const;

    // --- The fleet, as the record has it: BattleManagerFleet.cpp
    std::vector<const FleetSlotInfo*> GetDispatchShipInfoList() const;
    const FleetSlotInfo* GetFreeDispatchShipInfo() const;
    // The first place of the fleet with a ship of this kind, built or not; null when there is none.
    const FleetSlotInfo* GetFleetShipInfoByType(FleetShipKind kind) const;
    const FleetSlotInfo* GetReconnaissanceShipInfo() const;
    const FleetSlotInfo* GetResearchShipInfo() const;
    const FleetSlotInfo* GetSupervisorShipInfo() const;
    int GetHaveFleetShipNum() const;
    bool IsUnlockFleetSlot(int slot) const;
    int GetAlreadyUnlockFleetSlotNum() const;
    int GetTechLevelById(std::string_view id) const;
    const FleetTechnologyShipInfo* GetFleetTechnologyShipInfo(std::string_view id) const;  // null before it was studied
    // What the research ship at this place studies (Pending) or has ready (Completed).
    TaskStatus GetTechShipStatus(int slot) const;
    const FleetTechnologyShipInfo* GetTechShipFleetTechnologyShipInfo(int slot) const;
    int GetAlreadyResearchTechLevel() const;
    int GetCurResearchLayer() const;
    int64_t GetFleetAccelerateItemNum() const;
    static int64_t GetNeedFleetAccelerateItemNum(int64_t seconds);  // one for each minute that has begun

    // --- Places where units line up: BattleManagerFormation.cpp
    bool IsFreeFormationPos(float x, float y) const;
    // Column and row of the first one that the player may use, and of the one under a unit; (-1, -1) without one.
    Vec2 GetFreeFormationPos() const;
    Vec3 GetFormationBasePos(const BattleUnitObjectData& unit) const;
    Vec3 GetFormationPos(const BattleUnitObjectData& unit) const;  // where that is in the sea
    // Crews take their posts on the ship instead: nobody stands on the grid.
    BattleUnitObjectData* GetPlayerDataByFormationPos(Vec2) const { return nullptr; }
    BattleUnitObjectData* GetPlayerDataByUid(int64_t) const { return nullptr; }
    int GetPlayerMantisFightNum() const { return 0; }

    bool mIsInitFinish = false;
    BattleState mBattleState = BattleState::COMMON;
    SailState mSailState = SailState::COMMON;
    bool mIsSail = true;  // otherwise it fights
    bool mIsPause = false;
    bool mIsGameOver = false;  // the fight is lost
    bool mIsAutoFight = false, mIsFastFight = false;
    float mBattleTimeRate = 1;
    float mTotalTime = 0;  // real seconds of this fight

    BattleChapterData mCurBattleChapterData;  // what the fight started from
    int mCurSelectChapter = 0;                // its row of Level
    int mCurWave = 0, mMaxWave = 0;           // from 1; 0 before the first
    UnitPtr mBossData;
    int64_t mBossDamage = 0;
    float mBossTimer = 0;                                                                // left to a trial
    OrderedMap<std::string, BattleStatisticsData> mDpsParameters, mDpsParameters_Enemy;  // by skill

    std::shared_ptr<BattleShipObjectData> mBattleShipObjectData;
    bool mIsFleetMode = false;  // the fleet is looked at
    bool mIsVideoMode = false;  // for pictures: half of the deck is clear

    // While the ship lies still to salvage, all that the crew lands is added up.
    bool mIsSalvage = false;
    int mSalvageAppearNum = 0, mSalvageGetNum = 0;
    OrderedMap<std::string, int64_t> mSalvageGetProps;
    bool mIsGmFastSalvage = false;
    float mNotSalvageTimer = 0;  // since somebody aimed at a floater

    bool mIsWaitFightStart = false;  // both sides take their places

    // A lesson waits for the player to do this.
    bool mIsGuideNeedClickFastBuild = false, mIsGuideNeedClickFloater = false, mIsGuideNeedClickSuperSkill = false;
    bool mIsGuideBattleMove = false, mIsGuideNeedClickBuilding = false, mIsGuideWaitCatch = false;

    MapMsg mMapMsg;                                     // for those that walk by road
    Vec2 mBoundaryMin{-10, -10}, mBoundaryMax{10, 10};  // of the battlefield

  private:
    FightResult Result(bool isWin) const;
    void KeepResult(bool isWin);  // whatever happens to the game, it is paid
    void ShowResult(const FightResult& result);
    void UpdateMode(float time);
    void UpdateObjects(float time);
    void DropInactive();
    void ReleaseAll();
    void BattleHierarchyUpdate();
    void UpdateSalvage(float time);
    void UpdateWaitFightStart(float time);
    void CreateFloater(float x);
    void ClearWhere(bool (*fits)(const BattleBaseObjectData&));
    bool IsNeedStartNextWave() const;
    bool IsCurWaveDone() const;

    std::vector<BattleObjectPtr> mBattleObjectList;
    std::vector<BattleUnitObjectData*> mUnits[2];  // of the player's camp, and the enemies
    int uniqueObjectKey = 1;
    float mTimeScale = 1, mPauseTimeScale = 1;

    std::vector<BattleWaveData> mBattleWaveDataList;
    bool mIsWaitNextWave = false;
    float mWaitNextTimer = 0;
    float mUnusualFightTimer = 0;  // the last wave should be over, and isn't

    float mFloaterTimer = 0, mEventTimer = 0, mRepairEventTimer = 0;
    bool mNeedInitSalvage = false;
    float mSalvageTimer = 0, mWaitFightStartTimer = 0;

    std::vector<UnitPtr> mBattlefieldUnits;  // nobody sees them; they carry the skills of the battlefield itself
};
