#pragma once
// The mishaps on deck, bubbles that the player taps away.

#include "Table.h"

struct Static_Event_t {
    int Id = 0;
    std::string Mod;  // its template
    std::string Des;
    int Type = 0;      // 1: comes while sailing; 2: comes in fights
    int Pos = 0;       // its place on the ship, from 1
    int Duration = 0;  // in seconds; 0: until it is done
    std::string BUFFType, BUFFTypeCounts, FinishRewardTypes, FinishRewardIDs, FinishRewardCounts, EndEffectType,
        EndEffectCounts;
    std::string UnlockChapter;  // the first chapter in which it comes
    std::string Remark;
    FIELDS(Id, Mod, Des, Type, Pos, Duration, BUFFType, BUFFTypeCounts, FinishRewardTypes, FinishRewardIDs,
           FinishRewardCounts, EndEffectType, EndEffectCounts, UnlockChapter, Remark)
};

class StaticEvent : public KeyedTable<"Event", &Static_Event_t::Id> {
  public:
    const Row* GetEvent(int id) const { return Find(id); }
    const OrderedMap<int, Row>& GetAllDatas() const { return All(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticEvent> Event;
}
