#pragma once

#include "model/market/AuctionPlayerWrapper.h"

namespace screens {

// Offers what the auction asks for next. The user is told when it wasn't accepted.
void PlaceBid(const model::AuctionStateWrapper& auction);

}  // namespace screens
