/*
 * Runs the ship's surroundings frame by frame: goods drifting past, incidents on deck, a timed
 * stop for salvage and the pause before a fight. The Update methods take the time passed, count it
 * on member timers and create units through BattleScene; GetAll and GetLast find units again when
 * they are picked or cleaned up. StartSalvage raises flags that let UpdateFloater work without
 * sailing, and UpdateSalvage closes the stop through EndSalvage. The flag of the pause also
 * silences UpdateEvent.
 */
#include <algorithm>

#include "BattleManager.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDrift.h"
#include "StaticData/StaticEvent.h"
#include "StaticData/StaticShipData.h"
#include "actions/Answers.h"
#include "battle/effect/BattleBubbleData.h"
#include "battle/effect/BattleEffectGoldData.h"
#include "battle/effect/BattleEffectRewardData.h"
#include "battle/ship/BattleBuildingSalvageGunObjectData.h"
#include "battle/ship/BattleCrewObjectData.h"
#include "battle/ship/BattleShipObjectData.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/helpers/RandomHelper.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "scene/BattleScene.h"

using namespace StaticDataInterface;

namespace {

constexpr int kFloatersLesson = 103, kCompassLesson = 115;
constexpr float kFloatersFrom = 6;
constexpr int kSalvageFloaters = 20;
constexpr float kSalvageTime = 20, kSalvageInterval = 0.5f;
constexpr float kSailEvents = 30, kFightEvents = 15;
constexpr int kRepairEvent = 8;

const Static_Chapter_t* ThisChapter() { return Chapter->GetChapter(UserModel::Instance().mUnlockChapterID); }

bool HasLearnt(int lesson) {
    if (GameSettings::Instance().GAME_GUIDE_OFF) return true;
    auto& lessons = UserModel::Instance().mFinishedGuideGroupList;
    return std::ranges::find(lessons, lesson) != lessons.end();
}

}  // namespace

// --- Goods that drift by

void BattleManager::UpdateFloater(float time) {
    auto* chapter = ThisChapter();
    if (!chapter || !HasLearnt(kFloatersLesson)) return;
    if (!mIsSalvage &&
        (RunningManager::Instance().mSailRouteInfo.isArrived || !mIsSail || mBattleShipObjectData->mIsGotoLand))
        return;
    // The flag is taken down as it is read, so the sea is filled once per salvage: 20 goods at x =
    // 0, 0.4 and so on up to 7.6. StartSalvage also zeroed the timer, so one more follows at
    // kFloatersFrom in the same call.
    if (std::exchange(mNeedInitSalvage, false))
        for (int i = 0; i < kSalvageFloaters; ++i) CreateFloater(0.4f * float(i));
    if ((mFloaterTimer -= time) > 0) return;
    CreateFloater(kFloatersFrom);
    float more = RunningManager::Instance().GetShipAttribute(AttributeType::DriftingObjectRefreshGain);
    // A DriftCD of 4 with a gain of 0.25 leaves 3 between goods. A gain of 1 or more would leave
    // zero or less, which the floor of 0.1 prevents. A salvage ignores both.
    mFloaterTimer = mIsSalvage ? kSalvageInterval : std::max((1 - more) * float(chapter->DriftCD), 0.1f);
}

// Needs a chapter, which UpdateFloater has checked. ids and weights grow in step, because the draw
// picks an id by the weight at the same position; goods of kToTakeApart join only when the
// Decomposing building stands.
void BattleManager::CreateFloater(float x) {
    std::vector<std::string> ids;
    std::vector<int32_t> weights;
    bool hasBench = mBattleShipObjectData->IsBuilt(ShipBuildType::Decomposing);
    for (auto id : Split(ThisChapter()->DriftIDs, ';'))
        if (auto* row = Drift->GetDrift(id); row && (hasBench || row->AddType != row->kToTakeApart)) {
            ids.emplace_back(id);
            weights.push_back(row->Weight);
        }
    auto* ship = ShipData->GetShipData(UserModel::Instance().mShipStage);
    if (ids.empty() || !ship) return;
    // In the lanes beside the ship.
    float aside = RandomHelper::RandomRange(0.f, 1.2f);
    float y = RandomHelper::RandomRange(1, 100) < 50 ? ship->UpPos + aside : ship->DownPos - aside;
    BattleScene::Instance().CreateGoldUnit({x, y}, RandomHelper::RandomItemByWeights(ids, weights));
    if (mIsSalvage) ++mSalvageAppearNum;
}

// Nearness counts along x alone, so goods in either lane qualify, and those already selected are
// passed over.
BattleEffectGoldData* BattleManager::GetNearFloater(float range) const {
    float ship = mBattleShipObjectData->mPos.x;
    return GetLast<BattleEffectGoldData>([=](auto& floater) {
        return floater.mIsActive && !floater.mIsSelect && std::abs(floater.mPos.x - ship) < range;
    });
}

bool BattleManager::IsNeedTipsClickFloater() const {
    return !UserModel::Instance().mIsAutoSalvage && mNotSalvageTimer >= 30;
}

void BattleManager::CleanAllFloater() {
    for (auto* floater : GetAll<BattleEffectGoldData>()) floater->End();
}

void BattleManager::RecoverAllReward() {
    // The assignment works both ways: a reward that needs no return also has its mIsReturning
    // cleared.
    for (auto* reward : GetAll<BattleEffectRewardData>()) reward->mIsReturning = reward->mIsNeedReturn;
}

// --- Incidents on deck

void BattleManager::UpdateEvent(float time) {
    if (mIsWaitFightStart) return;
    // Before, the lessons have the deck, one after the other, and nobody would see what happens there.
    if (mIsSail && !HasLearnt(kCompassLesson)) return;
    auto& player = UserModel::Instance();
    auto create = [](int id) { BattleScene::Instance().CreateEventUnit(id); };
    std::vector<int> ids;
    for (auto* row : StaticDataInterface::Event->Rows()) {
        int chapter = 0;
        ParseText(row->UnlockChapter, chapter);
        if (chapter <= player.mUnlockChapterID && row->Type == (mIsSail ? 1 : 2)) ids.push_back(row->Id);
    }
    if (!mIsSail) {
        // In a fight the repair incident has two ways in: by chance from the list once RepairKits
        // has a level, and on its own timer whatever that level is. The floor of 1 keeps a zero in
        // the table from creating one every frame.
        auto* repairs = player.mShipBuildInfos.Find(ShipBuildType::RepairKits);
        if (repairs && repairs->buildLevel > 0) ids.push_back(kRepairEvent);
        if ((mRepairEventTimer -= time) <= 0) {
            mRepairEventTimer = std::max(Configs->GetFloatDataById("BattleRepairColdTime"), 1.f);
            create(kRepairEvent);
        }
    }
    // With nothing to choose from, the short circuit leaves mEventTimer standing instead of
    // counting down.
    if (ids.empty() || (mEventTimer -= time) > 0) return;
    mEventTimer = mIsSail ? kSailEvents : kFightEvents;
    create(RandomHelper::RandomItem(ids));
}

BattleEffectEventData* BattleManager::GetRandomEventData() const {
    return GetLast<BattleEffectEventData>([](auto& event) { return event.IsWaitingForCrew(); });
}
BattleBuildingEventData* BattleManager::GetRandomBuildingData() const {
    return GetLast<BattleBuildingEventData>([](auto& event) { return event.IsWaitingForCrew(); });
}

void BattleManager::CleanAllEvent() {
    for (auto* event : GetAll<BattleEffectEventData>()) event->End();
    mBattleShipObjectData->mIsEventSlow = false;
    mBattleShipObjectData->StopAllEvent();
    for (auto* gun : GetAll<BattleBuildingSalvageGunObjectData>()) gun->StopAllSalvage();
}

void BattleManager::CleanAllBuildingEvent() {
    for (auto* event : GetAll<BattleBuildingEventData>()) event->FinishSilently();
}

void BattleManager::EndAllCrewAct() {
    for (auto* sailor : GetAll<BattleCrewObjectData>()) sailor->EndAct();
}

// Rewards are left alone here; bringing them back is RecoverAllReward's part.
void BattleManager::StopShipAllAct() {
    mBattleShipObjectData->HideFastBuildPaint();
    CleanAllFloater();
    CleanAllEvent();
    CleanAllBuildingEvent();
    EndAllCrewAct();
}

// --- Lying still to salvage

void BattleManager::StartSalvage() {
    mIsSalvage = mNeedInitSalvage = true;
    mSalvageTimer = mFloaterTimer = 0;
    mSalvageAppearNum = mSalvageGetNum = 0;
    mSalvageGetProps.clear();
}

// Has no check of mIsSalvage, so call it during a salvage alone: the timer stays past the limit
// afterwards, and another call would queue the closing dialog again.
void BattleManager::UpdateSalvage(float time) {
    mSalvageTimer += time;
    BattleScene::Instance().ShowSalvageTime(kSalvageTime - mSalvageTimer);
    if (mSalvageTimer >= kSalvageTime) EndSalvage();
}

void BattleManager::EndSalvage() {
    mIsSalvage = false;
    BattleScene::Instance().ShowSalvageTime(0);
    // Now, or when the player is back from another screen.
    auto& session = RunningManager::Instance();
    session.AddDelayDialog(Constant::SalvageClearDialog,
                           {{"SalvageAppearNum", mSalvageAppearNum},
                            {"SalvageGetNum", mSalvageGetNum},
                            {"SalvageGetProps", mSalvageGetProps}},
                           1);
    session.OpenDelayDialog();
}

// --- Both sides take their places

void BattleManager::StartWaitFightStart() {
    mIsWaitFightStart = true;
    mWaitFightStartTimer = 0;
}
void BattleManager::EndWaitFightStart() { mIsWaitFightStart = false; }

// Levels of ChapterType 1 wait 4, others and a missing level 6. The flag falls before the effects
// start, so they play once per wait; an empty crew brings a tip but doesn't hold the fight back.
void BattleManager::UpdateWaitFightStart(float time) {
    if (!mIsWaitFightStart) return;
    auto* level = CurrentLevel();
    bool isPlain = level && level->ChapterType == 1;
    if ((mWaitFightStartTimer += time) < (isPlain ? 4 : 6)) return;
    EndWaitFightStart();
    auto& scene = BattleScene::Instance();
    scene.ShowEffect(isPlain ? "FightStart" : "BossStart", {});
    scene.ShowBattleUi();
    if (mCurBattleChapterData.heroDataInfos.empty()) ApiHelper::Tip("甲板上没有船员装填火炮");
}
