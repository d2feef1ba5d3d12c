/*
 * Keeps values by key in two store files of one folder. The typed getters read the save store
 * through Find, and the setters write to it through Put and Change, while LegacyText reads the
 * preference store. SetFolder must come before anything else, since the first use of Stores opens
 * both files.
 */
#include "PlayerPrefsEx.h"

namespace PlayerPrefsEx {

namespace {

// Belongs to the process, not to one run of the game.
std::string& Folder() {
    static std::string folder;
    return folder;
}

std::string FilePath(const char* name) {
    // With an empty folder the path would be "/save.db", at the root of the file system.
    if (Folder().empty()) throw std::logic_error("nobody has said where the game is saved");
    return Folder() + "/" + name;
}

struct Stores : Singleton<Stores> {
    Stores() { Open(); }
    void Open() {
        // On a second call emplace ends the old store before it makes the new one.
        save.emplace(FilePath("save.db"));
        preferences.emplace(FilePath("preferences.db"));
    }
    std::optional<Store> save, preferences;
};

template <class T>
T Get(const std::string& key, const T& defaultValue) {
    auto stored = Find(key);
    // The default stands in only for a key that is missing. A value of another kind makes Take
    // throw, such as a text read by GetInt.
    return stored ? Take<T>(key, *stored) : defaultValue;
}

// Changing a value doesn't fail with the disk: Save tries again, and then the player is told.
template <class F>
bool Change(F change) {
    // Only a StoreFailure is turned into false; other exceptions go on to the caller.
    try {
        change(*Stores::Instance().save);
        return true;
    } catch (const StoreFailure& failure) {
        LogWarning(failure.what());
        return false;
    }
}

}  // namespace

void SetFolder(const std::string& folder) {
    Folder() = folder;
    // Stores that are open already move to the new folder; otherwise the first access opens them
    // there.
    if (Stores::Exists()) Stores::Instance().Open();
}
void Open() {
    Stores::Instance().save->Open();
    PreferenceStore().Open();
}
std::string TakeDamagedCopy() {
    // Both stores are asked, and the path from the save store goes first.
    std::string save = Stores::Instance().save->TakeDamagedCopy(), preferences = PreferenceStore().TakeDamagedCopy();
    return save.empty() ? preferences : save;
}
void StartAnew(const std::string& key) {
    // The old files are kept aside before the key is deleted, so they still hold it. The key must
    // leave both stores, or GetObject would find the old object again through LegacyText. Nothing
    // here goes through Change, so a StoreFailure reaches the caller.
    for (auto* store : {&*Stores::Instance().save, &PreferenceStore()}) {
        store->KeepAside();
        store->TakeDamagedCopy();
        store->Delete(key);
        store->Save();
    }
}
Store& PreferenceStore() { return *Stores::Instance().preferences; }

// The type of the default chooses the kind that is read, so a number set by SetInt can't be read
// by GetFloat.
int GetInt(const std::string& key, int defaultValue) { return Get(key, defaultValue); }
void SetInt(const std::string& key, int value) { Put(key, value); }
void SetIntLater(const std::string& key, int value) {
    Change([&](Store& save) { save.SetLater(key, value); });
}
float GetFloat(const std::string& key, float defaultValue) { return Get(key, defaultValue); }
void SetFloat(const std::string& key, float value) { Put(key, value); }
std::string GetString(const std::string& key, const std::string& defaultValue) { return Get(key, defaultValue); }
void SetString(const std::string& key, const std::string& value) { Put(key, value); }

bool HasKey(const std::string& key) { return Find(key).has_value(); }
bool IsSaved(const std::string& key) { return Stores::Instance().save->IsSaved(key); }
void DeleteKey(const std::string& key) {
    Change([&](Store& save) { save.Delete(key); });
}
void DeleteAll() {
    // Both files go, since GetObject falls back on the preference store for keys that the save
    // lacks.
    Stores::Instance().save->DeleteFile();
    Stores::Instance().preferences->DeleteFile();
}
std::vector<std::string> Keys() { return Stores::Instance().save->Keys(); }
void Save() { Stores::Instance().save->Save(); }
void MergeLog() { Stores::Instance().save->MergeLog(); }

std::optional<Stored> Find(const std::string& key) { return Stores::Instance().save->Get(key); }
bool Put(const std::string& key, const Stored& value) {
    return Change([&](Store& save) { save.Set(key, value); });
}
bool PutTogether(const Store::Changes& changes) {
    return Change([&](Store& save) { save.Set(changes); });
}
std::string LegacyText(const std::string& key) {
    auto stored = PreferenceStore().Get(key);
    // Empty means that there is no old object, and GetObject then answers with an empty result.
    return stored ? Take<std::string>(key, *stored) : "";
}

}  // namespace PlayerPrefsEx
