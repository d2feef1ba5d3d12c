#pragma once
// The tasks of all lists: the main chain, the seven-day challenge, the fleet and the activities.

#include "Table.h"

// The list that a task belongs to. Daily is the main chain.
enum class TaskKind {
    None,
    Daily,
    Week,
    Achievement,
    MainGuide,
    WarOrderDaily,
    WarOrderSeason,
    Sample,
    Library,
    Challenge,
    GoFishing,
    OnLine,
    FleetTask,
    ActiveGoFishAchievement,
    ActiveHero
};
ENUM_NAMES(TaskKind, None, Daily, Week, Achievement, MainGuide, WarOrderDaily, WarOrderSeason, Sample, Library,
           Challenge, GoFishing, OnLine, FleetTask, ActiveGoFishAchievement, ActiveHero)

// What a task counts.
enum class TaskType {
    None,
    KillEnemyID,
    ChapterID,
    PlayAdsOnce,
    BattleOnce,
    PropsCount,
    LoginDayCount,
    HeroLevelUpOnce,
    HeroStarUpOnce,
    HeroStarCount,
    HeroAllStarCount,
    HeroRecruitOnce,
    HeroIDUpLevelID,
    HeroIDUpStarID,
    ShipBuildUpLv,
    ShipStage,
    SeaMapOpenOnce,
    TreasureIdUpStarID,
    SailDiastance,
    CollectFoodCount,
    CollectFishCount,
    GunUpLvToLvCount,
    SellXGoodsCount,
    SpecialEffectsCount,
    UsingXCompasses,
    GunTechnologyUplevelOnce,
    ReceiveShipBuildRewardOnce,
    ExtractXGun,
    GunPowerUpXQuality,
    ActiveOnLine,
    FleetLevel = 10001,
    FleetShipOnHeroCount,
    FleetWorkShipLevelCount = 10101,
    FleetWorkShipReceiveCount,
    FleetGoldShipUpLevelCount = 10111,
    FleetWoodShipUpLevelCount = 10121,
    FleetFoodShipUpLevelCount = 10131,
    FleetPinionShipUpLevelCount = 10141,
    FleetReconnaissanceShipLevelCount = 10201,
    FleetReconnaissanceCount,
    FleetTransportShipLevelCount = 10301,
    FleetShipDispatchOnce,
    FleetTecShipLevelCount = 10401,
    FleetTecShipTecIdLevel,
    FleetTecShipTecTotalLevel,
    FleetTecShipLevelOnce,
    FleetFactoryShipLevelCount = 10501,
    FleetFactoryShipMakeOnce,
    FleetTradeShipLevelCount = 10601,
    FleetShipTradeOnce,
    FleetRecruitShipLevelCount = 10701,
    FleetShipRecruitOnce,
    FleetAlchemyShipLevelCount = 10801,
    FleetShipAlchemyOnce,
    FleetTreasureShipLevelCount = 10901,
    FleetDungeonShipLevelCount = 11001,
    FleetSupervisorShipLevelCount = 12001,
    FleetSupervisorExecOnce,
    FleetSupervisorShipLevel
};
ENUM_NAMES(TaskType, None, KillEnemyID, ChapterID, PlayAdsOnce, BattleOnce, PropsCount, LoginDayCount, HeroLevelUpOnce,
           HeroStarUpOnce, HeroStarCount, HeroAllStarCount, HeroRecruitOnce, HeroIDUpLevelID, HeroIDUpStarID,
           ShipBuildUpLv, ShipStage, SeaMapOpenOnce, TreasureIdUpStarID, SailDiastance, CollectFoodCount,
           CollectFishCount, GunUpLvToLvCount, SellXGoodsCount, SpecialEffectsCount, UsingXCompasses,
           GunTechnologyUplevelOnce, ReceiveShipBuildRewardOnce, ExtractXGun, GunPowerUpXQuality, ActiveOnLine,
           FleetLevel, FleetShipOnHeroCount, FleetWorkShipLevelCount, FleetWorkShipReceiveCount,
           FleetGoldShipUpLevelCount, FleetWoodShipUpLevelCount, FleetFoodShipUpLevelCount, FleetPinionShipUpLevelCount,
           FleetReconnaissanceShipLevelCount, FleetReconnaissanceCount, FleetTransportShipLevelCount,
           FleetShipDispatchOnce, FleetTecShipLevelCount, FleetTecShipTecIdLevel, FleetTecShipTecTotalLevel,
           FleetTecShipLevelOnce, FleetFactoryShipLevelCount, FleetFactoryShipMakeOnce, FleetTradeShipLevelCount,
           FleetShipTradeOnce, FleetRecruitShipLevelCount, FleetShipRecruitOnce, FleetAlchemyShipLevelCount,
           FleetShipAlchemyOnce, FleetTreasureShipLevelCount, FleetDungeonShipLevelCount, FleetSupervisorShipLevelCount,
           FleetSupervisorExecOnce, FleetSupervisorShipLevel)

struct Static_Task_t {
    std::string ID;        // of the challenge: name_round_number, where the numbers of day 2 begin at 200
    std::string TaskNext;  // in the main chain the next task; of ActiveHero the round
    int TaskKind = 0, TaskType = 0;
    std::string CompleteCondition;  // what is counted, by type; -1: anything
    int CompleteNumber = 0;         // how often; of GunPowerUpXQuality a row of GunAptitudeScore
    int UnlockType = 0;             // 1: counts from its day on
    std::string Des, RewardTypes, RewardIDs, RewardCounts;
    FIELDS(ID, TaskNext, TaskKind, TaskType, CompleteCondition, CompleteNumber, UnlockType, Des, RewardTypes, RewardIDs,
           RewardCounts)
};

class StaticTask : public KeyedTable<"Task", &Static_Task_t::ID> {
  public:
    const Row* GetTask(std::string_view id) const { return Find(id); }
    // Of a task of the challenge: "Challenge_1_305" is the fifth of day 3. 0 for any other.
    static int GetChallengeDay(std::string_view id);
    std::vector<const Row*> GetTasksByKind(TaskKind kind) const {
        return Where([&](auto& row) { return TaskKind(row.TaskKind) == kind; });
    }
    // The finished text in the language of the moment; "" for an unknown task. All are written at the first call.
    const std::string& GetDiscription(std::string_view taskID);
    // The language has changed.
    void ClearCacheData() { mDataDes.clear(); }
    // Players beyond the last round stay in it. With -1 for all days.
    std::vector<const Row*> GetChallengeTaskByRound(int roundIndex, int dayIndex) const;
    std::vector<const Row*> GetActiveTaskByRound(int roundIndex) const;
    int GetActiveTaskMaxRound() const;
    // Whether the finished task lies before the current one in the main chain.
    bool JudgeMainTaskIsFinished(std::string_view curTaskId, std::string_view finshedTaskId) const;

  private:
    OrderedMap<std::string, std::string> mDataDes;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticTask> Task;
}
