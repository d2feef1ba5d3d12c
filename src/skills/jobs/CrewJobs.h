#pragma once
// All that a sailor of the player's ship can do on deck.

#include <memory>

class BattleCrewObjectData;
class BattleExecution;

namespace CrewJobs {

// The most urgent job that nobody does yet, or null.
std::shared_ptr<BattleExecution> Choose(BattleCrewObjectData& crew);

}  // namespace CrewJobs
