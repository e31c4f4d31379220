#pragma once

#include <memory>
#include <vector>

#include "wire/messages/Shop.h"

namespace Communication::world {

// All that the shop sells for tokens, and for how many. Packs get better with the user's division.
std::shared_ptr<ShopData> Shop(int32_t division);
std::vector<std::shared_ptr<ShopOffer>> PackOffers(int32_t division);

}  // namespace Communication::world
