#pragma once

#include "base/Callback.h"
#include "model/market/AuctionPlayerWrapper.h"

namespace screens {

// Offers what the auction asks for next. The user is told when it wasn't accepted. Calls back in any case.
void PlaceBid(const model::AuctionStateWrapper& auction, base::Callback<void()> onAnswer);

}  // namespace screens
