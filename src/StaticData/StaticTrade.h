#pragma once
// The cargo that ports trade in, and the range of its prices.

#include "Table.h"

struct Static_Trade_t {
    std::string ID;
    int UnlockChapter = 0, Weight = 0;
    int64_t BasePrice = 0;                     // in gold
    float MinBuyPrice = 0, MaxBuyPrice = 0;    // what a port asks, in parts of the base price
    float MinSellPrice = 0, MaxSellPrice = 0;  // what it pays
    std::string Remark;
    FIELDS(ID, UnlockChapter, Weight, BasePrice, MinBuyPrice, MaxBuyPrice, MinSellPrice, MaxSellPrice, Remark)
};

class StaticTrade : public KeyedTable<"Trade", &Static_Trade_t::ID> {
  public:
    const Row* GetTrade(std::string_view tradeID) const { return Find(tradeID); }
    std::vector<const Row*> GetUnlockTrade(int chapter) const {
        return Where([&](auto& row) { return row.UnlockChapter <= chapter; });
    }
    const std::vector<const Row*>& GetAllDatas() const { return Rows(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticTrade> Trade;
}
