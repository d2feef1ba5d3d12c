#pragma once
// What the hook can bring up from a gold mine. "1" and "2" are the small and the large box.

#include "Table.h"

struct Static_HuangJinKuangGongSundries_t {
    std::string ID, Name, Prefab;
    int ParentRootLevel = 0;  // how deep it lies
    float Scale = 0;
    int Angle = 0;      // above 0: turned at random
    int MoveRange = 0;  // how far it wanders
    float EventProbability = 0;
    std::string RewardTypes, RewardIDs, RewardCounts;
    FIELDS(ID, Name, Prefab, ParentRootLevel, Scale, Angle, MoveRange, EventProbability, RewardTypes, RewardIDs,
           RewardCounts)
};

class StaticHuangJinKuangGongSundries
    : public KeyedTable<"HuangJinKuangGongSundries", &Static_HuangJinKuangGongSundries_t::ID> {
  public:
    const Row* GetDataByID(std::string_view id) const { return Find(id); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticHuangJinKuangGongSundries> HuangJinKuangGongeSundries;
}
