#pragma once
// How far the player is with one task.

#include "Prelude.h"

enum class TaskStatus { None, Pending, Completed, Received };
ENUM_NAMES(TaskStatus, None, Pending, Completed, Received)

struct TaskInfo {
    std::string taskID;
    int64_t times = 0;
    TaskStatus taskStatus = TaskStatus::None;
    FIELDS(taskID, times, taskStatus)
};
