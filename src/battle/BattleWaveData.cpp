/*
 * Turns a wave's file into units that appear over time. The constructors do the checking, so that
 * an entry which can't be played falls out before the fight. Once WaveStart has set the clock
 * going, BattleWaveData::BattleUpdate advances it and passes it to each entry. An entry decides by
 * its own timers when to call Spawn, which draws an enemy, a place and perhaps a formation and
 * hands the result to BattleManager::CreateEnemyUnit.
 */
#include "BattleWaveData.h"

#include <algorithm>

#include "BattleManager.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "rules/Resources.h"

namespace {

float Between(float min, float max) { return RandomHelper::RandomRange(min, max); }

// What the choices name, with their weights.
void ReadChoices(const std::vector<WaveFile::Choice>& choices, Value WaveFile::Choice::* id, std::string_view names,
                 std::vector<std::string>& chosen, std::vector<int32_t>& weights) {
    auto list = Split(names, ';');
    for (auto& choice : choices) {
        // The position may be written as a number or as text: with names "A;B;C" both 2 and "2"
        // choose B. Counting starts at 1, so 0 is refused below.
        auto& value = choice.*id;
        int position = 0;
        if (value.Is<std::string>())
            ParseText(value.Get<std::string>(), position);
        else
            position = value.Get<int>(0);
        if (position < 1 || position > int(list.size()) || list[position - 1].empty())
            throw std::runtime_error(fmt::format("there is no number {} in the list \"{}\"", position, names));
        chosen.emplace_back(list[position - 1]);
        // The cast drops fractions, so a weight of 2.9 counts as 2.
        weights.push_back(int32_t(choice.Weight));
    }
    if (chosen.empty()) throw std::runtime_error("it names nobody");
}

}  // namespace

BattleWaveExecuteData::BattleWaveExecuteData(const WaveFile::Entry& entry, const Static_ChapterWave_t& wave,
                                             float createSpeed)
    : mEntry(entry) {
    ReadChoices(entry.EnemyList, &WaveFile::Choice::EnemyId, wave.Enemys, mEnemyIdList, mEnemyIdWeightList);
    if (entry.ExecuteType == "AppointEnemy") return;
    if (entry.ExecuteType != "RandomEnemy") throw std::runtime_error("unknown ExecuteType " + entry.ExecuteType);
    float perMinute = entry.EnemyCreateSpeed * createSpeed;
    // Written as a negation so that NaN is refused as well. A speed of 30 a minute with a
    // createSpeed of 1.5 is 45, an interval of about 1.33 seconds.
    if (!(perMinute > 0)) throw std::runtime_error("EnemyCreateSpeed is no number above 0");
    mCreateEnemyInterval = 60 / perMinute;
    // Only this type fills mFormationList, and Spawn tells by an empty list that single enemies
    // are wanted.
    if (entry.EnemyCreatePosType != "Formation") return;
    std::vector<std::string> names;
    ReadChoices(entry.FormationList, &WaveFile::Choice::FormationId, wave.Formation, names, mFormationIdWeightList);
    for (auto& name : names) {
        mFormationList.push_back(LoadAsset<Prefab>("Common/Battle/Prefab/WaveFormation/" + name + ".prefab"));
        if (!mFormationList.back()) throw std::runtime_error("there is no formation " + name);
    }
}

void BattleWaveExecuteData::BattleUpdate(float waveTimer, float time) {
    if (mIsFinish || waveTimer < mEntry.ExecuteStartTime) return;
    if (mEntry.ExecuteType == "AppointEnemy") {
        Spawn();
        mIsFinish = true;
        return;
    }
    mExecuteTimer += time;
    // This timer starts at 0, so the first enemy comes in the first frame after the start time,
    // not one interval later.
    mCreateEnemyTimer -= time;
    if (mExecuteTimer >= mEntry.ExecuteDurationTime) {
        mIsFinish = true;
    } else if (mCreateEnemyTimer <= 0) {
        mCreateEnemyTimer += mCreateEnemyInterval;  // at most one a frame; what is late is made up for
        Spawn();
        // Done once no further enemy fits: interval 2 and duration 5 give enemies at about 0, 2
        // and 4, and with 1 left the entry ends at 4 instead of 5.
        mIsFinish = mEntry.ExecuteDurationTime - mExecuteTimer < mCreateEnemyInterval;
    }
}

void BattleWaveExecuteData::Spawn() {
    auto& session = BattleManager::Instance();
    auto& enemy = mEnemyIdList[RandomHelper::DrawPosition(mEnemyIdWeightList, false)];
    Vec2 place = DrawPlace();
    if (mFormationList.empty()) {
        session.CreateEnemyUnit(enemy, place);
        return;
    }
    auto& formation = mFormationList[RandomHelper::DrawPosition(mFormationIdWeightList, false)];
    Object* shape = Instantiate(formation);
    // One enemy id serves the whole formation. The instance lends just its children's positions: a
    // child at (1, -1) with place (0, 6) yields (1, 5).
    for (auto* child : shape->Children()) session.CreateEnemyUnit(enemy, place + Vec2(child->Position()));
    Destroy(shape);
}

Vec2 BattleWaveExecuteData::DrawPlace() const {
    auto& entry = mEntry;
    if (entry.ExecuteType == "AppointEnemy")
        return {entry.EnemyCreatePosX.value_or(0), entry.EnemyCreatePosY.value_or(0)};
    auto& type = entry.EnemyCreatePosType;
    bool isAbove = RandomHelper::RandomRange(1, 100) < 50;
    // Both ends must be given, or the fixed value counts, or 0 without one.
    auto range = [](auto& min, auto& max, auto& fixed) { return min && max ? Between(*min, *max) : fixed.value_or(0); };
    if (type == "Random")
        return {Between(-entry.EnemyCreatePosRange, entry.EnemyCreatePosRange),
                Between(-entry.EnemyCreatePosRange, entry.EnemyCreatePosRange)};
    if (type == "Base") return {float(RandomHelper::RandomRange(-8, 8)), isAbove ? 13.5f : -13.5f};
    if (type == "Around") {
        float x = Between(-4.5f, 4.5f);
        // A full y range in the file overrules the choice of side.
        if (entry.EnemyCreateMinPosY && entry.EnemyCreateMaxPosY)
            return {x, Between(*entry.EnemyCreateMinPosY, *entry.EnemyCreateMaxPosY)};
        return {x, isAbove ? Between(6, 7) : Between(-7, -6)};
    }
    if (type == "Formation")
        return {range(entry.EnemyCreateMinPosX, entry.EnemyCreateMaxPosX, entry.EnemyCreatePosX),
                range(entry.EnemyCreateMinPosY, entry.EnemyCreateMaxPosY, entry.EnemyCreatePosY)};
    return {};
}

BattleWaveData::BattleWaveData(const Static_ChapterWave_t& wave, float createSpeed) {
    auto file = GameFunction::GetJsonObject<WaveFile>(wave.WaveMod);
    mMaxDurationTime = file.MaxDurationTime;
    for (size_t i = 0; i < file.ExecuteList.size(); ++i) try {
            mBattleWaveExecuteDataList.emplace_back(file.ExecuteList[i], wave, createSpeed);
        } catch (const std::exception& fault) {
            LogError(fmt::format("StreamingAssets/{}.json, entry {}: {}", wave.WaveMod, i + 1, fault.what()));
        }
}

void BattleWaveData::BattleUpdate(float time) {
    if (!mIsStart) return;
    mWaveTimer += time;
    for (auto& entry : mBattleWaveExecuteDataList) entry.BattleUpdate(mWaveTimer, time);
}

bool BattleWaveData::IsAllExecuteFinish() const {
    // An entry list that came out empty counts as finished, while entries of a wave not yet opened
    // keep this false.
    return std::ranges::all_of(mBattleWaveExecuteDataList, [](auto& entry) { return entry.mIsFinish; });
}
