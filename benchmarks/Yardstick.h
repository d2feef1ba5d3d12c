#pragma once
// Every figure is printed beside what it may be at most, or beside the same work done the plain way.

#include <benchmark/benchmark.h>
#include <stdlib.h>

// What the game and the drawing library take is what counts, not the rasteriser that stands in for a graphics chip.
inline const int kNoRasteriser = setenv("GALLIUM_NOOP", "1", 0);

// In the benchmark's own unit of time.
inline void AtMost(benchmark::State& state, double time) { state.counters["at_most"] = time; }
