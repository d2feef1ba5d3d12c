#pragma once
// What runs across the screen in a fight to tell what has just happened: a new wave, a row of hits, a sailor's skill, a
// kill.

#include "core/CustomBehaviour.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"

class BattleBanners : public CustomBehaviour {
  public:
    void ShowWaveMsg(const std::string& text);
    // The number of hits stays until it is told to go, and grows louder.
    void ChangeHitPaintNum(int num);
    void DisappearHitPaintNum();
    void AppearSkillPaintName(const std::string& name, const std::string& heroIcon);
    void AppearKillPaintName();

    Ref<Object> mWaveGroupObject, mHitGroupObject, mHitNumSpecialObject, mSkillGroupObject, mKillGroupObject;
    Ref<Text> mTextWave, mTextHitNum, mSkillName;
    Ref<Image> mSkillHead;
    Ref<Rig> mKillUiSkeleton;
    FIELDS(mWaveGroupObject, mHitGroupObject, mHitNumSpecialObject, mSkillGroupObject, mKillGroupObject, mTextWave,
           mTextHitNum, mSkillName, mSkillHead, mKillUiSkeleton)
};
