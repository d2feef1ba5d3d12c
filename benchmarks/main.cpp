#include <benchmark/benchmark.h>
#include <stdlib.h>

int main(int count, char** arguments) {
    // Without a graphics chip the processor would paint, and little else could be seen in the figures.
    setenv("GALLIUM_NOOP", "1", true);
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
    benchmark::RunSpecifiedBenchmarks();
}
