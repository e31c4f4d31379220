#pragma once

#include <optional>

#include "football/decisions/PassInteractionAPI.h"
#include "football/decisions/ShootSolverAPI.h"
#include "tools/scenarios/options/MovementOptions.h"

// Options that act on the ball. They ask the player's own behaviours and solvers how it can be done, in each tick anew.
// AIOptionBuilder makes them.
namespace football {

// Runs with the ball, one way over the pitch. He looks there, unless he is told to look another way.
class DribbleScriptedAIOption final : public ScriptedAIOption {
 public:
  DribbleScriptedAIOption(const PlayerStatsModel& statsModel, Vector3 desiredDirection, SpeedCategory speedCategory,
                          float durationSeconds, std::optional<Vector3> lookAtDirection = {})
      : ScriptedAIOption(durationSeconds, statsModel),
        desiredDirection(desiredDirection),
        speedCategory(speedCategory),
        lookAtDirection(lookAtDirection) {}

  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;

 private:
  const Vector3 desiredDirection;
  const SpeedCategory speedCategory;
  const std::optional<Vector3> lookAtDirection;
};

// The same with and without the ball.
class DribbleOrMoveScriptedAIOption final : public ScriptedAIOption {
 public:
  DribbleOrMoveScriptedAIOption(const PlayerStatsModel& statsModel, Vector3 desiredDirection,
                                SpeedCategory speedCategory, float durationSeconds,
                                std::optional<Vector3> lookAtDirection = {})
      : ScriptedAIOption(durationSeconds, statsModel),
        movement(statsModel, desiredDirection, speedCategory, durationSeconds, false, lookAtDirection),
        dribble(statsModel, desiredDirection, speedCategory, durationSeconds, lookAtDirection) {}

  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;

 private:
  AbsoluteMovementScriptedAIOption movement;
  DribbleScriptedAIOption dribble;
};

// Around a point, as far from it as he is when he begins.
class DribbleInCircleAIOption final : public ScriptedAIOption {
 public:
  DribbleInCircleAIOption(Vector3 center, SpeedCategory speed, bool lookAtCenter, float durationSeconds,
                          const PlayerStatsModel& statsModel)
      : ScriptedAIOption(durationSeconds, statsModel), speed(speed), circleCenter(center), lookAtCenter(lookAtCenter) {}

  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;

 private:
  const SpeedCategory speed;
  const Vector3 circleCenter;
  const bool lookAtCenter;
};

class ShootingScriptedAIOption final : public ScriptedAIOption {
 public:
  ShootingScriptedAIOption(Vector3 targetPosition, float shootingPower, float durationSeconds,
                           const PlayerStatsModel& statsModel)
      : ScriptedAIOption(durationSeconds, statsModel), targetPosition(targetPosition), shootingPower(shootingPower) {}

  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;

 private:
  const Vector3 targetPosition;
  const float shootingPower;  // as an AIShootingIdea has it
};

class ShootingWithIdeaScriptedAIOption final : public ScriptedAIOption {
 public:
  ShootingWithIdeaScriptedAIOption(const AIShootingIdea& idea, bool forceShoot, float durationSeconds,
                                   const PlayerStatsModel& statsModel)
      : ScriptedAIOption(durationSeconds, statsModel), idea(idea), forceShoot(forceShoot) {}

  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;

 private:
  const AIShootingIdea idea;
  const bool forceShoot;
};

// Stands until he can pass to that player. A pass that must happen is judged.
class PassScriptedOption final : public ScriptedAIOption {
 public:
  PassScriptedOption(PlayerId passingPlayerId, PlayerId targetPlayerId, std::optional<PassType> passType,
                     float commandDuration, const PlayerStatsModel& stats, bool passMustHappen);

  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;

 private:
  const PlayerId targetPlayerId;
  const std::optional<PassType> passType;
};

// Passes, and runs on that way.
class PassAndMoveScriptedAIOption final : public ScriptedAIOption {
 public:
  PassAndMoveScriptedAIOption(PlayerId passingPlayerId, PlayerId targetPlayerId, std::optional<PassType> passType,
                              Vector3 desiredMovementAfterPass, SpeedCategory desiredSpeedAfterPass,
                              float commandDuration, const PlayerStatsModel& stats, bool passMustHappen);

  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;

 private:
  const PlayerId targetPlayerId;
  const std::optional<PassType> passType;
  const Vector3 desiredMovementAfterPass;
  const SpeedCategory desiredSpeedAfterPass;
};

// Gives the ball back with his first touch, if he can, and waits for it with his eyes on that player.
class PassTheBallBackAsapAIOption final : public ScriptedAIOption {
 public:
  PassTheBallBackAsapAIOption(PlayerId passingPlayerId, PlayerId targetPlayerId, float durationSeconds,
                              const PlayerStatsModel& statsModel);

  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;

 private:
  const PlayerId targetPlayerId;
};

// Steps into the pass that is on its way. Only a field player can.
class PassInteractionScriptedAIOption final : public ScriptedAIOption {
 public:
  PassInteractionScriptedAIOption(OpponentPassInteractionType interactionType, float durationSeconds,
                                  const PlayerStatsModel& statsModel)
      : ScriptedAIOption(durationSeconds, statsModel), interactionType(interactionType) {}

  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;

 private:
  const OpponentPassInteractionType interactionType;
};

// Takes the ball that comes, and runs on with it that way. A real trap is judged, a feigned one isn't.
class TrapScriptedAIOption final : public ScriptedAIOption {
 public:
  TrapScriptedAIOption(PlayerId playerId, Vector3 desiredDirection, SpeedCategory speedCategory, bool isFake,
                       float durationSeconds, const PlayerStatsModel& statsModel);

  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;

 private:
  const Vector3 desiredDirection;
  const SpeedCategory speedCategory;
};

}  // namespace football
