#pragma once
// What every action needs: whether the player can pay, taking the price, and granting goods. All goods of the game
// reach the player's record through UpdateGoods.

#include "Answers.h"
#include "model/PropChannelType.h"

// How a granted prop is shown: it flies to its counter, or its number rises from a place in the sea.
enum class ShowRewardEffectType { None, Fly, Slip };
ENUM_NAMES(ShowRewardEffectType, None, Fly, Slip)

namespace ApiHelper {

// --- Prices. Columns of tables have ';' between their values. With isShowTip players learn what they lack.
// A change of -5 asks whether they have 5.
bool PropsIsEnough(const std::string& propsID, int64_t change, bool isShowTip);
bool PropsCostIsEnough(const std::vector<std::string>& propsIDs, const std::vector<int64_t>& counts, bool isShowTip);
bool PropsCostIsEnough(std::string_view propsIDs, std::string_view counts, bool isShowTip);
// Takes all of it or, when anything is missing, nothing; the player is then told.
bool CostProps(const std::string& propsID, int64_t count, PropChannelType channel);
bool CostProps(const std::vector<std::string>& propsIDs, const std::vector<int64_t>& counts, PropChannelType channel);
bool CostProps(std::string_view propsIDs, std::string_view counts, PropChannelType channel);

// --- Grants. They return what the player has received, as the reward dialogs show it.
// Also takes props, when there are enough; without them it does nothing and tells the player.
GoodsList UpdateProps(const std::string& propsID, int64_t change, PropChannelType channel = PropChannelType::None,
                      ShowRewardEffectType effect = ShowRewardEffectType::Fly);

GoodsList UpdateGoods(GoodsType type, const std::string& id, int64_t count, PropChannelType channel,
                      ShowRewardEffectType effect = ShowRewardEffectType::Fly, Vec3 worldPosition = {});
GoodsList UpdateGoods(const GoodsInfo& goods, PropChannelType channel,
                      ShowRewardEffectType effect = ShowRewardEffectType::Fly, Vec3 worldPosition = {});
GoodsList UpdateGoods(const GoodsList& list, PropChannelType channel,
                      ShowRewardEffectType effect = ShowRewardEffectType::Fly, Vec3 worldPosition = {});
// Three columns of a table row, as many times over.
GoodsList UpdateGoods(std::string_view types, std::string_view ids, std::string_view counts, PropChannelType channel,
                      int64_t multiplier = 1);
// Props that a grant returned, once more: what a privilege adds is in them already.
GoodsList GrantAgain(const GoodsList& received, PropChannelType channel);
// With what a privilege adds to food, wood and gold.
int64_t WithBonus(const std::string& propsID, int64_t count);

// What three columns of a table row name; nothing when they differ in length.
GoodsList GoodsOf(std::string_view types, std::string_view ids, std::string_view counts);
GoodsList GoodsOf(const std::vector<int>& types, const std::vector<std::string>& ids,
                  const std::vector<int64_t>& counts);
void Append(GoodsList& list, GoodsList more);
void Merge(GoodsList& list, const GoodsList& more);  // what is there already grows

}  // namespace ApiHelper
