#pragma once
// What the screens of the trials share.

#include <string>

#include "Prelude.h"
#include "StaticData/StaticDungeon.h"

namespace engine {
class Button;
class Text;
}  // namespace engine

// Into the fight, if there is an entry left.
void StartTrial(int dungeonID);
// For developers: as if all its stages had been reached.
void PassTrial(int dungeonID, const Action<>& passed);
// What is left of today's entries, "1/2". Without a limit the object around the text hides.
void ShowEntries(Text& text, DungeonsType kind);
// The button into such a trial. Once the entries are used up it says when it goes on.
void ShowWayIn(Button& button, DungeonsType kind);
// "Clear '<name>' to unlock"; the name is in the player's language.
std::string UnlockedBy(const std::string& name);
// "5-10", from a table's two numbers; "0-0" without them.
template <class Number, class F>
std::string FromTo(const std::vector<Number>& numbers, F&& write) {
    bool isThere = numbers.size() >= 2;
    return fmt::format("{}-{}", write(isThere ? numbers[0] : 0), write(isThere ? numbers[1] : 0));
}
