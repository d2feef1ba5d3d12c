/*
 * Runs the bubbles that the player taps on the ship, both for incidents and for upgrades. Taps
 * feed a charge through Work, and UpdateAI checks each frame whether time has run out or the
 * charge is full, then calls EventTimeUp or EventFinish. Incidents can slow, drain or blast the
 * ship and may give a reward when dealt with. Upgrades are paid for only on completion, and are
 * closed whether or not that succeeds. Both need their view attached before InitEvent, since
 * ShowBubble uses it unchecked.
 */
#include "BattleBubbleData.h"

#include <algorithm>
#include <cmath>

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticEvent.h"
#include "StaticData/StaticGunUpLevel.h"
#include "actions/Cabins.h"
#include "actions/Goods.h"
#include "actions/Guns.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/parts/SeaComponents.h"
#include "battle/ship/BattleShipObjectData.h"
#include "core/AudioManager.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "scene/BattleScene.h"

namespace {

constexpr float kNeedClickNum = 100;
// A hull of 1000 loses 20 every five seconds.
constexpr float kDrainInterval = 5, kDrain = 0.02f;  // of the hull
constexpr float kBlast = 0.1f;

BattleShipObjectData& Ship() { return *BattleManager::Instance().mBattleShipObjectData; }

// A gun is paid for when it is done. What it costs may have gone elsewhere meanwhile.
bool IsPayable(ShipBuildType type) {
    // A type without a gun slot or a table row passes as payable; its price is not looked at here.
    auto* gun = UserModel::Instance().mGunSlotInfos.Find(GunPlace(type));
    auto* row = gun ? StaticDataInterface::GunUpLevel->GetGunData(gun->gunLevel) : nullptr;
    return !row || ApiHelper::PropsCostIsEnough(row->UseGoodsIDs, row->UseGoodsCounts, false);
}

}  // namespace

BattleBubbleData::BattleBubbleData() { mBattleObjectHierarchyType = BattleObjectHierarchyType::COMMON_UNIT; }

void BattleBubbleData::ShowBubble() {
    auto& bubble = mBattleBaseObjectUnit->mBattleUnitConfig->mShipEventComponent;
    bubble->object->SetActive(true);
    bubble->SetClickCallBack(On(this, [this] { EventClick(); }));
}

void BattleBubbleData::HideBubble() {
    if (mBattleBaseObjectUnit) mBattleBaseObjectUnit->mBattleUnitConfig->mShipEventComponent->object->SetActive(false);
}

void BattleBubbleData::EventClick() {
    // Cleared first, or Work would refuse this tap once the charge is above 20.
    BattleManager::Instance().mIsGuideNeedClickBuilding = false;
    if (!mIsFinishEvent) Work(StaticDataInterface::Configs->GetFloatDataById("ClickAddNum"));
}

void BattleBubbleData::Work(float charge) {
    // The lesson that asks for a tap leaves something to try it on.
    if (BattleManager::Instance().mIsGuideNeedClickBuilding && curClickNum > kNeedClickNum / 5) return;
    // May go beyond 100; UpdateAI cuts it back before it is shown.
    curClickNum += charge;
    if (!mBattleBaseObjectUnit) return;
    if (auto& effect = mBattleBaseObjectUnit->mBattleUnitConfig->mShipEventComponent->mFinishEffectObject)
        effect->SetActive(true);
}

Vec2 BattleBubbleData::GetStandPos() const { return mStandObject ? Vec2(mStandObject->WorldPosition()) : Vec2(); }

void BattleBubbleData::UpdateAI(float time) {
    // A duration of 0 means no limit, and the timer then stands still. Time is checked before
    // charge, so running out in the same frame wins.
    if (mEventDuration > 0 && (mEventTimer += time) >= mEventDuration) return EventTimeUp();
    if (mIsFinishEvent) return;
    curClickNum = std::min(curClickNum, kNeedClickNum);
    if (mBattleBaseObjectUnit)
        mBattleBaseObjectUnit->mBattleUnitConfig->mShipEventComponent->Show(curClickNum / kNeedClickNum, mEventTimer,
                                                                            mEventDuration);
    if (curClickNum < kNeedClickNum) return;
    // Set before the call, so that neither UpdateAI nor FinishSilently can finish it again.
    mIsFinishEvent = true;
    EventFinish();
}

// --- Incidents

void BattleEffectEventData::InitEvent(int id) {
    mEventId = id;
    // An unknown id leaves mEventDuration as it was.
    if (auto* row = StaticDataInterface::Event->Find(id)) mEventDuration = float(row->Duration);
    ShowBubble();
}

void BattleEffectEventData::UpdateAI(float time) {
    BattleBubbleData::UpdateAI(time);
    // EventTimeUp may have ended it in the call above.
    if (!mIsActive) return;
    if (mEventId == 4 && (mEventEffectTimer += time) >= kDrainInterval) {
        mEventEffectTimer -= kDrainInterval;
        auto& player = UserModel::Writable();
        auto* hp = player.mShipAttributes.Find(AttributeType::Hp);
        float drained = (hp ? *hp : 0) - kDrain * RunningManager::Instance().GetShipAttribute(AttributeType::MaxHp);
        // Stops at 1, so the drain alone never brings the hull to 0.
        player.UpdateShipAttribute(AttributeType::Hp, std::max(drained, 1.f));
    }
    if (!mIsFinishEvent) {
        // Raised in each update until the finish, because another slowing incident clears the flag
        // when it closes.
        if (IsSlowing()) Ship().mIsEventSlow = true;
    } else if ((mFinishEventTimer += time) >= 3) {
        // The three seconds leave the view standing after EventFinish sets its Disappear trigger.
        End();
    }
}

void BattleEffectEventData::EventTimeUp() {
    if (IsSlowing()) Ship().mIsEventSlow = false;
    if (mEventId == 6) {
        BattleHurtData blast;
        // Rounded down: a hull of 1234 takes 123.
        blast.mDamage = std::floor(kBlast * Ship().Ability(AttributeType::MaxHp));
        Ship().Onhurt(blast);
        BattleScene::Instance().ShowEffect("BaoZha", mPos);
    }
    End();
}

void BattleEffectEventData::EventFinish() {
    if (IsSlowing()) Ship().mIsEventSlow = false;
    if (mEventId == 8) {
        Ship().RecoveryHp(RunningManager::Instance().GetShipAttribute(AttributeType::RecoveHP));
        BattleScene::Instance().ShowEffect("EffectJiaXue", Ship().mPos);
    }
    auto* row = StaticDataInterface::Event->Find(mEventId);
    if (row && !row->FinishRewardTypes.empty())
        ApiHelper::UpdateGoods(
            ApiHelper::GoodsOf(row->FinishRewardTypes, row->FinishRewardIDs, row->FinishRewardCounts),
            PropChannelType::BattleEvent, ShowRewardEffectType::Slip);
    mBattleBaseObjectUnit->SetCommonTrigger("Disappear");
    HideBubble();
}

// --- Upgrades

bool BattleBuildingEventData::IsUnderWay(ShipBuildType type) {
    return BattleManager::Instance().GetLast<BattleBuildingEventData>(
        [type](auto& event) { return event.mIsActive && event.mShipBuildType == type; });
}

void BattleBuildingEventData::InitEvent(ShipBuildType type) {
    mShipBuildType = type;
    ShowBubble();
}

void BattleBuildingEventData::EventFinish() {
    // Read before Finish, which ends the event and may take the view with it.
    Vec3 place = mBattleBaseObjectUnit->mObj->WorldPosition();
    // The tip appears only when the price can't be paid; for other refusals nothing is shown from
    // here.
    if (Finish())
        BattleScene::Instance().ShowEffect("XiaoShengJi", place);
    else if (!IsPayable(mShipBuildType))
        ApiHelper::Tip("资源不够，火炮没能完工");
}

void BattleBuildingEventData::FinishSilently() {
    if (!std::exchange(mIsFinishEvent, true)) Finish();
}

bool BattleBuildingEventData::Finish() {
    // Closed before paying, so an upgrade that can't be paid is gone, charge and all.
    HideBubble();
    End();
    if (!IsPayable(mShipBuildType)) return false;  // nobody is shown now where to get gold
    bool isRaised = false;
    // isRaised is read right after the call below, so the answer has to arrive before that call
    // returns.
    auto answer = Always([&](int error) { isRaised = error == 0; });
    // A place of 0 means that the type is not a gun.
    if (int gun = GunPlace(mShipBuildType))
        ApiHelper::UpLevelGunSlot(gun, answer);
    else
        ApiHelper::UpLevelShipBuild(mShipBuildType, answer);
    if (isRaised) AudioManager::Instance().PlaySound("Sound/BuildShipEnd.mp3", true, 1);
    return isRaised;
}
