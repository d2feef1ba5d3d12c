/*
 * Works out how many of the smallest time prop would finish a slot's current work. Each function
 * finds the seconds left for one kind of work and hands them to PropsFor, which turns them into
 * props. Nothing is spent here, and a missing slot or no work under way gives 0.
 */
#include "StaticData/StaticProp.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"

namespace {

// 601 by 300 gives 2 + 1 = 3, while 600 gives 2. A part of 0 or less gives 1, which avoids
// dividing by zero.
int64_t RoundedUp(int64_t amount, int64_t part) { return part <= 0 ? 1 : amount / part + (amount % part > 0); }

int64_t PropsFor(int64_t seconds) {
    auto* prop = StaticDataInterface::Props->GetProps(Constant::MinTimeProp_ID);
    if (!prop || seconds <= 0) return 0;
    // Capped by what the player has: at 300 seconds a prop, 1000 seconds need 4, but an owner of 3
    // gets 3.
    return std::min(UserModel::Instance().PropCount(Constant::MinTimeProp_ID),
                    RoundedUp(seconds, Utils::LongParseByString(prop->Parameter)));
}

}  // namespace

namespace GameFunction {

int64_t GetFleetUplevelRealCostPropCount(int slotId) {
    auto* slot = GetFleetSlot(slotId);
    return slot ? PropsFor(slot->upLevelDownTime) : 0;
}

int64_t GetFleeWorkRealCostPropCount(int slotId) {
    auto* slot = GetFleetSlot(slotId);
    int64_t missing = slot ? GetFleetProduceMaxCount(slotId) - slot->produceCount : 0;
    if (missing <= 0) return 0;
    // Goods arrive in whole rounds: 250 missing at 100 a round take 3 rounds, each counted at its
    // full length.
    return PropsFor(RoundedUp(missing, GetFleetProduceCount(slotId, true, true)) * GetFleetProduceCD(slotId));
}

int64_t GetFleeDispatchRealCostPropCount(int slotId) {
    auto* slot = GetFleetSlot(slotId);
    return slot && slot->dispatchInfo ? PropsFor(slot->dispatchInfo->dispatchTime) : 0;
}

int64_t GetFleeTecRealCostPropCount(int slotId, std::string_view tecID) {
    auto* slot = GetFleetSlot(slotId);
    auto* study = slot ? slot->technologyInfos.Find(tecID) : nullptr;
    return study ? PropsFor(study->downTime) : 0;
}

int64_t GetFleeReconnaissanceRealCostPropCount(int slotId) {
    auto* slot = GetFleetSlot(slotId);
    return slot ? PropsFor(slot->produceDownTime) : 0;
}

int64_t GetFleeRecruitRealCostPropCount(int slotId) {
    auto* slot = GetFleetSlot(slotId);
    // Recruiting stores the time passed, not the time left, hence the subtraction.
    return slot && slot->recruitInfo ? PropsFor(slot->recruitInfo->totalTime - slot->recruitInfo->time) : 0;
}

int64_t GetFleeAlchemytRealCostPropCount(int slotId) {
    auto* slot = GetFleetSlot(slotId);
    return slot && slot->alchemyInfo ? PropsFor(slot->alchemyInfo->CD) : 0;
}

int64_t GetFleeTradeRealCostPropCount(int slotId) {
    auto* slot = GetFleetSlot(slotId);
    return slot && slot->tradeInfo ? PropsFor(slot->tradeInfo->downTime) : 0;
}

int64_t GetFleeMakeRealCostPropCount(int slotId, int formulaIndex) {
    auto* slot = GetFleetSlot(slotId);
    if (!slot || formulaIndex < 0 || formulaIndex >= int(slot->factoryFormulaList.size())) return 0;
    return PropsFor(slot->factoryFormulaList[formulaIndex].downTime);
}

}  // namespace GameFunction
