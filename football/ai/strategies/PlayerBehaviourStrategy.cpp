/*
 * Keeps a marking order in the player's own state and works out how strongly he feels his team's
 * possession.
 */
#include "football/ai/strategies/PlayerBehaviourStrategy.h"

#include "football/ai/Team.h"
#include "football/ball/BallController.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"

namespace football {

void PlayerBehaviourStrategy::ForceDefensiveComponent(std::optional<float> minDistanceFromTheAttacker,
                                                      PlayerId forcedOpponent, std::optional<float> bias) {
  // Replaces the whole order, so what is left out also clears what an earlier call had set.
  player.State().forcedMarking = {minDistanceFromTheAttacker, forcedOpponent, bias};
}

float PlayerBehaviourStrategy::GetFadingTeamPossessionAmount() const {
  const Team& team = player.Team();
  const float fading = team.FadingTeamPossessionAmount();
  if (!player.IsTeamDesignatedPlayer()) return fading;
  const Vector3 ball = player.MatchContext().ballController->GetPredictedBallPosition(0.3f);
  const float away = GFUtil::NormalizedClamp(Distance(Get2D(ball), player.Position()), 2, 14);
  // Squaring favours the present near the ball: when away is 0.5, the fading amount counts for
  // only a quarter.
  return base::Lerp(team.TeamPossessionAmount(), fading, away * away);
}

}  // namespace football
