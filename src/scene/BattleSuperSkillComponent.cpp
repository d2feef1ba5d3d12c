/*
 * Drives the button of a sailor's super skill. Init ties button and sailor together, BattleUpdate
 * refreshes the cooldown and the ready mark, and a press ends in DragEnd: a short one finds its
 * target through AutoSkill, a longer one aims at the point of release. Both lead to Use, which
 * starts the skill. The sailor is held weakly, so it is locked anew for each step and may be gone
 * by then.
 */
#include "BattleSuperSkillComponent.h"

#include <cmath>

#include "StaticData/StaticHero.h"
#include "battle/BattleManager.h"
#include "battle/ship/BattleCrewObjectData.h"
#include "engine/animation/Tween.h"
#include "engine/draw/Camera.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Tasks.h"
#include "scene/BattleScene.h"
#include "screens/guide/GuideManager.h"
#include "skills/config/SkillDataObject.h"
#include "ui/UnityHelper.h"

COMPONENT(BattleSuperSkillComponent)

namespace {

constexpr float kDragFrom = 1;  // units of the sea

Vec2 SeaPoint(const PointerEvent& event) { return Camera::Instance().WorldPoint(event.position); }

BattleUnitObjectData* NearestEnemy(const BattleCrewObjectData& crew) {
    return BattleManager::Instance().GetOneNearestEnemyByPos(crew.mPos, BattleObjectCampType::ENEMY);
}

// The guns don't bring it down before a skill gets there.
bool IsHealthy(const BattleUnitObjectData* enemy) {
    // 95 of 100 Hp passes and 80 doesn't; no enemy at all counts as not healthy.
    return enemy && enemy->Ability(AttributeType::Hp) > 0.9f * enemy->Ability(AttributeType::MaxHp);
}

}  // namespace

void BattleSuperSkillComponent::Init(BattleCrewObjectData& crew) {
    mBattleUnitObjectData = crew.Shared(&crew);
    crew.mBattleSuperSkillComponent = this;
    object->SetActive(true);
    auto* info = UserModel::Instance().mMyHeroInfos.Find(crew.mUid);
    auto* hero = info ? StaticDataInterface::Hero->GetData(info->heroID) : nullptr;
    // The button is already tied and active here, so an unknown hero only costs it the pictures.
    if (!hero) return;
    UnityHelper::UpdateSprite("Common/ImageRes/HeroIcon/" + hero->Icon + ".png", mImageHead);
    UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/QualityImages/img_tongyong_daojudi{}.png", hero->Quality),
                              mImageBack);
}

// As a target is required, a skill for the nearest enemy isn't ready while there is none.
bool BattleSuperSkillComponent::IsReady() const {
    auto crew = mBattleUnitObjectData.lock();
    auto& session = BattleManager::Instance();
    return crew && !session.mIsSail && session.mBattleState == BattleState::COMMON && crew->CanSuperskill() &&
           FindTarget(*crew);
}

void BattleSuperSkillComponent::BattleUpdate() {
    auto crew = mBattleUnitObjectData.lock();
    if (!crew) return object->SetActive(false);
    bool isReady = IsReady();
    float left = crew->mAceSkill->mCooldownTime;
    // mImageCanUse still shows the state of the last update here, so the button pops only at the
    // moment it becomes ready. Setting it first would lose that.
    if (isReady && !mImageCanUse->IsActive()) {
        object->SetScale(1.15f);
        Tween::Scale(object, 1, 0.3f);
    }
    mImageCanUse->SetActive(isReady);
    if (isReady && GuideManager::Exists() && IsHealthy(NearestEnemy(*crew)))
        GuideManager::Instance().TriggerCommand(GuideCommand::CanHitWithSkill);
    // Rounded up, so 2.1 left reads 3 and the text goes only when the time is up.
    mTextCoolDown->SetText(left > 0 ? std::to_string(int(std::ceil(left))) : "");
    mImageCoolDown->fillAmount = 1 - crew->mAceSkill->GetCoolDownPercent();
}

// --- Use

void BattleSuperSkillComponent::Use(Vec2 target) {
    auto crew = mBattleUnitObjectData.lock();
    if (!crew) return;
    // The attempt alone finishes the waiting lesson, even if the skill can't start.
    if (std::exchange(BattleManager::Instance().mIsGuideNeedClickSuperSkill, false))
        GuideManager::Instance().FinishedCommand(GuideCommand::WaitClickSuperSkill);
    // Tested here as well, because a drag arrives without passing IsReady.
    if (!crew->CanSuperskill()) return;
    TriggerData aim;
    aim.MoveDir = Heading(crew->mPos, target);
    aim.TargetPos = target;
    crew->StartSuperSkill(std::move(aim));
    GameFunction::ExecTaskEvent(TaskType::SpecialEffectsCount);
}

// Empty only if the skill wants an enemy and there is none; the other kinds get a fixed point.
std::optional<Vec2> BattleSuperSkillComponent::FindTarget(const BattleCrewObjectData& crew) {
    switch (crew.mAceSkill->mSkillData->mAutoUseSkillTargetType) {
        case AutoUseSkillTargetType::AroundShip:
            return Vec2{0, -3};
        case AutoUseSkillTargetType::NearestEnemy: {
            auto* enemy = NearestEnemy(crew);
            return enemy ? std::optional(Vec2(enemy->mPos)) : std::nullopt;
        }
        default:
            return Vec2();
    }
}

void BattleSuperSkillComponent::AutoSkill() {
    // IsReady has just proved that the sailor exists and has a target, so neither is tested again.
    if (IsReady()) Use(*FindTarget(*mBattleUnitObjectData.lock()));
}

void BattleSuperSkillComponent::Drag(const PointerEvent& event) {
    Vec2 from = Camera::Instance().WorldPoint(event.pressed), to = SeaPoint(event);
    // Once set it stays for the rest of the press, so dragging back to the start doesn't make it a
    // tap.
    mIsMove = mIsMove || Distance(from, to) > kDragFrom;
    auto crew = mBattleUnitObjectData.lock();
    bool needsAim = crew && crew->mAceSkill->mSkillData &&
                    crew->mAceSkill->mSkillData->mAutoUseSkillTargetType != AutoUseSkillTargetType::NoNeed;
    auto& marker = *BattleScene::Instance().mObjectBattleSkillTarget;
    marker.SetActive(mIsMove && needsAim);
    marker.SetWorldPosition({to.x, to.y, -25});
}

void BattleSuperSkillComponent::DragEnd(const PointerEvent& event) {
    BattleScene::Instance().mObjectBattleSkillTarget->SetActive(false);
    // Reading the flag also clears it for the next press.
    if (std::exchange(mIsMove, false))
        Use(SeaPoint(event));
    else
        AutoSkill();
}
