/*
 * Holds short texts under integer ids, to be fetched one at a time by id or all together as a map.
 */
#pragma once
// What the sailors say on deck.

#include "Table.h"

struct Static_Tips_t {
    int Id = 0;
    std::string Des;
    FIELDS(Id, Des)
};

class StaticTips : public KeyedTable<"Tips", &Static_Tips_t::Id> {
  public:
    const Row* GetTips(int id) const { return Find(id); }
    const OrderedMap<int, Row>& GetAllDatas() const { return All(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticTips> Tips;
}
