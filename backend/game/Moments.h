#pragma once

#include "backend/game/AccountStore.h"

namespace backend {

// All moments that an account stores come by so many milliseconds earlier.
void MoveBack(Account& account, int64_t by);

// The device's date was ahead when the account was last used, and is right again: whatever began or ends since then
// would stand still until that date. Call it before anything else looks at the time. Tells whether it was so.
bool MendMoments(Account& account, int64_t now);

// The same for accounts from before anybody mended them, which know only their rounds. Once, when they are read.
void MendRounds(Account& account, int64_t now);

}  // namespace backend
