#pragma once
// A skill as its designer writes it: content/Common/Data/Skill/Skill_<id>.asset. When it can be used stands here; what
// it does is in its template, whose class says how it is played.

#include <memory>
#include <string>

#include "battle/object/BattleTypes.h"
#include "engine/object/Prefab.h"

class BattleExecution;
class BattleSkillData;
class BattleSkillExecution;

struct SkillConfigBase {
    virtual ~SkillConfigBase() = default;
    // What plays it.
    virtual std::shared_ptr<BattleSkillExecution> MakeExecution() const = 0;

    float mBehindShakeTime = 0.2f;  // before it acts
    float mNeedTime = 0;            // while it acts
    float mAfterShakeTime = 0.3f;   // after that
    std::string mActionName;        // what the caster plays meanwhile
    std::string mTalkString;        // said after the delay
    float mTalkDelayTime = 0;

    // --- Shown on the caster
    std::shared_ptr<const Prefab> mSelfEffectRes, mSelfEffectResDown;  // the second when the target is below
    float mSelfEffectTime = 0;                                         // after so long
    float mSelfEffectScale = 1;
    BattleObjectHierarchyType mSelfEffectHierarchyType = BattleObjectHierarchyType::DEFAULT;
    bool mIsSameEffectDirWithCreater = false;  // looks left when the caster does

    FIELDS(mBehindShakeTime, mNeedTime, mAfterShakeTime, mActionName, mTalkString, mTalkDelayTime, mSelfEffectRes,
           mSelfEffectResDown, mSelfEffectTime, mSelfEffectScale, mSelfEffectHierarchyType, mIsSameEffectDirWithCreater)
};

// Whom a skill is used on when the game does it for the player.
enum class AutoUseSkillTargetType { None, NoNeed, NearestEnemy, AroundShip };
ENUM_NAMES(AutoUseSkillTargetType, None, NoNeed, NearestEnemy, AroundShip)

struct SkillDataObject : Asset {
    float AwakeColdTime = 0;  // at the start of a fight
    float ColdTime = 0;       // after each use
    float SkillCheckRange = 0;
    AutoUseSkillTargetType mAutoUseSkillTargetType = AutoUseSkillTargetType::None;

    // It goes off by itself when this happens.
    EventTriggerBaseType TriggerType = EventTriggerBaseType::None;
    std::string mTriggerKey;
    float mTriggerCountValue = 0;  // only each so many times; 0: each time
    int TriggerProbability = 10000;

    float mNeedRage = 0;  // shells of a gun, spirit of the ship for a sailor
    bool mIsNotCdWhenNoRage = false;
    int mSkillUsePriority = 0;
    std::string mSkillAudioClip;
    bool mIsSkillUnique = false;
    std::shared_ptr<const SkillConfigBase> SkillTemplateConfig;

    FIELDS(AwakeColdTime, ColdTime, SkillCheckRange, mAutoUseSkillTargetType, TriggerType, mTriggerKey,
           mTriggerCountValue, TriggerProbability, mNeedRage, mIsNotCdWhenNoRage, mSkillUsePriority, mSkillAudioClip,
           mIsSkillUnique, SkillTemplateConfig)

    // Null, and a message in the log, when there is none.
    static std::shared_ptr<const SkillDataObject> Load(const std::string& id);
    std::shared_ptr<BattleExecution> CreateExecution(const BattleSkillData& skill) const;
};
