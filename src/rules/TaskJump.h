#pragma once
// The button beside a task that leads to where the task is done.

#include "Prelude.h"

namespace GameFunction {

// Answers 0 when it has jumped, mostly once the screen is open, and 10 when there is nowhere to go, as when the feature
// is still locked. Some jumps answer nothing.
void TaskJump(const std::string& taskID, const Action<int>& callBack);

}  // namespace GameFunction
