#pragma once

#include <memory>
#include <vector>

#include "wire/messages/Packs.h"
#include "wire/messages/SeasonDeals.h"
#include "wire/messages/Training.h"

namespace Communication {
struct SponsorDeal;
}

namespace Communication::world {

// What the featured players of a season cost, and what comes with them.
std::vector<std::shared_ptr<SeasonDeal>> SeasonDeals(const std::vector<std::shared_ptr<RiggedPlayer>>& stars);

std::vector<std::shared_ptr<SponsorDeal>> Sponsors();

constexpr double ChanceInDeals = 0.5;  // that a purchase brings one of the things that it may bring

// What special offers bring, for which one pays in the store. Both ratings are above that of the user's eleven when the
// season began. The offers' tags say how many times their price that is worth, and have to be right for every club.
constexpr int32_t StrikerEdge = 6;
constexpr int32_t TeamEdge = 4;
constexpr int32_t StrikerXp = int32_t(TrainingXp::TrainingXpAmount::Xp5000);
constexpr int64_t StrikerTokens = 1'100;
constexpr int64_t ChestTokens = 750;

}  // namespace Communication::world
