#pragma once
// Sea maps, and the treasures that they lead to.

#include "Answers.h"

namespace ApiHelper {

// Answers three offers, which the record keeps until the player takes one of them.
void OpenSeaMap(const GoodsCallback& callBack);
void TakeTreasure(size_t index, const GoodsCallback& callBack);
void AdGetSeaMap(const GoodsCallback& callBack = nullptr);  // for an advertisement

GoodsList AddTreasure(const std::string& treasureID);
void UpLevelTreasure(const std::string& treasureID, const Callback& callBack = nullptr);

}  // namespace ApiHelper
