/*
 * Joins a row's parallel reward lists into single texts and draws one by RewardWeight. An unknown
 * id or empty RewardIDs ends it before anything is split.
 */
#include "StaticDrift.h"

#include "core/Utils/StrictNumber.h"
#include "core/helpers/RandomHelper.h"

OrderedMap<std::string, std::string> StaticDrift::GetPropsById(std::string_view id) const {
    auto* row = Find(id);
    if (!row || row->RewardIDs.empty()) return {};
    auto types = Split(row->RewardTypes, ';'), ids = Split(row->RewardIDs, ';'), counts = Split(row->RewardCounts, ';');
    auto weights = Utils::StrictNumbers<int>(row->RewardWeight, ';');
    std::vector<std::string> rewards;
    // The shortest list sets the number of rewards: three types and ids with two counts give two.
    for (size_t i = 0; i < std::min({types.size(), ids.size(), counts.size()}); ++i)
        rewards.push_back(fmt::format("{};{};{}", types[i], ids[i], counts[i]));
    std::string drawn = RandomHelper::RandomItemByWeights(rewards, weights);
    if (drawn.empty()) return {};
    return {{drawn, drawn}};
}
