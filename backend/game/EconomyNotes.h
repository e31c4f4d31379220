#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "base/Describe.h"
#include "world/Calendar.h"

namespace backend {

// What the server remembers of a user's transfers, sponsors and purchases beyond what it tells him.
struct EconomyNotes {
  int64_t marketSeenAt = 0;  // until then rivals have bid; milliseconds since 1970
  // At least a day, as the date may have been ahead before he came.
  int64_t longestAbsence = Communication::world::Day;
  int64_t dateWentBackBy = 0;                      // as long as it may come forward again; milliseconds
  int64_t dateWentBackAt = 0;                      // milliseconds since 1970
  int64_t offeredPlayers = 0;                      // how many the market has offered him so far
  std::map<std::string, int32_t> resaleValues;     // of players whom he has bought there: percent of their worth
  int64_t sponsorDay = 0;                          // the day that his sponsor's deal has come to, since 1970
  std::vector<std::string> creditedPurchases;      // their transactions
  std::map<std::string, int64_t> soldOfferPieces;  // when he bought them, by their deal item ids
};

inline void Describe(base::Description<EconomyNotes>& type) {
  using Self = EconomyNotes;
  type.Name("EconomyNotes").Field<&Self::marketSeenAt>("marketSeenAt").Field<&Self::offeredPlayers>("offeredPlayers");
  type.Field<&Self::resaleValues>("resaleValues").Field<&Self::longestAbsence>("longestAbsence");
  type.Field<&Self::dateWentBackBy>("dateWentBackBy").Field<&Self::dateWentBackAt>("dateWentBackAt");
  type.Field<&Self::sponsorDay>("sponsorDay").Field<&Self::creditedPurchases>("creditedPurchases");
  type.Field<&Self::soldOfferPieces>("soldOfferPieces");
}

}  // namespace backend
