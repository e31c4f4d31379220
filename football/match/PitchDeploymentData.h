#pragma once

#include <vector>

#include "football/match/PlayerId.h"
#include "football/match/PlayerSetupData.h"

namespace football {

struct FootballMatchContext;

// Who and what stands where when a match begins, and what it begins with.
struct PitchDeploymentData {
  PerPlayer<PlayerSetupData> players = {};  // disabled where nobody plays
  DeploymentPosition ball;
  FootballActionType actionType = FootballActionType::None;
  bool aiTeamIsOnLeftSide = false;
  bool aiTeamHasTheBall = false;
  int32_t playerWithTheBallInTeamIndex = -1;  // 0 for the goalkeeper; -1 for nobody
  int32_t setPieceTakerInTeamIndex = -1;
  std::vector<PlayerId> playersInDefenseWall;
  bool startsWithKickOff = false;
  CornerID cornerId = CornerID::None;
  bool freeKickShootsAtGoal = false;

  // Nobody plays and the ball lies on the centre spot: a beginning for those who fill in the rest. Not valid as it is.
  static PitchDeploymentData GetAllDisabledDeploymentData();

  // Each team has its goalkeeper in goal and nobody else there, the ball is somewhere, and something begins.
  bool IsValid() const;
};

class PitchDeploymentProvider {
 public:
  virtual ~PitchDeploymentProvider() = default;
  virtual PitchDeploymentData BuildDeploymentData(FootballMatchContext& context) = 0;
};

}  // namespace football
