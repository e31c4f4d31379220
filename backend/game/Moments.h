#pragma once

#include "backend/game/AccountStore.h"

namespace backend {

// All moments that an account stores come by so many milliseconds earlier.
void MoveBack(Account& account, int64_t by);

// The device's date may have jumped since the account was last used: then no time has passed. Call it before anything
// else looks at the time. Tells whether it was so.
// - It went back: whatever began or ends since then would stand still until it is that late again.
// - It came forward again, or by more than anybody is away, as when a clock with an empty battery is set: the season
//   would be over. Who really was away for so long can't be told from that, and finds everything as he has left it.
bool MendMoments(Account& account, int64_t now);

// The same for accounts from before anybody mended them, of which only the rounds tell. Once, when they are read.
void MendRounds(Account& account, int64_t now);

}  // namespace backend
