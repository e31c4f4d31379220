/*
 * Gives a goalkeeper the interface that humanoids share, answered from a single action context.
 * The state machine writes that context, the queries below read it, and the body plays its
 * animation command. The object is built without a body, and OnInitialized has to supply one
 * before anything that needs it is called.
 */
#pragma once

#include "football/decisions/GoalkeeperActionStateMachine.h"
#include "football/decisions/ProtoHumanoid.h"

namespace football {

class FEStateCollector;
class Goalkeeper;
struct BallBlockedEvent;
struct DribbleEvent;

// Decides for a goalkeeper: asks his controller what it wants, and hands the animation of what he does on to his body.
class GoalkeeperHumanoid final : public ProtoHumanoid {
 public:
  GoalkeeperHumanoid(FootballMatchContext& matchContext, PlayerId registrationId, FEStateCollector& collector);
  // Defined in the .cpp, where the solvers are complete types; the unique_ptrs need that to delete
  // them.
  ~GoalkeeperHumanoid() override;

  void OnInitialized(football::Goalkeeper& value);  // he has a body
  football::Goalkeeper& Goalkeeper() const;         // throws before that
  GoalkeeperActionType CurrentGoalkeeperAction() const { return context.currentAction; }

  const PlayerCommand& CurrentCommand() const override { return context.currentCommand; }
  // What he does is told by CurrentGoalkeeperAction, which has an enum of its own.
  PlayerActionType CurrentActionType() const override { return PlayerActionType::None; }
  football::GoalkeeperDiveAPI* GoalkeeperDiveAPI() const override { return goalkeeperDiveAPI.get(); }
  football::GoalkeeperCollectAPI* GoalkeeperCollectAPI() const override { return goalkeeperCollectAPI.get(); }
  bool IsCollecting() const override { return context.currentAction == GoalkeeperActionType::Collect; }
  bool IsDiving() const override { return context.currentAction == GoalkeeperActionType::Save; }
  SpeedCategory GetDesiredSpeedCategory() const override { return SpeedCategory::Stop; }

  void RequestAICommands() override;
  void ApplyAnimationCommands() override;

 private:
  void OnBallBlocked(const BallBlockedEvent& event);
  void OnDribble(const DribbleEvent& event);
  void OnBallDeflected();
  void OnBallCaught();
  void OnBallMissed();

  // Not owned, and null until OnInitialized.
  football::Goalkeeper* goalkeeper = nullptr;
  GoalkeeperActionContext context;
  GoalkeeperActionStateMachine actionStateMachine{*this};
  // The type is qualified because the method of the same name hides it inside the class.
  std::unique_ptr<football::GoalkeeperDiveAPI> goalkeeperDiveAPI;
  std::unique_ptr<football::GoalkeeperCollectAPI> goalkeeperCollectAPI;
};

}  // namespace football
