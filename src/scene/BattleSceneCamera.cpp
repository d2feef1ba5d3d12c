/*
 * Moves the camera towards a goal made of a place and a size. The methods for the various
 * occasions pick the goal, SetCamera derives the speeds from it, and CameraUpdate takes one step
 * per call. The fleet view and the plain ship view also set mIsFleetMode, which ToggleFleetMode
 * reads to choose between them.
 */
#include <algorithm>
#include <cmath>
#include <utility>

#include "BattleScene.h"
#include "StaticData/StaticShipData.h"
#include "battle/BattleManager.h"
#include "engine/animation/Tween.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Unlock.h"

namespace {

constexpr float kTravelTime = 0.3f;

float ShipSize() {
    auto* row = StaticDataInterface::ShipData->GetShipData(UserModel::Instance().mShipStage);
    return row ? row->Camera : 7.5f;
}

// She lies there, or is about to. A fleet keeps the view for itself.
bool IsAtIsland() {
    using enum SailRouteEventType;
    auto& route = RunningManager::Instance().mSailRouteInfo;
    // An index past the end means no event is left, and this has to be checked before the list is
    // read below.
    if (route.eventIndex >= int(route.eventInfos.size()) || GameFunction::IsUnlockFunctionFleet(false)) return false;
    auto& event = route.eventInfos[route.eventIndex];
    // With the event at 12 and the ship at 11.2 the gap is 0.8, so she counts as there.
    return event.eventType != Battle && event.eventType != DriftingGroup && event.distance - route.distance < 1;
}

}  // namespace

// The default tries the fleet, then the island, then the ship alone. False skips the first two;
// without that, ToggleFleetMode could not get out of the fleet view.
void BattleScene::SetCommonCameraMsg(bool isDefault) {
    if (isDefault && GameFunction::IsUnlockFunctionFleet(false) && BattleManager::Instance().GetHaveFleetShipNum() > 0)
        return SetShipFleetCameraMsg();
    if (isDefault && IsAtIsland()) return SetIslandCameraMsg();
    BattleManager::Instance().mIsFleetMode = false;
    SetCamera({}, ShipSize());
}

void BattleScene::SetShipFleetCameraMsg() {
    BattleManager::Instance().mIsFleetMode = true;
    int slots = BattleManager::Instance().GetAlreadyUnlockFleetSlotNum();
    if (slots <= 4)
        SetCamera({-3.5f, 0}, 16);
    else if (slots < 10)
        SetCamera({-7, 0}, 24);
    else
        SetCamera({-11.5f, 0}, 33);
}

void BattleScene::SetFightCameraMsg() {
    // Whoever comes from above stays below the bars.
    SetCamera({}, UserModel::Instance().mShipStage <= 1 ? 9.5f : 10.5f);
}

void BattleScene::SetShipPartCameraMsg() { SetCamera({0, -4}, ShipSize()); }
void BattleScene::SetShipBuildCameraMsg() { SetCamera({0, -4}, ShipSize()); }
void BattleScene::SetIslandCameraMsg() { SetCamera({0, 3}, 6); }
void BattleScene::LookOutForIsland() {
    // Compares the goal, not where the camera is now. The ship's windows aim at y -4 and the
    // rebuilding at a size 2 larger, so neither is disturbed.
    if (mCameraGoal.pos == Vec2() && mCameraGoal.size == ShipSize() && IsAtIsland()) SetIslandCameraMsg();
}
void BattleScene::SetFleetBuildCameraMsg(Vec2 pos) { SetCamera({pos.x, pos.y - 3}, 8); }

void BattleScene::ToggleFleetMode() {
    if (!BattleManager::Instance().mIsSail) return;
    if (BattleManager::Instance().mIsFleetMode)
        SetCommonCameraMsg(false);
    else
        SetShipFleetCameraMsg();
}

void BattleScene::SetCamera(Vec2 pos, float size) {
    // A repeated call must not reach the lines below: it would take new, slower speeds from the
    // distance still left and stretch the journey.
    if (mCameraGoal.pos == pos && mCameraGoal.size == size) return;
    mCameraGoal = {pos, size};
    mCameraSpeed = (pos - mCamera.pos) * (1 / kTravelTime);
    mCameraSizeSpeed = (size - mCamera.size) / kTravelTime;
}

void BattleScene::CameraUpdate(float time) {
    auto approach = [time](float& value, float goal, float speed) {
        float step = std::abs(speed) * time;
        // The clamp stops at the goal: with 0.02 left and a step of 0.1 it moves 0.02.
        value += std::clamp(goal - value, -step, step);
    };
    approach(mCamera.pos.x, mCameraGoal.pos.x, mCameraSpeed.x);
    approach(mCamera.pos.y, mCameraGoal.pos.y, mCameraSpeed.y);
    approach(mCamera.size, mCameraGoal.size, mCameraSizeSpeed);
    // A bubble is as large as it had to be from where the camera stood.
    if (std::exchange(mBattleCameraControll->size, mCamera.size) != mCamera.size) HushCrew();
    Object& camera = *mBattleCameraControll->object;
    camera.SetPosition({mCamera.pos.x, mCamera.pos.y, camera.Position().z});
}

void BattleScene::StartShake(float shakeTime, float shakeStrength) {
    // A shake cut short leaves the root off centre, so it is put back before the next one begins.
    Tween::KillAll(mBattleShakeRootObject);
    mBattleShakeRootObject->SetPosition({});
    Tween::Shake(mBattleShakeRootObject, {shakeStrength, shakeStrength}, shakeTime);
}
