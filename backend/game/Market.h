#pragma once

#include "backend/game/Requests.h"

namespace backend {

// What happens on the transfer market by itself: rivals bid, auctions and sales end, the list is renewed.
void AdvanceMarket(const Turn& turn);

// Of players who left the squad in another way.
void ForgetFailedSales(Account& account);

}  // namespace backend
