#pragma once

#include "backend/game/AccountStore.h"

namespace backend {

// All moments that an account stores come by so many milliseconds earlier.
void MoveBack(Account& account, int64_t by);

// Somebody may have set the device's date since the account was last used. That gives nobody time and takes none: all
// goes on as it was. Call it before anything else looks at the time. Tells whether it was so.
//
// Where the device was switched on anew meanwhile, the date was wrong if it is earlier than before, or later by more
// than anybody is away, as when a clock with an empty battery is set: the season would be over. Who really was away for
// so long can't be told from that, and finds everything as he has left it.
bool MendMoments(Account& account, int64_t now);

// The same for accounts from before anybody mended them, of which only the rounds tell. Once, when they are read.
void MendRounds(Account& account, int64_t now);

}  // namespace backend
