/*
 * Leads the ship through sailing, salvage and fights, frame by frame. Init clears what the last
 * run left; once there is a ship, BattleUpdate lets UpdateMode choose what happens, moves the
 * objects, drops the inactive ones and sorts the rest by depth. StartFight turns the voyage into a
 * fight, and GameFinish ends it, keeps the result in the player's record and shows it. mIsSail,
 * mSailState and mBattleState carry the mode from call to call, so a change of mode must leave
 * them in step.
 */
#include "BattleManager.h"

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDungeon.h"
#include "actions/Answers.h"
#include "core/AudioManager.h"
#include "core/Constant.h"
#include "core/Dialogs.h"
#include "core/Routes.h"
#include "core/SceneHelper.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/BattleData.h"
#include "scene/BattleScene.h"
#include "screens/guide/GuideManager.h"
#include "ship/BattleShipObjectData.h"
#include "ui/DialogManager.h"

static constexpr float kResultTune = 3.2f;

BattleManager::~BattleManager() { ReleaseAll(); }

void BattleManager::OpenBattleScene() { SceneHelper::Instance().LoadSceneAsync(Constant::MainScene); }

void BattleManager::Init() {
    // The player is back, from another scene or after a new start, and a new ship begins with a clear deck.
    UserModel::Writable().StowFindsOnDeck();
    ReleaseAll();
    mBattlefieldUnits.clear();
    // From here until a ship is set, BattleUpdate returns at once.
    mBattleShipObjectData = nullptr;
    mBossData = nullptr;
    uniqueObjectKey = 1;
    mDpsParameters.clear(), mDpsParameters_Enemy.clear();
    mTotalTime = mUnusualFightTimer = mFloaterTimer = 0;
    mBossDamage = 0;
    mIsPause = mIsGameOver = mIsVideoMode = false;
    mIsSail = true;
    mTimeScale = 1;
    mBattleState = BattleState::BATTLE_START;

    auto& scene = BattleScene::Instance();
    scene.SetCommonCameraMsg(true);
    auto& route = RunningManager::Instance().mSailRouteInfo;
    mSailState = route.isArrived ? SailState::STOP : SailState::COMMON;
    if (route.isArrived) {
        ApiHelper::Announce(Constant::MSG_NOTIFY_OPEN_SAIL_ROUTE_EVENT_UI);
        // An index past the last event, or a battle, keeps the common camera set above.
        if (route.eventIndex < int(route.eventInfos.size()) &&
            route.eventInfos[route.eventIndex].eventType != SailRouteEventType::Battle)
            scene.SetIslandCameraMsg();
    }
    mIsInitFinish = true;
}

// --- Each frame

void BattleManager::BattleUpdate(float time) {
    if (!mIsInitFinish || !mBattleShipObjectData) return;
    UpdateMode(time);
    // Checked after UpdateMode, which may have changed the state. Before a fight gets going the
    // objects and the timers below stand still, but the depth is still sorted.
    if (!mIsSalvage && !mIsSail && mBattleState == BattleState::BATTLE_START) return BattleHierarchyUpdate();
    UpdateObjects(time);
    DropInactive();
    BattleHierarchyUpdate();
    UpdateFloater(time);
    UpdateEvent(time);
    UpdateWaitFightStart(time);
    mNotSalvageTimer += time;
}

void BattleManager::UpdateMode(float time) {
    if (mIsSalvage) return UpdateSalvage(time);
    if (mIsSail) {
        if (mSailState == SailState::COMMON) mBattleShipObjectData->StartMove();
        return;
    }
    switch (mBattleState) {
        case BattleState::BATTLE_START:
        case BattleState::BATTLE_WIN:
        case BattleState::BATTLE_LOSE:
            return;
        case BattleState::BATTLE_OVER:
            // GameFinish ends by setting BATTLE_WIN, so BATTLE_LOSE has to be set after it. The
            // checks below set BATTLE_OVER, which means that a loss is settled one frame after it
            // is found.
            GameFinish(true);
            mBattleState = BattleState::BATTLE_LOSE;
            return;
        case BattleState::COMMON:
            if (mBattleShipObjectData->mIsDead) {
                mBattleState = BattleState::BATTLE_OVER;
                mIsGameOver = true;
                return;  // it is lost, even if the last enemy goes down with her
            }
    }
    // The subtraction stands last, so the clock runs only while the tests before it hold. With
    // 0.01 left and a frame of 0.02 the time is up, and the clock is set back to 0.
    if (mBossData && IsDamageMode() && !IsMaxDamageState() && !mIsWaitFightStart && (mBossTimer -= time) <= 0) {
        mBossTimer = 0;
        mBattleState = BattleState::BATTLE_OVER;
        mIsGameOver = true;
        return;
    }
    BattleProcessUpdate(time);
    for (auto& unit : mBattlefieldUnits) unit->UpdateExecutionList(time);
}

void BattleManager::UpdateObjects(float time) {
    // Those who appear during the walk have their turn as well; who is gone calls nobody up any more.
    for (size_t i = 0; i < mBattleObjectList.size(); ++i) {
        // Copied out of the list: if BattleUpdate adds objects, the list may grow and a reference
        // into it would dangle.
        auto object = mBattleObjectList[i];
        if (object->mIsActive) Guard([&] { object->BattleUpdate(time); });
    }
}

void BattleManager::BattleHierarchyUpdate() {
    using enum BattleObjectHierarchyType;
    float shipY = mBattleShipObjectData->mPos.y;
    for (auto& object : mBattleObjectList) {
        auto layer = object->mBattleObjectHierarchyType;
        // Beyond the ship the water's surface lies behind those who swim there, and they behind her masts.
        float surface = object->mPos.y > shipY ? 1.f : 0.f;
        float offset = 0;
        switch (object->mBaseType) {
            case BattleBaseObjectType::UNIT: {
                if (layer == BOTTOM_LAYER) break;
                offset = -5;
                // Enemies pass before the ship below her, and behind her above.
                auto& unit = static_cast<BattleUnitObjectData&>(*object);
                // With the ship at y 0, an enemy at -200 gets -0.2 - 5 - 6.5 = -11.7 and one at
                // 200 gets 0.2 - 5 + 5.5 = 0.7; the smaller z is in front. At the ship's own y the
                // last value stays.
                if (unit.mCampType == BattleObjectCampType::ENEMY && unit.mPos.y != shipY)
                    unit.mAdditionalPosZ = unit.mPos.y < shipY ? -6.5f : 5.5f;
                break;
            }
            case BattleBaseObjectType::BULLET:
                offset = layer == BOTTOM_LAYER ? surface : layer == COMMON_UNIT ? -5.f : -20.f;
                break;
            case BattleBaseObjectType::EFFECT:
                // Skips the last line of the loop, so these keep the z they have.
                if (layer == TOP_LAYER) continue;
                offset = layer == BOTTOM_LAYER ? surface : layer == COMMON_UNIT ? -5.f : -22.f;
                break;
            case BattleBaseObjectType::PARTICLE:
                offset = -22;
        }
        // A thousand units of y make 1 of z: enough to order neighbours within a layer, while the
        // offsets part the layers.
        object->mPos.z = object->mPos.y / 1000 + offset + object->mAdditionalPosZ;
    }
}

// --- A fight begins and ends

void BattleManager::StartFight() {
    mDpsParameters.clear(), mDpsParameters_Enemy.clear();
    mBossDamage = 0;
    InitBattleProcessData();
    // Those of the fight before would end in this one, and take with them what they never gave here.
    ForEachUnit([](BattleUnitObjectData& unit) { unit.RemoveAllBuff(); });
    mIsSail = false;
    // With mIsSail off, this state holds the objects still, salvage aside, until the fight moves
    // on to COMMON.
    mBattleState = BattleState::BATTLE_START;
    mBattleShipObjectData->EndMove();
    mBattleShipObjectData->ReBirth();
    mIsGameOver = false;
    mIsWaitNextWave = false;
    mUnusualFightTimer = mTotalTime = 0;
    mRepairEventTimer = StaticDataInterface::Configs->GetFloatDataById("BattleRepairAwakeColdTime");
}

void BattleManager::GameFinish(bool isFlee) {
    if (mBattleState == BattleState::BATTLE_WIN || mBattleState == BattleState::BATTLE_LOSE) return;
    // The last enemy may have gone while the player was asked whether to flee.
    bool isWin = UserModel::Instance().mFightResult.isWin || (!isFlee && !mIsGameOver);
    auto& ship = *mBattleShipObjectData;
    if (isWin)
        UserModel::Writable().UpdateShipAttribute(AttributeType::Hp, ship.Ability(AttributeType::Hp));
    else
        ship.SetAbility(AttributeType::Hp, 1);
    // isWin is tested first, so a lost fight leaves the flag up for a later one.
    if (isWin && std::exchange(mIsGuideNeedClickSuperSkill, false))
        GuideManager::Instance().FinishedCommand(GuideCommand::WaitClickSuperSkill);

    // Kept and saved before the dialog opens, so that ShowKeptResult can bring it back if the game
    // closes meanwhile.
    KeepResult(isWin);
    ShowResult(Result(isWin));
    BattleScene::Instance().HideBattleUi();
    ClearAllEnemy();
    ClearAllPlayerSummon();
    ClearAllBullet();
    // Set after a loss as well: here it just marks the fight as ended, and a second call returns
    // at once. UpdateMode puts BATTLE_LOSE in its place after its own call.
    mBattleState = BattleState::BATTLE_WIN;
}

FightResult BattleManager::Result(bool isWin) const {
    auto& fight = mCurBattleChapterData;
    FightResult result{fight.levelID, fight.battleType, isWin};
    if (fight.battleType != BattleType::Dungeon) return result;
    auto* row = StaticDataInterface::Dungeon->GetDungeonData(fight.levelID);
    result.rewardStage = 1;
    if (IsDamageMode()) {
        result.rewardStage = isWin ? GetMaxDamageState() : GetCurDamageState();
        result.isTimeUp = !isWin && mBossTimer <= 0;
    } else if (row && DungeonsType(row->Type) == DungeonsType::WavesType) {
        // An unfinished wave does not count: a loss in wave 4 gives stage 3, and one in wave 1
        // gives 0.
        result.rewardStage = isWin ? mMaxWave : mCurWave - 1;
    }
    return result;
}

void BattleManager::KeepResult(bool isWin) {
    auto& player = UserModel::Writable();
    // A dungeon pays for a loss too. A lost chapter keeps an empty result, which also replaces one
    // kept before.
    bool isPaid = isWin || mCurBattleChapterData.battleType == BattleType::Dungeon;
    FightResult result = isPaid ? Result(isWin) : FightResult();
    // Nothing new to keep, so the save is spared.
    if (result == player.mFightResult) return;
    player.KeepFightResult(result);
    player.SaveData();
}

void BattleManager::ShowResult(const FightResult& result) {
    // The result has a tune of its own. Whoever stays longer hears the sea again.
    AudioManager::Instance().StopBgMusic();
    BattleScene::Instance().After(kResultTune, [] {
        if (AudioManager::Instance().BgMusic().empty()) BattleScene::Instance().PlaySailMusic();
    });
    auto& dialogs = DialogManager::Instance();
    if (result.battleType == BattleType::Dungeon)
        dialogs.CreateDialog(Constant::DungeonsOverDialog, {{"dungonsID", result.levelID},
                                                            {"rewardStage", result.rewardStage},
                                                            {"isWin", result.isWin},
                                                            {"isTimeUp", result.isTimeUp}});
    else
        dialogs.CreateDialog(Constant::ChapterEndDialog, {{"isWin", result.isWin}, {"chapterID", result.levelID}});
}

bool BattleManager::ShowKeptResult() {
    auto result = UserModel::Instance().mFightResult;
    if (!mIsSail || !result.HasReward()) return false;
    mCurBattleChapterData = GameFunction::GetBattleData(result.levelID, result.battleType);
    ApiHelper::Announce(Constant::MSG_NOTIFY_HIDE_MAIN_DIALOG);
    ShowResult(result);
    return true;
}

void BattleManager::SailStart() {
    mIsSail = true;
    mSailState = SailState::COMMON;
    if (BattleScene::Exists()) BattleScene::Instance().SetCommonCameraMsg(true);
}

void BattleManager::SailEnd() {
    mSailState = SailState::STOP;
    BattleScene::Instance().HideSceneObject(RunningManager::Instance().mSailRouteInfo.eventIndex - 1);
}

float BattleManager::TimeScale() const {
    // What a lesson darkens would be over before it is seen.
    if (!mIsSail && GuideManager::Exists() && GuideManager::Instance().IsDark()) return 0;
    return mTimeScale * mBattleTimeRate;
}

void BattleManager::Pause() {
    // A second Pause must stop here. It would otherwise store the 0 of the first as
    // mPauseTimeScale, and Resume would bring back a game that stands still.
    if (std::exchange(mIsPause, true)) return;
    mPauseTimeScale = std::exchange(mTimeScale, 0.f);
}

void BattleManager::Resume() {
    if (std::exchange(mIsPause, false)) mTimeScale = mPauseTimeScale;
}
