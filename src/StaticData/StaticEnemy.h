#pragma once
// The kinds of enemies.

#include "Table.h"

struct Static_Enemy_t {
    std::string ID, Title, Name;
    std::string Icon;        // a boss's portrait
    std::string Mod;         // its template
    std::string BaseAttack;  // the skill of its plain attack
    std::string SkillList;
    std::string AI;  // Normal, NotMove, AttackAndMove, Boss_Plane, Boss_Monkey, Boss_Ship or Boss_UFO
    std::string Skill;
    float HP = 0, Atk = 0, Speed = 0, Resistance = 0, Shape = 0;
    int Type = 0;        // 3: a boss
    float IdleTime = 0;  // before it comes on
    FIELDS(ID, Title, Name, Icon, Mod, BaseAttack, SkillList, AI, Skill, HP, Atk, Speed, Resistance, Shape, Type,
           IdleTime)
};

class StaticEnemy : public KeyedTable<"Enemy", &Static_Enemy_t::ID> {
  public:
    const Row* GetEnemy(std::string_view ID) const { return Find(ID); }
    const std::vector<const Row*>& GetAllDatas() const { return Rows(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticEnemy> Enemy;
}
