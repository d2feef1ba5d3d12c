// Turns its caster into another enemy in the middle of the fight.

#include "BattleSkillExecution.h"
#include "StaticData/StaticEnemy.h"
#include "engine/object/Register.h"
#include "scene/BattleScene.h"

// Defines a skill that swaps its caster's model, AI and base attack for those of another enemy,
// along with the execution that plays it. Once mCheckTime is reached, ExecuteUpdate calls Change a
// single time, and the acting phase ends in that same update. mCheckTime has to lie within
// mNeedTime, or the phase is over before the change comes.
struct SkillConfig_Change : SkillConfigBase {
    std::string mEnemyId;  // what it becomes
    float mCheckTime = 0;  // and when
    bool mIsRecoverAllHp = false, mIsRemoveAllBuff = false;
    std::vector<BattleAdditionalEffectConfig> mAdditionalEffectList;
    FIELDS(Base<SkillConfigBase>, mEnemyId, mCheckTime, mIsRecoverAllHp, mIsRemoveAllBuff, mAdditionalEffectList)
};
RECORD(SkillConfig_Change)

namespace {

class BattleCommonChangeExecution : public BattleSkillExecution {
  public:
    void Init() override {
        mConfig = static_cast<const SkillConfig_Change*>(mSkillConfig.get());
        mBattleAdditionalEffectComponent.Init(mConfig->mAdditionalEffectList);
    }

  protected:
    void ExecuteUpdate(float) override {
        // The flag is set before the attempt, so a failed change isn't repeated and still ends the
        // skill.
        if (mSkillTimer >= mConfig->mCheckTime && !std::exchange(mIsChange, true)) Change();
    }
    bool IsExecuteFinish() const override { return mIsChange || BattleSkillExecution::IsExecuteFinish(); }

  private:
    void Change() {
        auto& unit = *mCreater;
        auto* row = StaticDataInterface::Enemy->GetEnemy(mConfig->mEnemyId);
        if (!row) return LogError(fmt::format("skill {}: there is no enemy {}", mSkillId, mConfig->mEnemyId));
        // Comes before anything is taken away, so a caster whose model can't be changed keeps its
        // skills and buffs.
        if (!BattleScene::Instance().ChangeModel(unit, row->Mod)) return;
        unit.RemoveAllSkill();
        if (mConfig->mIsRemoveAllBuff) unit.RemoveAllBuff();
        unit.ChangeAiByKey(mConfig->mEnemyId);
        // Has to follow RemoveAllSkill, which clears the old skills.
        unit.ChangeBaseAttackSkillById(row->BaseAttack);
        // The maximum is asked for after the buffs are gone and the new AI is set.
        if (mConfig->mIsRecoverAllHp) unit.RecoveryHp(unit.Ability(AttributeType::MaxHp));
        TriggerData data;
        data.Creater = unit.Shared(&unit);
        unit.TriggerEvent(EventTriggerBaseType::SkillStart, data);
        // The start event goes to the changed unit first and then to this skill's own additional
        // effects.
        mBattleAdditionalEffectComponent.TriggerEvent(EventTriggerBaseType::SkillStart, data);
    }

    const SkillConfig_Change* mConfig = nullptr;
    bool mIsChange = false;
};

}  // namespace

PLAYED_BY(SkillConfig_Change, BattleCommonChangeExecution)
