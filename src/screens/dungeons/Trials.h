#pragma once
// What the screens of the trials share.

#include <string>

#include "Prelude.h"

// Into the fight, if there is an entry left.
void StartTrial(int dungeonID);
// For developers: as if all its stages had been reached.
void PassTrial(int dungeonID, const Action<>& passed);
// "Clear <name> to unlock".
std::string UnlockedBy(const std::string& name);
// "5-10", from a table's two numbers; "0-0" without them.
template <class Number, class F>
std::string FromTo(const std::vector<Number>& numbers, F&& write) {
    bool isThere = numbers.size() >= 2;
    return fmt::format("{}-{}", write(isThere ? numbers[0] : 0), write(isThere ? numbers[1] : 0));
}
