#pragma once

#include "wire/messages/Login.h"

namespace Communication {

// A complete account, as a server sends it at login: a club in the middle of a season, with something in every corner
// of the game. New users of the local server begin with it, and tests and benchmarks use it.
//
// The same for the same time; all that expires does so after `now`, which is in milliseconds since 1970.
std::shared_ptr<CleanLoginResponse> SampleAccount(int64_t now);

}  // namespace Communication
