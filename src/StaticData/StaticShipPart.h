#pragma once
// The parts that dress up the ship: one row for each quality level of each part.

#include "ShipPartType.h"
#include "Table.h"

struct Static_ShipPart_t {
    std::string ID;      // of the part at this level
    std::string PartID;  // the same at all levels
    std::string Name;
    int PartType = 0;  // ShipPartType
    std::string SuitId;
    int QualityLevel = 0;
    int Quality = 0;  // QualityType
    std::string Icon, Res;
    int AttributeType = 0;  // what it gives the ship
    float AttributeValue = 0;
    std::string Des, Remark;
    FIELDS(ID, PartID, Name, PartType, SuitId, QualityLevel, Quality, Icon, Res, AttributeType, AttributeValue, Des,
           Remark)
};

class StaticShipPart : public ListTable<"ShipPart", Static_ShipPart_t> {
  public:
    const Row* GetShipPartData(std::string_view partID, int qualityLevel) const {
        return FirstWhere([&](auto& row) { return row.PartID == partID && row.QualityLevel == qualityLevel; });
    }
    // Null when there is none of that quality.
    const Row* GetRandomShipPartDataByQuality(int quality) const;
    // Here the first row of each part represents it.
    std::vector<const Row*> GetAllShipPartInfoByShipPartType(int shipPartType) const;
    std::vector<const Row*> GetOneSuitDatas(std::string_view suitID) const;
    const std::vector<const Row*>& GetAllOneSuitDatas() const { return mParts; }
    std::vector<std::string> GetAllDiffData() const { return Column(mParts, &Row::PartID); }
    const std::vector<Row>& GetAllData() const { return All(); }

  private:
    void Derive() override;

    std::vector<const Row*> mParts;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticShipPart> ShipPart;
}
