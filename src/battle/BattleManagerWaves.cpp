/*
 * Drives a fight from the level's row to its result. InitBattleProcessData must come first: it
 * settles the level and builds the waves. BattleProcessUpdate then opens them one after the other,
 * hands them time and ends the fight, while their entries call CreateEnemyUnit. mCurWave ties this
 * together: it counts the waves opened so far, so the current one sits at mCurWave - 1, and the
 * strength of a new enemy follows from it.
 */
#include <algorithm>

#include "BattleManager.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDungeon.h"
#include "scene/BattleScene.h"

namespace {

constexpr float kWaveWait = 1.5f;  // before each wave, and before the victory
constexpr float kStuckWave = 60;   // a last wave that doesn't end by itself is won after this

// Each wave multiplies by the next factor; after the last factor it stays.
float Grown(float start, std::string_view factors, int waves) {
    // Grown(1, "1.5;2", n) gives 1 for n = 0, 1.5 for 1 and 3 from 2 on. A factor that can't be
    // read ends the growth there.
    for (auto text : Split(factors, ';')) {
        float factor = 1;
        if (waves-- <= 0 || !ParseText(text, factor)) break;
        start *= factor;
    }
    return start;
}

}  // namespace

void BattleManager::InitBattleProcessData() {
    mBattleWaveDataList.clear();
    mCurWave = mMaxWave = 0;
    auto& fight = mCurBattleChapterData;
    mCurSelectChapter = fight.levelID;
    if (fight.battleType == BattleType::None)
        mCurSelectChapter = StaticDataInterface::Configs->GetIntDataById("StartLevelID");
    if (fight.battleType == BattleType::Dungeon)
        if (auto* row = StaticDataInterface::Dungeon->GetDungeonData(fight.levelID)) {
            mBossTimer = float(row->DownTime);
            mCurSelectChapter = row->LevelID;
        }
    auto* level = CurrentLevel();
    if (!level) throw std::runtime_error(fmt::format("there is no level {}", mCurSelectChapter));
    // mCurWave is still 0 here, so this is the level's initial value without growth, and every
    // wave built below gets the same one.
    float createSpeed = GetCurDifficultyCreateSpeedCoefficient();
    for (auto id : Split(level->Waves, ';')) {
        auto* wave = StaticDataInterface::ChapterWave->GetChapterWave(id);
        if (!wave)
            LogError(fmt::format("level {}: there is no wave {}", level->Id, id));
        else
            Guard([&] { mBattleWaveDataList.emplace_back(*wave, createSpeed); });
    }
    mMaxWave = int(mBattleWaveDataList.size());
    // A fight without enemies would be won at once.
    if (std::ranges::all_of(mBattleWaveDataList, &BattleWaveData::IsEmpty))
        throw std::runtime_error(fmt::format("nobody comes to the fight {}", level->Id));
}

const Static_Level_t* BattleManager::CurrentLevel() const {
    return StaticDataInterface::Level->GetChapter(mCurSelectChapter);
}

// --- The waves come

// Nobody else comes, and the last one is down; a boss may still be sinking.
bool BattleManager::IsCurWaveDone() const {
    return mBattleWaveDataList[mCurWave - 1].IsAllExecuteFinish() &&
           std::ranges::all_of(GetAppointCampUnitList(BattleObjectCampType::ENEMY), &BattleUnitObjectData::mIsDead);
}

bool BattleManager::IsNeedStartNextWave() const {
    if (mCurWave == 0 || (IsCurWaveDone() && GetBattleEnemyNum() == 0)) return true;
    // A late wave isn't stopped: the next one opens beside it, and entries of both go on creating
    // enemies.
    bool isLate = mBattleWaveDataList[mCurWave - 1].IsReachMaxDurationTime();
    return (isLate && mCurWave != mMaxWave) || mUnusualFightTimer >= kStuckWave;
}

void BattleManager::BattleProcessUpdate(float time) {
    if (mBattleState == BattleState::BATTLE_WIN || mBattleState == BattleState::BATTLE_LOSE) return;
    auto* level = CurrentLevel();
    if (mIsWaitFightStart && level && level->ChapterType == 1) return;
    // While the wait runs nothing below is reached, so entries of earlier waves stand still too.
    if (mIsWaitNextWave) {
        mWaitNextTimer -= time;
        if (mWaitNextTimer > 0) return;
        mIsWaitNextWave = false;
        if (mCurWave == mMaxWave) return GameFinish(false);
        // The count rises before anybody of this wave appears: with an initial attack of 1 and
        // factors "1.2;1.5", enemies of the first wave get 1.2 and those of the second 1.8.
        mBattleWaveDataList[mCurWave++].WaveStart();
        return;
    }
    if (mCurWave == mMaxWave && IsCurWaveDone()) {
        ClearAllBullet();  // nothing that still flies may spoil the victory
        KeepResult(true);
    } else if (mCurWave > 0 && mCurBattleChapterData.battleType == BattleType::Dungeon) {
        KeepResult(false);  // as if the player gave up now
    }
    if (IsNeedStartNextWave()) {
        mIsWaitNextWave = true;
        mWaitNextTimer = kWaveWait;
        if (mCurWave == mMaxWave) BattleScene::Instance().ShowVictory();
    }
    // The pace changes the waves' clock: at 2, an interval of 2 passes in 1. Waves not yet opened
    // ignore the call.
    float pace = GetCurDifficultyWaveSpeedPowerCoefficient();
    for (auto& wave : mBattleWaveDataList) wave.BattleUpdate(pace * time);

    auto& last = mBattleWaveDataList.back();
    // A last wave with MaxDurationTime 0 never reaches its limit, so this timer stays out of it
    // and such a fight waits for its enemies to fall.
    if (mCurWave == mMaxWave && mCurBattleChapterData.battleType != BattleType::Dungeon &&
        last.IsReachMaxDurationTime() && last.IsAllExecuteFinish())
        mUnusualFightTimer += time;
}

// --- How strong they are

float BattleManager::GetCurDifficultyAttackCoefficient() const {
    auto* level = CurrentLevel();
    float factor = Grown(level->EnemyInitialAtkPower, level->EnemyWavesAtkPower, mCurWave);
    // With EnemyAttackUp 1.1 and a damage state of 3 the factor is multiplied by 1.331.
    if (IsDamageMode())
        factor *= std::pow(StaticDataInterface::Dungeon->GetDungeonData(mCurBattleChapterData.levelID)->EnemyAttackUp,
                           float(GetCurDamageState()));
    return factor;
}
float BattleManager::GetCurDifficultyHpCoefficient() const {
    auto* level = CurrentLevel();
    float factor = Grown(level->EnemyInitialHPkPower, level->EnemyWavesHPkPower, mCurWave);
    if (IsDamageMode())
        factor *= std::pow(StaticDataInterface::Dungeon->GetDungeonData(mCurBattleChapterData.levelID)->EnemyHpUp,
                           float(GetCurDamageState()));
    return factor;
}
float BattleManager::GetCurDifficultySpeedCoefficient() const {
    auto* level = CurrentLevel();
    return Grown(level->EnemyInitialSpeedPower, level->EnemyWavesSpeedPower, mCurWave);
}
float BattleManager::GetCurDifficultyCreateSpeedCoefficient() const {
    auto* level = CurrentLevel();
    return Grown(level->EnemyInitialCreateSpeedPower, level->EnemyWavesCreateSpeedPower, mCurWave);
}
float BattleManager::GetCurDifficultyWaveSpeedPowerCoefficient() const {
    return Grown(1, CurrentLevel()->WaveSpeedPower, mCurWave);
}

UnitPtr BattleManager::CreateEnemyUnit(const std::string& enemyId, Vec2 pos, const BattleUnitObjectData* creater) {
    auto unit = std::make_shared<BattleUnitObjectData>();
    // The difficulty is read at birth, so a straggler of an old wave gets the strength of the
    // current count. The id must be in place before InitByEnemyId, which takes no argument.
    unit->mChapterAttackValueScale = GetCurDifficultyAttackCoefficient();
    unit->mChapterHpValueScale = GetCurDifficultyHpCoefficient();
    unit->mChapterSpeedValueScale = GetCurDifficultySpeedCoefficient();
    // A summoned unit joins its creator's side, which need not be the enemy's.
    unit->mCampType = creater ? creater->mCampType : BattleObjectCampType::ENEMY;
    unit->mIsSummon = creater;
    unit->mUnitId = enemyId;
    unit->Init();
    unit->InitByEnemyId();
    unit->SetPosWithOutZ(pos);
    AddBattleObjectData(unit);
    BattleScene::Instance().AddEnemyUnitByData(unit);
    return unit;
}
