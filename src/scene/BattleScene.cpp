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
#include "core/Constant.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "model/UserModel.h"

COMPONENT(BattleScene)

namespace {

constexpr const char* kRoutes[] = {Constant::MSG_NOTIFY_BUILD_SHIP,       Constant::MSG_NOTIFY_REFRESH_SHIP,
                                   Constant::MSG_NOTIFY_EVOLUTION_SHIP,   Constant::MSG_NOTIFY_CHANGE_SHIP_ABILITY,
                                   Constant::MSG_NOTIFY_CHANGE_SHIP_CREW, Constant::MSG_NOTIFY_CHANGE_SHIP_TURRET,
                                   Constant::MSG_NOTIFY_FIND_EVENTLAND,   Constant::MSG_NOTIFY_REFRESH_FLEET,
                                   Constant::MSG_NOTIFY_INIT_FLEET,       Constant::MSG_NOTIFY_PAY_VIP,
                                   Constant::MSG_CHANGE_LANGUAGE};

}  // namespace

void BattleScene::Started() {
    BattleManager::Instance().Init();
    for (auto* route : kRoutes) MessageManager::Instance().AddListener(route, this);
    mPlayerBattlePositionGroupComponent->ChangeAllSprite(true);
    mEnemyBattlePositionGroupComponent->ChangeAllSprite(false);
    InitShip();
    RefreshFleet();
    AudioManager::Instance().PlayBgMusic("Sound/SailBgm.mp3", true, 0.5f);
}

void BattleScene::Destroyed() { BattleManager::Instance().mIsInitFinish = false; }

void BattleScene::Update() {
    auto& session = BattleManager::Instance();
    float time = Clock::Instance().FrameTime();
    if (session.TimeScale() != 0) session.mTotalTime += time;
    mPool.Expire(float(Clock::Instance().SinceStart()));
    BattleUpdate(time * session.TimeScale());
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
        auto* view = mBattleUnitList[i].get();
        Guard([&] { view->BattleUpdate(time); });
    }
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

void BattleScene::MessageCallbackHandler(const std::string& route, const Value& msg) {
    auto& session = BattleManager::Instance();
    if (route == Constant::MSG_NOTIFY_BUILD_SHIP) {
        RefreshCabins(true);
        RefreshShip();
    } else if (route == Constant::MSG_CHANGE_LANGUAGE) {
        for (auto* sailor : session.GetCrewData())
            if (sailor->mBattleBaseObjectUnit) sailor->mBattleBaseObjectUnit->StopTalking();
    } else if (route == Constant::MSG_NOTIFY_REFRESH_SHIP) {
        RefreshShip();
    } else if (route == Constant::MSG_NOTIFY_EVOLUTION_SHIP) {
        mIsChangeShipMod = true;
        mChangeShipModeState = 0;
        mChangeShipModTimer = 0;
    } else if (route == Constant::MSG_NOTIFY_CHANGE_SHIP_ABILITY) {
        UpdateShipAttribute();
    } else if (route == Constant::MSG_NOTIFY_CHANGE_SHIP_CREW) {
        auto change = msg.Get<Parameters>();
        ChangeCrew(change["ChangeUid"].Get<int64_t>(0), change["CurUid"].Get<int64_t>(0));
    } else if (route == Constant::MSG_NOTIFY_CHANGE_SHIP_TURRET) {
        RefreshTurrets();
    } else if (route == Constant::MSG_NOTIFY_FIND_EVENTLAND) {
        session.mIsNeedGotoIsland = true;
        session.CleanAllFloater();
    } else if (route == Constant::MSG_NOTIFY_REFRESH_FLEET || route == Constant::MSG_NOTIFY_INIT_FLEET) {
        RefreshFleet();
    } else if (route == Constant::MSG_NOTIFY_PAY_VIP) {
        mHud->InitBattleUi();
    }
}

// The ship is rebuilt, and everybody watches.
void BattleScene::UpdateChangeShipMod(float time) {
    static constexpr float waits[] = {0, 0.5f, 0.5f, 2.6f, 0.5f, 0.5f};
    mChangeShipModTimer += time;
    if (mChangeShipModTimer < waits[mChangeShipModeState]) return;
    mChangeShipModTimer = 0;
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
            return RefreshShip();
        case 4:
            return SetCommonCameraMsg(true);
        default:
            mIsChangeShipMod = false;
            ApiHelper::Announce(Constant::MSG_NOTIFY_SHOW_MAIN_DIALOG);
    }
}
