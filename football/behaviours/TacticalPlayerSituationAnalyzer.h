#pragma once

#include "football/ai/AIDifficulty.h"
#include "football/match/Vectors.h"

namespace football {

class Player;
class Team;

// Says what it is worth to have a team-mate on the ball at some place, from 0 to 1: how much room he has there, how
// near the goal is, and whether his manager wants the ball to go there.
class TacticalPlayerSituationAnalyzer {
 public:
  enum class Flank : int32_t { Left, Right };

  explicit TacticalPlayerSituationAnalyzer(Team& team) : team(team) {}

  float Evaluate(const Player& targetPlayer, Vector3 targetPosition, bool isConsideringOneTouchPass);
  float CalculateCommonSenseValue(const Player& targetPlayer, Vector3 targetPosition);  // without the manager
  // Its factors: how much room he has ahead and around him, and how near the goal is.
  float EvaluateFactorForwardSpace(const Player& targetPlayer, Vector3 targetPosition) const;
  float EvaluateFactorFreeSpaceAroundTargetPosition(const Player& targetPlayer, Vector3 targetPosition) const;
  float EvaluateForwardRating(Vector3 targetPosition);
  // What the kind of pass that gets the ball there adds to the idea, where only good ideas are to be favoured.
  float EvaluatePassDistributionBias(const Player& targetPlayer, Vector3 targetPosition);

  // The middle is a third of the pitch. Flanks are those of a team that looks at the opponents' goal.
  static bool IsPlayerOnTheMiddle(const Player& player);
  static bool IsPlayerOnTheFlank(Flank flank, const Player& player);

 private:
  float EvaluateFreeSpace(const Player& targetPlayer, Vector3 targetPosition, Vector3 focus, float radius) const;
  float EvaluateOneOnOneSituation(const Player& targetPlayer) const;
  float EvaluateFocusPassingFactor(FocusPassing focusPassing, Vector3 targetPosition) const;
  float EvaluatePassingStyleFactor(PassingStyle style, const Player& targetPlayer, Vector3 targetPosition) const;
  float ShiftByPassDistribution(float rating, const Player& targetPlayer, Vector3 targetPosition) const;
  const PassingConfig& GetPassingConfig() const;

  Team& team;
};

}  // namespace football
