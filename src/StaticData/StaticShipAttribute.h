#pragma once
// The attributes of a ship to which nothing has been added yet.

#include "AttributeType.h"
#include "Table.h"

struct Static_ShipAttribute_t {
    int AttributeType = 0;
    float BaseValue = 0, AttributeRatio = 0;
    int IsFinishAttribute = 0;  // 1: worked out from others, it has no base of its own
    std::string Des, Remark;
    FIELDS(AttributeType, BaseValue, AttributeRatio, IsFinishAttribute, Des, Remark)
};

class StaticShipAttribute : public KeyedTable<"ShipAttribute", &Static_ShipAttribute_t::AttributeType> {
  public:
    const Row* GetShipAttribute(AttributeType attributeType) const { return Find(int(attributeType)); }
    const OrderedMap<int, Row>& GetAllAttributes() const { return All(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticShipAttribute> ShipAttribute;
}
