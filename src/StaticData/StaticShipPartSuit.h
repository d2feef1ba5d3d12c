#pragma once
// What the ship gains from wearing three parts of one suit.

#include "Table.h"

struct Static_ShipPartSuit_t {
    std::string SuitID, Name, Icon;
    std::string QualityLevel;  // of the lowest of the three, where the gain steps up
    std::string AttributeType;
    std::string AttributeValue;  // the gain of each step
    std::string Des;             // "caption:(5%/7%/9%)", in every language
    std::string Remark;
    FIELDS(SuitID, Name, Icon, QualityLevel, AttributeType, AttributeValue, Des, Remark)
};

class StaticShipPartSuit : public KeyedTable<"ShipPartSuit", &Static_ShipPartSuit_t::SuitID> {
  public:
    const Row* ShipPartSuitData(std::string_view suitID) const { return Find(suitID); }
    const std::vector<const Row*>& GetAllData() const { return Rows(); }
    // The description with the step of that gain in green; "" without such a suit.
    std::string GetShipPartSuitDataDes(std::string_view suitID, float attrValue) const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticShipPartSuit> ShipPartSuit;
}
