#pragma once

#include <memory>
#include <vector>

#include "wire/messages/Packs.h"
#include "wire/messages/Players.h"

namespace Communication::world {

// Featured players are so much better than all that the user has, within limits.
constexpr int32_t StarEdge = 3;
constexpr int32_t LowestStar = 78;
constexpr int32_t HighestStar = 99;

std::shared_ptr<RiggedPlayer> Star(const char* firstName, const char* lastName, int32_t nationality,
                                   PositionOnPitch position, const char* head, int32_t ovr = LowestStar);

// The featured players of a season, the striker first. Who has all others is given the last one.
std::vector<std::shared_ptr<RiggedPlayer>> Stars();
std::vector<std::shared_ptr<RiggedPlayer>> StarsOfSeason(int32_t season, int32_t ovr);  // others each time

}  // namespace Communication::world
