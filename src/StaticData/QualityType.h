#pragma once
// How good a thing is: 100 is the best, 107 the plainest.

#include "Prelude.h"

enum class QualityType { Q100 = 100, Q101, Q102, Q103, Q104, Q105, Q106, Q107 };
ENUM_NAMES(QualityType, Q100, Q101, Q102, Q103, Q104, Q105, Q106, Q107)
