/*
 * Decides what the cabins of each fleet ship show over her deck and what a tap on them does. The
 * table kCabins ties a cabin to two small functions: one reads the slot's state and names a
 * picture or gives null, the other sends a request or opens a dialog or the ship. Signs are worked
 * out anew at each call and nothing is remembered here. Requests that bring goods share the
 * callback from Receive, which hands them to the scene and asks HasMoreChests, through the same
 * table, whether there is more to fetch.
 */
#include "FleetCabins.h"

#include <algorithm>
#include <cmath>

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDungeon.h"
#include "StaticData/StaticFleetBuild.h"
#include "actions/Fleet.h"
#include "battle/BattleManager.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "model/UserModel.h"
#include "rules/BattleData.h"
#include "rules/Fleet.h"
#include "rules/Goods.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"

namespace {

using Slot = const FleetSlotInfo&;
using enum ShipBuildType;
using Kind = FleetShipKind;

// HasMoreChests compares this by address and not by its letters, so a sign for goods to fetch must
// return kFetch itself, not another literal with the same text.
constexpr char kFetch[] = "img_jdqp_7";

// --- What the taps have in common

Parameters About(Slot slot) { return {{"FleetSlotInfo", UserModel::Instance().mFleetSlotInfos.Share(slot.slotId)}}; }
void Visit(Slot slot) { BattleScene::Instance().OpenFleetShip(slot.slotId); }

// Declared ahead because Receive calls it, while its body needs kCabins, whose rows point to
// functions that use Receive.
bool HasMoreChests();

// The toast is kept as a bare pointer until the reply comes, so it must be a literal or live as
// long; null shows none. After an error nothing is added and nothing is told.
GoodsCallback Receive(const char* toast) {
    return Always([toast](int error, const GoodsList& goods) {
        if (error) return;
        BattleScene::Instance().AddFetched(goods, HasMoreChests());
        if (toast) DialogManager::Instance().AddTipDialog(toast);
    });
}

// --- Work ships

float Fill(Slot slot) {
    // A limit of 0 or less counts as an empty store, which also keeps the division from a zero.
    int64_t most = GameFunction::GetFleetProduceMaxCount(slot.slotId);
    return most > 0 ? float(slot.produceCount) / float(most) : 0;
}
const char* StorageSign(Slot slot) { return Fill(slot) >= 0.05f ? kFetch : nullptr; }
// Gives 0 to 5: a quarter that is begun counts as a whole one, and 5 is kept for a full store. At
// 30% ceil(1.2) gives 2, at 99% it gives 4, and from 100% on the cap of 4 plus 1 gives 5.
int StorageLook(Slot slot) { return std::min(int(std::ceil(Fill(slot) * 4)), 4) + (Fill(slot) >= 1); }
void EmptyStorage(Slot slot) { ApiHelper::FleetWorkShipReceiveReward(slot.slotId, Receive(nullptr)); }

// --- Scouts and transports

const char* ScoutSign(Slot slot) { return slot.produceCount != 0 ? "img_jdqp_8" : nullptr; }

bool HasGoods(Slot slot) { return slot.dispatchInfo && slot.dispatchInfo->dispatchStatus == FleetShipStatus::Complete; }
// No dispatch has a picture of its own, a complete one shows kFetch, and one in any other state
// shows nothing.
const char* TransportSign(Slot slot) { return !slot.dispatchInfo ? "img_jdqp_3" : HasGoods(slot) ? kFetch : nullptr; }
int TransportLook(Slot slot) { return HasGoods(slot); }
void EndDispatch(Slot slot) {
    if (!HasGoods(slot)) return Visit(slot);
    ApiHelper::FleetEndDispatch(slot.slotId, Receive("派遣完成"));
}

// --- Research

const char* ResearchSign(Slot slot) {
    auto status = BattleManager::Instance().GetTechShipStatus(slot.slotId);
    // Without a task the sign stays only while the slot's research is not complete.
    if (status == TaskStatus::None) return GameFunction::IsFleetResearchComplete(slot) ? nullptr : "img_jdqp_1";
    // This picture is not kFetch, so finished research does not count as a chest in HasMoreChests.
    return status == TaskStatus::Completed ? "img_jdqp_6" : nullptr;
}

// --- Workshop and trade

const char* FactorySign(Slot slot) {
    bool isDone =
        std::ranges::count(slot.factoryFormulaList, TaskStatus::Completed, &FleetFactoryFormulaInfo::makeStatue) > 0;
    return isDone ? kFetch : nullptr;
}
void EndMaking(Slot slot) { ApiHelper::FleetShipReceiveMakeReward(slot.slotId, 0, Receive("制作完成")); }
const char* MaterialSign(Slot slot) { return slot.factoryFormulaList.empty() ? "img_shijian_tubiao10" : nullptr; }

// Gives 0 without a trade, 1 for one not yet completed, 2 for a completed one. TradeSign uses it
// as an index into its three pictures, so a new state needs an entry there too.
int TradeLook(Slot slot) { return !slot.tradeInfo ? 0 : slot.tradeInfo->orderStatue == TaskStatus::Completed ? 2 : 1; }
const char* TradeSign(Slot slot) {
    constexpr const char* signs[] = {"img_shijian_tubiao6", nullptr, kFetch};
    return signs[TradeLook(slot)];
}
void EndTrade(Slot slot) {
    if (TradeLook(slot) != 2) return Visit(slot);
    ApiHelper::FleetEndTrade(slot.slotId, Receive("贸易完成"));
}

// --- Recruits

const char* RecruitSign(Slot slot) { return slot.recruitInfo ? nullptr : "img_shijian_tubiao2"; }
void StartRecruit(Slot slot) {
    ApiHelper::FleetStartRecruit(slot.slotId, Always([](int error) {
                                     if (!error) DialogManager::Instance().AddTipDialog("招募开始");
                                 }));
}
// Needs the recruitInfo whose absence RecruitSign asks for, so the ship's two signs can't both
// show for the same state of a slot.
const char* RecruitedSign(Slot slot) {
    return slot.recruitInfo && slot.recruitInfo->statue == TaskStatus::Completed ? kFetch : nullptr;
}
void EndRecruit(Slot slot) { ApiHelper::FleetEndRecruit(slot.slotId, Receive("招募完成")); }

// --- Ships without a sailor

const char* AlchemySign(Slot slot) {
    auto& alchemy = slot.alchemyInfo;
    // A slot without alchemy info counts as free. Otherwise the cooldown must be over and the
    // times still below the slot's limit.
    bool isFree = !alchemy || (alchemy->CD <= 0 && alchemy->times < GameFunction::GetFleetAlchemyTimes(slot.slotId));
    return isFree ? "img_jdqp_14" : nullptr;
}
void OpenAlchemy(Slot slot) { DialogManager::Instance().CreateDialog(Constant::FleetAlchemyDialog, About(slot)); }

const char* TreasureSign(Slot) {
    // The fragments are counted among the player's own things, so the slot plays no part.
    int needed = StaticDataInterface::Configs->GetIntDataById("SeaMapFragmentCount");
    return UserModel::Instance().PropCount(Constant::SeaMap_ID) >= needed ? "img_jdqp_15" : nullptr;
}
void OpenTreasure(Slot) { DialogManager::Instance().CreateDialog(Constant::TreasureDialog); }

const char* TrialSign(Slot) {
    using enum DungeonsType;
    bool isOpen = GameFunction::IsShowRedDungeons(WavesType) || GameFunction::IsShowRedDungeons(DemageType);
    return isOpen ? "img_shijian_tubiao4" : nullptr;
}
void OpenTrials(Slot) { DialogManager::Instance().CreateDialog(Constant::DungeonsChooseDialog); }

const char* OverseerSign(Slot slot) {
    auto& overseer = slot.supervisorInfo;
    // Tested first, so the top level shows its picture even while a task is pending.
    if (overseer && GameFunction::FleetSuperbisorIsMaxLevel(overseer->totalExp)) return "img_jdqp_17";
    return overseer && overseer->execTask == TaskStatus::Pending ? nullptr : "img_jdqp_18";
}
void OpenOverseer(Slot slot) { DialogManager::Instance().CreateDialog(Constant::SupervisorDialog, About(slot)); }

// Values follow the field order of FleetCabin, and what a row leaves out takes the defaults there:
// a cabin with only a model has sign -1 and no functions, so Sign and Tap must be checked for null
// before a call. Two signs on one ship take the places 0 and 1. GoodsArea alone raises fleetLevel,
// to 2.
constexpr FleetCabin kCabins[] = {
    {Work, Kind::Work, "ShipWork", 0, {-135, 194}, nullptr, nullptr, true},
    {Storage, Kind::Work, "ShipStorage", 1, {132, 194}, StorageSign, EmptyStorage, false, "cunfangdian", StorageLook},
    {ReconnaissanceMake, Kind::Reconnaissance, "ShipReconnaissanceMake"},
    {ReconnaissanceStart, Kind::Reconnaissance, "ShipReconnaissanceStart", 0, {218, 180}, ScoutSign, Visit, true},
    {GoodsArea,
     Kind::Transport,
     "ShipGoodsArea",
     0,
     {-125, 197},
     TransportSign,
     EndDispatch,
     true,
     "box",
     TransportLook,
     2},
    {Research, Kind::Development, "ShipResearch", 0, {-148, 192}, ResearchSign, EndResearch, true},
    {ResearchOrnament, Kind::Development, "ShipResearchOrnament"},
    {Factory, Kind::Factory, "ShipFactory", 0, {-229, 208}, FactorySign, EndMaking},
    {RawMaterial, Kind::Factory, "ShipRawMaterial", 1, {298, 175}, MaterialSign, Visit, true},
    {Trade, Kind::Trade, "ShipTrade", 0, {-239, 206}, TradeSign, EndTrade, true, "huowu", TradeLook},
    {DungeonsLeft, Kind::Dungeon, "ShipDungeonsLeft", 0, {0, 210}, TrialSign, OpenTrials},
    {DungeonsRight, Kind::Dungeon, "ShipDungeonsRight"},
    {AlchemyLeft, Kind::Alchemy, "ShipAlchemyLeft", 0, {0, 210}, AlchemySign, OpenAlchemy},
    {AlchemyRight, Kind::Alchemy, "ShipAlchemyRight"},
    {RecruitLeft, Kind::Recrui, "ShipRecruitLeft", 0, {-252, 194}, RecruitSign, StartRecruit, true},
    {RecruitRight, Kind::Recrui, "ShipRecruitRight", 1, {154, 194}, RecruitedSign, EndRecruit},
    {TreasureLeft, Kind::Treasure, "ShipTreasureLeft", 0, {0, 210}, TreasureSign, OpenTreasure},
    {TreasureRight, Kind::Treasure, "ShipTreasureRight"},
    {SupervisorLeft, Kind::Supervisor, "ShipSupervisorLeft", 0, {250, 210}, OverseerSign, OpenOverseer},
    {SupervisorRight, Kind::Supervisor, "ShipSupervisorRight"}};

bool HasMoreChests() {
    return std::ranges::any_of(UserModel::Instance().mFleetSlotInfos, [](auto& slot) {
        // A slot whose row isn't found is passed over; the others are matched only with cabins of
        // their own kind.
        auto* row = GameFunction::GetFleetSlotRow(slot.first);
        return row && std::ranges::any_of(kCabins, [&](auto& cabin) {
                   return cabin.ship == Kind(row->BuildType) && cabin.Sign && cabin.Sign(slot.second) == kFetch;
               });
    });
}

}  // namespace

void EndResearch(Slot slot) {
    auto& session = BattleManager::Instance();
    if (session.GetTechShipStatus(slot.slotId) != TaskStatus::Completed) return Visit(slot);
    // Read only once the status is known to be Completed, and copied, since the callback needs it
    // after this function has returned.
    std::string id = session.GetTechShipFleetTechnologyShipInfo(slot.slotId)->technologyID;
    auto show = Always([id](int error) {
        if (error) return;
        DialogManager::Instance().AddTipDialog("研发完成");
        // Asked for when the reply is there, not when the request goes out.
        int level = BattleManager::Instance().GetTechLevelById(id);
        DialogManager::Instance().CreateDialog(Constant::DevelopmentShowDialog,
                                               {{"developmentID", id}, {"developmentLevel", level}});
    });
    ApiHelper::FleetShipEndUpLevelTechnology(slot.slotId, id, show);
}

// The table is static, so the span stays valid for the whole run.
std::span<const FleetCabin> GetFleetCabins() { return kCabins; }
