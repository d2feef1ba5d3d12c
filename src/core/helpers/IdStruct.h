#pragma once
// The parts of an id that IdGenerater::GenerateId made.

#include "Prelude.h"

struct IdStruct {
    uint32_t Time;    // the upper 30 bits: seconds since 1970
    uint16_t Value;   // 16 bits: which id of that second
    int32_t Process;  // the lower 18 bits

    IdStruct(int32_t process, uint32_t time, uint16_t value) : Time(time), Value(value), Process(process) {}
    explicit IdStruct(int64_t id)
        : Time(uint32_t(uint64_t(id) >> 34)), Value(uint16_t(id >> 18)), Process(int32_t(id & 0x3FFFF)) {}

    int64_t ToLong() const { return int64_t(uint32_t(Process) | uint64_t(Value) << 18 | uint64_t(Time) << 34); }
    std::string ToString() const { return fmt::format("process: {}, time: {}, value: {}", Process, Time, Value); }
};
