#pragma once
// The compass shows where the ship can go next, and the ship goes on when she has been there.

#include "Answers.h"

namespace ApiHelper {

void StartShipCompass(const Action<int, std::vector<int>>& callBack);  // answers the sail events to choose from
inline void EndShipCompass(int /*sailEventID*/, const Callback& /*callBack*/ = nullptr) {}  // the choice costs nothing
void AddShipCompassCountByAd(const Callback& callBack = nullptr);
void ReduceShipCompassCD(int64_t seconds, const Callback& callBack = nullptr);

// What the ship has stopped for is over.
void GoOnSail();

}  // namespace ApiHelper
