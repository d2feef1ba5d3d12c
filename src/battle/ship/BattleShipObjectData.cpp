/*
 * Drives the player's ship through sailing, fights and the way between them. Each frame
 * BattleUpdate refreshes her looks first; while she enters or leaves, it then moves her and
 * nothing else, and otherwise it pins her to the middle and runs route, cabins and floaters.
 * mEnterState goes from Enters to None on the way in, and from Exits through Gone to None on the
 * way out. The rewards are requested once the screen is covered, and she returns to sailing when
 * the answer comes without an error.
 */
#include "BattleShipObjectData.h"

#include "StaticData/StaticDungeon.h"
#include "actions/Battles.h"
#include "actions/Compass.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleBubbleData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/parts/ShipComponents.h"
#include "core/Dialogs.h"
#include "core/Routes.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Ship.h"
#include "rules/Unlock.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"
#include "ui/TransitionScene.h"

using enum AttributeType;

namespace {

// At speed 3 the way in from -10 takes about 3.3 seconds, and the way out to 3 takes one.
constexpr float kEnterFrom = -10, kExitAt = 3, kEnterSpeed = 3;
constexpr float kIslandHaste = 10;

}  // namespace

BattleShipObjectData::BattleShipObjectData() {
    mUnitId = "ship";
    mIsPlayer = true;
    mNeedDestory = false;
    mBattleObjectHierarchyType = BattleObjectHierarchyType::BOTTOM_LAYER;
}

void BattleShipObjectData::InitAttribute() {
    BattleUnitObjectData::InitAttribute();
    mBattleBaseAI = nullptr;
    SetAbility(MaxHp, 500);
    SetAbility(Hp, 500);
}

void BattleShipObjectData::InitByInfo(const AttributeMap& attributes) {
    // The attributes have to be in first: Hp is filled from their MaxHp and Mp from their StartMP.
    mAttributeComponent.SetAll(attributes);
    SetAbility(Hp, Ability(MaxHp));
    SetAbility(Mp, Ability(StartMP));
}

void BattleShipObjectData::ReBirth() {
    mIsDead = false;
    SetAbility(Hp, Ability(MaxHp));
    mBattleBaseObjectUnit->ReBirth();
}

void BattleShipObjectData::Onhurt(BattleHurtData& hurt) {
    BattleUnitObjectData::Onhurt(hurt);
    mBattleBaseObjectUnit->SetCommonTrigger("Hurt");
}

float BattleShipObjectData::GetMoveSpeed() { return IsBuilt(ShipBuildType::Rudder) ? 1.f : 0.f; }

bool BattleShipObjectData::IsBuilt(ShipBuildType cabin) const {
    auto* info = UserModel::Instance().mShipBuildInfos.Find(cabin);
    return info && info->buildLevel > 0;
}

void BattleShipObjectData::BattleUpdate(float time) {
    BattleUnitObjectData::BattleUpdate(time);
    NoteFinds();
    UpdateBroken();
    UpdateFleetMsg();
    if (IsEnterOrExit()) return UpdateEnterOrExit(time);
    // Brings her back to the middle each frame; progress lies in the route's distance and the
    // background, not in mPos.
    SetPosWithOutZ({});
    mBattleBaseObjectUnit->SetMoveStatus(mIsMove && GetMoveSpeed() > 0);
    mShipComponent->mJiaSuObject->SetActive(mIsMove && mIsGotoLand);
    if (mIsMove) UpdateMove(time);
    UpdateEvents(time);
    UpdateFastBuild(time);
    UpdateAutoFloater();
}

// --- On the route

void BattleShipObjectData::UpdateMove(float time) {
    auto& scene = BattleScene::Instance();
    auto& route = RunningManager::Instance().mSailRouteInfo;
    mIsGotoLand = route.eventIndex < int(route.eventInfos.size());

    // This value goes out in the announcement and has no part in step, which comes from
    // GetMoveSpeed.
    float most = RunningManager::Instance().GetShipAttribute(ShipSpeed) * (mIsEventSlow ? 0.5f : 1.f);
    ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_SHIPSAILSPEED, most);
    // In a frame of 0.02 seconds she covers 0.02, or 0.2 when hurrying to an island. Without a
    // helm the step is 0.
    float step = GetMoveSpeed() * time * (mIsGotoLand ? kIslandHaste : 1);
    RunningManager::Instance().UpdteSailRouteDistance(step);
    scene.UpdateBackground(step);

    // Past the last event there is no island to look out for and nothing to arrive at, but the
    // distance above still counts.
    if (route.eventIndex < 0 || route.eventIndex >= int(route.eventInfos.size())) return;
    scene.LookOutForIsland();
    if (!route.isArrived) return;
    EndMove();
    ApiHelper::Announce(Constant::MSG_NOTIFY_OPEN_SAIL_ROUTE_EVENT_UI);
}

void BattleShipObjectData::EndMove() {
    mIsMove = mIsGotoLand = false;
    BattleManager::Instance().SailEnd();
}

// --- Into a fight and out of it

void BattleShipObjectData::StartEnter() {
    mEnterState = EnterState::Enters;
    SetPosWithOutZ({kEnterFrom, 0});
}

void BattleShipObjectData::StartExit(int multiple) {
    mEnterState = EnterState::Exits;
    mExitMutiNum = multiple;
    SetPosWithOutZ({});
    // At sea everything can be tapped, so the screen is covered at once.
    if (BattleManager::Instance().mIsSail) CoverExit();
}

void BattleShipObjectData::CoverExit() {
    // Gone keeps IsEnterOrExit true until the screen is covered, and keeps UpdateEnterOrExit from
    // covering it again in each frame that she is past kExitAt.
    mEnterState = EnterState::Gone;
    TransitionScene::Instance().DoMaskOut(On(this,
                                             [this] {
                                                 mEnterState = EnterState::None;
                                                 EndExit();
                                             }),
                                          nullptr);
}

void BattleShipObjectData::UpdateEnterOrExit(float time) {
    ChangePosWithOutZ({kEnterSpeed * time, 0});
    if (mEnterState == EnterState::Enters && mPos.x >= 0) {
        mEnterState = EnterState::None;
        SetPosWithOutZ({});
    } else if (mEnterState == EnterState::Exits && mPos.x >= kExitAt) {
        CoverExit();
    }
}

void BattleShipObjectData::EndExit() {
    auto& fight = BattleManager::Instance().mCurBattleChapterData;
    // What was won before the game was left has no place on the route that she sails now.
    bool isOnRoute = !BattleManager::Instance().mIsSail;
    if (fight.battleType == BattleType::Challenge)
        return ApiHelper::EndBattleChallage(fight.levelID, true, mExitMutiNum,
                                            On(this, [this, isOnRoute](int error, const GoodsList&) {
                                                if (error) return;
                                                BackToSailing();
                                                if (isOnRoute) ApiHelper::GoOnSail();
                                            }));
    // Remembered before the request: if the answer has moved the unlocked chapter from 3 to 4, the
    // map opens as for a passed chapter.
    int chapter = UserModel::Instance().mUnlockChapterID;
    ApiHelper::EndBattle(fight.levelID, true, mExitMutiNum, On(this, [this, chapter](int error, const GoodsList&) {
                             if (error) return;
                             BackToSailing();
                             bool isPassed = chapter != UserModel::Instance().mUnlockChapterID;
                             DialogManager::Instance().CreateDialog(Constant::SeaMapDialog,
                                                                    {{"isPassChapter", isPassed}});
                         }));
}

void BattleShipObjectData::BackToSailing() {
    BattleScene::Instance().LeaveFight();
    SetPosWithOutZ({});
    mBattleBaseObjectUnit->UpdatePos();
}

// --- How she looks

void BattleShipObjectData::UpdateBroken() {
    auto& session = BattleManager::Instance();
    // Without a MaxHp she counts as whole, which also avoids dividing by zero. With 300 of 500
    // left the share is 0.6 and the state 1; with 150 it is 0.3 and the state 2. At sea she is
    // shown whole.
    float left = Ability(MaxHp) > 0 ? Ability(Hp) / Ability(MaxHp) : 1;
    int state = session.mIsSail ? 0 : left < 0.333f ? 2 : left < 0.666f ? 1 : 0;
    // Redraws on a change alone. The field starts at -1, which is no state, so the first call
    // always gets through.
    if (std::exchange(mCurBrokenState, state) == state) return;
    for (auto& fire : mShipComponent->mShipFireComponentList) {
        // In state 2 the fires of level 1 burn at double size and those of level 2 at normal size;
        // in state 0 none burns.
        fire->object->SetActive(fire->mBrokenState <= state && state > 0);
        fire->object->SetScale(fire->mBrokenState < state ? 2.f : 1.f);
    }
    for (int i = 1; i <= 6; ++i) mBattleBaseObjectUnit->SetAttachment(fmt::format("shanghen{}", i), state);
}

void BattleShipObjectData::UpdateFleetMsg() {
    auto& session = BattleManager::Instance();
    mShipComponent->ShowFleetButton(session.mIsSail && GameFunction::IsUnlockFunctionFleet(false),
                                    session.mIsFleetMode);
}

void BattleShipObjectData::HideFastBuildPaint() {
    if (mShipComponent->mShipBuildComponent) mShipComponent->mShipBuildComponent->object->SetActive(false);
}

void BattleShipObjectData::UpdateFastBuild(float time) {
    auto& session = BattleManager::Instance();
    if (!mShipComponent->mShipBuildComponent) return;
    if (!session.mIsSail || session.mIsWaitFightStart) return HideFastBuildPaint();
    // Looks once a second; the timer runs only at sea and outside the wait for a fight.
    if ((mCheckIsBuildUpStageTimer -= time) > 0) return;
    mCheckIsBuildUpStageTimer = 1;
    bool isUpStage = GameFunction::IsBuildUpStage();
    // What is being built isn't offered once more.
    bool isBuilding = session.GetLast<BattleBuildingEventData>([](auto& event) { return event.mIsActive; });
    // A stage that is ready is shown even while something is being built; a mere suggestion isn't.
    bool isShown = isUpStage || (!isBuilding && GameFunction::GetMinLvShipBuildType() != ShipBuildType::None);
    mShipComponent->mShipBuildComponent->object->SetActive(isShown);
    mShipComponent->mShipBuildComponent->mObjectBuildLight->SetActive(isUpStage && !mIsGotoLand);
}
