// Changes attributes: of the caster, the crew, the guns, the ship.

#include "BattleSkillExecution.h"
#include "battle/BattleManager.h"
#include "engine/object/Register.h"

// The class below plays it and reads these fields through a plain pointer into the shared config.
struct SkillConfig_CommonBuff : SkillConfigBase {
    float mAttributeBuffDataTime = 0;
    std::vector<AttributeBuffData> mAttributeBuffDataList;
    FIELDS(Base<SkillConfigBase>, mAttributeBuffDataTime, mAttributeBuffDataList)
};
RECORD(SkillConfig_CommonBuff)

namespace {

class BattleCommonBuffExecution : public BattleSkillExecution {
  public:
    void Init() override { mConfig = static_cast<const SkillConfig_CommonBuff*>(mSkillConfig.get()); }

  protected:
    void ExecuteUpdate(float) override {
        // The time is tested first, so the flag is set only by the update that acts. The
        // comparison is strict: with 0.5 a timer of exactly 0.5 still waits.
        if (mSkillTimer <= mConfig->mAttributeBuffDataTime || std::exchange(mIsAlreadyAttributeBuffData, true)) return;
        auto& session = BattleManager::Instance();
        TriggerData data = parameters;
        data.Creater = mCreater->Shared(mCreater);
        // Targets are looked up anew for each buff, so one skill can strengthen its caster and
        // weaken somebody else.
        for (auto& buff : mConfig->mAttributeBuffDataList)
            session.DealAttributeBuffEffect(session.GetEffectTargetList(buff, data), buff, mSkillLevel, data);
    }

  private:
    const SkillConfig_CommonBuff* mConfig = nullptr;
    bool mIsAlreadyAttributeBuffData = false;
};

}  // namespace

PLAYED_BY(SkillConfig_CommonBuff, BattleCommonBuffExecution)
