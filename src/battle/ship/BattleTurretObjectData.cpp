/*
 * Lets a gun on the ship find an enemy, turn to it and spend shells, which are kept as rage:
 * CurRage is what is loaded and MaxRage the room for it. Each frame UpdateAI draws the barrel,
 * fires if IsNeedShoot agrees, and then aims for the next frame. The AI type decides how much of
 * this applies: Common locks on and turns, NotAim locks on without turning, Auto does neither.
 * SetPlace has to come before ResetInitialAngle, which reads the direction it sets.
 */
#include "BattleTurretObjectData.h"

#include <algorithm>
#include <cmath>

#include "StaticData/StaticGunType.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/parts/ShipComponents.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"
#include "skills/config/SkillDataObject.h"

using enum AttributeType;

namespace {

constexpr float kTurnSpeed = 100;  // degrees a second
constexpr float kAimed = 3;        // degrees off that still count as aimed

}  // namespace

void BattleTurretObjectData::InitAttribute() {
    BattleUnitObjectData::InitAttribute();
    SetAbility(CurRage, 5);
    SetAbility(MaxRage, 5);
    SetAbility(GunBulletEnergy, 5);
}

void BattleTurretObjectData::InitByGunBattleData(const GunBattleData& data) {
    auto* row = StaticDataInterface::GunType->GetGunTypeData(data.gunID);
    // An unknown gun changes nothing: attributes, skill and AI type stay as they were.
    if (!row) return LogError("there is no gun " + data.gunID);
    mAttributeComponent.Init();
    mAttributeComponent.SetAll({{BulletShapeAddition, 1},
                                {BulletDurationAddition, 1},
                                {BulletSecondCreateNumAddition, 1},
                                {CritDamageAddition, 0.5f}});
    mAttributeComponent.SetAll(data.attributes);
    // These read what data.attributes has just brought in, so they can't move above it.
    SetAbility(CurRage, Ability(GunStartBulletNum));
    SetAbility(MaxRage, Ability(GunMaxBulletNum));
    SetAbility(Attack, Ability(GunDamage));
    ChangeBaseAttackSkillById(row->SkillMod);
    mBaseAttackSkill->mCooldownValue = Ability(GunCoolCD);
    mAiType = row->Ai;
}

void BattleTurretObjectData::SetPlace(ShipPosComponent& place) {
    // The place's id is also the key of the gun slot, by which UpdateAI finds the level and hides
    // a gun that isn't built.
    mSlot = mPosId = place.mId;
    mTurretDir = place.mBattleObjectDirectionType;
    mWaitPosObject = place.mWaitPosObject;
    mAdditionalPosZ = mTurretDir == BattleObjectDirectionType::UP ? 1.f : -2.f;
    SetBindingObject(place.object);
    UpdateBindingPos();
}

void BattleTurretObjectData::ResetInitialAngle() {
    mCurLockOnTarget = nullptr;
    mCurControllCrewData.reset();
    mCurTurretGunDir = mTarTurretGunDir = mTurretDir == BattleObjectDirectionType::UP ? 90 : 270;
    mShipTurretComponent->Turn(mCurTurretGunDir);
}

void BattleTurretObjectData::UpdateAI(float time) {
    auto* slot = UserModel::Instance().mGunSlotInfos.Find(mSlot);
    if (!slot || slot->gunLevel <= 0) return mBattleBaseObjectUnit->Hide();
    mBattleBaseObjectUnit->Display();
    if (mIsStatic || IsStunState() || !mBaseAttackSkill) return;
    if (auto action = mCurAction) action->BattleUpdate(time);
    mShipTurretComponent->Turn(mCurTurretGunDir);
    if (IsNeedShoot()) Fire();
    if (mAiType == "Common" || mAiType == "NotAim") Aim(time);
}

UnitPtr BattleTurretObjectData::FindTarget() const {
    auto nearest = [this](float y) {
        return BattleManager::Instance().GetOneNearestEnemyByPosAndDir({mPos.x, y}, BattleObjectCampType::ENEMY,
                                                                       mTurretDir);
    };
    auto* found = nearest(mPos.y);
    // Who was pushed beside bow or stern, between the two rows of guns, comes last.
    if (!found && mAiType == "Common") found = nearest(0);
    return found ? found->Shared(found) : nullptr;
}

void BattleTurretObjectData::Aim(float time) {
    if (!IsHaveLockOnTarget()) mCurLockOnTarget = FindTarget();
    if (mAiType != "Common") return;
    if (mCurLockOnTarget) {
        float angle = Heading(mPos, mCurLockOnTarget->mPos);
        bool isUp = mTurretDir == BattleObjectDirectionType::UP;
        // Guns facing up cover 0 to 180 degrees, the others 180 to 360. A target that has slipped
        // to the other side is dropped if FindTarget now prefers another, and followed if not.
        bool isBehind = isUp ? angle > 180 : angle < 180;
        if (isBehind && mCurLockOnTarget != FindTarget())
            mCurLockOnTarget = nullptr;
        else if (isBehind && std::abs(angle - 180) > 90)  // over the bow, not all the way round
            mTarTurretGunDir = isUp ? angle - 360 : angle + 360;
        else
            mTarTurretGunDir = angle;
    }
    // The barrel holds still while a shot is being carried out; the wanted angle above is still
    // kept up to date.
    if (IsHaveExecuteAction()) return;
    float turn = mTarTurretGunDir - mCurTurretGunDir, step = kTurnSpeed * time;
    // At most 100 degrees a second: in a frame of 0.02 a gun that is 10 degrees off turns by 2.
    // The clamp also stops it from swinging past the target.
    mCurTurretGunDir += std::clamp(turn, -step, step);
}

bool BattleTurretObjectData::IsNeedShoot() const {
    if (!CanBaseAttack() || Ability(CurRage) < mBaseAttackSkill->mSkillData->mNeedRage) return false;
    // Auto fires without a target, whenever the ship isn't sailing.
    if (mAiType == "Auto") return !BattleManager::Instance().mIsSail;
    if (!IsHaveLockOnTarget()) return false;
    return mAiType == "NotAim" || std::abs(mTarTurretGunDir - mCurTurretGunDir) <= kAimed;
}

void BattleTurretObjectData::Fire() {
    TriggerData shot;
    shot.MoveDir = mCurTurretGunDir;
    shot.TargetEnemy = mCurLockOnTarget;
    shot.MoveTargetPos = mCurLockOnTarget ? Vec2(mCurLockOnTarget->mPos) : Vec2();
    StartBaseAttack(std::move(shot));
    // Shells count from 0, so with five loaded the one at 4 is used. The number is read before
    // CurRage goes down.
    mShipTurretComponent->UseBullet(GetCurBulletNum() - 1);
    ChangeAbility(CurRage, -mBaseAttackSkill->mSkillData->mNeedRage);
}

// --- Shells

float BattleTurretObjectData::GetAmmoPct() const {
    float most = Ability(MaxRage);
    // A gun without room for shells counts as full.
    return most > 0 ? Ability(CurRage) / most : 1;
}

Vec2 BattleTurretObjectData::GetReloadPos() const { return mWaitPosObject->WorldPosition(); }

void BattleTurretObjectData::ReoladAmmo(float powder) {
    float energy = Ability(GunBulletEnergy);
    if (Ability(CurRage) >= Ability(MaxRage)) return;
    // Written this way round it also catches NaN, before the division below.
    if (!(energy > 0)) return LogError(fmt::format("gun {} has no Energy: powder makes no shells of it", mUnitMod));
    // Powder too little for a shell is carried over: with an energy of 5, 2 left over and 10 new
    // make 12, which gives two shells and leaves 2.
    powder += Ability(CurBulletEnergy);
    int shells = int(powder / energy);
    SetAbility(CurBulletEnergy, std::fmod(powder, energy));
    for (int i = 0; i < shells; ++i) mShipTurretComponent->ReloadBullet(GetCurBulletNum() + i);
    SetAbility(CurRage, std::min(Ability(CurRage) + float(shells), Ability(MaxRage)));
}
