#pragma once
// The sea charts that lead to treasures.

#include "Table.h"

struct Static_SeaMap_t {
    std::string DropID;
    int UnlockScore = 0;  // the score that it takes to find this one
    int UnlockChapter = 0;
    int AddScore = 0;      // the score that owning it gives
    int SeaMapWeight = 0;  // its chance until the player owns it
    int PropWeight = 0;    // and from then on
    std::string RewardGoodsTypes, RewardGoodsIDs, RewardGoodsCounts, Remark;
    FIELDS(DropID, UnlockScore, UnlockChapter, AddScore, SeaMapWeight, PropWeight, RewardGoodsTypes, RewardGoodsIDs,
           RewardGoodsCounts, Remark)
};

class StaticSeaMap : public KeyedTable<"SeaMap", &Static_SeaMap_t::DropID> {
  public:
    const Row* GetSeaMapData(std::string_view dropID) const { return Find(dropID); }
    const OrderedMap<std::string, Row>& GetAllDatas() const { return All(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticSeaMap> SeaMap;
}
