#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "base/Describe.h"

namespace backend {

// What the server remembers of a user's transfers, sponsors and purchases beyond what it tells him, and until when time
// has passed for him.
struct EconomyNotes {
  int64_t seenAt = 0;           // milliseconds since 1970, as all moments
  std::string deviceStart;      // the last one by then: see platform::DeviceStart
  int64_t deviceStartedAt = 0;  // by the date of then

  int64_t offeredPlayers = 0;                      // how many the market has offered him so far
  std::map<std::string, int32_t> resaleValues;     // of players whom he has bought there: percent of their worth
  int64_t sponsorDay = 0;                          // the day that his sponsor's deal has come to, since 1970
  std::vector<std::string> creditedPurchases;      // their transactions
  std::map<std::string, int64_t> soldOfferPieces;  // when he bought them, by their deal item ids
};

inline void Describe(base::Description<EconomyNotes>& type) {
  using Self = EconomyNotes;
  type.Name("EconomyNotes").Field<&Self::seenAt>("marketSeenAt").Field<&Self::offeredPlayers>("offeredPlayers");
  type.Field<&Self::resaleValues>("resaleValues").Field<&Self::deviceStart>("deviceStart");
  type.Field<&Self::deviceStartedAt>("deviceStartedAt");
  type.Field<&Self::sponsorDay>("sponsorDay").Field<&Self::creditedPurchases>("creditedPurchases");
  type.Field<&Self::soldOfferPieces>("soldOfferPieces");
}

}  // namespace backend
