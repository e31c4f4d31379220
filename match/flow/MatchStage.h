#pragma once

#include <cstdint>

namespace match {

// Where a match of the club stands, from its request to its claimed rewards. The device keeps it (KeptMatch), so the
// game may die anywhere; beside each stage stands what the user's next login makes of a match that it finds there.
//
//   Requested -> Ready -> Begun -> Over -> Rewarded -> Claimed
//        |         |
//        +---------+-> CalledOff -> None
//
// Matches without a competition are kept from Over on: nobody misses one that wasn't played. Devices store the numbers.
enum class MatchStage : int32_t {
  None = 0,       // the server doesn't know of it
  CalledOff = 1,  // calls it off again: the server may not have heard of it, and would count it as lost
  Requested = 2,  // calls it off, and the user may begin it anew
  Ready = 3,      // likewise, until its first chance
  Begun = 4,      // nothing: it is lost, and the recap says why. If the game was waiting for the connection: as Over
  Over = 5,       // reports its result, and shows what it has brought
  Rewarded = 6,   // likewise: he hasn't claimed it, and the server answers the same again
  Claimed = 7,    // nothing is left to do
};

}  // namespace match
