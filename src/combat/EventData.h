#pragma once
// A list of actions, and when it runs.

#include <memory>
#include <vector>

#include "Prelude.h"

namespace TQ::Combat {

struct ActionBase;

// What happens to units. Before and after; to the one who does it, and to the one it is done to.
enum class EventTriggerType {
    None = 0,
    PreCauseDamage = 2,
    PreReceiveDamage = 4,
    PostCauseDamage = 8,
    PostReceiveDamage = 16,
    PreGiveAttack = 32,
    PostGiveAttack = 64,
    PreReceiveAttack = 128,
    PostReceiveAttack = 256,
    PostGiveFall = 512,
    PostReceiveFall = 1024,
    PreGiveSkillRelease = 2048,
    PostGiveSkillRelease = 4096,
    PreReceiveSkillRelease = 8192,
    PostReceiveSkillRelease = 16384,
    PostGiveCrit = 32768,
    PostReceiveCrit = 65536,
    PostSelfStand = 131072,
    PostEnemyStand = 262144,
    PreCauseSkillDamage = 524288,
    PreReceiveSkillDamage = 1048576,
    PostCauseSkillDamage = 2097152,
    PostReceiveSkillDamage = 4194304
};
ENUM_NAMES(EventTriggerType, None, PreCauseDamage, PreReceiveDamage, PostCauseDamage, PostReceiveDamage, PreGiveAttack,
           PostGiveAttack, PreReceiveAttack, PostReceiveAttack, PostGiveFall, PostReceiveFall, PreGiveSkillRelease,
           PostGiveSkillRelease, PreReceiveSkillRelease, PostReceiveSkillRelease, PostGiveCrit, PostReceiveCrit,
           PostSelfStand, PostEnemyStand, PreCauseSkillDamage, PreReceiveSkillDamage, PostCauseSkillDamage,
           PostReceiveSkillDamage)

enum class EventExecType { Now, Interval, Event, HpP, DelayTime };  // buffs know the first three
ENUM_NAMES(EventExecType, Now, Interval, Event, HpP, DelayTime)

struct EventData {
    Combat::EventExecType EventExecType = Combat::EventExecType::Now;
    float ExecInterval = 1;
    Combat::EventTriggerType EventTriggerType = Combat::EventTriggerType::None;
    std::vector<std::shared_ptr<const ActionBase>> ActionList;
    FIELDS(EventExecType, ExecInterval, EventTriggerType, ActionList)
};

}  // namespace TQ::Combat
