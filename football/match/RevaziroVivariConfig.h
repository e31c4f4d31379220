#pragma once

#include <optional>
#include <string>
#include <vector>

#include "football/animation/IDravelAnimationControllerView.h"
#include "football/ball/BallControllerView.h"
#include "football/ball/PhysicalColliderView.h"
#include "football/match/FootballMatchConfig.h"
#include "football/match/PitchDeploymentData.h"

// A match as the game describes it, by what lies in the scene of a stadium.
namespace football {

using PlayerView = base::Handle<IDravelAnimationControllerView>;

struct PlayerSetupDescriptor {
  PlayerView view;
  PlayerSetupData playerData;

  bool IsValid() const { return view && playerData.IsValid(); }
};

// One team: a goalkeeper, if it has one, and at most ten others.
struct TeamSetup {
  std::optional<PlayerSetupDescriptor> goalkeeperDescriptor;
  std::vector<PlayerSetupDescriptor> fieldPlayersDescriptors;

  bool IsValid() const;
  int32_t TotalPlayers() const { return int32_t(fieldPlayersDescriptors.size()) + (goalkeeperDescriptor ? 1 : 0); }
  // By the index in the team, 0 for the goalkeeper. None where there is nobody.
  const PlayerSetupDescriptor* GetPlayerSetupDescriptor(int32_t index) const;
  std::vector<PlayerSetupData> ExtractTeamSetupData() const;  // the goalkeeper's first
};

struct BallSetup {
  base::Handle<BallControllerView> ballView;
  DeploymentPosition initialPosition;
};

struct RevaziroVivariConfig {
  TeamSetup humanControlledTeamSetup;
  TeamSetup aIControlledTeamSetup;
  bool aIControlledTeamSideIsLeft = false;
  FootballActionType actionType = FootballActionType::None;
  PlayerView playerInitiallyWithBall;
  bool startsWithKickOff = false;
  BallSetup ballSetup;
  PitchDescription pitchDescription;
  std::vector<std::shared_ptr<AnimationEngine::Animated>> netAnimationObjects;
  std::vector<base::Handle<PhysicalColliderView>> goalColliderViews;
  FootballMatchConfig footballMatchConfig;

  // What is wrong with it, or nothing.
  std::optional<std::string> Validate() const;

  const PlayerSetupDescriptor* GetPlayerSetupDescriptor(PlayerId player) const;
  PlayerId GetPlayerWithTheBall() const;
};

}  // namespace football
