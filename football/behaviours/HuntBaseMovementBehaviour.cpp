/*
 * Decides whether the player presses the opponent in possession, and how he runs. TryMovement
 * first asks whether he is one of the hunters, then works out the place to defend, and last
 * whether moving there is needed. Forcing the movement overrides both refusals, but the log keeps
 * what the checks said. The command is written only when the answer is true.
 */
#include "football/behaviours/HuntBaseMovementBehaviour.h"

#include <numbers>

#include "football/ai/AISystem.h"
#include "football/ai/Line.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/ZuTeamTactic.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/diagnostics/MovementDiagnosticsReporter.h"
#include "football/match/FootballPlayer.h"

namespace football {

bool HuntBaseMovementBehaviour::TryMovement(const InputVelocity&, PlayerCommand& command, bool forceMovement) {
  football::MovementLogData& log = MovementLogData();
  log.shouldHunt = ShouldPlayerHunt();
  if (!forceMovement && !log.shouldHunt) return false;
  const Vector3 defendPosition = GetDefendPosition(OpponentPossessionPlayer());
  // The first answer is kept and can only turn to no here, so a forced movement may run with
  // shouldHunt false.
  log.shouldHunt &= GFUtil::NeedDefendingMovement(float(Team().GetSide()), player.Position(), defendPosition);
  if (!forceMovement && !log.shouldHunt) return false;
  log.defendPosition = defendPosition;
  command = GetHuntingMovementCommand(defendPosition);
  return true;
}

bool HuntBaseMovementBehaviour::ShouldPlayerHunt() const {
  const Player& carrier = OpponentPossessionPlayer();
  if (AISystem().BestPossessionTeam() == &Team() || FootballPlayer().Staggered()) return false;
  // One who marks a man hunts nobody else.
  if (player.GetManMarkingId().IsValid() && player.GetManMarkingId() != carrier.Id()) return false;
  // Both are moved on a little, the carrier further: at 5 m/s he is taken 0.6 m ahead and the
  // hunter 0.2 m.
  const float distance =
      Distance(carrier.Position() + carrier.GetMovement() * 0.12f, player.Position() + player.GetMovement() * 0.04f);
  // Being in range doesn't decide by itself; it is passed on, and the rigging context gives the
  // answer.
  if (RiggingContext().ShouldPlayerSkipHunting(distance < GetHuntingRange())) return false;

  PlayerList hunters;
  Team().GetClosestPlayers(carrier.Position() + carrier.GetMovement() * 0.1f, hunters, Team().HuntingPlayersNum());
  // Even in range he hunts only as one of the nearest, as many as his team sends.
  return std::find(hunters.begin(), hunters.end(), &player) != hunters.end();
}

// Attackers and those who are tired hunt less far.
float HuntBaseMovementBehaviour::GetHuntingRange() const {
  const AIDifficulty& difficulty = Team().AiDifficulty();
  const float mindset =
      base::Clamp01(player.GetDynamicRoleMindset() + ZuTeamTactic::GetPressingMindsetAddition(difficulty));
  const float range = difficulty.maxHuntDistanceThreshold + ZuTeamTactic::GetPressingDistanceAddition(difficulty);
  const float rest = 1 - GFUtil::NormalizedClamp(player.GetAverageVelocity(10), 0, 7);
  const float freshness = rest * 0.5f + player.GetFatigueFactorInv() * 0.5f;
  // A threshold of 20 m, with a mindset of 0.5, an average velocity of 3.5 and a fatigue factor of
  // 1, gives 20 * 0.75 * 0.75 = 11.25 m before the team's scaler.
  return range * (1 - 0.5f * mindset) * freshness * Team().ZonalPressHuntingDistanceScaler();
}

// The point of the opponent's way to the goal that is as far from both of them.
Vector3 HuntBaseMovementBehaviour::GetDefendPosition(const Player& opponent) const {
  // Without the ball at his feet, the opponent is met where he will touch it next, or else where
  // he stands.
  if (!opponent.HasBall()) {
    const NextContactAnimationInfo contact = opponent.FootballPlayer().GetNextContactAnimation();
    return contact.IsValid() ? contact.position : opponent.Position();
  }
  const Vector3 front = opponent.Position() + opponent.GetDirection();
  const Vector3 position = player.Position();
  const Vector3 middle = (position + front) / 2;
  // Each point of this line is equally far from both. With the opponent's front 20 m from the
  // goal, and the hunter 10 m along that way and 4 m beside it, the lines cross 5.8 m along.
  const ai::Line bisector = {middle, middle + GetRotated2D(position - middle, std::numbers::pi_v<float> / 2)};
  const ai::Line toGoal = {front, Team().MyGoalPosition()};
  float along = 0;
  toGoal.GetIntersectionPoint(bisector, along);
  // A crossing behind the opponent becomes the point in front of him, one beyond the goal the goal
  // itself.
  return toGoal.GetPointOnLine(base::Clamp01(along));
}

PlayerCommand HuntBaseMovementBehaviour::GetHuntingMovementCommand(Vector3 defendPosition) const {
  const Player& carrier = OpponentPossessionPlayer();
  const SpeedCategory carrierSpeed = carrier.Humanoid().GetDesiredSpeedCategory();
  const Vector3 goal = Team().MyGoalPosition();
  const bool isOvertaken = Distance(player.Position(), goal) > Distance(carrier.Position(), goal);
  const bool isUrgent = player.HasBall() || (isOvertaken && carrierSpeed != SpeedCategory::Stop);
  // He goes at least as fast as the carrier means to, even if less would get him there.
  const SpeedCategory speed =
      std::max(GFUtil::FloatToEnumVelocity(player.GetVelocityTo(defendPosition, isUrgent)), carrierSpeed);

  auto* body = dynamic_cast<football::FootballPlayer*>(&FootballPlayer());
  // The generator is told the speed but not the place, so the defend position then counts through
  // the speed alone. The other search runs with haste: it takes the earliest ball he can reach and
  // uses the direction mainly for where he looks.
  const GetToBallResult way =
      ProxyAiSettings().useGetToBallSolver && body
          ? base::Deref(MatchContext().footballerCommandGenerator).GetToBallMovement(*body, speed)
          : GetToBallMovement((defendPosition - player.Position()).Normalized(), speed, true);
  PlayerCommand command = NewMovement();
  command.desiredDirection = way.direction;
  command.desiredSpeedCategory = way.speed;
  command.useDesiredLookAt = true;
  command.desiredLookAt = way.lookAt;
  return command;
}

}  // namespace football
