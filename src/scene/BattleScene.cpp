/*
 * Drives the sea scene frame by frame: Update scales the frame time and passes it to BattleUpdate,
 * where BattleManager moves the units before views, camera, scenery, weather, fleet and HUD
 * follow. Started prepares the manager first, then subscribes to game messages, whose handlers
 * refresh the parts of the ship that changed. The rebuilding of the ship is a timed sequence,
 * armed by the evolution message and advanced from BattleUpdate while its flag is set.
 */
#include "BattleScene.h"

#include "BattleHud.h"
#include "BattlePositionGroupComponent.h"
#include "FleetShipPosComponent.h"
#include "StaticData/StaticShipData.h"
#include "actions/Answers.h"
#include "battle/BattleManager.h"
#include "battle/ship/BattleCrewObjectData.h"
#include "battle/ship/BattleShipObjectData.h"
#include "core/AudioManager.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "model/UserModel.h"

COMPONENT(BattleScene)

void BattleScene::Started() {
    BattleManager::Instance().Init();
    HearNews();
    mPlayerBattlePositionGroupComponent->ChangeAllSprite(true);
    mEnemyBattlePositionGroupComponent->ChangeAllSprite(false);
    InitShip();
    After(0.05f, [this] { RefreshFleet(); });  // both in one frame would hold it up; the screen is still covered
    AudioManager::Instance().PlayBgMusic("Sound/SailBgm.mp3", true, 0.5f);
}

void BattleScene::Destroyed() { BattleManager::Instance().mIsInitFinish = false; }

void BattleScene::Update() {
    auto& session = BattleManager::Instance();
    float time = Clock::Instance().FrameTime();
    // The total grows by unscaled time, so a faster fight does not count double; it only stands
    // still while the scale is 0.
    if (session.TimeScale() != 0) session.mTotalTime += time;
    mPool.Expire(float(Clock::Instance().SinceStart()));
    auto move = [&] { BattleUpdate(time * session.TimeScale()); };
    session.mIsSail ? UserModel::Writable().Sail(move) : move();
}

void BattleScene::BattleUpdate(float time) {
    BattleManager::Instance().BattleUpdate(time);
    UpdateViews(time);
    CameraUpdate(time);
    UpdateSceneObject();
    UpdateWeather(time);
    UpdateFleet();
    mHud->BattleUpdate(time);
    if (mIsChangeShipMod) UpdateChangeShipMod(time);
}

void BattleScene::UpdateViews(float time) {
    // Those made during the walk have their turn as well.
    for (size_t i = 0; i < mBattleUnitList.size(); ++i) {
        // This points at the view itself and not at its slot in the list, so it stays good when
        // BattleUpdate adds a view and the vector moves its slots.
        auto* view = mBattleUnitList[i].get();
        Guard([&] { view->BattleUpdate(time); });
    }
    // Removal waits until the walk is over, so no index shifts under it. A view without an object
    // is just dropped; otherwise the object goes back to the pool or is destroyed before its view
    // is.
    std::erase_if(mBattleUnitList, [this](auto& view) {
        if (!view->mNeedDestroy) return false;
        if (!view->mObj) return true;
        if (view->mIsPooled)
            mPool.Put(view->mObj.get());
        else
            Destroy(view->mObj.get());
        return true;
    });
}

void BattleScene::HearNews() {
    using namespace Constant;
    MessageManager::Hear(this, {MSG_NOTIFY_BUILD_SHIP}, [this] { RefreshCabins(true); });
    MessageManager::Hear(this, {MSG_NOTIFY_BUILD_SHIP, MSG_NOTIFY_REFRESH_SHIP}, [this] { RefreshShip(); });
    MessageManager::Hear(this, {MSG_NOTIFY_EVOLUTION_SHIP}, [this] {
        // Starts from the first step, also when a rebuilding is already under way.
        mIsChangeShipMod = true;
        mChangeShipModeState = 0;
        mChangeShipModTimer = 0;
    });
    MessageManager::Hear(this, {MSG_NOTIFY_CHANGE_SHIP_ABILITY}, [this] { UpdateShipAttribute(); });
    MessageManager::Hear(this, {MSG_NOTIFY_CHANGE_SHIP_CREW}, [this](const Value& msg) {
        auto change = msg.Get<Parameters>();
        ChangeCrew(change["ChangeUid"].Get<int64_t>(0), change["CurUid"].Get<int64_t>(0));
    });
    MessageManager::Hear(this, {MSG_NOTIFY_CHANGE_SHIP_TURRET}, [this] { RefreshTurrets(); });
    MessageManager::Hear(this, {MSG_NOTIFY_FIND_EVENTLAND}, [] { BattleManager::Instance().CleanAllFloater(); });
    MessageManager::Hear(this, {MSG_NOTIFY_REFRESH_FLEET, MSG_NOTIFY_INIT_FLEET}, [this] { RefreshFleet(); });
    MessageManager::Hear(this, {MSG_NOTIFY_PAY_VIP}, [this] { mHud->InitBattleUi(); });
    MessageManager::Hear(this, {MSG_CHANGE_LANGUAGE}, HushCrew);
}

void BattleScene::HushCrew() {
    for (auto* sailor : BattleManager::Instance().GetCrewData())
        if (sailor->mBattleBaseObjectUnit) sailor->mBattleBaseObjectUnit->StopTalking();
}

// The ship is rebuilt, and everybody watches.
void BattleScene::UpdateChangeShipMod(float time) {
    // Seconds to wait before each state, 0 to 5. The new ship appears in state 3, after 0 + 0.5 +
    // 0.5 + 2.6 = 3.6 seconds, and the last state clears the flag, so the index stays within the
    // table.
    static constexpr float waits[] = {0, 0.5f, 0.5f, 2.6f, 0.5f, 0.5f};
    mChangeShipModTimer += time;
    if (mChangeShipModTimer < waits[mChangeShipModeState]) return;
    mChangeShipModTimer = 0;
    // The state moves on before the case runs, so the early returns below cannot repeat a step.
    switch (mChangeShipModeState++) {
        case 0:
            return ApiHelper::Announce(Constant::MSG_NOTIFY_HIDE_MAIN_DIALOG);
        case 1: {
            auto* row = StaticDataInterface::ShipData->GetShipData(UserModel::Instance().mShipStage);
            return SetCamera({}, (row ? row->Camera : 7.5f) + 2);
        }
        case 2:
            return ShowEffect("DaShengJi", {});
        case 3:
            AudioManager::Instance().PlaySound("Sound/BuildShipEnd.mp3", true, 1);
            return RefreshShip();
        case 4:
            return SetCommonCameraMsg(true);
        default:
            mIsChangeShipMod = false;
            ApiHelper::Announce(Constant::MSG_NOTIFY_SHOW_MAIN_DIALOG);
    }
}
