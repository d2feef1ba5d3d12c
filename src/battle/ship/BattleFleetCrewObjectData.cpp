/*
 * Gives the fleet's sailor a smaller deck, silence and jobs of their own, and reuses the base
 * class for walking and idling.
 */
#include "BattleFleetCrewObjectData.h"

#include <limits>

#include "BattleFleetShipObjectData.h"
#include "battle/BattleManager.h"
#include "skills/jobs/CrewJobs.h"

BattleFleetCrewObjectData::BattleFleetCrewObjectData() {
    mDeckMin = {0, -0.2f}, mDeckMax = {1, 0.5f};
    // Infinity less a frame's time is still infinity, so MayTalk stays false.
    mTalkIntervalTimer = std::numeric_limits<float>::infinity();  // nobody is there to listen
}

BattleFleetShipObjectData& BattleFleetCrewObjectData::Ship() const {
    return *BattleManager::Instance().GetFromFleet<BattleFleetShipObjectData>(mFleetSlotId);
}

void BattleFleetCrewObjectData::StartLazinessEvent() { StartNewAction(CrewJobs::Laziness(*this)); }

void BattleFleetCrewObjectData::UpdateBaseAI(float time) {
    // Unlike on the player's ship, a job too waits until the stroll and the pause after it are
    // over.
    if (IsHaveExecuteAction() || !IsAtLeisure(time)) return;
    if (auto job = CrewJobs::ChooseOnFleet(*this))
        StartNewAction(std::move(job));
    else
        StartIdling();
}
