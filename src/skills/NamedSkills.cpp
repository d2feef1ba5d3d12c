// Names under which designers keep their skills apart. All of them are played like SkillConfig_Common.

#include "BattleSkillExecution.h"
#include "SkillConfig_Common.h"
#include "engine/object/Register.h"

// Registers the common skill template and a row of types derived from it, all with the same
// execution. The derived types add no fields; they differ by type alone.
RECORD(SkillConfig_Common)
PLAYED_BY(SkillConfig_Common, BattleCommonSkillExecution)

#define NAMED(name)                                    \
    struct SkillConfig_##name : SkillConfig_Common {}; \
    RECORD(SkillConfig_##name)                         \
    PLAYED_BY(SkillConfig_##name, BattleCommonSkillExecution)

namespace {

// Each name needs its own entry because executions are looked up by exact type; without one,
// CreateSkillExecution would return null. The cast in BattleCommonSkillExecution::Init holds for
// them through their base.
NAMED(BianPao)
NAMED(BladeSystemBurst)
NAMED(BladeSystemScatter)
NAMED(BladeSystemSuRenZhan)
NAMED(ContagionSystem)
NAMED(Dihuo)
NAMED(FeiShi)
NAMED(FireSystemBianPao)
NAMED(FireSystemDragon)
NAMED(FireSystemYouTong)
NAMED(JianQi)
NAMED(LeiQiu)
NAMED(LeiTingWanJun)
NAMED(LeiZhan)
NAMED(MiaoMiaoBaoDan)
NAMED(MiJianJueYing)
NAMED(SanHun)
NAMED(ShanowMagic)
NAMED(SurroundSystem)
NAMED(ThunderSystemBenLeiZhan)
NAMED(ThunderSystemJingHun)
NAMED(ThunderSystemLeiTing)
NAMED(WindSystemBlade)
NAMED(WindSystemConfusion)
NAMED(WindSystemCyclone)
NAMED(XuanFeng)
NAMED(XuanFengLuanWu)
NAMED(YouTong)
NAMED(ZaDi)

}  // namespace
