/*
 * Plays skills that fire shots. In the acting phase ExecuteUpdate moves the caster if the skill
 * asks for it, and on its first call fires everything through CreateBullets. That settles the
 * number of shots, GetBulletConfig gives each its settings, and CreateBullet launches it, then
 * sets its target, direction and place. Delays between shots are written into their settings, not
 * waited for here.
 */
#include <algorithm>
#include <cmath>

#include "BattleSkillExecution.h"
#include "SkillConfig_Common.h"
#include "battle/BattleManager.h"
#include "battle/bullet/BattleBulletObjectData.h"
#include "scene/BattleScene.h"

void BattleCommonSkillExecution::Init() {
    // The cast is unchecked: a template registered for this execution has to derive from
    // SkillConfig_Common. The raw pointer stays valid because mSkillConfig owns the object.
    mConfig = static_cast<const SkillConfig_Common*>(mSkillConfig.get());
    mBattleAdditionalEffectComponent.Init(mConfig->mAdditionalEffectList);
}

void BattleCommonSkillExecution::ExecuteUpdate(float time) {
    if (mConfig->mMoveSpeed != 0 && mSkillTimer >= mConfig->mStartMoveTime) {
        mCreater->ChangeDirectionByAngle(mConfig->mMoveDir);
        // Speed is per unit of time, so a speed of 300 over a frame of 0.02 moves the caster by 6.
        mCreater->ChangePosWithOutZ(Along(mConfig->mMoveDir, mConfig->mMoveSpeed * time));
    }
    if (!std::exchange(mIsAlreadyCreateBullet, true)) CreateBullets();
}

void BattleCommonSkillExecution::CreateBullets() {
    int addition = int(mCreater->Ability(AttributeType::BulletCreateNumAddition));
    int count = int(mConfig->mBullets.size());
    // Leaves before the addition counts, since extra shots are copied from entry 0 and need one to
    // exist.
    if (count == 0) return;
    // 3 entries and an addition of 2 make 5 shots. A negative addition takes shots away, and at 0
    // or below the loop fires none.
    if (mConfig->mIsAffectFirstLevelBullet) count += addition;
    for (int i = 0; i < count; ++i) CreateBullet(GetBulletConfig(i, count, addition));
}

// The skill's own entry as long as nothing adds to its shots; then a copy that shares time and directions with the
// rest.
std::shared_ptr<const CommonBulletConfig> BattleCommonSkillExecution::GetBulletConfig(int index, int count,
                                                                                      int addition) const {
    auto& entries = mConfig->mBullets;
    // Shots beyond the list, such as indexes 3 and 4 of 5 with 3 entries, repeat the first entry.
    auto& entry = entries[index < int(entries.size()) ? index : 0];
    bool isCopy = addition != 0 && (mConfig->mIsAffectFirstLevelBullet || mConfig->mIsAffectSecondLevelBullet);
    // Points at the entry but shares ownership of the whole skill config, so the entry lives as
    // long as a shot holds it.
    if (!isCopy) return {mSkillConfig, &entry};
    auto copy = std::make_shared<CommonBulletConfig>(entry);
    // A fixed step wins over a maximum. From a first delay of 0.1 and a step of 0.2, index 2 gets
    // 0.5.
    if (mConfig->mFixedDelayTime != 0)
        copy->mDelayTime = entries[0].mDelayTime + mConfig->mFixedDelayTime * float(index);
    else if (mConfig->mMaxDelayTime != 0)
        copy->mDelayTime = entries[0].mDelayTime + mConfig->mMaxDelayTime / float(count) * float(index);
    // Multiplying before the whole-number division keeps the rounding from adding up: the last of
    // 7 shots starts at 2160 / 7 = 308, not at 6 * 51 = 306.
    if (mConfig->mIsAutoSurroundMode) copy->mSurroundStartDir = float(index * 360 / count);
    if (mConfig->mIsScatterInRange) {
        auto& range = mConfig->mScatterRange;
        // Both ends of the range are used: -30 to 30 with 4 shots gives -30, -10, 10 and 30. A
        // single shot takes the start.
        copy->mStartDir = range.Start + (count > 1 ? (range.End - range.Start) / float(count - 1) * float(index) : 0);
    }
    if (mConfig->mScatterIntervalAngle != 0)
        copy->mStartDir = mConfig->mScatterIntervalAngle * (float(index) - float(count - 1) / 2);
    if (mConfig->mIsAffectSecondLevelBullet && mConfig->mIsAutoSurroundMode && !entries[0].mBullets.empty()) {
        int children = int(entries[0].mBullets.size()) + addition;
        // All children become copies of the first one. The bound at 0 matters, as a negative
        // number would turn into a huge size.
        copy->mBullets.assign(size_t(std::max(children, 0)), entries[0].mBullets[0]);
        for (int i = 0; i < children; ++i) copy->mBullets[i].mSurroundStartDir = float(i * 360 / children);
    }
    return copy;
}

void BattleCommonSkillExecution::CreateBullet(const std::shared_ptr<const CommonBulletConfig>& config) {
    auto& session = BattleManager::Instance();
    auto enemies = GetEnemyCampType(mCreater->mCampType);
    float direction =
        mConfig->mIsBulletMoveDirWithCreater ? parameters.MoveDir.value_or(0) : mConfig->mDefaultBulletMoveDir;
    auto bullet = BattleBulletObjectData::Fire(config, std::static_pointer_cast<const SkillConfig_Common>(mSkillConfig),
                                               mSkillId, mCreater->GetBattleHurtData(mConfig->mDefaultDamageRate),
                                               mCreater->Shared(mCreater), direction);
    if (!bullet) return;
    if (mConfig->mIsSameDirWithCreater) bullet->mCurDirection = mCreater->mCurDirection;
    auto& target = parameters.TargetEnemy;
    Vec2 aimedAt = parameters.TargetPos.value_or(Vec2());
    if (config->mIsAppointTargetEnemy) {
        // Such a shot gets the enemy nearest to the caster, whatever the skill itself was aimed
        // at.
        auto* nearest = session.GetOneNearestEnemyByPos(mCreater->mPos, enemies);
        bullet->mTargetEnemy = nearest ? nearest->Shared(nearest) : nullptr;
    } else {
        bullet->mTargetEnemy = target;
    }
    if (mConfig->mIsBulletMoveTargetPosWithCreater)
        bullet->mTargetPos = parameters.MoveTargetPos.value_or(target ? Vec2(target->mPos) : aimedAt);

    Vec2 offset = {config->mIsFixX ? config->mOffsetX : config->mOffsetXRange.Draw(),
                   config->mIsFixY ? config->mOffsetY : config->mOffsetYRange.Draw()};
    offset = offset + mConfig->mDefaultBulletStartPos;
    auto* aim = config->mIsAutoAimTarget ? session.GetOneNearestEnemyByPos(bullet->mPos, enemies) : nullptr;
    if (aim) bullet->mMoveDir = Heading(bullet->mPos, aim->mPos);
    // Uses the move direction, so it must follow the aiming above, which may have changed it.
    offset = offset + Along(bullet->mMoveDir, mConfig->mShiftDisByDir);

    // Stays at zero when no case applies, and the offset alone is then the fixed place. The order
    // matters: mIsStartWithCreater is on by default and hides the cases after it.
    Vec2 from;
    if (aim && config->mIsStartPosByAimTarget)
        from = aim->mPos;
    else if (mConfig->mIsStartWithCreater)
        from = mCreater->mPos;
    else if (mConfig->mIsSetPosByCreater)
        from = aimedAt;
    else if (mConfig->mIsBulletPosWithEnemy && target)
        from = target->mPos;
    bullet->SetPosWithOutZ(from + offset);
    // Stretching and the effect below come after the shot has been given its place.
    if (config->mIsChainMode) bullet->StretchToCreater();
    if (mConfig->mOtherRes)
        BattleScene::Instance().ShowEffect(
            mConfig->mOtherRes, bullet->mPos, 0, mConfig->mOtherResScale,
            {.layer = BattleObjectHierarchyType::BOTTOM_LAYER, .time = mConfig->mOtherResTime});
}
