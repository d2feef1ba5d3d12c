#pragma once
// What floats past the ship or bites on the hook.

#include "Table.h"

struct Static_Drift_t {
    // Into the hold as it is; at once one of its rewards; onto the sorting bench, to be taken apart.
    static constexpr int kIntoHold = 1, kGoodsAtOnce = 2, kToTakeApart = 3;

    std::string ID, Name, Icon;
    int Quality = 0;
    std::string Des;
    int AddType = 0;      // what becomes of it: one of those
    std::string Res;      // its template
    std::string DeckRes;  // its look while it is carried
    int Weight = 0;       // its chance when fishing
    std::string RewardTypes, RewardIDs, RewardCounts;
    std::string RewardWeight;  // the chance of each reward
    std::string Remark;
    FIELDS(ID, Name, Icon, Quality, Des, AddType, Res, DeckRes, Weight, RewardTypes, RewardIDs, RewardCounts,
           RewardWeight, Remark)
};

class StaticDrift : public KeyedTable<"Drift", &Static_Drift_t::ID> {
  public:
    const Row* GetDrift(std::string_view ID) const { return Find(ID); }
    const OrderedMap<std::string, Row>& GetAllDatas() const { return All(); }
    // One of its rewards as "type;id;count", by weight, as both key and value. Empty when it has none.
    OrderedMap<std::string, std::string> GetPropsById(std::string_view id) const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticDrift> Drift;
}
