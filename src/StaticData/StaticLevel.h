#pragma once
// The fights: their waves and how hard they are. A difficulty starts at its first value and is multiplied by the next
// factor of its list at every wave.

#include "Table.h"

struct Static_Level_t {
    int Id = 0;
    std::string Name;
    int LevelProgress = 0;  // exploration that the fight needs
    std::string Waves;      // rows of ChapterWave
    int MaxWaves = 0;
    float InitialDifficulty = 0, EnemyInitialHPkPower = 0, EnemyInitialAtkPower = 0;
    int64_t TargetAttributeScore = 0;  // the fight power that is advised; a weaker ship meets stronger enemies
    std::string EnemyWavesHPkPower, EnemyWavesAtkPower, WaveSpeedPower;
    float EnemyInitialSpeedPower = 0;
    std::string EnemyWavesSpeedPower;
    float EnemyInitialCDPower = 0;
    std::string EnemyWavesCDPower;
    float EnemyInitialCreateSpeedPower = 0;
    std::string EnemyWavesCreateSpeedPower, FirstRewardTypes, FirstRewardIDs, FirstRewardCounts;
    int ChapterType = 0;  // 1: shows its name, and nobody comes before the start; others begin with a skull
    FIELDS(Id, Name, LevelProgress, Waves, MaxWaves, InitialDifficulty, EnemyInitialHPkPower, EnemyInitialAtkPower,
           TargetAttributeScore, EnemyWavesHPkPower, EnemyWavesAtkPower, WaveSpeedPower, EnemyInitialSpeedPower,
           EnemyWavesSpeedPower, EnemyInitialCDPower, EnemyWavesCDPower, EnemyInitialCreateSpeedPower,
           EnemyWavesCreateSpeedPower, FirstRewardTypes, FirstRewardIDs, FirstRewardCounts, ChapterType)
};

class StaticLevel : public KeyedTable<"Level", &Static_Level_t::Id> {
  public:
    const Row* GetChapter(int id) const { return Find(id); }
    const Row* GetLastChapter() const { return LastRow(); }
    int GetMaxChapterID() const { return LastKey(); }
    const OrderedMap<int, Row>& GetAllDatas() const { return All(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticLevel> Level;
}
