/*
 * Picks the next job for a sailor and spells out each kind of job as a list of steps. Choose goes
 * through the work in a fixed order and returns the first that fits. The constructor of a job
 * claims its gun, cabin, box, hook or bubble at once, before the sailor has taken a step, and
 * Finally frees it however the job ends. Choose reads these claims to spread the sailors over the
 * work. Places are passed as functions, so each is looked up when its step is due.
 */
#include "CrewJobs.h"

#include "CrewJob.h"
#include "StaticData/StaticDrift.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleBubbleData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/parts/ShipComponents.h"
#include "battle/ship/BattleBuildingSalvageGunObjectData.h"
#include "battle/ship/BattleShipObjectData.h"
#include "battle/ship/BattleTurretObjectData.h"
#include "core/AudioManager.h"
#include "model/RunningManager.h"

using enum AttributeType;

namespace {

BattleManager& Session() { return BattleManager::Instance(); }
BattleShipObjectData& Ship() { return *Session().mBattleShipObjectData; }

// Where a sailor works there.
std::function<Vec2()> Stand(ShipBuildType cabin, int number = 0) {
    return [=] { return Ship().mShipComponent->GetStandPos(cabin, number); };
}
std::function<Vec2()> At(ShipBuildType cabin) {
    return [=] { return Ship().mShipComponent->GetCabinPos(cabin); };
}

// The claim is weak: it does not keep a sailor alive, and it expires by itself once the sailor is
// gone.
std::weak_ptr<BattleCrewObjectData> Claim(BattleCrewObjectData& crew) { return crew.Shared(&crew); }

// Brings powder from the keg to a gun.
class BattleReloadExecution : public CrewJob {
  public:
    BattleReloadExecution(BattleCrewObjectData& crew, BattleTurretObjectData& turret) : CrewJob(crew) {
        // The steps hold the gun by a shared pointer, so it lives at least as long as they do.
        auto gun = turret.Shared(&turret);
        gun->mCurControllCrewData = Claim(crew);
        Finally([gun] { gun->mCurControllCrewData.reset(); });
        WalkTo(Stand(ShipBuildType::OowderKeg));
        Face(At(ShipBuildType::OowderKeg));
        Operate(0.5f);
        Then([this] { mCrew.Carry(1); });
        WalkTo([gun] { return gun->GetReloadPos(); }, true);
        Face([gun] { return Vec2(gun->mPos); });
        Trigger("Reload", 0.4f);
        Then([this, gun] {
            gun->ReoladAmmo(RunningManager::Instance().GetShipAttribute(CarryGunPower));
            // Ending within the last step makes BattleUpdate return before it reaches
            // WaitAfterJob.
            FinishExecution();  // the next one at once
        });
    }
};

// Steers, cooks, fishes or takes things apart until it is done.
class BattleCabinEventExecution : public CrewJob {
  public:
    BattleCabinEventExecution(BattleCrewObjectData& crew, ShipBuildType cabin, AttributeType energy) : CrewJob(crew) {
        Ship().Event(cabin).mCrew = Claim(crew);
        // The table for taking things apart has a lasting state that must be switched off again.
        // The other cabins get a trigger in each frame of work, so for them show(false) does
        // nothing.
        auto show = [cabin](bool isUsed) {
            auto* data = Session().GetBuildingDataByType(cabin);
            if (!data || !data->mBattleBaseObjectUnit) return;
            if (cabin == ShipBuildType::Decomposing)
                data->mBattleBaseObjectUnit->SetCommonStatus("Use", isUsed);
            else if (isUsed)
                data->mBattleBaseObjectUnit->SetCommonTrigger("Attack");
        };
        Finally([cabin, show] {
            Ship().Event(cabin).mCrew.reset();
            show(false);
        });
        WalkTo(Stand(cabin));
        Face(At(cabin));
        // With 0 seconds the wait is over in its first frame, so work begins while the movement
        // still plays.
        Trigger("Operate", 0);
        // The job sets no amount of its own. It adds to the count until the cabin no longer needs
        // anybody, and ends at once if that is so on arrival.
        WorkWhile([cabin] { return Ship().Event(cabin).mIsNeed; },
                  [=](float time) {
                      Ship().Event(cabin).mCurClickNum += Charge(energy, time);
                      show(true);
                  });
    }
};

// Carries what lies in a box to the stove or the table, and sets to work there.
class BattleTransportBoxItemEventExecution : public CrewJob {
  public:
    BattleTransportBoxItemEventExecution(BattleCrewObjectData& crew, ShipBuildType box, ShipBuildType cabin,
                                         AttributeType energy)
        : CrewJob(crew) {
        bool isFish = box == ShipBuildType::FishingBox;
        // References to the ship's own fields, not copies: the steps below change the box itself,
        // also long after this constructor has returned.
        auto& item = isFish ? Ship().mFishingBoxId : Ship().mSalvageBoxId;
        auto& claim = isFish ? Ship().mFishingBoxCrew : Ship().mSalvageBoxCrew;
        claim = Claim(crew);
        Finally([=, this, &item, &claim] {
            claim.reset();
            // Empty before the item is picked up and again after it is delivered, so in both cases
            // only the claim is freed.
            if (mItem.empty()) return;
            // Called off on the way: back into the box, unless the next one lies there already.
            if (item.empty())
                item = mItem;
            else
                Ship().StartEvent(cabin, mItem);
        });
        WalkTo(Stand(box));
        Face(At(box));
        Operate(0.5f);
        Then([&item, this] {
            // Emptying the box makes room for the next catch while this one is carried.
            mItem = std::exchange(item, {});
            // Stays 0 when the table has no row for the item.
            int look = 0;
            if (auto* row = StaticDataInterface::Drift->GetDrift(mItem)) ParseText(row->DeckRes, look);
            mCrew.Carry(look);
        });
        WalkTo(Stand(cabin), true);
        Face(At(cabin));
        Trigger("Reload", 0.4f);
        Then([=, this] {
            // The exchange clears mItem before the job ends; otherwise Finally would put a
            // delivered item back into the box.
            Ship().StartEvent(cabin, std::exchange(mItem, {}));
            // The same sailor stays and works there. The new job claims the cabin as it is made,
            // while until now only the box was claimed.
            mCrew.StartNewAction(std::make_shared<BattleCabinEventExecution>(mCrew, cabin, energy));
        });
    }

  private:
    std::string mItem;
};

// Winds in what a hook has caught.
class BattleSalvageEventExecution : public CrewJob {
  public:
    BattleSalvageEventExecution(BattleCrewObjectData& crew, SalvageData& hook) : CrewJob(crew) {
        hook.mCurControllCrewData = Claim(crew);
        // The hook is held by plain reference, unlike a gun or a bubble, so it has to outlive the
        // job.
        Finally([&hook] { hook.mCurControllCrewData.reset(); });
        // Hooks count from 1 and standing places from 0: hook 1 is worked from place 0.
        WalkTo(Stand(ShipBuildType::SalvageGun, hook.mId - 1));
        Face(At(ShipBuildType::SalvageGun));
        Trigger("Operate", 0);
        WorkWhile([&hook] { return hook.mIsNeedClick; },
                  [&hook](float time) { hook.curClickNum += Charge(SalvageGunHeroAddEnergy, time); });
    }
};

// Sees to an incident, or hammers at what is being built.
class BattleBubbleExecution : public CrewJob {
  public:
    BattleBubbleExecution(BattleCrewObjectData& crew, BattleBubbleData& bubble, bool isBuilding) : CrewJob(crew) {
        // Shared, so that its flags can still be read when it goes inactive during the job.
        auto event = bubble.Shared(&bubble);
        event->mIsHaveCrewToFinish = true;
        Finally([event] { event->mIsHaveCrewToFinish = false; });
        WalkTo([event] { return event->GetStandPos(); });
        Face([event] { return Vec2(event->mPos); });
        if (isBuilding) Then([] { AudioManager::Instance().PlaySound("Sound/BuildShipStart.mp3", true, 1); });
        // Either flag ends the work, whether this sailor brought it about or something else did.
        WorkWhile([event] { return event->mIsActive && !event->mIsFinishEvent; },
                  [=](float time) {
                      float faster =
                          isBuilding ? RunningManager::Instance().GetShipAttribute(OverallBonusForCrewWorkEfficiency)
                                     : 0;
                      // 50 a second for an incident. On a building site a bonus of 0.2 makes it
                      // 60.
                      event->Work(50 * (1 + faster) * time);
                  });
    }
};

// The emptiest gun; one that somebody reloads already comes after all others.
BattleTurretObjectData* EmptiestGun() {
    BattleTurretObjectData* emptiest = nullptr;
    float least = 0;
    for (auto* turret : Session().GetTurretData()) {
        float fill = turret->GetAmmoPct();
        // Full and hidden guns are left out, so null means that none needs powder.
        if (fill == 1 || turret->mIsHide) continue;
        // Fill is a share of 1, so a claimed gun at 0.2 counts as 1.2 and comes after a free one
        // at 0.9. It is still chosen when no free gun needs powder.
        if (!turret->mCurControllCrewData.expired()) fill += 1;
        // Among equals the earlier gun stays.
        if (emptiest && fill >= least) continue;
        emptiest = turret;
        least = fill;
    }
    return emptiest;
}

}  // namespace

// Null when there is nothing to do. A job has claimed its target as soon as it is made, so one
// that is returned must be played or finished, or the claim stays.
std::shared_ptr<BattleExecution> CrewJobs::Choose(BattleCrewObjectData& crew) {
    auto& session = Session();
    auto& ship = Ship();
    if (auto* event = session.GetRandomEventData()) return std::make_shared<BattleBubbleExecution>(crew, *event, false);
    // Guns are loaded only when the ship is not sailing; cooking and taking apart, below, happen
    // only when it is.
    if (!session.mIsSail)
        if (auto* turret = EmptiestGun()) return std::make_shared<BattleReloadExecution>(crew, *turret);
    auto work = [&](ShipBuildType cabin, AttributeType energy) {
        return std::make_shared<BattleCabinEventExecution>(crew, cabin, energy);
    };
    if (ship.Event(ShipBuildType::Rudder).IsFree()) return work(ShipBuildType::Rudder, RudderClickAddEnergy);
    if (ship.Event(ShipBuildType::Fishing).IsFree())
        return work(ShipBuildType::Fishing, CrewMembersIncreaseFishingChargingValue);
    // What somebody has left on the stove or the table comes before what is still in the box.
    auto prepare = [&](ShipBuildType box, ShipBuildType cabin, AttributeType energy) -> std::shared_ptr<CrewJob> {
        // Null here means only that this pair of box and cabin has nothing to offer; the search
        // goes on with the next.
        if (!session.mIsSail || !ship.Event(cabin).mCrew.expired()) return nullptr;
        if (ship.Event(cabin).mIsNeed) return work(cabin, energy);
        bool isFish = box == ShipBuildType::FishingBox;
        // A box can be fetched from once. While one sailor is on the way to it the claim stands,
        // and after the pick-up the box is empty, so a second sailor is not sent for the same
        // item.
        if ((isFish ? ship.mFishingBoxId : ship.mSalvageBoxId).empty() ||
            !(isFish ? ship.mFishingBoxCrew : ship.mSalvageBoxCrew).expired())
            return nullptr;
        return std::make_shared<BattleTransportBoxItemEventExecution>(crew, box, cabin, energy);
    };
    if (auto job =
            prepare(ShipBuildType::FishingBox, ShipBuildType::Food, CrewMembersIncreaseTheChargingValueOfCooking))
        return job;
    if (auto job =
            prepare(ShipBuildType::SalvageBox, ShipBuildType::Decomposing, CrewToIncreaseTheDecompositionTableValue))
        return job;
    // The cast gives null both for a missing building and for one of another class, and the hooks
    // are then passed over.
    auto* gun =
        dynamic_cast<BattleBuildingSalvageGunObjectData*>(session.GetBuildingDataByType(ShipBuildType::SalvageGun));
    if (auto* hook = gun ? gun->GetNeedControllSalvageData() : nullptr)
        return std::make_shared<BattleSalvageEventExecution>(crew, *hook);
    // Building comes last, so sailors hammer only when nothing else is waiting.
    if (auto* bubble = session.GetRandomBuildingData())
        return std::make_shared<BattleBubbleExecution>(crew, *bubble, true);
    return nullptr;
}
