#pragma once
// Time props shorten a timer, each by so many seconds.

#include "Prelude.h"

namespace ApiHelper {

// Takes as many as are still needed, at most those offered, and hands their time to skip. Answers how many it took.
int64_t SkipTime(int64_t needed, int64_t offered, const std::function<void(int64_t seconds)>& skip);

}  // namespace ApiHelper
