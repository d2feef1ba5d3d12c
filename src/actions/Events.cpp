/*
 * Settles chance events on board and prepares the game of three bowls. An event is removed once
 * the player has chosen, whichever option it was. The game is drawn up completely in advance,
 * prizes and moves alike, and handed to the caller through the callback.
 */
#include "Events.h"

#include "Goods.h"
#include "StaticData/StaticMiniGameSanXian.h"
#include "core/Utils/Parse.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Goods.h"

namespace ApiHelper {

void ExectTrainEvent(int64_t eventUID, int option, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* event = player.mTrainEventInfos.Find(eventUID);
    if (!event) return Refuse(callBack);
    // Kept for the report below, because event points at the entry that the next line removes.
    int eventID = event->eventID;
    player.RemoveTrainEvent(eventUID);
    if (option == 1) player.UpdateTrainPoint(-1);
    callBack(0);
    DataAnalyticsManager::PopEvent(eventID, option == 1);
}

void AddTrainAdsTimes(int count) { UserModel::Writable().AddTrainEventAdsTimes(count); }

void StartPlaySanXianGuiDong(bool isGuide, const Action<int, SanXianGuiDongInfo>& callBack) {
    auto* game = StaticDataInterface::MiniGameSanXian->GetRandomMiniGameDataByWeight(isGuide ? 1 : -1);
    if (!game) return Refuse(callBack);
    auto rewards = GoodsOf(game->RewardType, game->RewardID, game->RewardCount);
    auto weights = Utils::ParseIntStrings(game->RewardWeight, ';');
    // Weights and rewards are matched by index, so both need the same length: three rewards with
    // weights 5;3 give 5, 3, 0, and surplus weights are cut off.
    weights.resize(rewards.size());

    constexpr int bowls = 3, mostMoves = 100;
    SanXianGuiDongInfo info{std::min(game->ExchangeNum, mostMoves), game->ExchangeSpeed};
    info.goodsList.resize(bowls);
    int empty = RandomHelper::RandomRange(0, bowls);
    for (int bowl = 0; bowl < bowls; ++bowl) {
        // The bowl chosen to be empty keeps its default goods, and so do the rest if the rewards
        // run out.
        if (bowl == empty || rewards.empty()) continue;
        int drawn = RandomHelper::RandomWeightsIndex(weights);
        auto& reward = rewards[drawn];
        for (auto& goods : GameFunction::GetGoodsInfo(reward.type, reward.ID, reward.count))
            info.goodsList[bowl] = goods;
        // A prize is drawn once at most. It leaves both lists, or the indexes would no longer
        // match: after drawing index 1 from weights 5, 3, 2 there remain 5 and 2.
        rewards.erase(rewards.begin() + drawn);
        weights.erase(weights.begin() + drawn);
    }
    auto moves = Utils::ParseIntStrings(game->ActionWeight, ';');
    // The draw counts from 0 and the moves from 1, so the first weight belongs to move 1.
    for (int i = 0; i < info.times; ++i) info.actionTypes.push_back(RandomHelper::RandomWeightsIndex(moves) + 1);
    callBack(0, info);
}

}  // namespace ApiHelper
