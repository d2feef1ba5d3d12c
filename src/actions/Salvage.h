#pragma once
// What the sea gives: fish, things that float by, and the hold in which they wait. driftID is a row of the table Drift.

#include "Answers.h"
#include "StaticData/ShipBuildType.h"

namespace ApiHelper {

// A catch that holds goods gives them at once, and the answer is ""; any other is the caller's to bring aboard.
std::string ExecFishing(Vec3 worldPosition);
// A cabin has brought something in.
void ReceiveShipBuildReward(ShipBuildType buildType, const std::string& driftID, Vec3 worldPosition,
                            const GoodsCallback& callBack = nullptr);

// --- The hold
void AddSalvageGoods(const std::string& driftID, const GoodsCallback& callBack = nullptr);
void RemoveSalvageGoods(int index, const Action<int, std::string>& callBack = nullptr);  // answers what it was
std::vector<std::string> RemoveSalvageGoodsByBattleLose();                               // answers what is lost
void ReceiveSalvageGoods(const GoodsCallback& callBack = nullptr);                       // all of it
void ChangeAutoSalvage();

}  // namespace ApiHelper
