#pragma once
// When each feature of the game opens.

#include "Table.h"

enum class UnlockFunticonType { None, Level, TaskPoint, ShipUpStage, Vip, Future };
ENUM_NAMES(UnlockFunticonType, None, Level, TaskPoint, ShipUpStage, Vip, Future)

struct Static_Unlock_t {
    std::string Key;
    int Type = 0;              // UnlockFunticonType
    std::string Parameter;     // by type: a level to pass, task points, a stage of the ship, an offer
    std::string UnlockPropID;  // a prop that opens it at once
    std::string Remark;
    FIELDS(Key, Type, Parameter, UnlockPropID, Remark)
};

class StaticUnlock : public KeyedTable<"Unlock", &Static_Unlock_t::Key> {
  public:
    const Row* GetUnlockValue(std::string_view unlockKey) const { return Find(unlockKey); }
    // Whether it opens with a level below this number.
    bool IsUnlcokKey(std::string_view unlockKey, int chapter) const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticUnlock> Unlock;
}
