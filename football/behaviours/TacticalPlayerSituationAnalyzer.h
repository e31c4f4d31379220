#pragma once

#include "football/match/Vectors.h"

namespace football {

class Player;
class Team;

// Says what it is worth to have a team-mate on the ball at some place, from 0 to 1.
class TacticalPlayerSituationAnalyzer {
 public:
  explicit TacticalPlayerSituationAnalyzer(Team& team) : team(team) {}

  float Evaluate(const Player& targetPlayer, Vector3 targetPosition, bool isConsideringOneTouchPass);
  float CalculateCommonSenseValue(const Player& targetPlayer, Vector3 targetPosition);
  float EvaluateForwardRating(const Player& targetPlayer, Vector3 targetPosition);
  float EvaluatePassDistributionBias(const Player& targetPlayer, Vector3 targetPosition);

 private:
  Team& team;
};

}  // namespace football
