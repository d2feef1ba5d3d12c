#pragma once
// One fight: two teams, its time, what happens in it, and who is where. It lies in a scene, and begins with
// StartBattle.

#include <memory>

#include "CollisionListener2D.h"
#include "MasterEntity.h"
#include "UnitEntity.h"
#include "core/CustomBehaviour.h"
#include "skills/config/SkillTypes.h"

namespace TQ::Combat {

struct DamageRangeConfig;

enum class BattleStatus { None, Running, Pasue, GameOver };

class BattleContext : public CustomBehaviour, public SingleComponent<BattleContext> {
  public:
    static constexpr double kStep = 1 / 60.;  // all fights go in such steps, however long the frames are

    BattleContext() { MakeMaster(); }
    ~BattleContext() override { Close(); }
    void Update() override;
    void Destroyed() override { Close(); }

    // --- Its course
    void ResetBattle();  // everybody goes at once; who comes from then on is of the next fight
    void StartBattle();  // with the units of all views below it, also of those that have only just been made
    void PasueBattle();
    void ResumeBattle();
    void RevertBattle() { mGameStatus = BattleStatus::None; }  // those who are there can begin again
    void EndBattle() { mGameStatus = BattleStatus::GameOver; }
    bool IsRunning() const { return mGameStatus == BattleStatus::Running; }
    BattleStatus Status() const { return mGameStatus; }
    MasterEntity& Master() const { return *mMaster; }

    // A unit leaves by itself. Neutral ones are in no team.
    void AddUnitEntity(UnitEntity& unit);

    // --- Who is where. Distances are those to the border of a unit; nobody finds who is immune. Null when there is
    // none.
    using Units = std::vector<UnitEntity*>;
    UnitEntity* FindFirstEnemyUnit(GroupType selfGroupType) const;
    UnitEntity* FindNearTarget(const Units& list, Vec2 centerPosition, Range range) const;
    UnitEntity* FindNearEnemy(const UnitEntity& unit, Range range) const;
    UnitEntity* FindNearFriend(UnitEntity& unit, Range range) const;  // it may be the unit itself
    UnitEntity* FindNearUnit(UnitEntity& unit, GroupType groupType, Range range) const;
    Units GetUnitsByCircleRange(Vec2 centerPosition, float minRange, float maxRange, const GroupTypes& groups) const;
    // The groups are written as the own team sees them.
    Units GetTargetUnits(const DamageRangeConfig& range, UnitEntity* targetUnit, Vec2 centerPoint, float rotation,
                         const GroupTypes& affectGroups, GroupType attackerGroup) const;

    Units mSelfTeamList, mEnemyTeamList;
    Ref<UnitEntity> mPlayerUnit;
    bool mIsAIEnable = true;
    float mTimeScale = 1;
    // The minds of units that come from then on, and how they hold to a behaviour: `mAIComponentType = AddTo<MyMind>`.
    std::function<AIComponent&(UnitEntity&)> mAIComponentType = AddTo<AIComponent>;
    std::function<BehaviorComponent&(UnitEntity&)> mBehaviorComponentType = AddTo<BehaviorComponent>;
    FIELDS(mIsAIEnable, mTimeScale, OnEnemyClear, OnSelfClear)
    HANDLERS(ResetBattle, StartBattle, PasueBattle, ResumeBattle, RevertBattle, EndBattle)

    Event<UnitEntity*> OnUnitInit;       // time to give it more components
    Event<UnitEntity*> OnUnitInitAfter;  // it is ready, and in its team
    Event<UnitEntity*> OnUnitDead;
    Event<> OnEnemyClear;  // their last has gone; the fight goes on until somebody ends it
    Event<> OnSelfClear;   // the fight is over
    Event<float> OnFixedUpdate;
    Event<const Surroundings&> OnContacts;  // in each step, before the units' turn: what flies moves and touches
    Event<UnitEntity*, int32_t /*hp*/, int32_t /*of*/> OnHpChanged;

  private:
    void MakeMaster();
    void Close();  // for good
    void Step();
    Surroundings LookAround() const;
    void RemoveUnitEntity(UnitEntity& unit);
    // Whether a team is gone.
    void CheckTeams();
    Units AllUnits() const;
    const Units& TeamOf(const UnitEntity& unit, bool isOpposing) const;

    std::unique_ptr<MasterEntity> mMaster;
    std::vector<std::unique_ptr<MasterEntity>> mFormerMasters;  // until the next frame: their units may be at work
    BattleStatus mGameStatus = BattleStatus::None;
    double mTime = 0;  // not played yet
};

// From a place, or from border to border; the latter is below 0 when they overlap.
float DistancePointToUnitBorder(Vec2 position, const UnitEntity& unit);
float UnitDistance(const UnitEntity& a, const UnitEntity& b);
// Groups that are written as the own team sees them, as that group sees them.
GroupTypes ConverGroup(GroupType unitGroup, GroupTypes affectGroups);

}  // namespace TQ::Combat
