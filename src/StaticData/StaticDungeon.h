#pragma once
// The trials: side fights of rising difficulty, with rewards for each stage that is reached.

#include "Table.h"

struct GoodsInfo;

// Ten waves, or a boss who is fought for damage.
enum class DungeonsType { None, WavesType, DemageType };
ENUM_NAMES(DungeonsType, None, WavesType, DemageType)

struct Static_Dungeon_t {
    int ID = 0;
    int Type = 0;  // DungeonsType
    int Difficult = 0;
    std::string Name;
    std::vector<int64_t> RecommendFightPower;  // from and to
    std::vector<int> WaveIndex;                // first and last wave that the screens name
    std::string BossIcon, BossName;
    int DownTime = 0;         // in seconds
    int LevelID = 0;          // the row of Level that is fought
    std::string RewardStage;  // where each stage begins
    float EnemyAttackUp = 0;  // how much stronger enemies get with each stage of damage
    float EnemyHpUp = 0;
    std::string RewardTypes;  // one for each stage
    std::string RewardIDs, RewardCounts;
    std::string SkipRewardTypes;  // every day, once it is cleared
    std::string SkipRewardIDs, SkipRewardCounts;
    std::string ShowRewardTypes;  // shown as what can be won
    std::string ShowRewardIDs, ShowRewardCounts;
    FIELDS(ID, Type, Difficult, Name, RecommendFightPower, WaveIndex, BossIcon, BossName, DownTime, LevelID,
           RewardStage, EnemyAttackUp, EnemyHpUp, RewardTypes, RewardIDs, RewardCounts, SkipRewardTypes, SkipRewardIDs,
           SkipRewardCounts, ShowRewardTypes, ShowRewardIDs, ShowRewardCounts)
};

class StaticDungeon : public KeyedTable<"Dungeon", &Static_Dungeon_t::ID> {
  public:
    const Row* GetDungeonData(int id) const { return Find(id); }
    std::vector<const Row*> GetAllDungeonDataByType(DungeonsType dungeonsType) const {
        return Where([&](auto& row) { return row.Type == int(dungeonsType); });
    }
    // Those below that difficulty, and all their stages of rewards.
    std::vector<int> GetDungeonIDsByTypeAndDiff(int type, int unlockDiff) const;
    int GetDungeonRewardByStage(int dungeonTypeID, int unlockDiff) const;
    // The one of the same kind before it; null for the first.
    const Row* GetUpDungeonData(int id) const;
    const std::vector<int64_t>& GetDungenoRePower(int id) const;
    const std::vector<int>& GetDungenoWaveIndexs(int id) const;
    // What a cleared trial gives every day.
    std::vector<GoodsInfo> GetRewardInfos(int id) const;
    const OrderedMap<int, Row>& GetAllDatas() const { return All(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticDungeon> Dungeon;
}
