/*
 * Declares the row of a trade order and a table keyed by OrderID, whose getter passes the id
 * straight to Find; other code reaches the table through the FleetTrade holder.
 */
#pragma once
// The orders that trading ships can run.

#include "Table.h"

struct Static_FleetTrade_t {
    std::string OrderID, OrderName;
    int OrderLevel = 0;
    std::string OrderProp;
    int64_t OrderPropNum = 0;
    std::string UseGoodsIDs, UseGoodsCounts;
    int OrderTime = 0;
    std::string Remark;
    FIELDS(OrderID, OrderName, OrderLevel, OrderProp, OrderPropNum, UseGoodsIDs, UseGoodsCounts, OrderTime, Remark)
};

class StaticFleetTrade : public KeyedTable<"FleetTrade", &Static_FleetTrade_t::OrderID> {
  public:
    const Static_FleetTrade_t* GetFleeTrade(std::string_view orderID) const { return Find(orderID); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticFleetTrade> FleetTrade;
}
