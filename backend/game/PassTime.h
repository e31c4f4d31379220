#pragma once

#include "backend/game/Requests.h"

namespace backend {

// Everything that time does to a user's account: players rest, rounds and days end, auctions go on, packs get ready.
// Goes before whatever else happens to him, so nothing else has to look at the clock first. The user hears what
// has changed.
void PassTime(const Turn& turn);

// The same when he logs in: his recaps tell what he has missed.
void PassTimeAway(const Turn& turn, const Caller& caller);

}  // namespace backend
