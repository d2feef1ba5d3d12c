#pragma once
// Tasks advance by events. Code that does something a task may count reports it here once; this decides what it
// means for the main task, the seven-day challenge and the tasks of the fleet.

#include <span>

#include "StaticData/FleetShipKind.h"
#include "StaticData/StaticTask.h"

namespace GameFunction {

// What the condition names depends on the type: a prop, a cabin, a formula; "-1" is nothing in particular. With 0 times
// tasks that measure how things stand take the present state, and those that count stay as they are.
void ExecTaskEvent(TaskType taskType, int64_t times = 1, const std::string& condition = "-1");

// Tasks that ask for a number of fleet ships of one kind, at the level that each names.
struct FleetShipTask {
    TaskType taskType;
    FleetShipKind shipKind;
    int childShipKind = -1;  // -1: any
};
std::span<const FleetShipTask> GetFleetShipTasks();
const FleetShipTask* FindFleetShipTask(TaskType taskType);  // null for all other types
void ExecFleetTask(TaskType taskType, FleetShipKind shipKind, int childShipKind);

// Whether a task of that day of the challenge waits to be claimed.
bool IsChallengeDayRed(int day);

int GetFleetTechShipAllTechnologyTotalLevel();
int GetFleetTecLevel(std::string_view tecID);
int GetFleetSupervisorLevel(int fleetSlotID);

}  // namespace GameFunction
