#pragma once
// What the player reads and taps during a fight: the ship's health, the waves, the boss, the crew's skills.

#include "BattleSuperSkillComponent.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Slider.h"

class BattleHud : public CustomBehaviour {
  public:
    void Started() override;
    void BattleUpdate(float time);
    void StartFight(const std::vector<BattleCrewObjectData*>& aces);
    void ShowBattleUi();
    void HideBattleUi();
    void ShowBossData();
    void HideBossData();
    void ShowSalvageTime(float seconds);
    void InitBattleUi();  // the locks of what isn't open yet
    void OnClick(const std::string& name);
    HANDLERS(OnClick)

    Ref<Object> mObjectBattleUpUi, mObjectBattleDownUi;
    Ref<Object> mObjectChapterName;
    Ref<Text> mTextChapterName, mTextPlayerShipName;
    Ref<Slider> mPlayerHp, mPlayerHpTrail;
    Ref<Text> mTextPlayerHp, mTextWaveNum;
    Ref<Object> mArmorObject;  // the umbrella over the ship, and how many hits it will still take
    Ref<Text> mTextArmor;
    Ref<Object> mSuperSkillTipsObject;
    Ref<Object> mBossDataObject, mObjectTimeNum;
    Ref<Image> mImageBossHead;
    Ref<Text> mTextBossName, mTextBossHp, mTextTimeNum, mTextDamageState;
    Ref<Slider> mBossHp, mBossHpTrail;
    Ref<Rig> mSkeletonAnimatorBox;
    Ref<Object> mBattleAutoObject, mBattleAutoLockObject, mBattleSpeedObject2, mBattleSpeedLockObject, mBattleSkip,
        mBattleSkipUnlock, mObjectBattleExit;
    Ref<Object> mObjectSalvageTime;
    Ref<Text> mTextSalvageTime;
    std::vector<Ref<BattleSuperSkillComponent>> mBattleSuperSkillComponentList;
    FIELDS(mObjectBattleUpUi, mObjectBattleDownUi, mObjectChapterName, mTextChapterName, mTextPlayerShipName, mPlayerHp,
           mPlayerHpTrail, mTextPlayerHp, mTextWaveNum, mArmorObject, mTextArmor, mSuperSkillTipsObject,
           mBossDataObject, mObjectTimeNum, mImageBossHead, mTextBossName, mTextBossHp, mTextTimeNum, mTextDamageState,
           mBossHp, mBossHpTrail, mSkeletonAnimatorBox, mBattleAutoObject, mBattleAutoLockObject, mBattleSpeedObject2,
           mBattleSpeedLockObject, mBattleSkip, mBattleSkipUnlock, mObjectBattleExit, mObjectSalvageTime,
           mTextSalvageTime, mBattleSuperSkillComponentList)

  private:
    // A bar whose end follows the value slowly.
    struct Trail {
        float shown = 0;
        float Follow(float value, float most, float time);
    };
    void UpdatePlayer(float time);
    void UpdateArmor(int hits);
    void UpdateBossData(float time);

    Trail mHpTrail, mBossTrail;
    float mHpPaintTimer = 0;
    int mBossState = 0;
    int mShownWave = 0;
    int mShownArmor = 0;
};
