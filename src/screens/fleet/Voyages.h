#pragma once
// What the map, the scout's panel and the transports' have in common.

#include <cstdint>

namespace Voyages {

// Which island the scouts have found at that place of the map; null: none.
const int* FindLand(int place);
// Whether a ship sails to the island at that place already.
bool IsTaken(int place);
// A place whose island no ship sails to; -1: none.
int FreePlace();
// How much of the time is over, 0 to 1.
inline float Progress(int64_t left, int64_t whole) { return whole > 0 ? 1 - float(left) / float(whole) : 1; }
// Unloads a ship that is back, and shows what she has brought.
void End(int slotId);

}  // namespace Voyages
