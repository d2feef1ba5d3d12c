#pragma once
// Extras that cost an advertisement, so many times a day, and diamonds after that.

#include "StaticData/StaticAdsCount.h"

// What CommonAdGetRewardDialog offers: hourglasses for the cabins, scraps for the treasure hunt.
enum class CommonAdType { None, MultSpeed, SeaMap };

namespace GameFunction {

int64_t GetFunctionDayAdsTimes(int adsKey);  // used today

// What the next use costs: diamonds, or one of these.
constexpr int kUnlimitedAds = -1, kAdvertisement = 0, kNoMoreAdsToday = -2;
int GetFunctionDayAdsCostDiamond(int adsKey);

// From the tap on such an extra to its use. Without the advertisement's reward nothing is called.
void StartPlayFunctionDayAds(FunctionDayAdsType adsType, const std::string& adPosition, const Action<>& okCallBack,
                             const Action<>& cancleCallBack = nullptr);

inline int64_t GetFreeAdsTimes() { return 0; }

}  // namespace GameFunction
