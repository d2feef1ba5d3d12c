#pragma once
// A skill as its designer writes it: content/Common/Data/Skill/Skill_<id>.asset. When it can be used stands here; what
// it does is in its template. Each kind of fight knows which templates it can play.

#include <memory>
#include <string>

#include "EffectConfig.h"
#include "SkillTypes.h"
#include "engine/object/Prefab.h"

namespace TQ::Combat {
struct BuffDataObject;
}

struct SkillConfigBase {
    virtual ~SkillConfigBase() = default;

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
    float mShakeTime = 0;                      // so long the screen trembles with it

    FIELDS(mBehindShakeTime, mNeedTime, mAfterShakeTime, mActionName, mTalkString, mTalkDelayTime, mSelfEffectRes,
           mSelfEffectResDown, mSelfEffectTime, mSelfEffectScale, mSelfEffectHierarchyType, mIsSameEffectDirWithCreater,
           mShakeTime)
};

struct SkillDataObject : Asset {
    std::string Id, Name, Description;
    std::shared_ptr<const Picture> SkillIcon;
    std::vector<std::shared_ptr<const TQ::Combat::BuffDataObject>> ChildBuffs;  // while its owner has the skill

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
    float mAudioDelay = 0;
    EffectConfig mSkillReleaseEffect;
    bool mIsSkillUnique = false;
    std::shared_ptr<const SkillConfigBase> SkillTemplateConfig;

    FIELDS(Id, Name, Description, SkillIcon, ChildBuffs, AwakeColdTime, ColdTime, SkillCheckRange,
           mAutoUseSkillTargetType, TriggerType, mTriggerKey, mTriggerCountValue, TriggerProbability, mNeedRage,
           mIsNotCdWhenNoRage, mSkillUsePriority, mSkillAudioClip, mAudioDelay, mSkillReleaseEffect, mIsSkillUnique,
           SkillTemplateConfig)

    // Null, and a message in the log, when there is none.
    static std::shared_ptr<const SkillDataObject> Load(const std::string& id);
};
