#pragma once
// The workshops that sell guns for technology points, in the order in which they open. A pool draws the qualities from
// MinQuality, the larger number, down to MaxQuality; its weights stand in that order.

#include "Table.h"

struct Static_GunCardPool_t {
    int ID = 0;
    std::string Name;
    int CostTechnologyCount = 0, MinQuality = 0, MaxQuality = 0;
    std::string QualityWeight, AdQualityWeight, ExclusiveGunId;
    float VariantBaseProbability = 0, VariantIncrementalProbability = 0;
    int VariantProbabilityRefresh = 0, VariantFloors = 0;
    FIELDS(ID, Name, CostTechnologyCount, MinQuality, MaxQuality, QualityWeight, AdQualityWeight, ExclusiveGunId,
           VariantBaseProbability, VariantIncrementalProbability, VariantProbabilityRefresh, VariantFloors)
};

class StaticGunCardPool : public KeyedTable<"GunCardPool", &Static_GunCardPool_t::ID> {
  public:
    const Static_GunCardPool_t* GetGunCardData(int poolID) const { return Find(poolID); }
    const std::vector<const Static_GunCardPool_t*>& GetAllGunCardData() const { return mRows; }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticGunCardPool> GunCardPool;
}
