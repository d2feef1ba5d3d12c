#pragma once
// The compass shows where the ship can go next.

#include "Answers.h"

namespace ApiHelper {

void StartShipCompass(const Action<int, std::vector<int>>& callBack);  // answers the sail events to choose from
void AddShipCompassCountByAd(const Callback& callBack = nullptr);
void ReduceShipCompassCD(int64_t seconds, const Callback& callBack = nullptr);

}  // namespace ApiHelper
