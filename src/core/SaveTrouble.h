#pragma once
// What can go wrong with the save: what the player is told, and how they can go on.

#include "Prelude.h"
#include "engine/store/Store.h"

namespace SaveTrouble {

// Calls again once the player has done, or chosen, what may help. With `later` they can also leave it for now.
void Ask(const StoreFailure& failure, Action<> again, Action<> later = nullptr);
// Says where a damaged file was put. Calls back when the player has read it, or at once if there is none.
void TellOfDamage(Action<> read);

}  // namespace SaveTrouble
