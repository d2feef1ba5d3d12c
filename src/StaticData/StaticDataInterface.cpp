#include "StaticDataInterface.h"

#include "AllTables.h"

namespace StaticDataInterface {

void Init() {
    EachTable([](auto& table) { table.Init(); });
    LogInfo("Common Static Data Init");
}

void ClearCacheData() { Task->ClearCacheData(); }

}  // namespace StaticDataInterface
