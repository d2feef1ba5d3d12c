// The fleet: each of its places has a ship with one kind of work. How long the work takes and what it yields is up to
// the rules of the fleet.

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDispatchLand.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetSkinUpLevel.h"
#include "core/Constant.h"
#include "core/Utils/Parse.h"
#include "model/Countdown.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"

using StaticDataInterface::Configs, StaticDataInterface::FleetBuild;

// --- Places and their levels

void UserModel::FleetUpLevel() {
    // The level goes up first, so that the tasks and places set up after it already meet the new
    // value.
    Add(mFleetLevel, 1);
    InitFleetLevelTask();
    UpdateFleetSlot();
}

void UserModel::UpdateFleetSlot() {
    int scout = Configs->GetIntDataById("StartFleetReconnaissanceShipSlotID");
    // Several rows may name the same place. Add refuses a place that is already there, so the
    // first row for it counts, and a place from an earlier run keeps its level, islands and
    // leader. That is why this can run again after each fleet level.
    for (auto* row : FleetBuild->Rows()) {
        if (!Change(mFleetSlotInfos).Add(row->SlotId, {row->SlotId})) continue;
        auto& slot = mFleetSlotInfos.at(row->SlotId);
        // Just the one place named in the settings begins with islands; another scout gets hers
        // from FleetStartReconnaissance.
        if (row->SlotId == scout) PlaceIslands(slot, Configs->GetIntArrayDataById("InitialLand"));
        // One trip is ready from the start, since FleetStartReconnaissance turns away a ship whose
        // count is 0.
        if (FleetShipKind(row->BuildType) == FleetShipKind::Reconnaissance) slot.produceCount = 1;
    }
    // Ships that found no room before may fit into the places just added.
    PlaceFleetShips();
}

// Each at a free place around the ship, as long as there is one. Answers the new ones.
OrderedMap<int, int> UserModel::PlaceIslands(FleetSlotInfo& slot, const std::vector<int>& lands) {
    std::vector<int> free;
    for (int position = 0; position < Constant::FleetReconnaissanceIslandsMaxPosition; ++position)
        if (!slot.reconnaissanceIslands.contains(position)) free.push_back(position);
    // The places are shuffled, not the lands: when room is short, it is the last lands that fall
    // away.
    free = RandomHelper::RandomSortList(free);
    OrderedMap<int, int> found;
    // The shorter list sets the end. With three lands and the free places shuffled to 4, 1, the
    // first land goes to place 4, the second to 1 and the third nowhere.
    for (size_t i = 0; i < std::min(lands.size(), free.size()); ++i) {
        found.Add(free[i], lands[i]);
        slot.reconnaissanceIslands.Add(free[i], lands[i]);
    }
    return found;
}

void UserModel::FleetStartUpLevelSlot(int slotID) {
    auto* slot = Change(mFleetSlotInfos.Find(slotID));
    if (!slot) return;
    // An upgrade is Pending from here, Complete once FleetSkipUpLevelSlotDowmTime has run the time
    // out, and None again after FleetEndUpLevelSlot, where the level goes up.
    slot->upLevelStatus = FleetShipStatus::Pending;
    // The level is still the old one, so this is the time for the step that leads away from it.
    slot->uplevelTotalTime = slot->upLevelDownTime = GameFunction::GetFleetSlotUplevelRealTime(slotID, slot->level);
}

void UserModel::FleetEndUpLevelSlot(int slotID) {
    auto* slot = mFleetSlotInfos.Find(slotID);
    if (!slot) return;
    // The status isn't tested here: each call raises the level by one, so the caller must know
    // that the upgrade is Complete.
    slot->upLevelStatus = FleetShipStatus::None;
    slot->upLevelDownTime = 0;
    Add(slot->level, 1);
}

void UserModel::FleetSkipUpLevelSlotDowmTime(int slotID, int64_t skipTime) {
    auto* slot = Change(mFleetSlotInfos.Find(slotID));
    // CountDown answers true when the time has run out.
    if (slot && CountDown(slot->upLevelDownTime, skipTime)) slot->upLevelStatus = FleetShipStatus::Complete;
}

// --- Leaders and their output

void UserModel::FleetSlotOnWarHero(int slotID, int64_t heroUID) {
    auto* slot = mFleetSlotInfos.Find(slotID);
    // Both tests come before the sailor is moved, so a place that can't take him leaves him where
    // he was.
    if (!slot || !FleetBuild->GetFleetBuild(slotID, slot->level)) return;
    // This takes him out of his cabin or other ship. It must come before the next line, or it
    // would find him here and remove him again.
    CheckOffWarHeroByFunction(heroUID);
    Change(slot->heroUId) = heroUID;
    // A new leader begins a full round; what was left of the running one is lost.
    slot->produceDownTime = slot->produceTotalTime = GameFunction::GetFleetProduceCD(slotID);
}

void UserModel::FleetShipPauseWork(int fleetSlotId, int64_t pauseTime) {
    auto* slot = Change(mFleetSlotInfos.Find(fleetSlotId));
    if (!slot) return;
    slot->heroWorkStatus = FleetShipStatus::Pause;
    // Only the status and the moment of the pause are noted. The time left in the round stays as
    // it is, and FleetShipStartWork wipes the moment again.
    slot->heroWorkPauseTime = pauseTime;
}

void UserModel::FleetShipStartWork(int fleetSlotId) {
    auto* slot = Change(mFleetSlotInfos.Find(fleetSlotId));
    if (!slot) return;
    slot->heroWorkStatus = FleetShipStatus::Pending;
    slot->heroWorkPauseTime = 0;
}

void UserModel::FleetWorkShipReceiveReward(int fleetSlotId) {
    auto* slot = mFleetSlotInfos.Find(fleetSlotId);
    // The yield itself isn't handed out here. Whoever does that must read produceCount first,
    // because it is gone afterwards.
    if (slot && FleetBuild->GetFleetBuild(fleetSlotId, slot->level)) Change(slot->produceCount) = 0;
}

void UserModel::FleetSkipWorkShip(int fleetSlot, int64_t skipTime) {
    if (auto* slot = Change(mFleetSlotInfos.Find(fleetSlot))) MoveProduction(*slot, skipTime);
}

// --- Scouting and transport

OrderedMap<int, int> UserModel::FleetStartReconnaissance(int fleetSlotId) {
    auto* slot = mFleetSlotInfos.Find(fleetSlotId);
    auto* row = slot ? FleetBuild->GetFleetBuild(fleetSlotId, slot->level) : nullptr;
    // For a scout, produceCount is the number of trips ready, and each start uses up one. An empty
    // answer means that she didn't sail.
    if (!row || slot->produceCount <= 0) return {};
    Add(slot->produceCount, -1);
    // Her time stood still while she was ready; she may have become faster since.
    slot->produceDownTime = slot->produceTotalTime = GameFunction::GetFleetProduceCD(fleetSlotId);
    auto& islands = slot->reconnaissanceIslands;
    for (auto it = islands.begin(); it != islands.end();) {
        // An island with a transport on its way must stay, since FleetEndDispatch still looks for
        // it at this position. The others make room, and this has to happen before PlaceIslands
        // counts the free places.
        if (GameFunction::GetIslandIsDispatching(fleetSlotId, it->first))
            ++it;
        else
            it = islands.erase(it);
    }
    // A draw for each place: when its own number comes up, the island there is a rare one.
    auto weights = Utils::ParseIntStrings(row->Parameter6, ';');
    std::vector<int> qualities;
    // Each place draws anew, so there may be several rare islands or none. With three weights and
    // draws of 0, 0 and 2, the first and third place hit their own number and the qualities are 2,
    // 1, 2.
    for (int i = 0; i < int(weights.size()); ++i)
        qualities.push_back(RandomHelper::RandomWeightsIndex(weights) == i ? 2 : 1);
    return PlaceIslands(*slot, StaticDataInterface::DispatchLand->GetReconnaissanceLand(
                                   GameFunction::GetFleetReconnaissanceIslandLevel(fleetSlotId),
                                   GameFunction::GetFleetReconnaissanceIslandCount(fleetSlotId),
                                   Utils::ParseIntStrings(row->Parameter5, ';'), qualities));
}

void UserModel::FleetSkipReconnaissance(int fleetSlotID, int64_t skipTime) {
    auto* slot = Change(mFleetSlotInfos.Find(fleetSlotID));
    // The return leaves a trip that is still under way with its shortened time.
    if (!slot || !CountDown(slot->produceDownTime, skipTime)) return;
    // The next trip starts with its full time: skipped time beyond the end isn't carried over, so
    // one call makes at most one trip ready.
    slot->produceDownTime = slot->produceTotalTime = GameFunction::GetFleetProduceCD(fleetSlotID);
    Add(slot->produceCount, 1);
}

void UserModel::FleetStartDispatch(int fleetSlot, int dispatchSlot, int islandPositionID, int guideIndex) {
    auto* slot = mFleetSlotInfos.Find(fleetSlot);
    // A ship has one voyage at a time; FleetEndDispatch must clear the old one before the next can
    // start.
    if (!slot || slot->dispatchInfo) return;
    // The way to the island depends on where it is, so the goal comes first.
    auto& dispatch = Change(slot->dispatchInfo).emplace();
    // This is the place of the scout who found the island, not of the ship that sails.
    // FleetEndDispatch uses it to find the island again.
    dispatch.fleetSlotId = dispatchSlot;
    dispatch.islandPositionID = islandPositionID;
    dispatch.dispatchStatus = FleetShipStatus::Pending;
    // A guided voyage takes its time from the settings: guideIndex 2 reads FleetStartDispatch_2.
    // With 0 or less the usual rule applies.
    dispatch.dispatchTime = dispatch.dispatchTotalTime =
        guideIndex > 0 ? Configs->GetLongDataById(fmt::format("FleetStartDispatch_{}", guideIndex))
                       : GameFunction::GetFleetProduceCD(fleetSlot);
}

void UserModel::FleetSkipDispatchDownTime(int slotID, int64_t skipTime) {
    auto* slot = Change(mFleetSlotInfos.Find(slotID));
    if (slot && slot->dispatchInfo && CountDown(slot->dispatchInfo->dispatchTime, skipTime))
        slot->dispatchInfo->dispatchStatus = FleetShipStatus::Complete;
}

void UserModel::FleetEndDispatch(int fleetSlotID) {
    auto* slot = mFleetSlotInfos.Find(fleetSlotID);
    if (!slot || !slot->dispatchInfo) return;
    // The island leaves the scout's map and its position is free for a new find. This must come
    // before the reset, which throws away the two numbers that lead to it.
    if (auto* scout = mFleetSlotInfos.Find(slot->dispatchInfo->fleetSlotId))
        scout->reconnaissanceIslands.erase(slot->dispatchInfo->islandPositionID);
    Change(slot->dispatchInfo).reset();
}

// --- Workshop

void UserModel::FleetShipStarMake(int fleetSlotId, const std::string& formulasID) {
    auto* slot = Change(mFleetSlotInfos.Find(fleetSlotId));
    if (!slot) return;
    auto& queue = slot->factoryFormulaList;
    int64_t time = GameFunction::GetFleetFactoryFormulaTime(fleetSlotId, formulasID);
    // A new order starts at once only if nothing ahead of it is unfinished, and the last order is
    // enough to tell. After Completed, Completed it begins as Pending; after Completed, Pending it
    // waits as None.
    bool isFirst = queue.empty() || queue.back().makeStatue == TaskStatus::Completed;
    queue.push_back({fleetSlotId, formulasID, time, time, isFirst ? TaskStatus::Pending : TaskStatus::None});
}

void UserModel::FleetShipReceiveMakeReward(int fleetSlotId, int index) {
    auto* slot = mFleetSlotInfos.Find(fleetSlotId);
    if (!slot || index < 0 || index >= int(slot->factoryFormulaList.size())) return;
    // The orders behind it move up by one, so an index kept from before this call points to
    // another order.
    Change(slot->factoryFormulaList).erase(slot->factoryFormulaList.begin() + index);
}

void UserModel::FleetMakeSkipDownTime(int fleetSlotId, int index, int64_t skipTime) {
    auto* slot = mFleetSlotInfos.Find(fleetSlotId);
    if (!slot || index < 0 || index >= int(slot->factoryFormulaList.size())) return;
    auto& order = Change(slot->factoryFormulaList)[index];
    // A finished order stays in the queue, where FleetShipReceiveMakeReward takes it out.
    if (CountDown(order.downTime, skipTime)) order.makeStatue = TaskStatus::Completed;
}

// --- Research

void UserModel::FleetShipStartUpLevelTechnology(int fleetSlotId, const std::string& technologyID) {
    auto* slot = Change(mFleetSlotInfos.Find(fleetSlotId));
    if (!slot) return;
    // The first study of a technology makes its entry here; later ones find it and keep the level
    // reached.
    auto& study = slot->technologyInfos[technologyID];
    study.fleetSlotId = fleetSlotId;
    study.technologyID = technologyID;
    study.downTime = study.totalTime =
        GameFunction::GetFleetTechnologyTime(fleetSlotId, technologyID, study.technologyLevel);
    study.studyStatue = TaskStatus::Pending;
}

void UserModel::FleetShipEndUpLevelTechnology(int fleetSlotId, const std::string& technologyID) {
    auto* slot = mFleetSlotInfos.Find(fleetSlotId);
    auto* study = slot ? slot->technologyInfos.Find(technologyID) : nullptr;
    if (!study) return;
    // Nothing here tests whether the study is Completed; a call counts as the end of it.
    Add(study->technologyLevel, 1);
    study->studyStatue = TaskStatus::None;
    study->totalTime = 0;
}

void UserModel::FleetSkipTecDevelopDownTime(int slotID, const std::string& tecID, int64_t skipTime) {
    auto* slot = mFleetSlotInfos.Find(slotID);
    auto* study = slot ? Change(slot->technologyInfos.Find(tecID)) : nullptr;
    if (study && CountDown(study->downTime, skipTime)) study->studyStatue = TaskStatus::Completed;
}

// --- Recruits

void UserModel::FleetStartRecruit(int fleetSlot) {
    auto* slot = mFleetSlotInfos.Find(fleetSlot);
    if (!slot || slot->recruitInfo) return;
    // Unlike the other clocks of the fleet, this one counts up, from 0 to the total time.
    Change(slot->recruitInfo) = {TaskStatus::Pending, 0, GameFunction::GetFleetRecruitMaxTime(fleetSlot)};
}

void UserModel::FleetSkipRecruitTime(int fleetSlot, int64_t skipTime) {
    auto* slot = mFleetSlotInfos.Find(fleetSlot);
    // Only a running recruitment moves on. Without the test for Pending, each further call after
    // the end would add the reward once more.
    if (!slot || !slot->recruitInfo || slot->recruitInfo->statue != TaskStatus::Pending) return;
    auto& recruit = *slot->recruitInfo;
    Add(recruit.time, skipTime);
    if (recruit.time < recruit.totalTime) return;
    // Time beyond the end is cut off: with 80 of 100 done, a skip of 50 gives 130, which becomes
    // 100 and Completed.
    recruit.time = recruit.totalTime;
    recruit.statue = TaskStatus::Completed;
    Add(recruit.propCount, GameFunction::GetFleetRecruitRewardCount(fleetSlot));
}

void UserModel::FleetEndRecruit(int fleetSlot) {
    if (auto* slot = Change(mFleetSlotInfos.Find(fleetSlot))) slot->recruitInfo.reset();
}

// --- Trade

void UserModel::FleetStartTrade(int fleetSlotID, const std::string& orderID) {
    auto* slot = mFleetSlotInfos.Find(fleetSlotID);
    if (!slot || slot->tradeInfo) return;
    int64_t time = GameFunction::GetFleetTradeTime(fleetSlotID, orderID);
    // The full time is kept beside the time left, so that progress can be told from the two.
    Change(slot->tradeInfo) = {orderID, time, time, TaskStatus::Pending};
}

void UserModel::FleetSkipTradeTime(int fleetSlotID, int64_t skipTime) {
    auto* slot = Change(mFleetSlotInfos.Find(fleetSlotID));
    // A finished order stays in its place and blocks FleetStartTrade until FleetEndTrade removes
    // it.
    if (slot && slot->tradeInfo && CountDown(slot->tradeInfo->downTime, skipTime))
        slot->tradeInfo->orderStatue = TaskStatus::Completed;
}

void UserModel::FleetEndTrade(int fleetSlotID) {
    if (auto* slot = Change(mFleetSlotInfos.Find(fleetSlotID))) slot->tradeInfo.reset();
}

// --- Alchemy

void UserModel::FleetStartAlchemy(int fleetSlotID) {
    auto* slot = mFleetSlotInfos.Find(fleetSlotID);
    if (!slot) return;
    // The entry is made once and then kept, so that times goes on counting from one start to the
    // next.
    if (!slot->alchemyInfo) slot->alchemyInfo.emplace();
    Add(slot->alchemyInfo->times, 1);
    slot->alchemyInfo->CD = GameFunction::GetFleetAlchemyTime(fleetSlotID);
    AddDayData(Constant::KEY_FLEET_ALCHEMY_DAY_TIMES);
}

void UserModel::FleetSkipAlchemyTime(int fleetSlot, int64_t skipTime) {
    auto* slot = Change(mFleetSlotInfos.Find(fleetSlot));
    if (slot && slot->alchemyInfo) CountDown(slot->alchemyInfo->CD, skipTime);
}

void UserModel::FleetClearAlchemy() {
    // The whole entry goes, both the number of times and any waiting time that is left.
    for (auto& [id, slot] : mFleetSlotInfos) slot.alchemyInfo.reset();
}

// --- The supervisor, whose experience counts as soon as a task begins

void UserModel::StartSupervisor(int fleetSlotID, int type) {
    auto* slot = mFleetSlotInfos.Find(fleetSlotID);
    if (!slot) return;
    if (!slot->supervisorInfo) slot->supervisorInfo.emplace();
    auto& supervisor = *slot->supervisorInfo;
    supervisor.fleetSlotId = fleetSlotID;
    supervisor.curType = type;
    // Experience adds up over the tasks, while type and time are overwritten by the latest one.
    Add(supervisor.totalExp, GameFunction::GetFleetSupervisorAddExp(fleetSlotID, type));
    supervisor.time = supervisor.totalTime = GameFunction::GetFleetSupervisorTime(fleetSlotID, type);
    supervisor.execTask = TaskStatus::Pending;
}

void UserModel::FleetSupervisorDownTime(int fleetSlotID, int64_t downTime) {
    auto* slot = mFleetSlotInfos.Find(fleetSlotID);
    if (!slot || !slot->supervisorInfo || slot->supervisorInfo->execTask != TaskStatus::Pending) return;
    auto& supervisor = *slot->supervisorInfo;
    // At the highest level the clock stands still and the task stays Pending.
    if (GameFunction::FleetSuperbisorIsMaxLevel(supervisor.totalExp)) return;
    // The end needs no reward step, because the experience was given at the start.
    if (CountDown(Change(supervisor.time), downTime)) supervisor.execTask = TaskStatus::None;
}

// --- Ships and skins

void UserModel::AddFleetShip(const std::string& fleetShipID) {
    // Only a ship that wasn't owned yet can need a place; a second one of the same ID changes
    // nothing.
    if (Change(mFleetShipInfos).Add(fleetShipID, {fleetShipID})) PlaceFleetShips();
}

// Each of the small ships joins the first place that has none yet. There are more places than ships.
void UserModel::PlaceFleetShips() {
    for (auto& [id, ship] : mFleetShipInfos) {
        // Ships that sail already are passed over, so the function can be called again at any
        // time. One that finds no place stays in the list and gets its next chance with the next
        // call.
        if (GameFunction::FleetShipIsOnWar(id)) continue;
        auto free = std::ranges::find_if(mFleetSlotInfos, [](auto& slot) { return slot.second.fleetShipID.empty(); });
        if (free != mFleetSlotInfos.end()) Change(free->second.fleetShipID) = id;
    }
}

void UserModel::AddFleetSkin(const std::string& fleetSkinID) {
    // The first skin of an ID makes the entry; each further one turns into a point of experience.
    if (Change(mFleetSkinInfo).Add(fleetSkinID, {fleetSkinID})) return;
    auto& skin = mFleetSkinInfo.at(fleetSkinID);
    Add(skin.exp, 1);
    auto& levels = *StaticDataInterface::FleetSkinUpLevel;
    auto* row = levels.FleetSkinIsMaxLevel(skin.level) ? nullptr : levels.GetFleetSkinLevel(skin.level);
    // One point comes per call, so one test is enough. If the row asks for 3, the third extra skin
    // brings the experience to 3, then back to 0 with the level one higher. At the highest level
    // the points just pile up.
    if (!row || skin.exp < row->Exp) return;
    skin.exp -= row->Exp;
    Add(skin.level, 1);
}

void UserModel::WearFleetSkin(const std::string& fleetSkinID, int fleetSlotID) {
    auto* slot = mFleetSlotInfos.Find(fleetSlotID);
    // A skin must be owned to be worn. Other places aren't touched, so several ships can wear the
    // same one.
    if (slot && mFleetSkinInfo.contains(fleetSkinID)) Change(slot->skinID) = fleetSkinID;
}

void UserModel::WearOffFleetSkin(int fleetSlotID) {
    if (auto* slot = Change(mFleetSlotInfos.Find(fleetSlotID))) slot->skinID = "";
}
