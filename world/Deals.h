#pragma once

#include <memory>
#include <vector>

#include "wire/messages/Packs.h"
#include "wire/messages/SeasonDeals.h"
#include "wire/messages/Sponsors.h"

namespace Communication::world {

// What the featured players of a season cost, and what comes with them.
std::vector<std::shared_ptr<SeasonDeal>> SeasonDeals(const std::vector<std::shared_ptr<RiggedPlayer>>& stars);

std::vector<std::shared_ptr<SponsorDeal>> Sponsors();

}  // namespace Communication::world
