/*
 * Keeps the offers of all activity shops in one list and picks from it by ShopType for a whole
 * shop or by ID for a single offer.
 */
#pragma once
// What the vouchers of activities buy.

#include "Table.h"

struct Static_ActivityShop_t {
    int ShopType = 0;  // 1: the sailors of the crew festival
    int ID = 0, GoodsType = 0;
    std::string GoodsID;
    int GoodsCount = 0;
    std::string CostPropsID;
    int64_t CostPropsCount = 0;
    FIELDS(ShopType, ID, GoodsType, GoodsID, GoodsCount, CostPropsID, CostPropsCount)
};

class StaticActivityShop : public ListTable<"ActivityShop", Static_ActivityShop_t> {
  public:
    std::vector<const Row*> GetDrift(int shopType) const {
        return Where([&](auto& row) { return row.ShopType == shopType; });
    }
    // The list has no key, so this tries the rows one by one; GetDrift takes the shop's type, this
    // the offer's ID.
    const Row* GetActiveShop(int shopID) const {
        return FirstWhere([&](auto& row) { return row.ID == shopID; });
    }
    const std::vector<Row>& GetAllDatas() const { return All(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticActivityShop> ActivityShop;
}
