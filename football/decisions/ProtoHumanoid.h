#pragma once

#include "football/match/PlayerCommand.h"
#include "football/match/PlayerId.h"

namespace football {

class DribbleSolverAPI;
class GoalkeeperCollectAPI;
class GoalkeeperDiveAPI;
class PassInteractionAPI;
class PassSolverAPI;
class ShootSolverAPI;
class TackleSolverAPI;

enum class PlayerActionType : int32_t { None, Pass, Shoot, Movement, Trap, Tackle, TackleReact };

constexpr auto EnumNames(PlayerActionType) {
  using enum PlayerActionType;
  return std::to_array<base::EnumName<PlayerActionType>>({{None, "None"},
                                                          {Pass, "Pass"},
                                                          {Shoot, "Shoot"},
                                                          {Movement, "Movement"},
                                                          {Trap, "Trap"},
                                                          {Tackle, "Tackle"},
                                                          {TackleReact, "TackleReact"}});
}

// Turns what a player's controller wants into what his body does. There is one for each player who thinks.
class ProtoHumanoid {
 public:
  ProtoHumanoid(FootballMatchContext& context, PlayerId registrationId)
      : matchContext(context), commandQueue(context), registrationId(registrationId) {}
  virtual ~ProtoHumanoid() = default;
  ProtoHumanoid(const ProtoHumanoid&) = delete;
  ProtoHumanoid& operator=(const ProtoHumanoid&) = delete;

  FootballMatchContext& MatchContext() const { return matchContext; }
  const PlayerCommandQueue& CommandQueue() const { return commandQueue; }
  PlayerId RegistrationId() const { return registrationId; }

  virtual const PlayerCommand& CurrentCommand() const = 0;
  virtual PlayerActionType CurrentActionType() const = 0;  // None without an action

  // What finds out whether and how something can be done. Each is none for those who never do it: the first five for
  // goalkeepers, the last two for the others.
  virtual football::PassSolverAPI* PassSolverAPI() const { return nullptr; }
  virtual football::ShootSolverAPI* ShootSolverAPI() const { return nullptr; }
  virtual football::TackleSolverAPI* TackleSolverAPI() const { return nullptr; }
  virtual football::DribbleSolverAPI* DribbleSolverAPI() const { return nullptr; }
  virtual football::PassInteractionAPI* PassInteractionAPI() const { return nullptr; }
  virtual football::GoalkeeperDiveAPI* GoalkeeperDiveAPI() const { return nullptr; }
  virtual football::GoalkeeperCollectAPI* GoalkeeperCollectAPI() const { return nullptr; }

  virtual bool IsTrapping() const { return false; }
  virtual bool IsTackling() const { return false; }
  virtual bool IsPassing() const { return false; }
  virtual bool IsShooting() const { return false; }
  virtual bool IsReactingToTackle() const { return false; }
  virtual bool IsCollecting() const { return false; }
  virtual bool IsDiving() const { return false; }
  virtual bool IsInDribble() const { return false; }
  virtual SpeedCategory GetDesiredSpeedCategory() const = 0;

  // In each tick all players are asked what they want before the first one moves.
  virtual void RequestAICommands() = 0;
  virtual void ApplyAnimationCommands() = 0;

 protected:
  FootballMatchContext& matchContext;
  PlayerCommandQueue commandQueue;  // of this tick

 private:
  const PlayerId registrationId;
};

}  // namespace football
