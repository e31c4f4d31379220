#pragma once

#include "football/animation/GoalkeeperAnimationCommand.h"
#include "football/decisions/ProtoHumanoid.h"

namespace football {

class FEStateCollector;
class Goalkeeper;

// Decides for a goalkeeper.
class GoalkeeperHumanoid final : public ProtoHumanoid {
 public:
  GoalkeeperHumanoid(FootballMatchContext& matchContext, PlayerId registrationId, FEStateCollector& collector);
  ~GoalkeeperHumanoid() override;

  void OnInitialized(football::Goalkeeper& value);  // he has a body
  football::Goalkeeper& Goalkeeper() const;         // throws before that

  const PlayerCommand& CurrentCommand() const override { return currentCommand; }
  PlayerActionType CurrentActionType() const override { return PlayerActionType::None; }
  football::GoalkeeperDiveAPI* GoalkeeperDiveAPI() const override { return goalkeeperDiveAPI.get(); }
  football::GoalkeeperCollectAPI* GoalkeeperCollectAPI() const override { return goalkeeperCollectAPI.get(); }
  SpeedCategory GetDesiredSpeedCategory() const override { return SpeedCategory::Stop; }

  void RequestAICommands() override;
  void ApplyAnimationCommands() override;

 private:
  football::Goalkeeper* goalkeeper = nullptr;
  PlayerCommand currentCommand;
  std::shared_ptr<DravelGoalkeeperAnimationCommand> currentDravelCommand;
  std::unique_ptr<football::GoalkeeperDiveAPI> goalkeeperDiveAPI;
  std::unique_ptr<football::GoalkeeperCollectAPI> goalkeeperCollectAPI;
};

}  // namespace football
