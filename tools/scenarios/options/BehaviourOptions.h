#pragma once

#include "tools/scenarios/ScriptedAIOption.h"

// Options that leave a scripted player to the engine's AI, in whole or in part. AIOptionBuilder makes them.
namespace football {

struct PlayerCommand;

class IdleCommandScriptedAIOption final : public ScriptedAIOption {
 public:
  IdleCommandScriptedAIOption(float durationSeconds, const PlayerStatsModel& statsModel)
      : ScriptedAIOption(durationSeconds, statsModel) {}
  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;
};

// He plays as the AI would, but does nothing that the filter doesn't let through.
class FullAiBehaviour final : public ScriptedAIOption {
 public:
  using Filter = bool (*)(const PlayerCommand& command);

  FullAiBehaviour(float durationSeconds, const PlayerStatsModel& statsModel, Filter filter = nullptr)
      : ScriptedAIOption(durationSeconds, statsModel), filter(filter) {}
  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;

 private:
  const Filter filter;  // none: he does all
};

// Goes where his place in the team's plan is, with his eyes on the ball.
class MoveByStrategyAIOptions final : public ScriptedAIOption {
 public:
  MoveByStrategyAIOptions(float durationSeconds, const PlayerStatsModel& statsModel)
      : ScriptedAIOption(durationSeconds, statsModel) {}
  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;
};

// Closes the player on the ball down and does as he does, also where he wouldn't by himself if that is forced.
class MoveByApproachAndMirror final : public ScriptedAIOption {
 public:
  MoveByApproachAndMirror(float durationSeconds, const PlayerStatsModel& statsModel, bool forceMovement)
      : ScriptedAIOption(durationSeconds, statsModel), forceMovement(forceMovement) {}
  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;

 private:
  const bool forceMovement;
};

// Runs behind the opponents' line as soon as that is worth while.
class AttackingRunAIOption final : public ScriptedAIOption {
 public:
  AttackingRunAIOption(float durationSeconds, const PlayerStatsModel& statsModel)
      : ScriptedAIOption(durationSeconds, statsModel) {}
  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) override;
};

}  // namespace football
