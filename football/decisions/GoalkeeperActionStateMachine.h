#pragma once

#include <memory>

#include "football/animation/GoalkeeperAnimationCommand.h"
#include "football/match/PlayerCommand.h"

namespace football {

class GoalkeeperHumanoid;

enum class GoalkeeperActionType : int32_t { None, Positioning, Save, CaughtBall, Collect };

constexpr auto EnumNames(GoalkeeperActionType) {
  using enum GoalkeeperActionType;
  return std::to_array<base::EnumName<GoalkeeperActionType>>({{None, "GoalkeeperDoNothingAction"},
                                                              {Positioning, "GoalkeeperPositioningAction"},
                                                              {Save, "GoalkeeperSaveAction"},
                                                              {CaughtBall, "GoalkeeperCaughtBallAction"},
                                                              {Collect, "GoalkeeperCollectAction"}});
}

// What a goalkeeper is doing, and the animation that does it.
struct GoalkeeperActionContext {
  GoalkeeperActionType currentAction = GoalkeeperActionType::None;
  PlayerCommand currentCommand;
  std::shared_ptr<DravelGoalkeeperAnimationCommand> currentDravelCommand;  // none before his first tick

  void VisitFields(StateFields& fields);
};

// Chooses what a goalkeeper does. He stands where he should until he saves or collects. A dive that has begun can't be
// interrupted, and neither can he who holds the ball: what became of the ball ends both.
class GoalkeeperActionStateMachine {
 public:
  explicit GoalkeeperActionStateMachine(GoalkeeperHumanoid& humanoid) : humanoid(humanoid) {}

  void Tick(const PlayerCommandQueue& inputQueue, GoalkeeperActionContext& context);
  void TransitionToAction(GoalkeeperActionContext& context, GoalkeeperActionType newAction);
  void OnDribble(GoalkeeperActionContext& context);  // somebody touched the ball that he wants to collect

 private:
  bool TryCommand(const PlayerCommand& command, GoalkeeperActionContext& context);
  bool CanBeInterrupted(GoalkeeperActionType newAction, const GoalkeeperActionContext& context) const;
  bool Apply(GoalkeeperActionType action, const PlayerCommand& command, GoalkeeperActionContext& context);
  bool ApplyDive(const PlayerCommand& command, GoalkeeperActionContext& context);
  bool ApplyCollect(const PlayerCommand& command, GoalkeeperActionContext& context);
  bool ApplyPositioning(const PlayerCommand& command, GoalkeeperActionContext& context);
  GoalkeeperStance StanceForBall() const;

  GoalkeeperHumanoid& humanoid;
};

}  // namespace football
