#pragma once

#include "match/clash/ClashData.h"
#include "match/clash/HighlightDifficultyDecider.h"

namespace match {

// The card clash: before each highlight the players of both teams meet, card against card, until one side has brought
// the ball to where the highlight begins.
//
//   VodaRarezedaSimulationExecutor clash(homeOvr, awayOvr);
//   const ClashSequence& next = clash.GenerateNextClashSequenceHighlight(home, away).clashSequence;
//   highlight.isHomeAttacking = next.HomeAttacksNext();
//
// A match has eight highlights, and no more: half of them lean to either side, in any order.
class VodaRarezedaSimulationExecutor {
 public:
  static constexpr int32_t HighlightsOfEachSide = 4;

  VodaRarezedaSimulationExecutor(int32_t homeOvr, int32_t awayOvr);

  const VodaRarezeda::Highlight& GenerateNextClashSequenceHighlight(const VodaRarezeda::TeamData& home,
                                                                    const VodaRarezeda::TeamData& away);

  // A whole match at once, as the teams' ratings want it.
  static std::vector<VodaRarezeda::Highlight> GenerateHighlights(const VodaRarezeda::TeamData& home,
                                                                 const VodaRarezeda::TeamData& away);

 private:
  std::vector<VodaRarezeda::Highlight> highlights;
  int32_t currentHighlightIndex = 0;
  HighlightDifficultyDecider difficulties;
};

}  // namespace match
