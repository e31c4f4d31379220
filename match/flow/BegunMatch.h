#pragma once

#include <string>

namespace match {

// Keeps on the device which match of a competition the user has begun last. Whoever finds it among those that he missed
// has left it before its end.
struct BegunMatch {
  static void Remember(const std::string& matchId);
  static std::string Id();  // empty before the first one
};

}  // namespace match
