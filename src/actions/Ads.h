#pragma once
// Advertisements that the player has watched, and what their number brings.

#include <optional>

#include "Answers.h"
#include "StaticData/StaticAdsCount.h"
#include "StaticData/StaticGetFunction.h"

namespace ApiHelper {

void AddDayAdsTimes(int count);
void UpdateFunctionDayAdTimes(FunctionDayAdsType adsType, const Callback& callBack = nullptr);

// --- The ladder of rewards for all that were ever watched
void AddAdsAssistanceTimes();
void ReceiveAdsAssistanceTimes(const GoodsCallback& callBack = nullptr);  // the next rung

// Gold, wood or food for an advertisement, a few times a day.
std::optional<GoodsInfo> GetDailyAdResource(GetPropType propType);
int DailyAdResourcesLeft();
void BuyDailyAdResource(GetPropType propType, const GoodsCallback& callBack = nullptr);

}  // namespace ApiHelper
