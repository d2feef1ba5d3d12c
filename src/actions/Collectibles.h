#pragma once
// Collectibles: they come out of boxes, are placed in cabins and produce goods there.

#include "Answers.h"
#include "model/ShipBuildInfo.h"

namespace ApiHelper {

void AddCollections(const std::string& collectionID, int level, const Action<int, int64_t>& callBack = nullptr);
// A box won in a small game: of animals (1), plants (2) or treasures (3).
void ReceiveSmallGameCollections(int collectType, int rewardLevel, const GoodsCallback& callBack = nullptr);
void SellCollection(const std::vector<int64_t>& collectionUIDs, const GoodsCallback& callBack = nullptr);

void ShipBuildOnWearCollectibles(ShipBuildType buildType, int slotIndex, int64_t collectionUID,
                                 const Callback& callBack = nullptr);
void ShipBuildCollectiblesStartMake(ShipBuildType buildType, int slotIndex, const Callback& callBack = nullptr);
void ShipBuildCollectiblesEndMake(ShipBuildType buildType, int slotIndex, const GoodsCallback& callBack = nullptr);
// Finishes it for time props, one for each minute begun.
void ShipBuildCollectiblesAddSpeedMake(ShipBuildType buildType, int slotIndex, const Callback& callBack = nullptr);
// An advertisement was watched for time props.
void ShipBuildCollectionAdAddSpeedProp(const Callback& callBack = nullptr);

// --- All cabins at once
void OneKeyReceiveCabinAllReward(const GoodsCallback& callBack = nullptr);
void ClearCanbinOnBuildGood();  // takes away what rests
void OneKeyCanbinPlant(const GoodsCallback& callBack = nullptr);

}  // namespace ApiHelper
