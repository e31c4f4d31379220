#pragma once

#include <cstdint>

// How often this thread has allocated memory since its start. Programs that ask have Allocations.cpp among their
// sources, which takes the place of the language's operators. Under sanitizers nothing is counted.
int64_t Allocations();
