/*
 * Runs the jobs that a ship in a fleet slot can be given: making goods from formulas, research,
 * recruiting, alchemy, trade and the supervisor. Most of them share one cycle, whose state is kept
 * in the slot inside UserModel. A start action checks the conditions and takes the price if there
 * is one, a skip action spends props to shorten the wait, and an end or receive action asks for
 * the Completed status before it closes the job and hands over the result. Alchemy has no end
 * action, since its draw is made at the start.
 */
#include "Fleet.h"
#include "Goods.h"
#include "ShopBoxes.h"
#include "StaticData/StaticFleetLayer.h"
#include "StaticData/StaticFleetMaker.h"
#include "StaticData/StaticFleetTech.h"
#include "StaticData/StaticFleetTrade.h"
#include "StaticData/StaticTranslationText.h"
#include "TimeProps.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Fleet.h"
#include "rules/Heroes.h"
#include "rules/Tasks.h"

using namespace StaticDataInterface;

namespace ApiHelper {

// --- Factory

void FleetShipStarMake(int slotID, const std::string& formulaID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的槽位：{0}", {{"0", slotID}}));
    // Formulas are unlocked for each slot separately, so one that another ship can make may still
    // be refused here.
    if (std::ranges::count(GameFunction::GetFleetFactoryUnlockFormulaList(slotID), formulaID) == 0)
        return Refuse(callBack, "该配方未解锁");
    // Finished orders stay in this list until they are collected, so they take up room too. With a
    // limit of 3 and three entries, a fourth order is refused even if all three are done.
    if (int(slot->factoryFormulaList.size()) >= GameFunction::GetFleetFactoryFormulaCount(slotID))
        return Refuse(callBack, "制作数量已达上限");
    auto* formula = FleetMaker->GetFleetMaker(formulaID);
    if (!formula) return RefuseThenTip(callBack, Translated("不存在的配方Id:") + formulaID);
    // Payment is the last condition, because a refusal after it would cost the player the props.
    // CostProps shows the shortage itself, so this refusal carries no message.
    if (!CostProps(formula->UseGoodsIDs, formula->UseGoodsCounts, PropChannelType::None)) return Refuse(callBack);
    player.FleetShipStarMake(slotID, formulaID);
    DataAnalyticsManager::FleetStartMake(slotID, formulaID);
    callBack(0);
}

// Collects one finished order: the formula's fixed product, and with some luck a rare one besides.
// The order is closed in the model before anything is granted.
void FleetShipReceiveMakeReward(int slotID, int index, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return RefuseThenTip(callBack, Translated("不存在槽位Id:{0}", {{"0", slotID}}));
    if (index < 0 || index >= int(slot->factoryFormulaList.size()))
        return RefuseThenTip(callBack, Translated("不存在的制作数据索引:{0}", {{"0", index}}));
    // This refers into the slot's list, which the model call below may change. What is needed from
    // it is read before that call, and the code after it works with the static formula row.
    auto& order = slot->factoryFormulaList[index];
    if (order.makeStatue != TaskStatus::Completed) return RefuseThenTip(callBack, "请等到制作完成");
    auto* formula = FleetMaker->GetFleetMaker(order.formulaID);
    if (!formula) return RefuseThenTip(callBack, Translated("不存在的配方Id:") + order.formulaID);

    player.FleetShipReceiveMakeReward(slotID, index);
    auto received = UpdateProps(formula->FormulasProp, formula->FormulasPropNum);
    // RareProbability is a fraction of one: 0.2 gives the extra prop in about one order out of
    // five.
    if (RandomHelper::RandomRange(0.f, 1.f) < formula->RareProbability) {
        size_t drawn = RandomHelper::RandomWeightsIndex(Utils::ParseIntStrings(formula->RarePropWeight, ';'));
        auto ids = Utils::ParseStrings(formula->RareProp, ';');
        auto counts = Utils::ParseLongStrings(formula->RarePropNum, ';');
        // Weights, ids and counts are parallel lists. With ids "a;b" and counts "5;1", a drawn
        // index of 1 adds one b, and an index beyond the shorter list adds nothing.
        if (drawn < std::min(ids.size(), counts.size())) Append(received, UpdateProps(ids[drawn], counts[drawn]));
    }
    callBack(0, received);
    GameFunction::ExecTaskEvent(TaskType::FleetFactoryShipMakeOnce, 1, formula->FormulasID);
}

void FleetMakeSkipDownTime(int slotID, int index, int64_t propCount, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, "不存在的槽位");
    // The index comes from the caller, so both ends of the range are checked before the list is
    // read.
    if (index < 0 || index >= int(slot->factoryFormulaList.size())) return Refuse(callBack, "请先制作配方");
    if (slot->factoryFormulaList[index].makeStatue != TaskStatus::Pending) return Refuse(callBack, "配方已完成");
    // A slot can hold several orders, each with its own wait, so the index goes along with the
    // slot into both the cost and the skipping.
    SkipTime(GameFunction::GetFleeMakeRealCostPropCount(slotID, index), propCount,
             [&](int64_t seconds) { player.FleetMakeSkipDownTime(slotID, index, seconds); });
    callBack(0);
}

// --- Research

void FleetShipStartUpLevelTechnology(int slotID, const std::string& technologyID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return RefuseThenTip(callBack, Translated("不存在槽位Id:{0}", {{"0", slotID}}));
    // A ship researches one technology at a time; a result that isn't empty means that she is
    // still busy.
    if (!GameFunction::GetFleetTechnologyShipIsPendingTch(slotID).empty())
        return RefuseThenTip(callBack, "请等待研发完成");
    auto* study = slot->technologyInfos.Find(technologyID);
    // A technology that the slot has no record of counts as level 1, so its first upgrade is
    // looked up in the row of level 1.
    int level = study ? study->technologyLevel : 1;
    if (level >= FleetTech->GetTechnologyMaxLevel(technologyID)) return RefuseThenTip(callBack, "科技已达最大等级");
    // The row of the current level holds the conditions and the price for leaving it. With a
    // maximum of 10, level 9 pays by row 9, and level 10 has been refused above.
    auto* row = FleetTech->GetFleetTech(technologyID, level);
    if (!row) return RefuseThenTip(callBack, Translated("不存在的科技等级{0}", {{"0", level}}));
    if (player.mFleetLevel < row->UnlcokFleetLevel) return RefuseThenTip(callBack, "请先等级舰队等级");
    auto* layer = FleetLayer->GetFleetLayer(row->TechLayer);
    if (!layer) return RefuseThenTip(callBack, "不存在的科技层级");
    // A layer opens by the sum of technology levels, not by a single one: with an UnlockLevel of
    // 20, a total of 19 is refused and 20 passes.
    if (GameFunction::GetFleetTechShipAllTechnologyTotalLevel() < layer->UnlockLevel)
        return RefuseThenTip(callBack, "请先升级上层科技");
    if (!CostProps(row->UseGoodsIDs, row->UseGoodsCounts, PropChannelType::None)) return Refuse(callBack);
    player.FleetShipStartUpLevelTechnology(slotID, technologyID);
    DataAnalyticsManager::FleetStartTech(slotID, technologyID);
    callBack(0);
}

// Closes a finished study. Time running out isn't enough: the result is handed to the model only
// when this is called with the study Completed.
void FleetShipEndUpLevelTechnology(int slotID, const std::string& technologyID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return RefuseThenTip(callBack, Translated("不存在槽位Id:{0}", {{"0", slotID}}));
    auto* study = slot->technologyInfos.Find(technologyID);
    if (!study) return RefuseThenTip(callBack, Translated("不存在的研发科技:") + technologyID);
    if (study->studyStatue != TaskStatus::Completed) return RefuseThenTip(callBack, "请等待科技研发完成");
    player.FleetShipEndUpLevelTechnology(slotID, technologyID);
    callBack(0);
    // The events carry no level of their own, so they are sent after the model has taken in the
    // finished study.
    for (auto task :
         {TaskType::FleetTecShipLevelOnce, TaskType::FleetTecShipTecIdLevel, TaskType::FleetTecShipTecTotalLevel})
        GameFunction::ExecTaskEvent(task);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
}

void FleetSkipTecDevelopDownTime(int slotID, const std::string& technologyID, int64_t propCount,
                                 const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, "不存在的槽位");
    auto* study = slot->technologyInfos.Find(technologyID);
    // One answer serves two cases: a technology that the slot has no record of, and one that isn't
    // being studied now.
    if (!study || study->studyStatue != TaskStatus::Pending) return Refuse(callBack, "请先开始研发");
    int64_t used =
        SkipTime(GameFunction::GetFleeTecRealCostPropCount(slotID, technologyID), propCount,
                 [&](int64_t seconds) { player.FleetSkipTecDevelopDownTime(slotID, technologyID, seconds); });
    DataAnalyticsManager::FleetQuicklyEndTech(technologyID, used);
    callBack(0);
}

// --- Recruits

void FleetStartRecruit(int slotID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的槽位{0}", {{"0", slotID}}));
    // A recruitment that is finished but not collected blocks a new one as well, until
    // FleetEndRecruit has been called.
    if (slot->recruitInfo) return Refuse(callBack, "请等待招募结束");
    player.FleetStartRecruit(slotID);
    DataAnalyticsManager::FleetStartRecruit(slotID);
    callBack(0);
}

void FleetEndRecruit(int slotID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的槽位{0}", {{"0", slotID}}));
    if (!slot->recruitInfo) return Refuse(callBack, "请先开始招募");
    if (slot->recruitInfo->statue != TaskStatus::Completed) return Refuse(callBack, "请等待招募结束");
    // The count and the reward's id belong to the running recruitment, so both are read before the
    // model ends it.
    int64_t count = slot->recruitInfo->propCount;
    std::string heroTypeID = GameFunction::GetFleetRecruitReward(slotID);
    player.FleetEndRecruit(slotID);
    // With a count of zero nothing is granted and the list is empty, but the recruitment still
    // ends with code 0 and counts for the task.
    callBack(0, count > 0 ? UpdateProps(heroTypeID, count) : GoodsList{});
    GameFunction::ExecTaskEvent(TaskType::FleetShipRecruitOnce);
}

void FleetSkipRecruitTime(int slotID, int64_t propCount, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的槽位{0}", {{"0", slotID}}));
    if (!slot->recruitInfo) return Refuse(callBack, "请先开始招募");
    int64_t used = SkipTime(GameFunction::GetFleeRecruitRealCostPropCount(slotID), propCount,
                            [&](int64_t seconds) { player.FleetSkipRecruitTime(slotID, seconds); });
    DataAnalyticsManager::FleetQuicklyEndRecruit(slotID, used);
    callBack(0);
}

// --- Alchemy: a free draw of a hero

void FleetStartAlchemy(int slotID, const Action<int, GoodsList, int64_t>& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的炼金槽位{0}", {{"0", slotID}}));
    // A slot without alchemyInfo has neither turns used nor a cooldown, so both checks pass it.
    // With 3 turns allowed, times of 3 is refused.
    if (slot->alchemyInfo && slot->alchemyInfo->times >= GameFunction::GetFleetAlchemyTimes(slotID))
        return Refuse(callBack, "今日次数已达上限");
    // A cooldown below 1 counts as over.
    if (slot->alchemyInfo && slot->alchemyInfo->CD >= 1) return Refuse(callBack, "炼金冷却中");
    // The slot's turn is recorded only after the draw has answered 0, so a failed draw uses none
    // up; its code reaches the caller as 10. The lambda holds the slot number and the callback by
    // reference, so it may run only while this function has not yet returned.
    OpenShopHeroBoxByGold(1, GameFunction::ShopDrowBoxType::Fleet,
                          Always([&](int code, GoodsList received, int64_t badges) {
                              if (code != 0) return callBack(10, {}, 0);
                              player.FleetStartAlchemy(slotID);
                              callBack(0, received, badges);
                              GameFunction::ExecTaskEvent(TaskType::FleetShipAlchemyOnce);
                              DataAnalyticsManager::FleetStartAlchemy(slotID);
                          }));
}

void FleetSkipAlchemyTime(int slotID, int64_t propCount, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的槽位{0}", {{"0", slotID}}));
    // Without a first draw there is no cooldown to shorten, and the refusal comes without a
    // message.
    if (!slot->alchemyInfo) return Refuse(callBack);
    SkipTime(GameFunction::GetFleeAlchemytRealCostPropCount(slotID), propCount,
             [&](int64_t seconds) { player.FleetSkipAlchemyTime(slotID, seconds); });
    callBack(0);
}

// --- Trade

void FleetStartTrade(int slotID, const std::string& orderID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的舰船槽位{0}", {{"0", slotID}}));
    auto* order = FleetTrade->GetFleeTrade(orderID);
    if (!order) return Refuse(callBack, Translated("不存在的订单id") + orderID);
    // A trade that is finished but not collected still occupies the slot; FleetEndTrade has to
    // come first.
    if (slot->tradeInfo) return Refuse(callBack, "请等待订单结束");
    // The goods for the order are taken after the other checks, so an occupied slot or an unknown
    // order costs nothing.
    if (!CostProps(order->UseGoodsIDs, order->UseGoodsCounts, PropChannelType::None)) return Refuse(callBack);
    player.FleetStartTrade(slotID, orderID);
    DataAnalyticsManager::FleetStartTrade(slotID, orderID);
    callBack(0);
}

void FleetEndTrade(int slotID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的舰船槽位{0}", {{"0", slotID}}));
    if (!slot->tradeInfo) return Refuse(callBack, "请先配置订单");
    if (slot->tradeInfo->orderStatue != TaskStatus::Completed) return Refuse(callBack, "请等待订单结束");
    auto* order = FleetTrade->GetFleeTrade(slot->tradeInfo->orderID);
    // The row is checked before the trade is closed, so when it is missing the trade stays in the
    // slot.
    if (!order) return Refuse(callBack, Translated("不存在的订单id") + slot->tradeInfo->orderID);
    player.FleetEndTrade(slotID);
    // The goods are granted while the arguments are worked out, so the player already has them
    // when the callback runs.
    callBack(0, UpdateProps(order->OrderProp, order->OrderPropNum));
    GameFunction::ExecTaskEvent(TaskType::FleetShipTradeOnce);
}

void FleetSkipTradeTime(int slotID, int64_t propCount, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的舰船槽位{0}", {{"0", slotID}}));
    if (!slot->tradeInfo) return Refuse(callBack, "请先配置订单");
    int64_t used = SkipTime(GameFunction::GetFleeTradeRealCostPropCount(slotID), propCount,
                            [&](int64_t seconds) { player.FleetSkipTradeTime(slotID, seconds); });
    DataAnalyticsManager::FleetQuicklyEndTrade(slotID, used);
    callBack(0);
}

// --- Supervisor

void StartSupervisor(int slotID, int type, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* slot = player.mFleetSlotInfos.Find(slotID);
    if (!slot) return Refuse(callBack, Translated("不存在的舰船槽位{0}", {{"0", slotID}}));
    // Only a running supervisor blocks a new start; the record of one that has ended may stay in
    // the slot without getting in the way.
    if (slot->supervisorInfo && slot->supervisorInfo->execTask == TaskStatus::Pending)
        return Refuse(callBack, "已经处于激励状态");
    player.StartSupervisor(slotID, type);
    callBack(0);
    GameFunction::ExecTaskEvent(TaskType::FleetSupervisorExecOnce);
    GameFunction::ExecTaskEvent(TaskType::FleetSupervisorShipLevel);
    DataAnalyticsManager::FleetStartSupervisor(slotID);
}

}  // namespace ApiHelper
