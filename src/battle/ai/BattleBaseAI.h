#pragma once
// Decides once a frame what its unit does next. The unit asks it unless it is dead, hidden, frozen or stunned.

#include <memory>
#include <string_view>
#include <vector>

class BattleSkillData;
class BattleUnitObjectData;

class BattleBaseAI {
  public:
    explicit BattleBaseAI(BattleUnitObjectData& owner) : mOwner(owner) {}
    virtual ~BattleBaseAI() = default;
    virtual void BattleUpdate(float time) = 0;

    std::vector<std::shared_ptr<BattleSkillData>> mAiSkillList;  // those it may choose from

  protected:
    // The one that goes first among those that are ready, or null.
    BattleSkillData* GetCanUseSkill() const;

    BattleUnitObjectData& mOwner;
};

// By the column AI of the table Enemy; an unknown name is a plain enemy.
std::unique_ptr<BattleBaseAI> MakeEnemyAI(std::string_view key, BattleUnitObjectData& owner);
// For those on the player's side.
std::unique_ptr<BattleBaseAI> MakeCommonAI(BattleUnitObjectData& owner);
