#pragma once
// From the tables' three columns of types, ids and counts to goods. Props that stand for something else turn into it:
// an hour of gold into gold, a random sailor into a sailor.

#include "model/GoodsInfo.h"

namespace GameFunction {

// Columns of one table row, their values between ';'. The shortest one decides how many there are.
std::vector<GoodsInfo> GetGoodsInfo(std::string_view goodsTypes, std::string_view goodsIDs, std::string_view counts);
std::vector<GoodsInfo> GetGoodsInfo(std::string_view goodsIDs, std::string_view counts);  // all of them props
std::vector<GoodsInfo> GetGoodsInfo(const std::vector<int>& goodsTypes, const std::vector<std::string>& goodsIDs,
                                    const std::vector<int64_t>& counts);
// One kind. Ship parts, fleet ships, skins and what no table knows give nothing.
std::vector<GoodsInfo> GetGoodsInfo(GoodsType goodsType, std::string_view goodsID, int64_t goodsCount);

// What players are told they will get, a picture for each of the columns' goods: whom a crate of sailors holds is only
// drawn when it is opened.
std::vector<GoodsInfo> PreviewGoods(const std::vector<GoodsInfo>& columns);

bool IsAlreadyHasHero(std::string_view heroTypeID);

// What the ship's cabins bring in for each unit of time: gold (1), wood (2) or food (3).
float GetOnceReward(int pType);
float GetOnceRewardBaseValue(int pType);
float GetOnceRewardPctValue(int pType);  // added to it, as a fraction

// Shows what the player has received. Nothing happens for an empty list.
void OpenRewardDialog(const std::vector<GoodsInfo>& goodsList, const Action<>& callBack = nullptr);
// Answers an action that pays: shows what was received, even if the screen that asked is gone, and then does the rest.
GoodsCallback ShowReceived(const Action<>& then = nullptr);
// The details of one thing, for a tap on its icon.
void OpenGoodsMsgDialog(const GoodsInfo& goodsInfo);

}  // namespace GameFunction
