#pragma once
// All that a fight starts from: where it is, and what the player brings along.

#include "StaticData/AttributeType.h"
#include "StaticData/HeroJobType.h"

enum class BattleType { None, LevelId, Challenge, Dungeon };
ENUM_NAMES(BattleType, None, LevelId, Challenge, Dungeon)

// How a fight went whose reward is still to be collected. A trial has one from its start on: what it would pay now.
struct FightResult {
    int levelID = 0;  // 0: there is none
    BattleType battleType = BattleType::None;
    bool isWin = false;
    bool isTimeUp = false;     // that has ended a trial
    int rewardStage = 0;       // of a trial
    int rewardMultiplier = 1;  // more when the player has paid for that
    bool HasReward() const { return isWin || rewardStage > 0; }
    bool operator==(const FightResult&) const = default;
    FIELDS(levelID, battleType, isWin, isTimeUp, rewardStage, rewardMultiplier)
};

struct GunBattleData {
    int gunSlot = 0;
    int gunLevel = 0;
    std::string gunID;
    OrderedMap<AttributeType, float> attributes;
    FIELDS(gunSlot, gunLevel, gunID, attributes)
};

struct HeroBattleData {
    int64_t uid = 0;
    std::string heroID;
    int level = 0;
    HeroJobType career{};
    OrderedMap<AttributeType, float> attributes;
    FIELDS(uid, heroID, level, career, attributes)
};

struct SkillBattleData {
    std::string skillID;
    float costMp = 0;
    FIELDS(skillID, costMp)
};

struct BattleChapterData {
    int levelID = 0;
    int diff = 0;
    BattleType battleType = BattleType::None;
    OrderedMap<AttributeType, float> shipAttributes;
    OrderedMap<int, GunBattleData> gunDataInfos;        // by gun slot
    OrderedMap<int64_t, HeroBattleData> heroDataInfos;  // by uid
    OrderedMap<std::string, SkillBattleData> skillDataInfos;
    FIELDS(levelID, diff, battleType, shipAttributes, gunDataInfos, heroDataInfos, skillDataInfos)
};
