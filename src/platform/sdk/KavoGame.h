#pragma once
// The publisher's SDK, as far as the game calls it directly.

namespace KavoGame {

// The player is in the game, or has left it.
void gameActive(bool isActive);

}  // namespace KavoGame
