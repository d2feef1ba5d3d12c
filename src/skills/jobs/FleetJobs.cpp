// What the sailors of the fleet do: on a work ship they make things and carry them to the store.

#include "CrewJob.h"
#include "CrewJobs.h"
#include "StaticData/StaticFleetBuild.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleBubbleData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/parts/ShipComponents.h"
#include "battle/ship/BattleFleetBuildingObjectData.h"
#include "battle/ship/BattleFleetCrewObjectData.h"
#include "battle/ship/BattleFleetShipObjectData.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "scene/BattleScene.h"

namespace {

// Handed to Carry when the walk to the store begins.
constexpr int kCrate = 4;

// Shared base of the jobs in this file. Their constructors only line up steps; Stand and At
// therefore return functions instead of positions, so the cabin is looked up when a step needs it
// and not when the job is made.
class FleetJob : public CrewJob {
  public:
    explicit FleetJob(BattleFleetCrewObjectData& crew) : CrewJob(crew), mSailor(crew) {}

  protected:
    Place Stand(ShipBuildType cabin) {
        return [=, this] { return mSailor.Ship().mShipComponent->GetStandPos(cabin); };
    }
    Place At(ShipBuildType cabin) {
        return [=, this] { return mSailor.Ship().mShipComponent->GetCabinPos(cabin); };
    }
    // The same sailor as mCrew, kept under its fleet type because Ship() and mIsHaveWorkItem are
    // needed here.
    BattleFleetCrewObjectData& mSailor;
};

// Makes one item at the work cabin. The result is only the flag mIsHaveWorkItem, which makes
// ChooseOnFleet pick the transport next.
class BattleWorkEventExecution : public FleetJob {
  public:
    explicit BattleWorkEventExecution(BattleFleetCrewObjectData& crew) : FleetJob(crew) {
        auto use = [slot = crew.mFleetSlotId](bool isUsed) {
            // Looked up anew on each call, by slot and cabin type, so no pointer to the bench
            // outlives it. If there is no bench, or it has no unit on screen, the status is simply
            // not set.
            auto* bench = BattleManager::Instance().GetLast<BattleFleetBuildingObjectData>(
                [=](auto& cabin) { return cabin.mFleetSlotId == slot && cabin.mShipBuildType == ShipBuildType::Work; });
            if (bench && bench->mBattleBaseObjectUnit) bench->mBattleBaseObjectUnit->SetCommonStatus("Use", isUsed);
        };
        Finally([use] { use(false); });
        WalkTo(Stand(ShipBuildType::Work));
        Face(At(ShipBuildType::Work));
        Trigger("Operate", 0);
        Then([use] { use(true); });
        Operate(3);
        // Comes last: a job that ends before this step leaves the flag as it was, and no item
        // counts as made.
        Then([this] { mSailor.mIsHaveWorkItem = true; });
    }
};

// Carries the finished item to the storage cabin and clears the flag there, which frees the sailor
// for the next piece of work.
class BattleTransportWorkItemEventExecution : public FleetJob {
  public:
    explicit BattleTransportWorkItemEventExecution(BattleFleetCrewObjectData& crew) : FleetJob(crew) {
        Then([this] { mCrew.Carry(kCrate); });
        WalkTo(Stand(ShipBuildType::Storage), true);
        Face(At(ShipBuildType::Storage));
        Trigger("Reload", 0.4f);
        // The flag falls only here, at the store. If the walk is broken off, it stays set and
        // ChooseOnFleet picks the transport again.
        Then([this] {
            mSailor.mIsHaveWorkItem = false;
            FinishExecution();  // back to the bench at once
        });
    }
};

// Naps until a tap, or time, has filled the bubble.
class BattleLazinessExecution : public FleetJob {
  public:
    explicit BattleLazinessExecution(BattleFleetCrewObjectData& crew) : FleetJob(crew) {
        // Drawn once per nap and added to the position of mOffsetObject: with (0.3, 0.1) and the
        // object at (2, 1) the sailor heads for (2.3, 1.1).
        Vec2 place{RandomHelper::RandomRange(-0.5f, 0.5f), RandomHelper::RandomRange(-0.2f, 0.5f)};
        WalkTo([=, this] { return Vec2(mCrew.mOffsetObject->WorldPosition()) + place; });
        // Must stand before the While step, whose condition and body both use mNap.
        Then([this] { mNap = BattleScene::Instance().CreateLazinessUnit(mSailor); });
        While([this] { return mNap->mIsActive && !mNap->mIsFinishEvent; },
              [this, rest = 0.f](float time) mutable {
                  if ((rest -= time) <= 0) {
                      // The countdown starts at 0, so the first Rest comes on the first pass and
                      // the next ones about every 5 seconds. The lambda is mutable to keep it
                      // between calls.
                      rest = 5;
                      mCrew.mBattleBaseObjectUnit->SetCommonTrigger("Rest");
                  }
                  // Scaled by the time passed, so the bubble gains 10 a second at any frame rate:
                  // half a second gives 5.
                  mNap->Work(10 * time);
              });
    }

  private:
    std::shared_ptr<BattleEffectEventData> mNap;
};

}  // namespace

std::shared_ptr<BattleExecution> CrewJobs::Laziness(BattleFleetCrewObjectData& crew) {
    return std::make_shared<BattleLazinessExecution>(crew);
}

std::shared_ptr<BattleExecution> CrewJobs::ChooseOnFleet(BattleFleetCrewObjectData& crew) {
    auto* row = GameFunction::GetFleetSlotRow(crew.mFleetSlotId);
    if (!row || FleetShipKind(row->BuildType) != FleetShipKind::Work) return nullptr;
    // Asked before the store's limit, so an item already made is still carried off when the slot
    // is full.
    if (crew.mIsHaveWorkItem) return std::make_shared<BattleTransportWorkItemEventExecution>(crew);
    auto* slot = UserModel::Instance().mFleetSlotInfos.Find(crew.mFleetSlotId);
    // With a maximum of 5, a count of 4 still gives work and a count of 5 gives none.
    bool isFull = slot->produceCount >= GameFunction::GetFleetProduceMaxCount(crew.mFleetSlotId);
    return isFull ? nullptr : std::make_shared<BattleWorkEventExecution>(crew);
}
