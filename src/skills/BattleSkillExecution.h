#pragma once
// One use of a skill: it winds up, acts, and recovers. Each kind of skill says what it does while it acts.

#include <typeindex>

#include "battle/unit/BattleAdditionalEffect.h"
#include "battle/unit/BattleExecution.h"
#include "battle/unit/BattleUnitObjectData.h"
#include "skills/config/SkillDataObject.h"

struct SkillConfig_Common;
struct CommonBulletConfig;

class BattleSkillExecution : public BattleExecution {
  public:
    void InitByConfig(std::shared_ptr<const SkillConfigBase> config, const std::string& skillId, int level);
    void BattleUpdate(float time) override;

  protected:
    // Each frame while it acts; mSkillTimer has run for so long.
    virtual void ExecuteUpdate(float time) = 0;
    // At least so long. Some skills stay until they have done their work, or leave off earlier.
    virtual bool IsExecuteFinish() const { return mSkillTimer >= mSkillConfig->mNeedTime; }
    // The caster plays it. Those that nobody sees have nothing to play.
    void PlayAction(const std::string& name);

    std::shared_ptr<const SkillConfigBase> mSkillConfig;
    std::string mSkillId;
    int mSkillLevel = 1;
    float mSkillTimer = 0;
    BattleAdditionalEffectComponent mBattleAdditionalEffectComponent;

  private:
    enum class BattleBaseSkillState { BEHIND_SHAKE, EXECUTE, AFTER_SHAKE };

    void UpdateState(float time);
    void UpdateSelfEffect();
    void UpdateTalk();

    BattleBaseSkillState mBattleBaseSkillState = BattleBaseSkillState::BEHIND_SHAKE;
    float mStateTimer = 0;
    bool mIsAlreadySetAnim = false, mIsAlreadySelfEffect = false, mIsAlreadyTalk = false;
};

// Tells which execution plays a template: PLAYED_BY(SkillConfig_Change, BattleCommonChangeExecution). Not inherited.
using MakeSkillExecution = std::shared_ptr<BattleSkillExecution> (*)();
void RegisterSkillExecution(std::type_index config, MakeSkillExecution make);
// Null when the ship's fights have none for it.
std::shared_ptr<BattleSkillExecution> CreateSkillExecution(const SkillConfigBase& config);

#define PLAYED_BY(Config, Execution) PLAYED_BY_(__COUNTER__, Config, Execution)
#define PLAYED_BY_(number, Config, Execution) PLAYED_BY__(number, Config, Execution)
#define PLAYED_BY__(number, Config, Execution)                                                                         \
    [[maybe_unused]] static const bool played_##number =                                                               \
        (RegisterSkillExecution(                                                                                       \
             typeid(Config), []() -> std::shared_ptr<BattleSkillExecution> { return std::make_shared<Execution>(); }), \
         true);

// Plays a SkillConfig_Common.
class BattleCommonSkillExecution : public BattleSkillExecution {
  public:
    void Init() override;

  protected:
    void ExecuteUpdate(float time) override;

  private:
    void CreateBullets();
    void CreateBullet(const std::shared_ptr<const CommonBulletConfig>& config);
    std::shared_ptr<const CommonBulletConfig> GetBulletConfig(int index, int count, int addition) const;

    const SkillConfig_Common* mConfig = nullptr;
    bool mIsAlreadyCreateBullet = false;
};
