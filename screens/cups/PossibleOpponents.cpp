#include "screens/cups/PossibleOpponents.h"

#include <algorithm>

#include "model/matches/MatchWrapper.h"
#include "wire/messages/Users.h"

namespace screens {

std::string PossibleOpponents(const std::vector<std::shared_ptr<const model::CupRoundWrapper>>& rounds,
                              const model::CupTieWrapper& nextTie) {
  const auto next = std::ranges::find(rounds, nextTie.roundIndex, [](const auto& round) { return round->roundIndex; });
  if (next == rounds.end() || next == rounds.begin() || !nextTie.firstLeg) return "";
  const auto place = std::ranges::find(next[0]->ties, nextTie.tieId, [](const auto& tie) { return tie->tieId; });
  const auto& [home, away] = std::tie(nextTie.firstLeg->homeParticipant, nextTie.firstLeg->awayParticipant);
  const auto deciding = size_t(2 * (place - next[0]->ties.begin()) + (home ? 1 : 0));
  const auto& ties = next[-1]->ties;
  if ((home && away) || deciding >= ties.size() || !ties[deciding]->firstLeg) return "";
  const auto& match = *ties[deciding]->firstLeg;
  if (!match.homeParticipant || !match.awayParticipant) return "";
  return match.homeParticipant->clubInfo->Name + " / " + match.awayParticipant->clubInfo->Name;
}

}  // namespace screens
