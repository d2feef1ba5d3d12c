#pragma once
// A store of small values that are forgotten at the end of the game's day. What else begins anew each day is reset by
// UserModelDay.cpp, not here. The day ends at midnight in UTC+8, by the time that can be trusted.

#include <optional>

#include "CustomBehaviour.h"

class ReflashDataManager : public CustomBehaviour, public SingleComponent<ReflashDataManager> {
  public:
    void Created() override;
    // Reads what is saved; from now on the day is checked every minute.
    void Init();
    void CkeckReflash();
    void ResetData();
    void SaveData();

    // What nobody has set today is none, false or 0.
    std::optional<std::string> GetString(const std::string& key) const;
    void SetString(const std::string& key, const std::string& value);
    bool GetBool(const std::string& key) const { return GetString(key) == "1"; }
    void SetBool(const std::string& key, bool value) { SetString(key, value ? "1" : "0"); }
    int GetInt(const std::string& key) const;
    void SetInt(const std::string& key, int value) { SetString(key, std::to_string(value)); }

  private:
    OrderedMap<std::string, std::string> datas;
};
