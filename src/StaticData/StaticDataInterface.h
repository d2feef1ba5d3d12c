#pragma once
// The configuration tables, read once while the game starts. Each holder's header names it here:
// StaticDataInterface::Chapter->GetChapter(3).

namespace StaticDataInterface {

// Reads every table. A table with faults ends it with a TableError.
void Init();
// The language has changed.
void ClearCacheData();

}  // namespace StaticDataInterface
