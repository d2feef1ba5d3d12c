#pragma once
// The ship as a whole: its next stage, and the parts that dress it up.

#include "Answers.h"
#include "StaticData/ShipPartType.h"

namespace ApiHelper {

void ShipUpStage(const Callback& callBack = nullptr);

void UpLevelShipPart(const std::string& shipPartID, const Callback& callBack = nullptr);
void WearShipPart(const std::string& shipPartID, const Callback& callBack = nullptr);
void UnWearShipPart(ShipPartType shipPartType, const Callback& callBack = nullptr);
void HideShipPartEffect(ShipPartType shipPartType, bool isHide, const Callback& callBack = nullptr);

}  // namespace ApiHelper
