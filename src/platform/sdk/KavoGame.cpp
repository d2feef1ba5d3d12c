#include "KavoGame.h"

#include "game.h"

namespace KavoGame {

void gameActive(bool isActive) { LogInfo(fmt::format("KavoGame: gameActive {}", isActive)); }

}  // namespace KavoGame
