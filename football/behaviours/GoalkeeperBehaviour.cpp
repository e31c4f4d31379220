/*
 * Gives the goalkeeper up to three commands in turn: a dive, a collect and a place to stand. The
 * dive needs a ball that nobody has and the collect an opponent who has it, while the place is
 * worked out each time, whatever came before. A dive is considered when a new touch is seen and
 * the ball's path, straight or simulated, ends near the goal. The time of the last touch dealt
 * with is kept in the resolver state, so that one touch isn't solved twice.
 */
#include "football/behaviours/GoalkeeperBehaviour.h"

#include "football/ai/AIDifficulty.h"
#include "football/ai/AISystem.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ball/BallController.h"
#include "football/ball/PhysicalBall.h"
#include "football/decisions/GoalkeeperSolvers.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/match/PitchDeploymentData.h"

namespace football {
namespace {

// Metres.
constexpr float StepOutDistance = 1;
// For a penalty he stays almost on his line.
constexpr float StepOutDistanceForPenalty = 0.1f;
constexpr float OffsettingFastSpeedThreshold = 8;
constexpr float NearGoal = 5;

constexpr int32_t LookAheadTicks = 300;

}  // namespace

void GoalkeeperBehaviour::HandleGoalkeeping(PlayerCommandQueue& queue) {
  if (!player.IsGoalkeeper()) return;
  TryGoalkeeperSave(queue);
  TryGoalkeeperCollect(queue);
  TryGoalkeeperPositioning(queue);
}

void GoalkeeperBehaviour::TryGoalkeeperSave(PlayerCommandQueue& queue) {
  FootballMatchContext& match = MatchContext();
  // Returning here leaves the touch unmarked, so it is looked at once the ball is free.
  if (match.PlayerWithBall()) return;
  const BaseFootballPlayer* lastTouch = match.GetFootballPlayer(match.eventHub->GetLastPlayerToTouchTheBall());
  if (!lastTouch) return;
  const float touchTime = lastTouch->AIPlayer()->GetLastTouchTime_ms();
  ProtoHumanoid& humanoid = player.Humanoid();
  // A touch while he dives waits until he is up again: it may be a rebound.
  if (touchTime <= resolverState.lastGoalkeeperSaveSolveMs || humanoid.IsDiving()) return;
  if (IsBallHeadingForMyGoal()) {
    queue.Add(humanoid.GoalkeeperDiveAPI()->SolveDive(match.CurrentTime(), *match.goalkeeperSaveDecision,
                                                      Team().AiDifficulty().gkOVR));
  }
  // Marked even when the ball goes elsewhere, so a later change of its path counts only with a new
  // touch.
  resolverState.lastGoalkeeperSaveSolveMs = touchTime;
}

void GoalkeeperBehaviour::TryGoalkeeperCollect(PlayerCommandQueue& queue) {
  FootballMatchContext& match = MatchContext();
  const football::FootballPlayer* attacker = match.PlayerWithBall();
  const FootballActionType action = match.pitchDeploymentData->actionType;
  // At set pieces he doesn't come out for the ball.
  const bool isOpenPlay = action == FootballActionType::Scenario || action == FootballActionType::FreePlay;
  if (!attacker || !isOpenPlay || attacker->GetTeamID() == player.GetTeamID() || !resolverState.needsCollectResolve)
    return;
  // It is the attacker's distance from the goal that counts, not his distance from the goalkeeper.
  if (Distance(attacker->Position(), Team().MyGoalPosition()) < ProxyAiSettings().gkMinDistanceForCollectIntercept)
    queue.Add(player.Humanoid().GoalkeeperCollectAPI()->SolveCollect(match.CurrentTime(), SpeedCategory::Run));
}

void GoalkeeperBehaviour::TryGoalkeeperPositioning(PlayerCommandQueue& queue) {
  if (auto command = CalculatePositioningCommand()) queue.Add(std::move(*command));
}

bool GoalkeeperBehaviour::IsBallHeadingForMyGoal() const {
  const auto crossing = FindBallCrossing();
  return crossing && std::abs(*crossing) <= MatchContext().pitchDescription.GoalFrameHalfWidth() + 1;
}

std::optional<float> GoalkeeperBehaviour::FindBallCrossing() const {
  const FootballMatchContext& match = MatchContext();
  // His own half of the pitch tells which goal line is meant, so this holds only while he stands
  // on the side that he guards.
  const float goalLine = match.pitchDescription.sizeX / 2 * (player.Position().x < 0 ? -1 : 1);
  const Vector3 ball = match.ballController->GetPosition();
  const Vector3 velocity = match.ballController->GetVelocity();
  const Vector3 toGoal = Vector3{goalLine, 0, 0} - ball;
  // This near, a straight line will do: 3 m before the line at 10 m/s, with z at 1 and 2 m/s
  // sideways, the ball crosses at 1 + 0.3 * 2 = 1.6. A ball moving away gives a negative time, one
  // moving along the line none that is finite; neither crosses.
  if (Get2D(toGoal).Length() < NearGoal) {
    const float time = toGoal.x / velocity.x;
    return time >= 0 && std::isfinite(time) ? std::optional(ball.z + time * velocity.z) : std::nullopt;
  }
  if (Dot(velocity, toGoal) < 0) return std::nullopt;
  // The flight is stepped on a copy, which leaves the ball of the match where it is.
  PhysicalBall flight;
  match.ballController->PhysicalBall().CloneInto(flight);
  for (int32_t tick = 0; tick < LookAheadTicks; ++tick) {
    flight.Step();
    // The first step beyond the line counts, without going back to the exact crossing. A ball that
    // isn't there within LookAheadTicks steps doesn't cross at all.
    if (const Vector3 then = flight.CurrentBallState().position; std::abs(then.x) > std::abs(goalLine)) return then.z;
  }
  return std::nullopt;
}

// On the way from the ball to the middle of the goal, as far out as the nearer post and a step more.
std::optional<PlayerCommand> GoalkeeperBehaviour::CalculatePositioningCommand() const {
  FootballMatchContext& match = MatchContext();
  const Vector3 goal = Get2D(Team().MyGoalPosition());
  const Vector3 ball = Get2D(match.ballController->GetPosition());
  const Vector3 way = (goal - ball).Normalized();
  // With the ball on the middle of the goal there is no way to stand on, and he gets no command.
  if (way == Vector3()) return std::nullopt;
  // The way has length 1, so its z is 0 for a ball straight ahead and 1 for one on the goal line.
  // With a half width of 3.5 m and the ball at 45 degrees this is 2.5 m, and he stands 3.5 m from
  // the middle of the goal.
  const float postBesideTheMiddle = std::abs(way.z) * match.pitchDescription.GoalFrameHalfWidth();
  const bool isPenalty = match.pitchDeploymentData->actionType == FootballActionType::Penalty;
  const float stepOut = isPenalty ? StepOutDistanceForPenalty : StepOutDistance;
  Vector3 target = goal - way * (postBesideTheMiddle + stepOut);
  const float atThePost = match.pitchDescription.GoalFrameHalfWidth();  // when the ball is beside the goal
  // There the step out would take him a metre past the post; the clamp holds him at it.
  target.z = std::clamp(target.z, goal.z - atThePost, goal.z + atThePost);

  PlayerCommand command = PlayerCommand::New(match);
  command.desiredFunctionType = e_FunctionType::MoveToPointMovement;
  command.desiredPoint = target;
  const bool isFar = Distance(player.Position(), target) > OffsettingFastSpeedThreshold;
  command.desiredSpeedCategory = isFar ? SpeedCategory::Sprint : SpeedCategory::Run;
  command.useDesiredLookAt = true;
  command.desiredLookAt = ball;
  return command;
}

}  // namespace football
