/*
 * Runs a fight: it holds the two teams, moves time on in fixed steps and answers who is near whom.
 * Update gathers frame time and calls Step, which updates the master and through it the fight. The
 * master's events come back here, so a unit that leaves is taken from its team, and an emptied
 * team is reported. ResetBattle swaps the master for a new one, and the old one is kept until the
 * next Update. The searches read the same team lists.
 */
#include "BattleContext.h"

#include <algorithm>

#include "Finders.h"
#include "UnitViewBase.h"
#include "core/Log.h"
#include "core/helpers/MathHelper.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"

namespace TQ::Combat {

COMPONENT(BattleContext)

// --- Its course

void BattleContext::MakeMaster() {
    // The events belong to the master, so each new one has to be listened to again.
    mMaster = std::make_unique<MasterEntity>();
    mMaster->mBattle = this;
    mMaster->OnUnitInit.Add(On(this, [this](UnitEntity* unit) { OnUnitInit(unit); }));
    mMaster->OnUnitLeave.Add(On(this, [this](UnitEntity* unit) { RemoveUnitEntity(*unit); }));
    mMaster->OnHpChanged.Add(
        On(this, [this](UnitEntity* unit, int32_t hp, int32_t maxHp) { OnHpChanged(unit, hp, maxHp); }));
}

void BattleContext::Update() {
    // ResetBattle can be called from within a step of the master it replaces, so that one is freed
    // only here.
    mFormerMasters.clear();
    if (!IsRunning()) return;
    mTime += double(Clock::Instance().FrameTime()) * mTimeScale;
    // Time left over is kept for the next frame: were kStep 0.02, a frame of 0.05 would make two
    // steps and leave 0.01. The small addend lets a sum that rounding left just short still count.
    // A step may end or pause the fight, so that is asked each time.
    while (IsRunning() && mTime + 1e-6 >= kStep && object->IsActiveInTree()) {
        mTime -= kStep;
        Step();
    }
}

void BattleContext::Step() {
    OnFixedUpdate(float(kStep));
    // Handlers may stop the fight, hence the question before each part. The surroundings are
    // gathered only when someone listens.
    if (IsRunning() && OnContacts.HasHandlers()) OnContacts(LookAround());
    if (IsRunning()) mMaster->Update(kStep);
}

Surroundings BattleContext::LookAround() const {
    Surroundings around;
    for (auto* unit : AllUnits()) around.units.push_back({unit, unit->mPosition, unit->mRadius});
    for (auto& [collider, shape] : Collider::AllInWorld())
        if (!collider->object->Get<CollisionListener2D>() && !collider->object->GetAbove<UnitViewBase>())
            around.walls.emplace_back(collider, shape);
    return around;
}

void BattleContext::Close() {
    ResetBattle();
    // Ends the new master that ResetBattle has just made. Once it is disposed, ResetBattle and
    // StartBattle return at once.
    mMaster->End();
}

void BattleContext::ResetBattle() {
    if (mMaster->IsDisposed()) return;
    mGameStatus = BattleStatus::None;
    mTime = 0;
    mSelfTeamList.clear();
    mEnemyTeamList.clear();
    mPlayerUnit = nullptr;
    mFormerMasters.push_back(std::move(mMaster));
    MakeMaster();
    // Comes last: units that leave now find empty teams and a fight that isn't running, so no
    // death or defeat is reported.
    mFormerMasters.back()->End();
}

void BattleContext::StartBattle() {
    if (mMaster->IsDisposed()) return;
    // Stands before the look at the status, so a call during a fight still lets views join.
    for (auto* view : object->GetAllBelow<UnitViewBase>())
        if (view->object->IsActiveInTree()) view->Join();
    if (mGameStatus != BattleStatus::None) return;
    auto hasBoth = [this] { return !mSelfTeamList.empty() && !mEnemyTeamList.empty(); };
    bool hadBoth = hasBoth();  // else nobody's end will tell of the team that isn't there
    mGameStatus = BattleStatus::Running;
    // AllUnits returns a copy, so units may come or go during the loop without disturbing it.
    for (auto* unit : AllUnits()) unit->OnGameStart();
    // If both teams were there at some time, RemoveUnitEntity has reported the one that was
    // emptied.
    if (hadBoth || hasBoth() || !IsRunning()) return;
    EndBattle();
    CheckTeams();
}

void BattleContext::PasueBattle() {
    if (IsRunning()) mGameStatus = BattleStatus::Pasue;
}

void BattleContext::ResumeBattle() {
    if (mGameStatus == BattleStatus::Pasue) mGameStatus = BattleStatus::Running;
}

// --- Teams

void BattleContext::AddUnitEntity(UnitEntity& unit) {
    // A unit of neither team gets into no list, so the searches don't find it.
    if (unit.mGroupType == GroupType::SelfTeam) mSelfTeamList.push_back(&unit);
    if (unit.mGroupType == GroupType::EnemyTeam) mEnemyTeamList.push_back(&unit);
}

void BattleContext::RemoveUnitEntity(UnitEntity& unit) {
    bool isLast = false;
    for (auto* team : {&mSelfTeamList, &mEnemyTeamList})
        if (std::erase(*team, &unit) && team->empty()) isLast = true;
    if (mPlayerUnit == &unit) mPlayerUnit = nullptr;
    if (!IsRunning()) return;
    // The unit is off its team by now, so listeners count only those who remain.
    OnUnitDead(&unit);
    // Who heard of it may have ended the fight.
    if (isLast && (IsRunning() || mGameStatus == BattleStatus::Pasue)) CheckTeams();
}

void BattleContext::CheckTeams() {
    // Asked first, so when both teams are empty it is a defeat. Only a defeat ends the fight here;
    // with the enemies gone it goes on unless a listener ends it.
    if (mSelfTeamList.empty()) {
        Log::Debug("失败");
        EndBattle();
        OnSelfClear();
    } else if (mEnemyTeamList.empty()) {
        Log::Debug("敌人死亡");
        OnEnemyClear();
    }
}

BattleContext::Units BattleContext::AllUnits() const {
    Units all = mSelfTeamList;
    all.insert(all.end(), mEnemyTeamList.begin(), mEnemyTeamList.end());
    return all;
}

const BattleContext::Units& BattleContext::TeamOf(const UnitEntity& unit, bool isOpposing) const {
    // Whoever isn't of SelfTeam is treated as EnemyTeam: for such a unit the opposing list is
    // mSelfTeamList.
    return (unit.mGroupType == GroupType::SelfTeam) == isOpposing ? mEnemyTeamList : mSelfTeamList;
}

// --- Who is where

float DistancePointToUnitBorder(Vec2 position, const UnitEntity& unit) {
    // Never below 0, so a point inside the unit is still within a range that starts at 0.
    // UnitDistance has no such floor.
    return std::max(0.f, (position - unit.mPosition).Length() - unit.mRadius);
}

float UnitDistance(const UnitEntity& a, const UnitEntity& b) {
    return (a.mPosition - b.mPosition).Length() - a.mRadius - b.mRadius;
}

GroupTypes ConverGroup(GroupType unitGroup, GroupTypes affectGroups) {
    if (unitGroup != GroupType::EnemyTeam) return affectGroups;
    // Groups are written as the own team sees them, so for an enemy {EnemyTeam} becomes {SelfTeam}
    // and the other way round. This must be known before the loop overwrites the entries.
    bool hasEnemies = std::ranges::find(affectGroups, GroupType::EnemyTeam) != affectGroups.end();
    for (auto& group : affectGroups) {
        if (group == GroupType::NeutralTeam) continue;
        group = hasEnemies ? GroupType::SelfTeam : GroupType::EnemyTeam;  // both become the own team alone
    }
    return affectGroups;
}

UnitEntity* BattleContext::FindFirstEnemyUnit(GroupType selfGroupType) const {
    auto& list = selfGroupType == GroupType::SelfTeam ? mEnemyTeamList : mSelfTeamList;
    return list.empty() ? nullptr : list.front();
}

UnitEntity* BattleContext::FindNearTarget(const Units& list, Vec2 centerPosition, Range range) const {
    UnitEntity* nearest = nullptr;
    float best = 0;
    for (auto* unit : list) {
        if (unit->Has(StatusType::ImmuneDamage)) continue;
        float distance = DistancePointToUnitBorder(centerPosition, *unit);
        // At equal distance the one earlier in the list stays.
        if (!range.ContainValue(distance) || (nearest && distance >= best)) continue;
        nearest = unit;
        best = distance;
    }
    return nearest;
}

UnitEntity* BattleContext::FindNearEnemy(const UnitEntity& unit, Range range) const {
    return range.End <= 0 ? nullptr : FindNearTarget(TeamOf(unit, true), unit.mPosition, range);
}

UnitEntity* BattleContext::FindNearFriend(UnitEntity& unit, Range range) const {
    if (range.End <= 0) return &unit;
    // The unit is in its own team at distance 0, so it can be the answer itself.
    return FindNearTarget(TeamOf(unit, false), unit.mPosition, range);
}

UnitEntity* BattleContext::FindNearUnit(UnitEntity& unit, GroupType groupType, Range range) const {
    if (groupType == GroupType::EnemyTeam) return FindNearEnemy(unit, range);
    if (groupType == GroupType::SelfTeam) return FindNearFriend(unit, range);
    return FindNearTarget(AllUnits(), unit.mPosition, range);
}

BattleContext::Units BattleContext::GetUnitsByCircleRange(Vec2 centerPosition, float minRange, float maxRange,
                                                          const GroupTypes& groups) const {
    Units found;
    auto add = [&](GroupType group, const Units& team) {
        // Asked once for each team, so a group named twice, as ConverGroup can leave it, doesn't
        // add its units twice.
        if (std::ranges::find(groups, group) == groups.end()) return;
        std::ranges::copy_if(team, std::back_inserter(found), [&](auto* unit) {
            return !unit->Has(StatusType::ImmuneDamage) &&
                   Range{minRange, maxRange}.ContainValue(DistancePointToUnitBorder(centerPosition, *unit));
        });
    };
    add(GroupType::SelfTeam, mSelfTeamList);
    add(GroupType::EnemyTeam, mEnemyTeamList);
    return found;
}

BattleContext::Units BattleContext::GetTargetUnits(const DamageRangeConfig& range, UnitEntity* targetUnit,
                                                   Vec2 centerPoint, float rotation, const GroupTypes& affectGroups,
                                                   GroupType attackerGroup) const {
    auto groups = ConverGroup(attackerGroup, affectGroups);
    if (range.mDamageRangeType == DamageRangeType::Single) {
        // Only the group counts here; neither the distance nor ImmuneDamage is looked at.
        bool isHit = targetUnit && std::ranges::find(groups, targetUnit->mGroupType) != groups.end();
        return isHit ? Units{targetUnit} : Units();
    }
    Units found = GetUnitsByCircleRange(centerPoint, range.mMinRange, range.mMaxRange, groups);
    if (range.mDamageRangeType == DamageRangeType::Circle) return found;
    float from = MathHelper::FixAngle(rotation - range.mAngel / 2),
          to = MathHelper::FixAngle(rotation + range.mAngel / 2);
    std::erase_if(found, [&](auto* unit) {
        Vec2 way = unit->mPosition - centerPoint;
        float heading = MathHelper::GetRotationByDirection({way.x, way.y, 0});
        // When from isn't below to, the fan crosses the point where angles start anew. From 340 to
        // 40, a heading of 350 stays, and 90, below 340 and above 40, is removed. If both are
        // equal, nobody is removed.
        return from < to ? heading < from || heading > to : heading < from && heading > to;
    });
    return found;
}

}  // namespace TQ::Combat
