#pragma once
// What the crew list was opened for, its parameter "Type".

#include "Prelude.h"

enum class EntryType { None, Normal, Cabin, Task, Fleet_Hero, Fleet_Ship };
ENUM_NAMES(EntryType, None, Normal, Cabin, Task, Fleet_Hero, Fleet_Ship)
