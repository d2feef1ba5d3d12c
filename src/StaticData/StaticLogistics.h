#pragma once
// The rescues of boats among the rocks. The rocks take their speed from row 1.

#include "Table.h"
#include "core/helpers/RandomHelper.h"

struct Static_Logistics_t {
    int ID = 0;
    std::string BoatIDs, BoatWeights, RewardTypes, RewardIDs, RewardCounts;
    float ObstaclesSpeed = 0, BoatSpeed = 0;
    int GameTime = 0;
    FIELDS(ID, BoatIDs, BoatWeights, RewardTypes, RewardIDs, RewardCounts, ObstaclesSpeed, BoatSpeed, GameTime)
};

class StaticLogistics : public KeyedTable<"Logistics", &Static_Logistics_t::ID> {
  public:
    const OrderedMap<int, Row>& GetAllDatas() const { return All(); }
    const Row* GetRandomData() const { return RandomHelper::RandomItem(Rows()); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticLogistics> Logistics;
}
