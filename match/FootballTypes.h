#pragma once

#include "football/match/PlayerId.h"
#include "football/match/Vectors.h"

// What this room speaks of all the time and the engine has defined.
namespace match {

using football::PlayerId;
using football::Vector2;
using football::Vector3;

}  // namespace match
