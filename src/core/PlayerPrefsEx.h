#pragma once
// Everything the game keeps on the device between two runs: small settings and whole objects, by key. What is set is
// on the disk when the call returns. If the disk fails, the game plays on with the new value, and Save tries again.

#include "core/helpers/SerializeHelper.h"
#include "engine/store/Store.h"

namespace PlayerPrefsEx {

// Where the files lie. It still holds when the game ends and starts again in one process.
void SetFolder(const std::string& folder);
// Before anything is read. Throws a StoreFailure.
void Open();
// Where a damaged save file was put, or "". Each is told of once: the player should know.
std::string TakeDamagedCopy();
// Forgets the key, and keeps the old files under other names.
void StartAnew(const std::string& key);
// A second store, of texts, with keys of its own. Early versions of the game kept whole objects there.
Store& PreferenceStore();

int GetInt(const std::string& key, int defaultValue);
void SetInt(const std::string& key, int value);
void SetIntLater(const std::string& key, int value);  // on the disk by the next Save
float GetFloat(const std::string& key, float defaultValue);
void SetFloat(const std::string& key, float value);
std::string GetString(const std::string& key, const std::string& defaultValue);
void SetString(const std::string& key, const std::string& value);

bool HasKey(const std::string& key);
bool IsSaved(const std::string& key);  // false: the disk doesn't have its latest value
void DeleteKey(const std::string& key);
void DeleteAll();
std::vector<std::string> Keys();
// Writes what was set for later or could not be saved when it was set. Throws a StoreFailure while that fails.
void Save();
void MergeLog();

std::optional<Stored> Find(const std::string& key);
bool Put(const std::string& key, const Stored& value);  // false: not saved yet
bool PutTogether(const Store::Changes& changes);
std::string LegacyText(const std::string& key);

template <class T>
inline constexpr bool kPlain = std::is_same_v<T, int> || std::is_same_v<T, float> || std::is_same_v<T, std::string>;

template <class T>
T Take(const std::string& key, const Stored& stored) {
    if (auto* value = std::get_if<T>(&stored)) return *value;
    throw std::runtime_error("the value saved as " + key + " is of another kind");
}

template <class T>
bool SetObject(const std::string& key, const T& obj) {
    if constexpr (kPlain<T>)
        return Put(key, obj);
    else
        return Put(key, StoredObject{engine::Save(obj)});
}

template <class T>
Loaded<T> GetObject(const std::string& key) {
    if (auto stored = Find(key)) {
        if constexpr (kPlain<T>)
            return Take<T>(key, *stored);
        else
            return Load<T>(Take<StoredObject>(key, *stored).text);
    }
    std::string legacy = LegacyText(key);
    if (legacy.empty()) return {};
    auto object = SerializeHelper::BinaryDeSerilalizeByString<T>(legacy);
    if constexpr (!std::is_same_v<Loaded<T>, T>)
        if (!object) throw std::runtime_error("存档反序列化失败");
    return object;
}

}  // namespace PlayerPrefsEx
