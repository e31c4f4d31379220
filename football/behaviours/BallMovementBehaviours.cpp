/*
 * Turns the state of the ball into a running command in three ways: straight to a ball that is the
 * player's own, to a meeting point with a ball still to be won, or to the goal side of the
 * opponent in possession. Unless forced, each TryMovement first checks that its case applies, and
 * leaves the command alone when it declines. The first way takes only the speed from the input.
 * The other two compute an AutoMovement, whose bias says how far it replaces the input in
 * MixManualAndAutoMovement.
 */
#include "football/behaviours/BallMovementBehaviours.h"

#include <numbers>

#include "football/ai/Team.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/diagnostics/DebugInfo.h"
#include "football/diagnostics/MovementDiagnosticsReporter.h"
#include "football/match/FootballPlayer.h"

namespace football {

using GFUtil::Curve;
using GFUtil::NormalizedClamp;

// --- His ball --------------------------------------------------------------------------------------------------------

bool GoForTheBallBaseMovementBehaviour::TryMovement(const InputVelocity& input, PlayerCommand& command,
                                                    bool forceMovement) {
  const bool isHisBall = player.IsMatchDesignatedPlayer() || (HasBestPossession() && player.IsTeamDesignatedPlayer());
  if (!forceMovement && !isHisBall) return false;
  command = CreateBallControlMovementCommand(input.inputVelocityFloat);
  MovementLogData().ballControlMovementCommand = command;
  return true;
}

PlayerCommand GoForTheBallBaseMovementBehaviour::CreateBallControlMovementCommand(float desiredVelocity) const {
  constexpr float Beyond = 1;  // metres; nobody follows a ball that is out into the boards
  const Vector3 ball = PitchDescription::ClampToPitch(Get2D(MentalImage().GetBallPrediction(330)), Beyond);
  const Vector3 toBall = ball - player.Position();
  const float distance = toBall.Length();
  // At his feet it doesn't turn him any more.
  const float turn = distance < 0.4f ? std::sqrt(NormalizedClamp(distance, 0.2f, 0.4f)) : 1;
  const Vector3 ahead = player.GetDirection();
  // Between 0.2 and 0.4 metres the present direction fades into the one to the ball: at 0.3 metres
  // turn is about 0.71. Where the two cancel out, or the ball is right on him, the fallback keeps
  // him going as he was.
  const Vector3 direction = GetNormalized(ahead * (1 - turn) + GetNormalized(toBall, ahead) * turn, ahead);

  float velocity = GFConsts::distanceToVelocityMultiplier * distance;
  // From 4 up, the wished speed can raise the pace but not lower it, and by 8 at most: at 5, a
  // wish of 20 gives 13, and a wish of 3 leaves 5. Below 4 distance alone decides, so that he
  // doesn't overrun a near ball.
  if (velocity >= 4) {
    velocity = std::max(velocity, std::min(desiredVelocity, velocity + 8));
    const float below = GFUtil::RangeVelocity(velocity);
    // The pull towards the value of RangeVelocity is uneven: a tenth of the way when it is lower,
    // nine tenths when it is higher. So he rather arrives too fast than too slow.
    if (below < velocity) velocity = 0.1f * below + 0.9f * velocity;
    const float above = GFUtil::RangeVelocity(velocity);
    if (above > velocity) velocity = 0.9f * above + 0.1f * velocity;
  }

  // A side effect in spite of the const: the player keeps this time beyond the command.
  player.SetDesiredTimeToBall(player.GetTimeNeededToGetToBall_ms());
  PlayerCommand command = NewMovement();
  command.desiredDirection = direction;
  command.desiredSpeedCategory = GFUtil::FloatToEnumVelocity(velocity);
  command.desiredLookAt = player.Position() + direction * TickDuration_ms;
  return command;
}

// --- Anybody's ball --------------------------------------------------------------------------------------------------

bool TryToGetToTheBallBaseMovementBehaviour::TryMovement(const InputVelocity& input, PlayerCommand& command,
                                                         bool forceMovement) {
  if (!forceMovement && !NotInBestPossessionShouldGoForTheBall()) return false;
  command = MixManualAndAutoMovement(input, CalculateMovementToBall(input));
  return true;
}

AutoMovement TryToGetToTheBallBaseMovementBehaviour::CalculateMovementToBall(const InputVelocity& input) const {
  const bool isContested = player.GetManMarkingId().IsValid() || player.PossessionAmount() <= 0.8f;
  // Only a player with a man to mark and a possession amount of at least 1.1 can take his time; an
  // amount of 0.8 or less always means haste.
  const bool hasHaste = !isContested || player.PossessionAmount() < 1.1f;
  const GetToBallResult way = GetToBallMovement(input.inputDirection, input.InputSpeedCategory(), hasHaste);
  player.SetDesiredTimeToBall(way.timeToBall);

  float bias = 1;
  if (isContested) {
    const float lastTouch = player.GetLastTouchBias(2000);
    const float turn = std::abs(GetAngle2D(way.direction, input.inputDirection)) / std::numbers::pi_v<float>;
    const bool isNear = lastTouch > 0.01f && player.GetTimeNeededToGetToBall_ms() < 1700;
    // A contested ball steers him only if he touched it lately and can reach it within 1.7
    // seconds; otherwise the input rules alone. The more the way departs from the input, the
    // weaker the pull: at a right angle with a last touch of 0.5 it is about 0.87 * 0.76 = 0.66.
    bias = isNear ? std::sqrt(0.5f + 0.5f * (1 - base::Clamp01(turn))) * std::pow(lastTouch, 0.4f) : 0;
  }
  return {.movement = way.direction * GFUtil::EnumToFloatVelocity(way.speed),
          .lookAtDirection = (way.lookAt - player.Position()).Normalized(),
          .autoBias = bias};
}

// --- The opponents' ball ---------------------------------------------------------------------------------------------

bool ApproachAndMirrorBaseMovementBehaviour::TryMovement(const InputVelocity& input, PlayerCommand& command,
                                                         bool forceMovement) {
  // Leaves the player to the race for the ball whenever that behaviour would accept him, so that
  // unforced the two never both apply.
  if (!forceMovement && (!player.IsTeamDesignatedPlayer() || NotInBestPossessionShouldGoForTheBall())) return false;
  const AutoMovement movement = ApproachAndMirrorIfNeeded(input.inputDirection, forceMovement);
  football::MovementLogData& log = MovementLogData();
  log.shouldApproachAndMirror = movement.autoBias > 0.1f;
  log.approachAndMirrorBias = movement.autoBias;
  command = MixManualAndAutoMovement(input, movement);
  // Has to follow the mixing, which builds a new command and would drop the defensive flag.
  ApplyJockeyLogic(command);
  return true;
}

AutoMovement ApproachAndMirrorBaseMovementBehaviour::ApproachAndMirrorIfNeeded(Vector3 inputDirection,
                                                                               bool forceMirroring) const {
  const Vector3 position = player.Position();
  const Vector3 goal = Team().MyGoalPosition();
  const Player& carrier = OpponentPossessionPlayer();
  const PlayerImage image = MentalImage().GetPlayerImage(carrier.Id());
  const Vector3 then = image.position + image.movement * 0.2f + image.movement.Normalized() * 0.6f;
  const Vector3 toGoal = (goal - then).Normalized();

  // This point serves only to judge how far he is from a good place; the one he runs to is
  // computed below. The bias fades with the distance to it, over 15 metres.
  const Vector3 approach = then + toGoal * 4.5f;
  const float away = Curve(NormalizedClamp(Distance(position, approach), 0, 15), 0.7f);
  const float fallsBack = NormalizedClamp(Dot(inputDirection, Team().GetSideVector()), -1, 1);
  const float bias = (1 - (forceMirroring ? 0 : 0.2f * fallsBack)) * base::Clamp01((1 - away) * 1.5f);
  if (bias <= 0 && !forceMirroring) return {};

  const float distance = Distance(position, then);
  // The target closes in on the carrier as he does: from 10 metres away it lies 8 metres on the
  // goal side, from 5 metres only 4.
  const Vector3 target = then + toGoal * distance * 0.8f;
  const SpeedCategory carrierSpeed = carrier.Humanoid().GetDesiredSpeedCategory();
  const float near = 1 - Curve(NormalizedClamp(distance, 0, 7), 0.7f);
  // Copying starts within 7 metres and soon prevails, as the power lifts a near of 0.5 to 0.76. A
  // carrier who stops gives nothing to copy, so then he just approaches.
  const float mirror = carrierSpeed == SpeedCategory::Stop ? 0 : std::pow(near, 0.4f);
  football::MovementLogData& log = MovementLogData();
  log.apprachHuntTarget = target;
  if (FootballPlayerDebugInfo* info = FootballPlayer().debugInfo) info->focusPoint = target;
  log.approachAndMirrorMarkingBias = mirror;

  const Vector3 approachDirection = (target - position).Normalized();
  const float approachSpeed = std::min(GFConsts::distanceToVelocityMultiplier * Distance(target, position), 7.0f);
  const Vector3 direction =
      (approachDirection * (1 - mirror) + GetOpponentMovementDirection(carrier) * mirror).Normalized();
  // With a mirror of 0.76, an approach speed of 5 and a carrier at 3, this gives 1.2 + 2.28 =
  // 3.48.
  const float speed = (1 - mirror) * approachSpeed + mirror * GFUtil::EnumToFloatVelocity(carrierSpeed);
  return {.movement = direction * std::clamp(speed, 0.0f, 7.0f),
          .lookAtDirection = (Get2D(MentalImage().GetBallPrediction(40)) - position).Normalized(),
          .autoBias = forceMirroring ? 1 : bias};
}

Vector3 ApproachAndMirrorBaseMovementBehaviour::GetOpponentMovementDirection(const Player& opponent) const {
  // The next touch shows better where the carrier is heading than his command does, but one less
  // than 0.05 seconds away, or past, is too close to give a direction.
  const NextContactAnimationInfo contact = opponent.FootballPlayer().GetNextContactAnimation();
  if (contact.IsValid() && contact.time > MatchContext().CurrentTime().time + 0.05f)
    return (contact.position - opponent.Position()).Normalized();
  return opponent.Humanoid().CurrentCommand().desiredDirection;
}

}  // namespace football
