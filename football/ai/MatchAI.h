#pragma once

#include <memory>

#include "football/match/IMatchAI.h"

namespace football {

class ActionRiggingContext;
class AISystem;
class DecisionSystem;
class PlayerCollisionSystem;

// All that thinks for the teams of one match:
//
//   FootballMatch match({.ai = std::make_shared<MatchAI>(), .animationLibrary = clips});
//
// Its settings and difficulties come from the match's configuration. Where that has none, the teams play by those that
// the game ships with.
class MatchAI final : public IMatchAI {
 public:
  MatchAI();
  ~MatchAI() override;

  void CreateSystems(FootballMatchContext& context, FEStateCollector& collector) override;
  void Initialize(FEStateCollector& collector) override;
  Player* GetPlayer(PlayerId player) override;
  ProtoHumanoid* GetHumanoid(PlayerId player) override;
  void OnPlayerCreated(BaseFootballPlayer& player) override;
  void OnPostInitialization(FEStateCollector& collector) override;

  void ProcessRigging() override;
  void ProcessTeams() override;
  void ProcessDecisions() override;

 private:
  FootballMatchContext* context = nullptr;
  std::unique_ptr<ActionRiggingContext> actionRiggingContext;
  std::unique_ptr<PlayerCollisionSystem> playerCollisionSystem;
  std::unique_ptr<AISystem> aiSystem;
  std::unique_ptr<DecisionSystem> decisionSystem;
};

}  // namespace football
