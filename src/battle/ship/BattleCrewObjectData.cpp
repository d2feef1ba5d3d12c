/*
 * Runs a sailor frame by frame: UpdateAI moves them one step along a straight line, lets
 * UpdateBaseAI look for work, drives the current action, and lets UpdateIdle run the clocks of
 * idling last. A job from CrewJobs is taken as soon as no action is running, even in the middle of
 * a stroll; idling starts when there is no job and the wait is over. A walk is no more than a
 * target in mLineMoveMsg, which is cleared on arrival, so whoever starts one learns of its end
 * through IsWalking.
 */
#include "BattleCrewObjectData.h"

#include <algorithm>

#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticTips.h"
#include "StaticData/StaticTranslationText.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/ship/BattleShipObjectData.h"
#include "core/AudioManager.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "scene/BattleSuperSkillComponent.h"
#include "screens/guide/GuideManager.h"
#include "skills/config/SkillDataObject.h"
#include "skills/jobs/CrewJobs.h"

using enum AttributeType;

namespace {

constexpr float kIdleTime = 3, kTalkInterval = 30;
constexpr float kListenTime = 3;  // the others let one finish
constexpr int kSalvageTip = 8;

// What the sailor has to say comes from their card.
const Static_HeroCard_t* CardOf(int64_t uid) {
    // Gives null when the sailor isn't among the player's heroes or has no row in the hero table,
    // so callers have to check.
    auto* info = UserModel::Instance().mMyHeroInfos.Find(uid);
    auto* hero = info ? StaticDataInterface::Hero->GetData(info->heroID) : nullptr;
    return hero ? StaticDataInterface::HeroCard->GetHeroCardDataByHeroType(hero->HeroTypeID) : nullptr;
}

}  // namespace

void BattleCrewObjectData::InitAttribute() {
    BattleUnitObjectData::InitAttribute();
    // Cleared after the base version has run, so that no AI set there stays: the sailor decides in
    // UpdateBaseAI.
    mBattleBaseAI = nullptr;
}

float BattleCrewObjectData::GetMoveSpeed() {
    return RunningManager::Instance().GetShipAttribute(mIsReloadMove ? CrewShipLoadingSpeed : CrewShipMoveSpeed);
}

void BattleCrewObjectData::StartSuperSkill(TriggerData parameters) {
    auto& session = BattleManager::Instance();
    if (session.mIsGameOver || !CanSuperskill()) return;
    AudioManager::Instance().PlaySound("Sound/bosszhan.mp3", true, 1);
    BattleUnitObjectData::StartSuperSkill(std::move(parameters));
    session.mBattleShipObjectData->ConsumeMp(mAceSkill->mSkillData->mNeedRage);
}

void BattleCrewObjectData::EndAct() {
    // The action is told to finish while mCurAction still points to it; the pointer is dropped
    // afterwards.
    if (IsHaveExecuteAction()) mCurAction->FinishExecution();
    mCurAction = nullptr;
    mCurCrewActionType = CrewActionType::Nothing;
    mLineMoveMsg.reset();
    mBattleBaseObjectUnit->SetMoveStatus(false);
    mBattleBaseObjectUnit->SetMoveStatus2(false);
    mBattleBaseObjectUnit->SetCommonStatus("Operating", false);
    mBattleBaseObjectUnit->StopTalking();
}

void BattleCrewObjectData::UpdateAI(float time) {
    if (mIsStatic || mIsHide || !mIsActive) return;
    // While the ship comes or goes the sailor stands still. The target in mLineMoveMsg and the
    // timers are kept, so a walk goes on afterwards from where it stopped.
    if (BattleManager::Instance().mBattleShipObjectData->IsEnterOrExit()) {
        mBattleBaseObjectUnit->SetMoveStatus(false);
        mBattleBaseObjectUnit->SetMoveStatus2(false);
        return;
    }
    UpdateMoveByLineMsg(time);
    UpdateBaseAI(time);
    // Works on a copy of the pointer, because the action may end itself through EndAct, which sets
    // mCurAction to null.
    if (auto action = mCurAction) action->BattleUpdate(time);
    UpdateIdle(time);
}

// --- Walking

void BattleCrewObjectData::WalkTo(Vec2 worldPlace, bool isReloadMove) {
    // mPos counts from the object the sailor is bound to, so its world position is taken off;
    // without such an object the world place is used as it is.
    mLineMoveMsg = mOffsetObject ? worldPlace - Vec2(mOffsetObject->WorldPosition()) : worldPlace;
    mIsReloadMove = isReloadMove;
}

void BattleCrewObjectData::UpdateMoveByLineMsg(float time) {
    if (mLineMoveMsg) {
        float step = GetMoveSpeed() * time, angle = Heading(mPos, *mLineMoveMsg);
        ChangeDirectionByAngle(angle);
        // The last step would overshoot, so it lands exactly on the target: at speed 1 and a frame
        // of 0.1 a step is 0.1, and a sailor 0.05 away is set down there and the walk is over.
        if (step < Distance(mPos, *mLineMoveMsg)) {
            ChangePosWithOutZ(Along(angle, step));
        } else {
            SetPosWithOutZ(*mLineMoveMsg);
            mLineMoveMsg.reset();
        }
    }
    mBattleBaseObjectUnit->SetMoveStatus(IsWalking() && !mIsReloadMove);
    mBattleBaseObjectUnit->SetMoveStatus2(IsWalking() && mIsReloadMove);
}

void BattleCrewObjectData::FaceTo(float worldX) {
    bool isRight = mBattleBaseObjectUnit->mObj->WorldPosition().x < worldX;
    mCurDirection = isRight ? BattleObjectDirectionType::RIGHT : BattleObjectDirectionType::LEFT;
}

void BattleCrewObjectData::Carry(int item) { mBattleBaseObjectUnit->SetAttachment("wupin", item); }

void BattleCrewObjectData::WaitAfterJob() { mWaitTimer = RandomHelper::RandomRange(0.f, 0.2f); }

// --- What next?

void BattleCrewObjectData::UpdateBaseAI(float time) {
    auto& session = BattleManager::Instance();
    if (!session.mIsSail && session.mIsAutoFight && mBattleSuperSkillComponent) mBattleSuperSkillComponent->AutoSkill();
    if (IsHaveExecuteAction()) return;
    if (auto job = CrewJobs::Choose(*this)) {
        // Ends the idle state, so that UpdateIdle doesn't count the job as rest or talk and set a
        // new wait in the middle of it.
        mCurCrewActionType = CrewActionType::Nothing;
        return StartNewAction(std::move(job));
    }
    if (IsAtLeisure(time)) StartIdling();
}

// Asking also counts the wait down by the frame's time, so ask once a frame at most. The wait
// stands still during a stroll, a rest or a talk.
bool BattleCrewObjectData::IsAtLeisure(float time) {
    if (mCurCrewActionType != CrewActionType::Nothing) return false;
    mWaitTimer = std::max(0.f, mWaitTimer - time);
    return mWaitTimer == 0;
}

// In a fight the roll is fixed at 100, which leaves just the stroll. At sea a roll of 15 while
// talk is barred gives a rest, but the next such roll gives a stroll, because std::exchange clears
// the mark that StartRest has set. A roll of 25 while talk is barred is a stroll too and leaves
// the mark alone.
void BattleCrewObjectData::StartIdling() {
    int roll = BattleManager::Instance().mIsSail ? RandomHelper::RandomRange(0, 100) : 100;
    if (roll <= 30 && MayTalk())
        StartTalk();
    else if (roll < 20 && !std::exchange(mIsAlreadyRest, false))
        StartRest();
    else
        StartSaunter();
}

void BattleCrewObjectData::UpdateIdle(float time) {
    mTalkIntervalTimer = std::max(0.f, mTalkIntervalTimer - time);
    if (mCurCrewActionType == CrewActionType::Nothing) return;
    mActionTimer += time;
    // A stroll lasts until the target is reached, however long that takes; a rest or a talk lasts
    // kIdleTime. After a stroll the wait is 2 to 4 seconds, after the others 0.2 at most.
    if (mCurCrewActionType == CrewActionType::Saunter ? IsWalking() : mActionTimer < kIdleTime) return;
    if (mCurCrewActionType == CrewActionType::Saunter)
        mWaitTimer = RandomHelper::RandomRange(2.f, 4.f);
    else
        WaitAfterJob();
    mCurCrewActionType = CrewActionType::Nothing;
}

void BattleCrewObjectData::StartSaunter() {
    mCurCrewActionType = CrewActionType::Saunter;
    // The flag stays from the last WalkTo, and would otherwise give the stroll the speed and the
    // figure of a reload walk.
    mIsReloadMove = false;
    Vec2 place = {RandomHelper::RandomRange(mDeckMin.x, mDeckMax.x), RandomHelper::RandomRange(mDeckMin.y, mDeckMax.y)};
    if (BattleManager::Instance().mIsVideoMode) place.x = -std::abs(place.x);
    // Set directly and not through WalkTo, since the place is already one of the deck.
    mLineMoveMsg = place;
}

void BattleCrewObjectData::StartRest() {
    mIsAlreadyRest = true;
    mCurCrewActionType = CrewActionType::Rest;
    mActionTimer = 0;
    mBattleBaseObjectUnit->SetCommonTrigger("Rest");
    auto* card = CardOf(mUid);
    if (card && MayTalk()) Say({card->RestTalk});
}

bool BattleCrewObjectData::MayTalk() const {
    return mTalkIntervalTimer == 0 && !(GuideManager::Exists() && GuideManager::Instance().IsGuiding());
}

void BattleCrewObjectData::StartTalk() {
    mCurCrewActionType = CrewActionType::Talk;
    mActionTimer = 0;
    mBattleBaseObjectUnit->SetCommonTrigger("Victory");
    auto* card = CardOf(mUid);
    // Without a card the gesture still plays for its three seconds, just without words.
    if (!card) return;
    std::vector<std::string> texts = {card->Talk};
    auto& session = BattleManager::Instance();
    if (!session.mIsFleetMode && session.IsNeedTipsClickFloater())  // from there they are too small to tap
        if (auto* tip = StaticDataInterface::Tips->Find(kSalvageTip)) texts.push_back(tip->Des);
    Say(std::move(texts));
}

// One of the texts; each may be a list of several.
void BattleCrewObjectData::Say(std::vector<std::string> texts) {
    // The parts of all the texts go into one pool: a talk of three parts and a tip of one make
    // four candidates. Splitting comes after translation, so each language may have its own number
    // of parts.
    std::vector<std::string> all;
    for (auto& text : texts) {
        std::string translated = Translated(text);
        for (auto part : Split(translated, ';')) all.emplace_back(part);
    }
    mBattleBaseObjectUnit->Talk(RandomHelper::RandomItem(all), 0);
    // Raises the others' timers to three seconds but never shortens them: 1 becomes 3, 12 stays
    // 12. The speaker's own is set after the loop, to the full interval.
    for (auto* sailor : BattleManager::Instance().GetCrewData())
        sailor->mTalkIntervalTimer = std::max(sailor->mTalkIntervalTimer, kListenTime);
    mTalkIntervalTimer = kTalkInterval;
}
