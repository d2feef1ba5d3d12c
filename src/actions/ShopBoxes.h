#pragma once
// The boxes of the shop: new sailors, and resources by chapter. And the exchange where badges buy sailors.

#include "Answers.h"

namespace GameFunction {
enum class ShopDrowBoxType;
}

namespace ApiHelper {

// Also answers how many badges came on top.
void OpenShopHeroBoxByGold(int times, GameFunction::ShopDrowBoxType drawType,
                           const Action<int, GoodsList, int64_t>& callBack = nullptr);

void OpenShopSeaMapBoxByAds(const GoodsCallback& callBack = nullptr);
void OpenShopGoldBoxByAds(const GoodsCallback& callBack = nullptr);
void OpenShopWoodBoxByGold(const GoodsCallback& callBack = nullptr);
void OpenShopSliverBoxByGold(const GoodsCallback& callBack = nullptr);
void OpenShopFoodBoxByGold(const GoodsCallback& callBack = nullptr);

void StartEntryHeroBadgeShop();
void BuyHeroBadgeShop(int slotIndex, const GoodsCallback& callBack = nullptr);
void RefreshHeroBadgeShop(const Callback& callBack = nullptr);

}  // namespace ApiHelper
