/*
 * Moves a floater past the ship and, once it is picked, lets a line fetch it. Pick stops the drift
 * and has the scene make the salvage unit; from then on the line's UpdateAI sends the hook out,
 * carries the floater back and calls Get, which books the goods and ends the floater. The line
 * needs its salvage component and its target set before its first update.
 */
#include "BattleEffectGoldData.h"

#include "StaticData/StaticDrift.h"
#include "actions/Salvage.h"
#include "battle/BattleManager.h"
#include "battle/parts/SeaComponents.h"
#include "battle/ship/BattleShipObjectData.h"
#include "core/AudioManager.h"
#include "engine/object/Object.h"
#include "scene/BattleScene.h"
#include "screens/guide/GuideManager.h"

namespace {

constexpr float kDriftSpeed = 1, kHookSpeed = 20;
constexpr float kOutOfSight = -20;

}  // namespace

void BattleEffectGoldData::UpdateAI(float time) {
    if (mIsPick) return;  // the line moves it
    // A lesson holds it until the player has tapped it and a hook takes it.
    auto& session = BattleManager::Instance();
    if (!session.mIsGuideNeedClickFloater && !session.mIsGuideWaitCatch) mPos.x -= kDriftSpeed * time;
    if (mPos.x <= kOutOfSight) End();
}

void BattleEffectGoldData::Pick() {
    // A second Pick does nothing, so one floater never gets two lines.
    if (std::exchange(mIsPick, true)) return;
    mAdditionalPosZ = std::min(mAdditionalPosZ, 1.f);  // it comes in before the sail
    BattleScene::Instance().CreateSalvageUnit(Shared(this));
    AudioManager::Instance().PlaySound("Sound/SalvageGun.mp3", true, 1);
}

void BattleEffectGoldData::Get() {
    auto& session = BattleManager::Instance();
    auto* row = StaticDataInterface::Drift->Find(mDriftId);
    if (session.mIsSalvage) {
        ++session.mSalvageGetNum;
        // What is opened later is told of as it was found.
        if (row && row->AddType != row->kGoodsAtOnce) ++session.mSalvageGetProps[mDriftId];
    }
    AudioManager::Instance().PlaySound("Sound/GetFloater.mp3", true, 1);
    bool isBox = row && row->AddType == row->kToTakeApart;
    // The ship is asked first for a box to take apart; if it answers false, the goods are added as
    // for any other floater.
    if (!isBox || !session.mBattleShipObjectData->ObtainSalvageBoxItem(mDriftId)) ApiHelper::AddSalvageGoods(mDriftId);
    if (GuideManager::Exists()) GuideManager::Instance().FinishedCommand(GuideCommand::WaitCatch);
    End();
}

void BattleEffectLineData::UpdateAI(float time) {
    auto& floater = *mTargetFloaterData;
    mShipSalvageComponent->UpdateByPos(mPos, mCurPos);
    // The floater can end before the hook is home; the line then goes without calling Get.
    if (!floater.mIsActive) return End();
    // The timer is only a mark here: 0 on the way out, the frame's time once the hook has reached
    // the floater.
    if (mBattleEffectTimer == 0) {  // on its way out
        if (MoveHook(floater.mPos, time)) mBattleEffectTimer = time;
        return;
    }
    bool isHome = MoveHook(mPos, time);
    floater.SetPosWithOutZ(mCurPos);
    if (!isHome) return;
    floater.Get();
    End();
}

bool BattleEffectLineData::MoveHook(Vec2 to, float time) {
    float step = kHookSpeed * time;
    // The last step lands exactly on the target, so the hook can't overshoot. With time 0.05 the
    // step is 1: from 3 away it moves to 2, from 0.8 away it arrives.
    bool arrives = Distance(mCurPos, to) <= step;
    mCurPos = arrives ? to : mCurPos + Along(Heading(mCurPos, to), step);
    return arrives;
}
