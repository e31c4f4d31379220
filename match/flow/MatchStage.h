#pragma once

#include <cstdint>

namespace match {

// Where a match of the club stands, from its request to its claimed rewards. The device keeps it (KeptMatch), so the
// game may die anywhere. Beside each stage stands what the user's next login does with a match that it finds there.
//
//   Requested -> Ready -> Begun -> Over -> Rewarded -> Claimed
//        |         |
//        +---------+-> CalledOff -> None
//
// Matches without a competition are kept from Over on: nobody misses one that wasn't played. Devices store the numbers.
enum class MatchStage : int32_t {
  None = 0,       // nothing: the server doesn't know of it
  CalledOff = 1,  // calls it off again: the server may not have heard of it, and would count it as lost
  Requested = 2,  // calls it off, so that the user may begin it anew
  Ready = 3,      // calls it off: nobody has seen a chance of it yet
  Begun = 4,      // nothing: it is lost, and the recap says why. If the game was waiting for the connection: as Over
  Over = 5,       // reports its result, and shows what it has brought
  Rewarded = 6,   // the same as Over: the server counts a match once, and answers the same again
  Claimed = 7,    // nothing: the user has what it has brought
};

}  // namespace match
