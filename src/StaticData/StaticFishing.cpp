#include "StaticFishing.h"

#include "core/ResourceManager.h"

// The same for all test groups.
std::string StaticFishing::ReadText() const { return ResourceManager::LoadResourceEditText("CSV/Fishing.csv"); }
