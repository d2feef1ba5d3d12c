#pragma once
// One wave of a fight: who comes when, and where. A file of StreamingAssets says so; docs/tables.md shows how.

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "StaticData/StaticChapterWave.h"
#include "engine/object/Prefab.h"

// The file. An enemy or formation is named by its position in the wave's lists, from 1.
struct WaveFile {
    struct Choice {
        Value EnemyId, FormationId;
        float Weight = 0;
        FIELDS(EnemyId, FormationId, Weight)
    };
    struct Entry {
        std::string ExecuteType;  // RandomEnemy: again and again for a while. AppointEnemy: one, at a fixed place
        float ExecuteStartTime = 0;
        std::vector<Choice> EnemyList;
        float EnemyCreateSpeed = 0;  // a minute
        float ExecuteDurationTime = 0;
        std::string EnemyCreatePosType;  // Random, Base, Around, Formation
        float EnemyCreatePosRange = 0;
        std::optional<float> EnemyCreateMinPosX, EnemyCreateMaxPosX, EnemyCreateMinPosY, EnemyCreateMaxPosY;
        std::optional<float> EnemyCreatePosX, EnemyCreatePosY;
        std::vector<Choice> FormationList;
        FIELDS(ExecuteType, ExecuteStartTime, EnemyList, EnemyCreateSpeed, ExecuteDurationTime, EnemyCreatePosType,
               EnemyCreatePosRange, EnemyCreateMinPosX, EnemyCreateMaxPosX, EnemyCreateMinPosY, EnemyCreateMaxPosY,
               EnemyCreatePosX, EnemyCreatePosY, FormationList)
    };
    float MaxDurationTime = 0;  // 0: until all are gone
    std::vector<Entry> ExecuteList;
    FIELDS(MaxDurationTime, ExecuteList)
};

class BattleWaveExecuteData {
  public:
    // Throws when the entry can't be played.
    BattleWaveExecuteData(const WaveFile::Entry& entry, const Static_ChapterWave_t& wave, float createSpeed);
    void BattleUpdate(float waveTimer, float time);
    bool mIsFinish = false;

  private:
    void Spawn();
    Vec2 DrawPlace() const;

    WaveFile::Entry mEntry;
    std::vector<std::string> mEnemyIdList;
    std::vector<int32_t> mEnemyIdWeightList;
    std::vector<std::shared_ptr<const Prefab>> mFormationList;
    std::vector<int32_t> mFormationIdWeightList;
    float mCreateEnemyInterval = 0, mCreateEnemyTimer = 0, mExecuteTimer = 0;
};

class BattleWaveData {
  public:
    // Entries that can't be played are told in the log and left out. Throws when there is no file.
    BattleWaveData(const Static_ChapterWave_t& wave, float createSpeed);
    void WaveStart() { mIsStart = true; }
    void BattleUpdate(float time);
    bool IsReachMaxDurationTime() const { return mMaxDurationTime != 0 && mWaveTimer >= mMaxDurationTime; }
    bool IsAllExecuteFinish() const;
    bool IsEmpty() const { return mBattleWaveExecuteDataList.empty(); }

  private:
    std::vector<BattleWaveExecuteData> mBattleWaveExecuteDataList;
    float mWaveTimer = 0, mMaxDurationTime = 0;
    bool mIsStart = false;
};
