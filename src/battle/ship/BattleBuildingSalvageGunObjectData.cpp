/*
 * Takes the salvage gun's hooks from aiming to catch. WantToFloater ties a floater to a hook,
 * Click adds energy, and UpdateHook, run for each hook at short intervals, picks the floater once
 * there is enough. The hook lets go when the floater is no longer active or out of reach.
 * InitEvent must come before any update, as it gives the hooks the ids by which their bubbles are
 * found.
 */
#include "BattleBuildingSalvageGunObjectData.h"

#include <algorithm>

#include "StaticData/StaticChapter.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleEffectGoldData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/parts/SeaComponents.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"

namespace {

// At most about 25 rounds a second, however fast the frames come.
constexpr float kInterval = 0.04f;
// Measured sideways only; height doesn't count.
constexpr float kReach = 7.5f;

}  // namespace

void BattleBuildingSalvageGunObjectData::InitEvent() {
    auto& bubbles = mBattleBaseObjectUnit->mBattleUnitConfig->mShipEventComponentList;
    // Checked once here, so UpdateHook can take a hook's bubble without looking at the size.
    if (bubbles.size() < mSalvageDataList.size()) throw std::runtime_error("the salvage gun has too few bubbles");
    for (size_t i = 0; i < mSalvageDataList.size(); ++i) {
        auto& hook = mSalvageDataList[i];
        hook.mId = int(i) + 1;
        // The callback holds a reference to the hook, so the list must not grow or be rearranged
        // afterwards.
        bubbles[i]->SetClickCallBack(On(this, [this, &hook] { Click(hook); }));
    }
}

void BattleBuildingSalvageGunObjectData::Release() {
    BattleBuildingObjectData::Release();
    for (auto& hook : mSalvageDataList) Free(hook);
}

SalvageData* BattleBuildingSalvageGunObjectData::GetFreeSalvageData() {
    for (size_t i = mSalvageDataList.size(); i-- > 0;) {
        auto& hook = mSalvageDataList[i];
        // A hook without a floater may still be held by a sailor, and isn't free until he is gone.
        if (!hook.mCurTargetFloater && !hook.mIsNeedClick && hook.mCurControllCrewData.expired()) return &hook;
    }
    return nullptr;
}

// Of the hooks that wait for clicks with nobody at them, the one aimed first; null when there is
// none.
SalvageData* BattleBuildingSalvageGunObjectData::GetNeedControllSalvageData() {
    SalvageData* first = nullptr;
    for (auto& hook : mSalvageDataList)
        if (hook.mIsNeedClick && hook.mCurControllCrewData.expired() && (!first || hook.mBeginTime < first->mBeginTime))
            first = &hook;
    return first;
}

void BattleBuildingSalvageGunObjectData::WantToFloater(std::shared_ptr<BattleEffectGoldData> floater,
                                                       SalvageData& hook) {
    auto& session = BattleManager::Instance();
    hook.mCurTargetFloater = std::move(floater);
    // A running count, not a clock: it only tells which hook was aimed earlier.
    hook.mBeginTime = mAimed++;
    hook.curClickNum = 0;
    // A difficulty of 50 needs 50 energy, or 5 with the fast switch on. Without a chapter row the
    // hook keeps its former need.
    if (auto* chapter = StaticDataInterface::Chapter->GetChapter(UserModel::Instance().mUnlockChapterID))
        hook.needClickNum = float(chapter->DriftDifficulty) * (session.mIsGmFastSalvage ? 0.1f : 1.f);
    session.mNotSalvageTimer = 0;
}

void BattleBuildingSalvageGunObjectData::Click(SalvageData& hook) {
    hook.curClickNum += RunningManager::Instance().GetShipAttribute(AttributeType::SalvageGunClickAddEnergy);
}

void BattleBuildingSalvageGunObjectData::Free(SalvageData& hook) {
    // The energy stays as it is; WantToFloater sets it back at the next aim.
    hook.mCurTargetFloater = nullptr;
    hook.mIsNeedClick = false;
}

void BattleBuildingSalvageGunObjectData::StopAllSalvage() {
    for (auto& hook : mSalvageDataList) {
        Free(hook);
        // Hides the bubble right away instead of at the next round.
        UpdateHook(hook);
    }
}

void BattleBuildingSalvageGunObjectData::UpdateAI(float time) {
    if ((mRefreshTimer -= time) > 0) return;
    mRefreshTimer = kInterval;
    if (!IsBuilt()) return mBattleBaseObjectUnit->Hide();
    mBattleBaseObjectUnit->Display();
    for (auto& hook : mSalvageDataList) UpdateHook(hook);
}

void BattleBuildingSalvageGunObjectData::UpdateHook(SalvageData& hook) {
    auto& bubble = mBattleBaseObjectUnit->mBattleUnitConfig->mShipEventComponentList[hook.mId - 1];
    if (auto floater = hook.mCurTargetFloater) {
        // Read before Pick, so a floater picked in this round still has its full bubble until the
        // next.
        hook.mIsNeedClick = !floater->mIsPick;
        if (hook.mIsNeedClick && hook.curClickNum >= hook.needClickNum) floater->Pick();
        if (!floater->mIsActive || std::abs(floater->mPos.x - mPos.x) > kReach) Free(hook);
    }
    bubble->object->SetActive(hook.mIsNeedClick);
    if (!hook.mIsNeedClick) return;
    // Energy beyond the need is cut off: 20 of 50 shows 0.4, 60 of 50 shows 1. A need of 0 counts
    // as full.
    bubble->Show(hook.needClickNum > 0 ? std::min(hook.curClickNum / hook.needClickNum, 1.f) : 1);
    Vec3 place = bubble->object->Position();  // the one that was aimed first lies in front
    // The first aimed lies at -0.1, the sixth at -0.0995. The remainder keeps the depth below 0,
    // and after 1000 aims it starts over.
    bubble->object->SetPosition({place.x, place.y, float(hook.mBeginTime % 1000) * 0.0001f - 0.1f});
}
