#pragma once
// The parts of an id that IdGenerater::GenerateInstanceId made.

#include "Prelude.h"

struct InstanceIdStruct {
    uint64_t Value;   // the upper 46 bits: a running number
    int32_t Process;  // the lower 18 bits

    InstanceIdStruct(int32_t process, uint64_t value) : Value(value), Process(process) {}
    explicit InstanceIdStruct(int64_t id) : Value(uint64_t(id) >> 18), Process(int32_t(id & 0x3FFFF)) {}

    int64_t ToLong() const { return int64_t(uint32_t(Process) | Value << 18); }
    std::string ToString() const { return fmt::format("process: {}, value: {}", Process, Value); }
};
