#pragma once
// A table whose rows have a price: goods ids in one column, their counts in another. Both are cut into their parts
// once, since the red dots of the screens ask for them all the time.

#include "Table.h"
#include "core/Utils/Parse.h"

template <TableName kName, auto KeyField, auto Ids, auto Counts>
class PricedTable : public KeyedTable<kName, KeyField> {
    using Base = KeyedTable<kName, KeyField>;
    using KeyArgument = typename OrderedMap<typename Base::Key, typename Base::Row>::Key;

  public:
    // Null when there is no such row.
    const std::vector<std::string>* GetCostPropIds(KeyArgument key) const {
        auto* price = mPrices.Find(key);
        return price ? &price->ids : nullptr;
    }
    const std::vector<int64_t>* GetCostPropCounts(KeyArgument key) const {
        auto* price = mPrices.Find(key);
        return price ? &price->counts : nullptr;
    }

  protected:
    void Derive() override {
        mPrices.clear();
        for (auto* row : this->mRows)
            mPrices.Add(row->*KeyField,
                        {Utils::ParseStrings(row->*Ids, ';'), Utils::ParseLongStrings(row->*Counts, ';')});
    }

  private:
    struct Price {
        std::vector<std::string> ids;
        std::vector<int64_t> counts;
    };
    OrderedMap<typename Base::Key, Price> mPrices;
};
