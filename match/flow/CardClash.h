#pragma once

#include <map>

#include "match/clash/VodaRarezedaSimulationExecutor.h"
#include "match/data/MatchData.h"
#include "match/scenarios/MatchDataHelper.h"

namespace model {
class PlayerDataWrapper;
}

namespace match {

// Before a match its planned highlights get the chances that its clashes will give to each side, so that what screens
// tell of them comes true.
void PlanChances(const MatchData& match);

// The card clashes of one match, and what they make of its highlights. It uses the teams that SetUpClashTeams has put
// up.
//
//   CardClash clash(matchData);
//   const ClashSequence& next = clash.GenerateNext();           // until it is asked again
//   clash.Decide(highlight, {0.8f, 0.5f});                      // the ball has come close to the right goal
//   clash.Winner();                                             // begins it with the ball
class CardClash {
 public:
  explicit CardClash(const MatchData& match);  // which must outlive it

  const ClashSequence& GenerateNext();
  const ClashSequence& Sequence() const { return *sequence; }  // only after the first one

  // Whoever has the ball now attacks in the highlight, from the scenario that begins nearest to it. The place counts
  // from 0 to 1: along the pitch, on which the user plays to the right, and across it from the far touch line.
  void Decide(Highlight& highlight, Vector2 ball);

  bool HomeWon() const { return Sequence().HomeAttacksNext(); }
  // Who has the ball after the last clash.
  const VodaRarezeda::PlayerData& Carrier() const;
  std::shared_ptr<model::PlayerDataWrapper> Winner() const;  // the same one as his squad knows him, or null

 private:
  MatchDataHelper::Scenarios& ScenariosLeft();
  SquadFormation FormationOf(bool isHome) const;

  const MatchData& match;
  VodaRarezedaSimulationExecutor executor;
  int32_t generated = 0;
  const ClashSequence* sequence = nullptr;
  std::map<HighlightDifficulty, MatchDataHelper::Scenarios> scenarios;  // each is played once, as long as they last
};

}  // namespace match
