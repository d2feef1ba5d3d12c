// The work on board: what comes up at the cabins, and what is done when it is finished.

#include <algorithm>

#include "BattleBuildingSalvageGunObjectData.h"
#include "BattleShipObjectData.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "actions/Compass.h"
#include "actions/Salvage.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleEffectGoldData.h"
#include "battle/parts/SeaComponents.h"
#include "core/Routes.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Ship.h"
#include "scene/BattleScene.h"

using enum AttributeType;

namespace {

constexpr int kAutoSalvageFromLevel = 100705;
constexpr float kHookRange = 5;

// The order gives each cabin its place in mEvents: Rudder 0, Food 1, Fishing 2, Decomposing 3.
constexpr ShipBuildType kWorkingCabins[] = {ShipBuildType::Rudder, ShipBuildType::Food, ShipBuildType::Fishing,
                                            ShipBuildType::Decomposing};

float Ship(AttributeType type) { return RunningManager::Instance().GetShipAttribute(type); }
float Setting(const char* id) { return StaticDataInterface::Configs->GetFloatDataById(id); }

// A cabin without building data gives a default Vec3, so callers need no check of their own.
Vec3 PlaceOf(ShipBuildType cabin) {
    auto* data = BattleManager::Instance().GetBuildingDataByType(cabin);
    return data ? data->mPos : Vec3();
}

}  // namespace

// Only for the four cabins above: the search for another one would end at index 4, which belongs
// to none of them.
CabinEvent& BattleShipObjectData::Event(ShipBuildType cabin) {
    return mEvents[size_t(std::ranges::find(kWorkingCabins, cabin) - std::begin(kWorkingCabins))];
}

// Finishes charged events first, even while the ship lies still, and counts the timers down only
// under sail. The charge must exceed the need: with 10 a tap and a need of 100, ten taps reach 100
// and the eleventh finishes the work.
void BattleShipObjectData::UpdateEvents(float time) {
    for (auto cabin : kWorkingCabins)
        if (auto& event = Event(cabin); event.mIsNeed && event.mCurClickNum > event.mNeedClickNum) FinishEvent(cabin);
    auto& session = BattleManager::Instance();
    if (!session.mIsSail || session.mSailState == SailState::STOP) return;
    // The stove and the table wait for what a sailor brings.
    for (auto cabin : {ShipBuildType::Rudder, ShipBuildType::Fishing}) {
        // Until this holds, the rudder's timer stands still.
        if (cabin == ShipBuildType::Rudder && !GameFunction::IsHelmTurned()) continue;
        auto& event = Event(cabin);
        if (event.mIsNeed || !IsBuilt(cabin)) continue;
        // Stopping at exactly 0 is what lets the next line compare with ==. The timer stays at 0
        // while the event is on, and FinishEvent sets the next wait.
        event.mTimer = std::max(0.f, event.mTimer - time);
        if (event.mTimer == 0) StartEvent(cabin);
    }
}

// Drops any charge left from before. The need of the rudder is not set here, and fishing keeps its
// earlier need if the chapter isn't found.
void BattleShipObjectData::StartEvent(ShipBuildType cabin, const std::string& driftId) {
    auto& event = Event(cabin);
    event.mIsNeed = true;
    event.mCurClickNum = 0;
    event.mId = driftId;
    if (cabin == ShipBuildType::Food) event.mNeedClickNum = Ship(ChargingValueOfTheCookingTable);
    if (cabin == ShipBuildType::Decomposing) event.mNeedClickNum = Ship(DecompositionTableValue);
    if (cabin == ShipBuildType::Fishing)
        if (auto* chapter = StaticDataInterface::Chapter->GetChapter(UserModel::Instance().mUnlockChapterID))
            event.mNeedClickNum = float(chapter->DriftDifficulty);
}

// Only adds charge; the next UpdateEvents finds that it is enough and finishes the event. Taps on
// a cabin with nothing to do are lost.
void BattleShipObjectData::ClickEvent(ShipBuildType cabin) {
    auto& event = Event(cabin);
    if (!event.mIsNeed) return;
    event.mCurClickNum += Ship(cabin == ShipBuildType::Rudder    ? RudderHeroAddEnergy
                               : cabin == ShipBuildType::Food    ? ClickToIncreaseTheChargingValue
                               : cabin == ShipBuildType::Fishing ? ClickToIncreaseFishingChargingValue
                                                                 : ClickToIncreaseTheDecompositionTable);
}

void BattleShipObjectData::FinishEvent(ShipBuildType cabin) {
    auto& event = Event(cabin);
    // Cleared before the reward, so the next UpdateEvents doesn't finish the same event again. The
    // id stays in the event.
    event.mIsNeed = false;
    Vec3 place = PlaceOf(cabin);
    auto& scene = BattleScene::Instance();
    switch (cabin) {
        case ShipBuildType::Rudder:
            event.mTimer = Setting("RudderCD");
            ApiHelper::ReduceShipCompassCD(int64_t(Setting("RudderCompassAddTime")));
            ApiHelper::Announce(Constant::MSG_NOTIFY_SHOW_COMPASS_ANIM, place);
            break;
        case ShipBuildType::Fishing: {
            event.mTimer = Ship(FishTime);
            std::string caught = ApiHelper::ExecFishing(place);
            if (caught.empty())
                scene.ShowEffect("PengRen", place);
            else
                ObtainFinishingBoxItem(caught);
            break;
        }
        case ShipBuildType::Food:
            scene.ShowEffect("PengRen", place);
            [[fallthrough]];
        // The stove and the table get no timer here, since UpdateEvents never starts them;
        // StartEvent must be called for them with what is to be worked on.
        default:
            ApiHelper::ReceiveShipBuildReward(cabin, event.mId, place);
    }
}

// Events without an id are dropped, and those with one keep their need and their charge. The
// bubbles are updated after that, so they show the new state.
void BattleShipObjectData::StopAllEvent() {
    for (auto cabin : kWorkingCabins) {
        auto& event = Event(cabin);
        event.mIsNeed = event.mIsNeed && !event.mId.empty();  // what lies on the stove or the table stays there
        event.mTimer = cabin == ShipBuildType::Rudder ? Setting("RudderCD") : Ship(FoodProductionTime);
        if (auto* data = BattleManager::Instance().GetBuildingDataByType(cabin)) data->UpdateBubble();
    }
}

// A new catch replaces the one in the box. Without a kitchen it isn't kept at all.
void BattleShipObjectData::ObtainFinishingBoxItem(const std::string& driftId) {
    if (IsBuilt(ShipBuildType::Food)) mFishingBoxId = driftId;
}
// Unlike the fishing box, this one takes nothing while it is full; false tells the caller that the
// find was not taken.
bool BattleShipObjectData::ObtainSalvageBoxItem(const std::string& driftId) {
    if (!IsBuilt(ShipBuildType::Decomposing) || !mSalvageBoxId.empty()) return false;
    mSalvageBoxId = driftId;
    return true;
}

// In the boxes, on the stove and on the table. The game may be over before they are used.
void BattleShipObjectData::NoteFinds() {
    std::vector<std::string> finds;
    auto add = [&](const std::string& find) {
        if (!find.empty()) finds.push_back(find);
    };
    // The need must be checked, because FinishEvent leaves the id behind and a find already used
    // up would be noted again.
    for (auto cabin : {ShipBuildType::Food, ShipBuildType::Decomposing})
        if (auto& event = Event(cabin); event.mIsNeed) add(event.mId);
    add(mFishingBoxId);
    add(mSalvageBoxId);
    UserModel::Writable().NoteFindsOnDeck(finds);
}

void BattleShipObjectData::UpdateAutoFloater() {
    auto& session = BattleManager::Instance();
    auto& player = UserModel::Instance();
    // One of three things is enough: a level id above the constant (100705 itself is not),
    // mIsSalvage in this session, or the player's mIsAutoSalvage.
    if (player.mUnlcokLevelID <= kAutoSalvageFromLevel && !session.mIsSalvage && !player.mIsAutoSalvage) return;
    auto* gun = session.GetBuildingDataByType(ShipBuildType::SalvageGun);
    // Without a gun no floater is looked for, so nothing is selected.
    auto* floater = gun ? session.GetNearFloater(kHookRange) : nullptr;
    if (floater) floater->mGoldComponent->Select();
}
