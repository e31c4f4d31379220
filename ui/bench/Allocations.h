#pragma once

#include <cstddef>

size_t Allocations();  // how many were made since the start
