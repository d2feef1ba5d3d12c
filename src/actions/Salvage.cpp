/*
 * Turns what is fished or salvaged from the sea into goods, at once or later from the hold. The
 * AddType of a drift decides its way: goods at once go through UpdateGoods, while boxes for the
 * hold are stored as ids. ReceiveSalvageGoods later opens those; until then they can be removed
 * singly or lost with a battle.
 */
#include "Salvage.h"

#include "Goods.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDrift.h"
#include "StaticData/StaticTranslationText.h"
#include "battle/BattleManager.h"
#include "core/Utils/Parse.h"
#include "core/helpers/Counts.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/SailRoute.h"
#include "rules/Tasks.h"

using namespace StaticDataInterface;

namespace ApiHelper {

std::string ExecFishing(Vec3 worldPosition) {
    auto* chapter = Chapter->GetChapter(UserModel::Instance().mUnlockChapterID);
    if (!chapter) return "";
    // Counts the attempt, before it is known whether anything is caught.
    GameFunction::ExecTaskEvent(TaskType::CollectFishCount);
    std::vector<const Static_Drift_t*> fish;
    // Ids without a row are dropped before the weights are read, so each weight still belongs to
    // the fish at its position.
    for (auto& id : Utils::ParseStrings(chapter->FishIDs, ';'))
        if (auto* row = Drift->GetDrift(id)) fish.push_back(row);
    auto* caught = RandomHelper::RandomItemByWeights(fish, StaticDrift::Column(fish, &Static_Drift_t::Weight));
    if (!caught) return "";
    // A returned id is a catch that was not granted here and is left to the caller. An empty
    // string means there is nothing more to do.
    if (caught->AddType != caught->kGoodsAtOnce) return caught->ID;
    UpdateGoods(GameFunction::GetDriftGoodsInfo(caught->ID, ShipBuildType::Fishing), PropChannelType::ExecFishing,
                ShowRewardEffectType::Slip, worldPosition);
    return "";
}

void ReceiveShipBuildReward(ShipBuildType buildType, const std::string& driftID, Vec3 worldPosition,
                            const GoodsCallback& callBack) {
    auto goods = GameFunction::GetDriftGoodsInfo(driftID, buildType);
    // The same list is granted and answered, so the caller sees the amounts the drift gave, not
    // the return value of the grant.
    UpdateGoods(goods, PropChannelType::ReceiveShipBuildReward, ShowRewardEffectType::Slip, worldPosition);
    callBack(0, goods);
    if (buildType == ShipBuildType::Food) GameFunction::ExecTaskEvent(TaskType::CollectFoodCount);
}

// --- The hold

void AddSalvageGoods(const std::string& driftID, const GoodsCallback& callBack) {
    auto* drift = Drift->GetDrift(driftID);
    if (!drift) return Refuse(callBack, Translated("不存在的打捞物") + driftID);
    // Also a box for which the bench has no room.
    if (drift->AddType == drift->kIntoHold || drift->AddType == drift->kToTakeApart) {
        UserModel::Writable().AddSalvageGoods(driftID);
        // The answer names the box itself; its contents are not worked out yet.
        return callBack(0, {{GoodsType::Salvage, driftID, 1}});
    }
    if (drift->AddType != drift->kGoodsAtOnce) return;
    auto& battle = BattleManager::Instance();
    auto goods = GameFunction::GetDriftGoodsInfo(driftID, ShipBuildType::SalvageGun);
    for (auto& found : goods) {
        // The battle's tally takes the full find with its bonus, before the amount is cut below.
        // With a DriftStockRatio of 0.5, a find of 10 is tallied from 10 but granted from 5.
        if (battle.mIsSalvage) {
            auto& total = battle.mSalvageGetProps[found.ID];
            total = Counts::Plus(total, WithBonus(found.ID, found.count));
        }
        found.count = ToLong(Configs->GetFloatDataById("DriftStockRatio") * float(found.count));
    }
    callBack(0, UpdateGoods(goods, PropChannelType::AddSalvageGoods, ShowRewardEffectType::Slip));
}

void RemoveSalvageGoods(int index, const Action<int, std::string>& callBack) {
    auto& player = UserModel::Writable();
    // With three finds the valid indexes are 0 to 2. The size is cast so that the comparison is
    // between signed numbers.
    if (index < 0 || index >= int(player.mSalvageGoodsIDs.size())) return Refuse(callBack, "删除打捞物品数组越界");
    callBack(0, player.RemoveSalvageGoods(index));
}

std::vector<std::string> RemoveSalvageGoodsByBattleLose() {
    auto& player = UserModel::Writable();
    float kept =
        (1 - Configs->GetFloatDataById("BattleLoseFallCountOnSalvage")) * float(player.mSalvageGoodsIDs.size());
    float saved = RunningManager::Instance().GetShipAttribute(AttributeType::BattleLoseSaveSalvageCount);
    // The larger of the two counts wins, and fractions are dropped. With 9 finds and half of them
    // lost, kept is 4.5: a saved of 2 keeps 4, a saved of 6 keeps 6.
    return player.KeepSalvageGoods(int(std::max(kept, saved)));
}

void ReceiveSalvageGoods(const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    // A copy, so the finds can still be opened after the record has noted them as received.
    auto finds = player.mSalvageGoodsIDs;
    player.ReceiveSalvageGoods();
    GoodsList received;
    // Each find is granted in full, without DriftStockRatio. Append doesn't add up equal goods:
    // two finds of 5 wood stay two entries.
    for (auto& driftID : finds)
        Append(received, UpdateGoods(GameFunction::GetDriftGoodsInfo(driftID, ShipBuildType::SalvageGun),
                                     PropChannelType::ReceiveSalvageGoods));
    callBack(0, received);
}

void ChangeAutoSalvage() { UserModel::Writable().ChangeAutoSalvage(); }

}  // namespace ApiHelper
