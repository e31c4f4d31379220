#pragma once

#include <memory>

#include "football/match/PlayerId.h"

namespace football {

class FEStateCollector;
class ProtoHumanoid;
struct FootballMatchContext;

// The decision layer of a match: a humanoid for everybody who plays, a Humanoid for field players and a
// GoalkeeperHumanoid for goalkeepers. In each tick all of them are asked what they want before the first one moves.
// One who fails goes on as he did, and his error is counted by the match's guard.
class DecisionSystem {
 public:
  // Enters the context. There are bodies for all who play, but nobody is bound to his yet.
  DecisionSystem(FootballMatchContext& matchContext, FEStateCollector& collector);
  ~DecisionSystem();

  ProtoHumanoid* GetHumanoid(PlayerId player) const { return humanoids[player].get(); }  // none where nobody plays
  void Process();

 private:
  FootballMatchContext& matchContext;
  PerPlayer<std::unique_ptr<ProtoHumanoid>> humanoids;
};

}  // namespace football
