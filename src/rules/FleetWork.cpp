// What the ships of the fleet do, each kind in its own way. The columns Parameter1 to Parameter6 of a slot mean
// something else for every kind.

#include "StaticData/StaticDispatchLand.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetLevel.h"
#include "StaticData/StaticFleetMaker.h"
#include "StaticData/StaticFleetTech.h"
#include "StaticData/StaticFleetTrade.h"
#include "core/Utils/Parse.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "rules/Goods.h"
#include "rules/Heroes.h"

namespace {

using namespace StaticDataInterface;
using Row = Static_FleetBuild_t;

// "" without the slot.
std::string_view Cell(int slotID, std::string Row::* column) {
    // The view points into the table row itself, so it is good only as long as that row stays in
    // place. Copy the text before keeping it.
    auto* row = GameFunction::GetFleetSlotRow(slotID);
    return row ? std::string_view(row->*column) : "";
}
int Int(int slotID, std::string Row::* column) { return Utils::IntParseByString(Cell(slotID, column)); }
int64_t Long(int slotID, std::string Row::* column) { return Utils::LongParseByString(Cell(slotID, column)); }
float Float(int slotID, std::string Row::* column) { return Utils::FloatParseByString(Cell(slotID, column)); }
std::vector<std::string> List(int slotID, std::string Row::* column) {
    return Utils::ParseStrings(Cell(slotID, column), ';');
}

// How much faster the hero makes the work.
float HeroBonus(int slotID, HeroJobType job) {
    // A fraction, not a percentage: 0.25 stands for a quarter. A slot that isn't there or has no
    // hero of the player's gives 0, so callers can add the result to 1 without a check.
    auto* slot = GameFunction::GetFleetSlot(slotID);
    auto* hero = slot ? UserModel::Instance().mMyHeroInfos.Find(slot->heroUId) : nullptr;
    return hero ? GameFunction::GetHeroEffectAttribute(hero->heroID, hero->level, job, JobNeedAttrType::AverageValue)
                : 0;
}
// The table's time, shortened by the hero.
int64_t WorkTime(int slotID, int64_t time, HeroJobType job) {
    // The bonus divides the time instead of being subtracted from it, so no bonus, however large,
    // brings it below zero. With 0.25, a time of 100 becomes 100 / 1.25 = 80, and with 1 it is
    // halved.
    return GameFunction::GetFleetSlot(slotID) ? ToLong(float(time) / (1 + HeroBonus(slotID, job))) : 0;
}

// null when the ship is on its way to no island.
const Static_DispatchLand_t* Goal(const FleetSlotInfo& ship) {
    // dispatchInfo doesn't name the island directly. It names the slot of the ship that found it
    // and a position among that ship's islands, and only there is the ID of the land. A gap at
    // either step ends in null.
    auto* scout = ship.dispatchInfo ? GameFunction::GetFleetSlot(ship.dispatchInfo->fleetSlotId) : nullptr;
    auto* land = scout ? scout->reconnaissanceIslands.Find(ship.dispatchInfo->islandPositionID) : nullptr;
    return land ? DispatchLand->GetDispatchLand(*land) : nullptr;
}

template <class F>
int CountDispatches(F&& fits) {
    // Slots without dispatchInfo are passed over before fits is called, so fits may read the
    // dispatch without a check.
    return int(std::ranges::count_if(UserModel::Instance().mFleetSlotInfos, [&](auto& slot) {
        return slot.second.dispatchInfo && fits(*slot.second.dispatchInfo);
    }));
}

}  // namespace

namespace GameFunction {

// --- Work that goes on by itself. Whatever the ship, its hero counts as one of a work ship.

int64_t GetFleetProduceCD(int fleetSlotId) {
    auto* row = GetFleetSlotRow(fleetSlotId);
    switch (row ? FleetShipKind(row->BuildType) : FleetShipKind()) {
        case FleetShipKind::Work:
            return Utils::LongParseByString(row->Parameter4);
        // Here the hero shortens the time. A work ship keeps the table's time and its hero raises
        // the output instead, in GetFleetProduceCount.
        case FleetShipKind::Reconnaissance:
            return WorkTime(fleetSlotId, Utils::LongParseByString(row->Parameter3), HeroJobType::FleetWorkShip);
        // A transport has no time of its own. It depends on the island it sails to, and is 0 while
        // there is none.
        case FleetShipKind::Transport: {
            auto* land = Goal(*GetFleetSlot(fleetSlotId));
            return land ? GetFleetDispatchTime(fleetSlotId, *land) : 0;
        }
        default:
            return 0;
    }
}

int64_t GetFleetProduceCount(int fleetSlotId, bool isSingle, bool isOnLine) {
    auto* row = GetFleetSlotRow(fleetSlotId);
    return row ? GetFleetProduceCount(*row, isSingle, isOnLine) : 0;
}

// The numbers come from the row passed in, but the hero is the one who serves in the slot that the
// row names.
int64_t GetFleetProduceCount(const Row& row, bool isSingle, bool isOnLine) {
    switch (FleetShipKind(row.BuildType)) {
        case FleetShipKind::Work: {
            float output = Utils::FloatParseByString(row.Parameter2);
            // Parameter2 is the output per 60 units of the time in Parameter4. With 120 and 30, a
            // single batch is 120 / 60 * 30 = 60.
            if (isSingle) output = output / 60 * float(Utils::LongParseByString(row.Parameter4));
            // The bonuses are summed before they multiply. A hero's 0.2 and the cabins' 0.3 turn a
            // batch of 60 into 90. BuildChildType goes in as the kind of income, where 2 is wood,
            // 3 is food and the rest count as gold.
            float factor =
                1 + HeroBonus(row.SlotId, HeroJobType::FleetWorkShip) + GetOnceRewardPctValue(row.BuildChildType);
            if (isOnLine) factor += GetFleetSupervisorEffectAttribute();
            return ToLong(output * factor);
        }
        // Neither the flags nor the hero change this number, since the hero already works on the
        // time in GetFleetProduceCD.
        case FleetShipKind::Reconnaissance:
            return Utils::LongParseByString(row.Parameter4);
        default:
            return 0;
    }
}

int64_t GetFleetProduceMaxCount(int fleetSlotId) {
    auto* row = GetFleetSlotRow(fleetSlotId);
    return row ? GetFleetProduceMaxCount(*row) : 0;
}

int64_t GetFleetProduceMaxCount(const Row& row) {
    switch (FleetShipKind(row.BuildType)) {
        // Only the hero enlarges the room. The cabins and the supervisor make the ship fill up
        // faster, but not hold more.
        case FleetShipKind::Work:
            return ToLong(float(Utils::LongParseByString(row.Parameter3)) *
                          (1 + HeroBonus(row.SlotId, HeroJobType::FleetWorkShip)));
        case FleetShipKind::Reconnaissance:
            return 1;
        default:
            return 0;
    }
}

int64_t GetFleetFullTime(int fleetSlotId) {
    auto* slot = GetFleetSlot(fleetSlotId);
    // The first batch comes when produceDownTime has run out, and each further one takes a whole
    // GetFleetProduceCD. With 65 missing, batches of 20, 10 left and 30 per batch, it is 10 + 64 /
    // 20 * 30 = 100. The 1 taken off keeps exactly 20 missing at a single batch.
    int64_t missing = slot ? GetFleetProduceMaxCount(fleetSlotId) - slot->produceCount : 0;
    int64_t batch = GetFleetProduceCount(fleetSlotId, true, true);
    if (missing <= 0 || batch <= 0) return 0;
    // At least 1, so that a ship with room left isn't mistaken for a full one, which gives 0.
    return std::max<int64_t>(slot->produceDownTime, 1) + (missing - 1) / batch * GetFleetProduceCD(fleetSlotId);
}

std::vector<GoodsInfo> GetFleetShipPropuceReward(int slotId) {
    auto* row = GetFleetSlotRow(slotId);
    if (!row) return {};
    // This only reads what has piled up and doesn't empty the ship. With nothing produced yet
    // there is still one entry, with a count of 0.
    return {{GoodsType::Props, row->Parameter1, GetFleetSlot(slotId)->produceCount}};
}

// --- Islands

int GetFleetReconnaissanceIslandLevel(int fleetSlotId) { return Int(fleetSlotId, &Row::Parameter1); }
int GetFleetReconnaissanceIslandCount(int fleetSlotId) { return Int(fleetSlotId, &Row::Parameter2); }
// The kind of the ship isn't checked here, so the caller must pass a transport. The same column of
// a reconnaissance ship is the level of its islands.
float GetFleetTransportRewardAddittion(int fleetSlotId) { return Float(fleetSlotId, &Row::Parameter1); }

int64_t GetFleetDispatchTime(int fleetSlotId, const Static_DispatchLand_t& land) {
    // The ship's own speed and the hero's are added up first: 0.5 and 0.3 shorten 3600 to 3600 /
    // 1.8 = 2000.
    float speed = 1 + Float(fleetSlotId, &Row::Parameter2) + HeroBonus(fleetSlotId, HeroJobType::FleetWorkShip);
    return ToLong(float(land.Time) / speed);
}

int GetCurDispatchCount() {
    return CountDispatches([](auto&) { return true; });
}

int GetMaxDispatchCount() {
    auto* level = FleetLevel->GetFleetLevelData(UserModel::Instance().mFleetLevel);
    return level ? level->DispatchCount : 0;
}

bool GetIslandIsDispatching(int fleetSlotId, int islandPosition) {
    // Both must match, because a position only counts within the islands of one ship. The slot is
    // that of the ship that found the island, not of the one sailing there.
    return CountDispatches([&](auto& dispatch) {
               return dispatch.fleetSlotId == fleetSlotId && dispatch.islandPositionID == islandPosition;
           }) > 0;
}

bool GetFleetShipSlotIsDispatching(int fleetSlotId) {
    // True when some ship is bound for an island that this slot found. It doesn't tell whether the
    // ship in this slot is itself under way.
    return CountDispatches([&](auto& dispatch) { return dispatch.fleetSlotId == fleetSlotId; }) > 0;
}

// --- Factory

std::vector<std::string> GetFleetFactoryUnlockFormulaList(int fleetSlotId) {
    return List(fleetSlotId, &Row::Parameter2);
}
std::vector<std::string> GetFleetFactoryLockFormulaList(int fleetSlotId) { return List(fleetSlotId, &Row::Parameter4); }
int GetFleetFactoryFormulaCount(int fleetSlotId) { return Int(fleetSlotId, &Row::Parameter1); }

int64_t GetFleetFactoryFormulaTime(int slotID, std::string_view formulaID) {
    auto* row = FleetMaker->GetFleetMaker(formulaID);
    // 0 stands for an unknown formula as well as for a slot that the player doesn't have.
    return row ? WorkTime(slotID, row->MakeTime, HeroJobType::FleetFactory) : 0;
}

// --- Research

int GetFleetDevelopmentUnlockLayer(int fleetSlotId) { return Int(fleetSlotId, &Row::Parameter1); }

int64_t GetFleetTechnologyTime(int slotID, std::string_view technologyID, int technologyLevel) {
    auto* row = FleetTech->GetFleetTech(technologyID, technologyLevel);
    return row ? WorkTime(slotID, row->StudyTime, HeroJobType::FleetDevelop) : 0;
}

std::string GetFleetTechnologyShipIsPendingTch(int fleetSlotId) {
    // Each status but None counts, and the first such study in the order of technologyInfos is the
    // answer.
    if (auto* slot = GetFleetSlot(fleetSlotId))
        for (auto& [id, study] : slot->technologyInfos)
            if (study.studyStatue != TaskStatus::None) return id;
    return "";
}

bool IsFleetResearchComplete(const FleetSlotInfo& ship) {
    // The table has a row for each level, so the ship must reach the highest level of every
    // technology: at level 2 of 3 it fails on the third row. A technology never begun has no entry
    // and fails too.
    return std::ranges::all_of(FleetTech->Rows(), [&](auto* step) {
        auto* study = ship.technologyInfos.Find(step->TechID);
        return study && study->technologyLevel >= step->TechLevel;
    });
}

// --- Trade

std::vector<std::string> GetFleetTradeUnlockFormulaList(int fleetSlotId) { return List(fleetSlotId, &Row::Parameter2); }

int64_t GetFleetTradeTime(int slotID, std::string_view orderID) {
    auto* row = FleetTrade->GetFleeTrade(orderID);
    return row ? WorkTime(slotID, row->OrderTime, HeroJobType::FleetTrade) : 0;
}

// --- Recruits

int64_t GetFleetRecruitMaxTime(int fleetSlotId) {
    auto* row = GetFleetSlotRow(fleetSlotId);
    return row ? GetFleetRecruitMaxTime(*row) : 0;
}

int64_t GetFleetRecruitMaxTime(const Row& row) {
    // The time stands in the ship's own row here, not in a table of orders or formulas.
    return WorkTime(row.SlotId, Utils::LongParseByString(row.Parameter2), HeroJobType::FleetRecruit);
}

int64_t GetFleetRecruitRewardCount(int fleetSlotId) { return Long(fleetSlotId, &Row::Parameter3); }

// Each call draws anew, so the caller has to keep the result if it is to be shown and granted.
std::string GetFleetRecruitReward(int fleetSlotId) {
    auto* row = GetFleetSlotRow(fleetSlotId);
    if (!row || !GetFleetSlot(fleetSlotId)->recruitInfo) return "";
    // Only copies of those they have can come, so a quality of which they have nobody isn't drawn.
    auto qualities = Utils::ParseIntStrings(row->Parameter4, ';'),
         weights = Utils::ParseIntStrings(row->Parameter5, ';');
    // Both lists grow together, so that each weight stays with its group. If 70;25;5 loses its
    // middle quality, the last comes 5 times in 75 instead of 5 in 100.
    std::vector<std::vector<std::string>> candidates;
    std::vector<int> chances;
    for (size_t i = 0; i < std::min(qualities.size(), weights.size()); ++i)
        if (auto heroes = GetHeroIDOnMyHerosByQuality(qualities[i], -1); !heroes.empty()) {
            candidates.push_back(std::move(heroes));
            chances.push_back(weights[i]);
        }
    // First the quality is drawn by weight, then one of its sailors. Having many sailors of a
    // quality doesn't make that quality likelier.
    return RandomHelper::RandomItem(RandomHelper::RandomItemByWeights(candidates, chances));
}

// --- Alchemy

int GetFleetAlchemyTimes(int fleetSlotId) { return Int(fleetSlotId, &Row::Parameter1); }
int GetFleetAlchemyTime(int fleetSlotId) { return Int(fleetSlotId, &Row::Parameter2); }

}  // namespace GameFunction
