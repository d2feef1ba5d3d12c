// Calls others into the fight, on the side of its caster.

#include "BattleSkillExecution.h"
#include "battle/BattleManager.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Register.h"
#include "scene/BattleScene.h"

struct CommonSummonConfig {
    std::string mEnemyId;
    float mDelayTime = 0;
    bool mIsFixX = true, mIsFixY = true;  // an exact offset from the caster; otherwise one from the range
    float mOffsetX = 0, mOffsetY = 0;
    Range mOffsetXRange, mOffsetYRange;
    std::shared_ptr<const Prefab> mSummonRes;  // shown where it comes up
    FIELDS(mEnemyId, mDelayTime, mIsFixX, mIsFixY, mOffsetX, mOffsetY, mOffsetXRange, mOffsetYRange, mSummonRes)
};

struct SkillConfig_CommonSummon : SkillConfigBase {
    // In place of the 0.3 of the base, so by default nothing follows the summoning.
    SkillConfig_CommonSummon() { mAfterShakeTime = 0; }
    // Added to the delay of each entry: 1 here and 0.5 there call that one at 1.5.
    float mSummonDelayTime = 0;
    bool mIsSetPosByCreater = false;  // at the place that was aimed at
    // So many of the first kind, anywhere around the ship.
    bool mIsRandomSummonMode = false;
    // Half the side of a square about the origin, not a radius: 5 draws x and y separately between
    // -5 and 5, wherever the caster stands.
    float mRandomSummonRange = 0;
    int mRandomSummonNum = 10;
    // In random mode only the first entry is called, and its own delay still counts.
    std::vector<CommonSummonConfig> mSummons;
    FIELDS(Base<SkillConfigBase>, mSummonDelayTime, mIsSetPosByCreater, mIsRandomSummonMode, mRandomSummonRange,
           mRandomSummonNum, mSummons)
};
RECORD(SkillConfig_CommonSummon)

namespace {

class BattleCommonSummonExecution : public BattleSkillExecution {
  public:
    void Init() override {
        mConfig = static_cast<const SkillConfig_CommonSummon*>(mSkillConfig.get());
        // One flag for each entry. ExecuteUpdate indexes the list without a check, so Init has to
        // come first.
        mIsAlreadySummonList.resize(mConfig->mSummons.size());
    }

  protected:
    void ExecuteUpdate(float) override {
        for (size_t i = 0; i < mConfig->mSummons.size(); ++i) {
            auto& summon = mConfig->mSummons[i];
            // Entries are timed independently of their order, and several can fall due in the same
            // update.
            if (mIsAlreadySummonList[i] || mSkillTimer < mConfig->mSummonDelayTime + summon.mDelayTime) continue;
            mIsAlreadySummonList[i] = true;
            if (!mConfig->mIsRandomSummonMode) {
                Summon(summon, DrawPlace(summon));
            } else if (i == 0) {
                // Later entries are marked as done too, but call nobody in this mode.
                float range = mConfig->mRandomSummonRange;
                for (int n = 0; n < mConfig->mRandomSummonNum; ++n)
                    Summon(summon,
                           {RandomHelper::RandomRange(-range, range), RandomHelper::RandomRange(-range, range)});
            }
        }
    }

  private:
    void Summon(const CommonSummonConfig& summon, Vec2 place) {
        BattleManager::Instance().CreateEnemyUnit(summon.mEnemyId, place, mCreater);
        if (summon.mSummonRes) BattleScene::Instance().ShowEffect(summon.mSummonRes, place, 0, 1);
    }
    Vec2 DrawPlace(const CommonSummonConfig& summon) const {
        // The offsets play no part here. Without an aimed place it is the caster's own position.
        if (mConfig->mIsSetPosByCreater) return parameters.TargetPos.value_or(mCreater->mPos);
        // Each axis chooses for itself: a fixed x of 3 and a y range from -1 to 1 give a place 3
        // to the side and up to 1 above or below. It counts from where the caster is when the
        // entry falls due, not when the skill began.
        return Vec2(mCreater->mPos) + Vec2{summon.mIsFixX ? summon.mOffsetX : summon.mOffsetXRange.Draw(),
                                           summon.mIsFixY ? summon.mOffsetY : summon.mOffsetYRange.Draw()};
    }

    const SkillConfig_CommonSummon* mConfig = nullptr;
    std::vector<bool> mIsAlreadySummonList;
};

}  // namespace

PLAYED_BY(SkillConfig_CommonSummon, BattleCommonSummonExecution)
