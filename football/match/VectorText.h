#pragma once

#include <string>

#include "football/match/Vectors.h"

namespace football {

std::string ToText(Vector3 value);  // "(1, 0.5, -3.21)", to the last digit that counts
std::string ToFixed(Vector3 value, int decimals);

}  // namespace football
