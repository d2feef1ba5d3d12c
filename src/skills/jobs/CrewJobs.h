#pragma once
// All that a sailor can do on deck.

#include <memory>

class BattleCrewObjectData;
class BattleExecution;
class BattleFleetCrewObjectData;

namespace CrewJobs {

// The most urgent job that nobody does yet, or null.
std::shared_ptr<BattleExecution> Choose(BattleCrewObjectData& crew);
std::shared_ptr<BattleExecution> ChooseOnFleet(BattleFleetCrewObjectData& crew);
std::shared_ptr<BattleExecution> Laziness(BattleFleetCrewObjectData& crew);

}  // namespace CrewJobs
