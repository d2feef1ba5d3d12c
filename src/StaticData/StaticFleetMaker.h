#pragma once
// What factory ships can make, out of what, and the rare finds that may come with it.

#include "Table.h"

struct Static_FleetMaker_t {
    std::string FormulasID, FormulasName;
    int FormulasLevel = 0;
    std::string FormulasProp;
    int64_t FormulasPropNum = 0;
    float RareProbability = 0;
    std::string RareProp, RarePropNum, RarePropWeight, UseGoodsIDs, UseGoodsCounts;
    int MakeTime = 0;
    std::string Remark;
    FIELDS(FormulasID, FormulasName, FormulasLevel, FormulasProp, FormulasPropNum, RareProbability, RareProp,
           RarePropNum, RarePropWeight, UseGoodsIDs, UseGoodsCounts, MakeTime, Remark)
};

class StaticFleetMaker : public KeyedTable<"FleetMaker", &Static_FleetMaker_t::FormulasID> {
  public:
    const Static_FleetMaker_t* GetFleetMaker(std::string_view formulasID) const { return Find(formulasID); }
    // The last one first.
    std::vector<const Static_FleetMaker_t*> GetFleetMakerList() const { return {mRows.rbegin(), mRows.rend()}; }
    const auto& GetAllDatas() const { return mDatas; }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticFleetMaker> FleetMaker;
}
