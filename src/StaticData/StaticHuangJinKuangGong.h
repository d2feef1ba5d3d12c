/*
 * Declares the row of a mine and a table keyed by ID, which gives out a single row or the whole
 * map.
 */
#pragma once
// The gold mines: how many boxes and other things lie at which of their 32 places.

#include "Table.h"

struct Static_HuangJinKuangGong_t {
    int ID = 0;
    std::string Name, Icon;
    int UnlockLevel = 0;
    std::string Des;
    int Box1Num = 0;
    // Positions, like the sundries and their weights below, are kept as plain text here, so
    // whoever uses them has to parse them first.
    std::string Box1Position;
    int Box4Num = 0;
    std::string Box4Position, Sundries, SundriesWeight, SundriesNum, SundriesNumWeight, PreformRoute;
    FIELDS(ID, Name, Icon, UnlockLevel, Des, Box1Num, Box1Position, Box4Num, Box4Position, Sundries, SundriesWeight,
           SundriesNum, SundriesNumWeight, PreformRoute)
};

class StaticHuangJinKuangGong : public KeyedTable<"HuangJinKuangGong", &Static_HuangJinKuangGong_t::ID> {
  public:
    const Row* GetDataByID(int id) const { return Find(id); }
    // The reference is const: callers can walk all mines but not change them.
    const OrderedMap<int, Row>& GetAllSalvageDatas() const { return All(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticHuangJinKuangGong> HuangJinKuangGong;
}
