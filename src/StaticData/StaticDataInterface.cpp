/*
 * Gives each table type T one shared instance, reads all tables in Init, and passes a language
 * change on to Task.
 */
#include "StaticDataInterface.h"

#include "AllTables.h"

namespace StaticDataInterface {

template <class T>
T& Holder<T>::operator*() const {
    // Held is a separate type for each T, so every table type gets its own singleton.
    struct Held : Singleton<Held> {
        T holder;
    };
    return Held::Instance().holder;
}

void Init() {
    EachTable([](auto& table) { table.Init(); });
    LogInfo("Common Static Data Init");
}

void ClearCacheData() { Task->ClearCacheData(); }

}  // namespace StaticDataInterface
