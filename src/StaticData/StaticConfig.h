#pragma once
// Single values that belong to no table of their own, by name. A value is read as what its reader needs. Without one
// the answer is 0, "" or an empty list; one that is another kind of thing throws a BadNumber.

#include "Table.h"
#include "core/Utils/Parse.h"
#include "core/Utils/StrictNumber.h"

struct Static_Config_t {
    std::string Key;
    std::string Value;  // a list has ';' between its values
    std::string Description;
    FIELDS(Key, Value, Description)
};

class StaticConfig : public KeyedTable<"Config", &Static_Config_t::Key> {
  public:
    std::string GetDataById(std::string_view id) const { return std::string(Text(id)); }
    int GetIntDataById(std::string_view id) const { return Number<int>(id); }
    int64_t GetLongDataById(std::string_view id) const { return Number<int64_t>(id); }
    float GetFloatDataById(std::string_view id) const { return Number<float>(id); }
    std::vector<int> GetIntArrayDataById(std::string_view id) const { return Utils::StrictNumbers<int>(Text(id), ';'); }
    std::vector<int64_t> GetLongArrayDataById(std::string_view id) const {
        return Utils::StrictNumbers<int64_t>(Text(id), ';');
    }
    std::vector<float> GetFloatArrayDataById(std::string_view id) const {
        return Utils::StrictNumbers<float>(Text(id), ';');
    }
    std::vector<std::string> GetStringArrayDataById(std::string_view id) const {
        return Utils::ParseStrings(Text(id), ';');
    }

  private:
    std::string_view Text(std::string_view id) const { return Find(id) ? Find(id)->Value : std::string_view(); }
    template <class T>
    T Number(std::string_view id) const {
        return Text(id).empty() ? 0 : Utils::StrictNumber<T>(Text(id));
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticConfig> Configs;
}
